using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>Going into a place, and what shows once the hero is there.</summary>
public sealed partial class MainController
{
    [Part("CityMap/Mask")] private readonly Element transform_cityMap_mask = null!;
    [Part("CityMap/fubenmubiao")] private readonly Element transform_cityMap_fubenmubiao = null!;
    [Part("CityMap/btn_canel")] private readonly Button btn_canel = null!;
    [Part("CityMap/Buttons/Btns/btn_world")] private readonly Button btn_btns_world = null!;

    /// <summary>Goes to the place that the panel describes.</summary>
    public void OnClickJinru()
    {
        HideConfirm();
        currentNode = tempNode ?? currentNode;
        tempNode = null;
        if (currentNode is null)
            return;
        Game.EnterPlace(currentNode.node);
        JinruMap(currentNode.node);
    }

    /// <summary>
    /// Goes back to the map: to where the hero stood, or, if he was in an instance, to the place before it. In a side place the hero begins at
    /// the entrance after each start of the game.
    /// </summary>
    public void OnClickKaijieJinru()
    {
        var here = CurrentPlace();
        if (Game.IsInstance(here.Id))
        {
            Game.first_map = true;
            JinruMap(WayOut());
        }
        else if (Game.KindOfPlace(here.Id) == NodeType.Branch && Game.first_map)
            JinruMap(here);
        else
            KuaijieJinruMap(here);
    }

    /// <summary>Goes to a place's first map, to where visitors arrive.</summary>
    public void JinruMap(BpNode node)
    {
        if (User.CurrentTask1 != 0)
        {
            if (Game.minitask)
                ShowAndRightBomb();
            else
                LeftBomb();
        }

        astar.Init(node);
        Arrive();
    }

    /// <summary>Goes to a cell of one of a place's maps.</summary>
    public void JinruMap(BpNode node, BpMap map, (int x, int y) cell)
    {
        astar.Init(node, map, cell);
        Arrive();
    }

    /// <summary>Goes on where the hero stood.</summary>
    public void KuaijieJinruMap(BpNode node)
    {
        if (User.CurrentTask1 != 0 && Game.minitask)
            ShowAndRightBomb();
        astar.Init(node, User.CurrentContentX, User.CurrentContentY, true);
        Arrive();
    }

    public void ShowCityMap()
    {
        worldMap = false;
        transform_worldMap.Active = false;
        transform_confirm.Active = false;
        TakeHeadOffMap();
        transform_cityMap.Active = true;
        _menu.Element.Active = transform_cityMap_mask.Active = transform_cityMap_user.Active = true;
        transform_cityMap_dialogAndTaskBox.Active = false;
        transform_cityMap_MobileJoystick.Active = astar.b_Joystick;

        var isInstance = Game.IsInstance(CurrentPlace().Id);
        if (isInstance)
            ShowFubenMubiao();
        else
            HideFubenMubiao();
        SetBtnWorld(!isInstance);
        btn_canel.Element.Active = isInstance;
        _menu.SetPracticeRedPiont(); // the menu shows no point for trials while the hero is in one
        HideMiniMap();
    }

    /// <summary>Frees a hero who can neither move nor leave: puts him back to the entrance of the place. Called from the settings.</summary>
    public void tuolikasi()
    {
        var place = Tables.GetDataMap(User.CurrentMapName)?.GetData(DataMap.DataHeader.MAPGROUP) ?? "";
        var node = Game.listnode.GetValueOrDefault(place) ?? CurrentPlace();
        if (Game.IsInstance(node.Id))
        {
            Game.Tips.Show("当前不能使用此功能！");
            return;
        }

        Game.EnterPlace(node);
        JinruMap(node);
    }

    /// <summary>The map has been built. Heard before the call that asked for the map returns.</summary>
    private void MapLoad() => StartRoutine(FillFrame());

    /// <summary>Waits two frames: the first ones have enough to do, and the sheet with the map's name still covers everything.</summary>
    private IEnumerator FillFrame()
    {
        yield return null;
        yield return null;
        UpdateTarget(); // the bag comes from the server, and may hold more than the tasks knew when the game ended
        UpdateBombUI();
        UpdateUser();
    }

    private void Arrive()
    {
        ShowCityMap();
        HideCityMapNPCS();
        Game.Saving.Soon();
    }

    private static BpNode CurrentPlace() => Game.listnode.GetValueOrDefault(KeyOf(User.Guanka)) ?? Home;

    /// <summary>
    /// Where the way out of an instance leads: to the place before it, or to the first village when that was an instance as well.
    /// </summary>
    private static BpNode WayOut() =>
        Game.listnode.GetValueOrDefault(KeyOf(User.LastGuanqia)) is { } place && !Game.IsInstance(place.Id) ? place : Home;

    private static BpNode Home => Game.listnode[KeyOf(StGame.FirstPlace)];
}
