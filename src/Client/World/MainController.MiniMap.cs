using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using static Mofeng.Client.Map.MyAStar;

namespace Mofeng.Client.World;

/// <summary>The small map, with marks for the people on it, and the list of goals in an instance.</summary>
public sealed partial class MainController
{
    private const float SlideDown = 100, SlideDownTime = 0.6f;

    [Part("CityMap/MiniMap")] private readonly Element transform_cityMap_miniMap = null!;
    [Part("CityMap/MiniMap/Image")] private readonly Button _miniMapGround = null!;
    [Part("CityMap/MiniMap/Map")] private readonly Image _miniMap = null!;

    public void OnClickMapName()
    {
        if (MinimapOf(astar.currentMap) is null)
            return;
        MiniMap();
        ShowMiniMap();
    }

    public void MiniMap()
    {
        if (MinimapOf(astar.currentMap) is not { } picture)
            return;
        _miniMapGround.SetClick(OnClickMiniMapBG);
        _miniMap.Picture = picture;
        _miniMap.TakeNaturalSize();
        var template = _miniMap.Element.Child(0);
        template.Active = false;
        _miniMap.Element.DestroyChildren(keep: 2); // keeps the template and the frame
        var cell = CellOnPicture(_miniMap.Element.ActualSize);
        Element? storyGoal = null;
        foreach (var mark in astar.OpponentMarks().Concat(astar.InitMiniMap()))
        {
            if (mark.subScriptType == SubScriptType.Non)
                continue; // a person without a trade or a task
            var icon = template.Copy(active: false);
            icon.Find<Image>("Icon").Picture = Assets.GetNPCSubScript(KeyOf((int)mark.subScriptType));
            icon.Position = cell * (new Vector2(mark.V2.x - SideColumns, mark.V2.y - OuterRows) + Beside(mark.subScriptType));
            var (x, y) = mark.V2;
            icon.Get<Button>().SetClick(() => GoToMark(x, y));
            icon.Active = true;
            if (mark.subScriptType == SubScriptType.Zhuxianwanc)
                storyGoal = icon;
        }

        var place = _miniMap.Element;
        place.KillTweens();
        place.Position = Vector2.Zero;
        if (Yindaolitermap_3(storyGoal))
            return; // the map must not slide while the guide points at it
        place.Position = new Vector2(0, SlideDown);
        place.MoveTo(Vector2.Zero, SlideDownTime);
    }

    /// <summary>The hero walks to the person whose mark was pressed.</summary>
    private void GoToMark(int x, int y)
    {
        HideMiniMap();
        if (astar.CellAt(x, y) is { } cell)
            astar.MouseDown(cell, penetrate: true, cell.npc);
    }

    public void ShowMiniMap() => transform_cityMap_miniMap.Active = true;

    public void HideMiniMap() => transform_cityMap_miniMap.Active = false;

    public void OnClickMiniMapBG() => HideMiniMap();

    public void ShowFubenMubiao() => transform_cityMap_fubenmubiao.Active = true;

    public void HideFubenMubiao() => transform_cityMap_fubenmubiao.Active = false;

    private static Sprite? MinimapOf(DataMap? map) =>
        map is not null && map.GetInt(DataMap.DataHeader.MINIMAP) >= 1 ? Assets.GetMiniMap(map.GetData(DataMap.DataHeader.MINIMAP)) : null;

    private Vector2 CellOnPicture(Vector2 size) => size / new Vector2(astar.width - (2 * SideColumns), astar.heigth - (2 * OuterRows));

    /// <summary>A person can have two marks: his trade stands to the left, his task to the right, so that neither hides the other.</summary>
    private static Vector2 Beside(SubScriptType mark)
    {
        switch (mark)
        {
            case SubScriptType.Wuqi or SubScriptType.Yifu or SubScriptType.Shoushi or SubScriptType.Shiwu or SubScriptType.Danyao or
                SubScriptType.Skill or SubScriptType.DiaoYu or SubScriptType.ShangRen:
                return new Vector2(-0.4f, 0.4f);
            case SubScriptType.Zhixianwanc or SubScriptType.Zhixian or SubScriptType.Zhuxianwanc or SubScriptType.Zhuxian or SubScriptType.Nonwanc:
                return new Vector2(0.4f, 0.4f);
            default:
                return Vector2.Zero;
        }
    }
}
