/*
 * Shows the player's money and offers the ways out of a page. While the bar is enabled it listens
 * to the game's money event, and each refresh rewrites coin, gold and the further currencies that
 * were asked for. A page hands in its closing action through SetBackAction, and both the back
 * button and the way to the shop use it.
 */
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The bar on top of every full-screen page: title, way back, and the player's money.</summary>
public sealed class PageTitle : GamePart
{
    [Part("tipsname")] private readonly Text _title = null!;
    [Part("return")] private readonly Button _back = null!;
    [Part("Image_coin/Text")] private readonly Text _coin = null!;
    [Part("Image_coin/Image")] private readonly Button _coinIcon = null!;
    [Part("Image_gold/Text")] private readonly Text _gold = null!;
    [Part("Image_gold/Image")] private readonly Button _goldIcon = null!;
    [Part("bg (2)")] private readonly Element _secondRow = null!;
    [Part("bg (3)")] private readonly Element _contributionRow = null!;

    private Action? _leave;
    /// <summary>
    /// Remembered because a money refresh carries no choice of currencies; all stay hidden until
    /// RefeshOtherHuobi asks for them.
    /// </summary>
    private bool _showsGongxian, _showsLilian, _showsYongqi, _showsJingji;

    /// <summary>Says how the page closes: by the back button, and on the way to the shop.</summary>
    public void SetBackAction(Action? action)
    {
        // Kept besides being given to the button, since GoToShop has to close the page in the same
        // way. Null is allowed.
        _leave = action;
        _back.SetClick(action);
        RefeshMoney();
    }

    public void SetTitle(string name) => _title.Value = name;

    public void RefeshMoney()
    {
        var user = Game.GetUser();
        _coin.Value = Game.Gethuobistr(user.Coin);
        _gold.Value = Game.Gethuobistr(user.Gold);
        ShowOthers();
    }

    /// <summary>Shows a further currency where the argument is 1, from now on.</summary>
    public void RefeshOtherHuobi(int gongxian, int lilian, int yongqi, int jingji)
    {
        (_showsGongxian, _showsLilian, _showsYongqi, _showsJingji) = (gongxian == 1, lilian == 1, yongqi == 1, jingji == 1);
        ShowOthers();
    }

    public void SetBtnClick()
    {
        _coinIcon.SetClick(Game.OpenBuyPage);
        _goldIcon.SetClick(GoToShop);
    }

    protected override void Enabled()
    {
        // Paired with the removal in Disabled; without that, a hidden bar would still be called,
        // and each showing would add one more call.
        Game.Action_RefreshMoney += RefeshMoney;
        SetBtnClick();
    }

    protected override void Disabled() => Game.Action_RefreshMoney -= RefeshMoney;

    private void ShowOthers()
    {
        var user = Game.GetUser();
        // Three currencies share this row, so one of them is enough to show it. With
        // RefeshOtherHuobi(0, 1, 0, 0) this row and Image_lilian appear, while the contribution
        // row and the other slots are hidden.
        _secondRow.Active = _showsLilian || _showsYongqi || _showsJingji;
        _contributionRow.Active = _showsGongxian;
        Show("Image_gongxian", _showsGongxian, user.Gongxian);
        Show("Image_lilian", _showsLilian, user.Lilianzhi);
        Show("Image_yongqi", _showsYongqi, user.Yongqi);
        Show("Image_jingji", _showsJingji, user.Jingji);
    }

    private void Show(string slot, bool isWanted, int amount)
    {
        var element = Element.Find(slot);
        element.Active = isWanted;
        if (isWanted)
            element.Find<Text>("Text").Value = Game.Gethuobistr(amount);
    }

    private void GoToShop()
    {
        // When the game reports that it did not go to the shop, the page stays open.
        if (!Game.GoToShop())
            return;
        // Without a closing action the bar's parent is taken for the page and destroyed.
        if (_leave is not null)
            _leave();
        else
            Element.Parent?.Destroy();
    }
}
