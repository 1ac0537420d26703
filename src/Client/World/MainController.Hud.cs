using System.Numerics;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Typesetting;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using static Mofeng.Client.Map.MyAStar;

namespace Mofeng.Client.World;

/// <summary>The frame around the city map: portrait, name, money and the place where the hero is.</summary>
public sealed partial class MainController
{
    [Part("CityMap/User")] private readonly Element transform_cityMap_user = null!;
    [Part("CityMap/User/Image_account")] private readonly Button _account = null!;
    [Part("CityMap/User/Image_account/Head")] private readonly Image _head = null!;
    [Part("CityMap/User/Plate")] private readonly Button _plate = null!;
    [Part("CityMap/User/Text_EXP")] private readonly Text text_user_shengwang = null!;
    [Part("CityMap/User/Image_coin/Text")] private readonly Text text_user_coin = null!;
    [Part("CityMap/User/Image_coin/Image")] private readonly Button _coinIcon = null!;
    [Part("CityMap/User/Image_gold/Text")] private readonly Text text_user_gold = null!;
    [Part("CityMap/User/Image_gold/Image")] private readonly Button _goldIcon = null!;
    [Part("CityMap/User/TextNodeName")] private readonly Text text_user_nodeName = null!;
    [Part("CityMap/User/TextNodeName")] private readonly Button _mapName = null!;
    [Part("CityMap/User/Image_shezhi")] private readonly Button btn_user_shezhi = null!;
    [Part("CityMap/User/SmallMap")] private readonly Button _smallMap = null!;
    [Part("CityMap/User/SmallMap/Map")] private readonly Image _smallMapPicture = null!;
    [Part("CityMap/User/SmallMap/Map/Hero")] private readonly Element _smallMapHero = null!;

    /// <summary>Shows all of that anew. Before the first map is shown, there is no name of a place.</summary>
    public void UpdateUser()
    {
        text_user_nodeName.Value = astar.currentMap?.GetData(DataMap.DataHeader.NAME) ?? "";
        ShowName(static (needed, score) => needed <= score);
        Game.TellTitle();
        text_user_coin.Value = Game.Gethuobistr(User.Coin);
        text_user_gold.Value = Game.Gethuobistr(User.Gold);
        _head.Picture = Assets.GetNPCIcon(User.HeadIcon);
        ShowSmallMap();
    }

    /// <summary>
    /// Called when the hero's score has changed. A score that only just reaches the next title does not show that title yet;
    /// <see cref="UpdateUser"/> does, on the next map or when his money changes.
    /// </summary>
    public void RefreshTitle() => ShowName(static (needed, score) => needed < score);

    public void RefreshRewardBtn() => _menu.RefreshRewardBtn();

    /// <summary>The player logs out. The scene changes when the server answers.</summary>
    public void GotoStartGame(string text) => Link.Send(new C2GS { RoleLogout = new() { SwitchRole = false } });

    private void BindHud()
    {
        _account.SetClick(ShowAccounts);
        _plate.SetClick(_menu.RoleBtnOnClick);
        btn_user_shezhi.SetClick(OnClickSetting);
        _mapName.SetClick(OnClickMapName);
        _smallMap.SetClick(OnClickMapName);
        _coinIcon.SetClick(Game.OpenBuyPage);
        _goldIcon.SetClick(static () => Game.GoToShop());
        foreach (var part in new[] { _smallMap.Element, _plate.Element })
            part.LetsThrough = spot => IsGoalSeenThrough(part, spot);
    }

    /// <summary>
    /// The hero's portrait lies where every page has its button 返回. A player who leaves several pages quickly may press once too often. So
    /// for a moment after he has left a page, a press here does not open the accounts.
    /// </summary>
    private void ShowAccounts()
    {
        const double inOneGo = 1.2; // in seconds, long enough for a hand that is still on its way to the button when a key has closed the page
        if (Stage.Clock.RealTime - Game.WentBackAt > inOneGo)
            AndroidSDK.GetSinagle().ShowSDkMain();
    }

    /// <summary>Shows the hero's name with the highest title that the test accepts for his score, or else with the lowest one.</summary>
    private void ShowName(Func<int, int, bool> reaches)
    {
        var titles = Tables.data_fame.Values;
        var title = titles.LastOrDefault(row => reaches(row.GetInt(DataFame.DataHeader.EXP), User.TitleName)) ?? titles.FirstOrDefault();
        text_user_shengwang.Value =
            $"【{RichText.Escape(User.Name)}】 <color=#F3D930FF>{title?.GetData(DataFame.DataHeader.NAME)}</color>";
    }

    private void ShowSmallMap()
    {
        _smallMapPicture.Picture = MinimapOf(astar.currentMap);
        _smallMap.Element.Active = _smallMapPicture.Picture is not null;
    }

    private void ShowHeroOnSmallMap()
    {
        if (worldMap || !_smallMap.Element.Active)
            return;
        var size = _smallMapPicture.Element.ActualSize;
        _smallMapHero.Position = CellOnPicture(size) * new Vector2(User.CurrentContentX - SideColumns - 0.5f, User.CurrentContentY - OuterRows - 0.5f);
    }
}
