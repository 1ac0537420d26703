using System.Collections;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>
/// The world map. Opened from the menu bar it can only be looked at; opened from a landing it is the way to other places.
/// </summary>
public sealed partial class MainController
{
    [Part("WorldMap/ScrollRect")] private readonly ScrollList _scroll = null!;
    [Part("WorldMap/ScrollRect/Content")] private readonly Element transform_worldMap_content = null!;
    [Part("WorldMap/ScrollRect/Content")] private readonly WorldPicture _world = null!;
    [Part("WorldMap/ScrollRect/Content/Node")] private readonly Element obj_node = null!;
    [Part("WorldMap/Player")] private readonly Element transform_worldMap_player = null!;
    [Part("WorldMap/Text")] private readonly Element transform_worldMap_Text = null!;
    [Part("WorldMap/Text/Text")] private readonly Text _question = null!;

    /// <summary>In canvas units. Two places that lie no further apart can be shown together.</summary>
    private static readonly Vector2 SeenTogether = new(1500, 700);

    private readonly List<Node> listNode = [];

    private Node? currentNode;

    /// <summary>The place to which the hero was sent, or else where his task goes on; null if he cannot go there.</summary>
    private Node? _goalNode;

    private string _anywhere = "";

    /// <summary>The world map is about to open.</summary>
    private bool _isLeavingCity;

    /// <summary>The world map was opened from a landing, so the player can travel by it. Opened from the menu it only shows the places.</summary>
    public bool world_chuansong_jianghu { get; private set; }

    /// <summary>The errand for which the hero is about to travel.</summary>
    private Map.Errand? Errand => astar.Errand is { IsAbroad: true } errand ? errand : null;

    /// <summary>Makes the buttons of all places that are open on the world map.</summary>
    public void InitWorldMap()
    {
        TakeHeadOffMap();
        DestroyWorldMap();
        var goal = KeyOf(Errand?.Who is { } who ? Map.MyAStar.PlaceOf(who) : sttask.GoalPlace(Errand?.Task));
        var here = User.LastGuanqia != 0 ? User.LastGuanqia : User.Guanka;
        foreach (var (id, row) in Tables.data_node)
        {
            if (row.GetData(DataNode.DataHeader.OPEN) is "" or "0" || row.GetInt(DataNode.DataHeader.MIAN) is 4 or 5 || !Game.listnode.ContainsKey(id))
                continue;
            var node = obj_node.Copy().Get<Node>();
            node.Element.Name = id;
            node.mainController = this;
            node.Init(row, isGoal: id == goal);
            listNode.Add(node);
            if (node.node.Id == here)
                currentNode = node;
            if (id == goal && node.interactable)
                _goalNode = node;
        }

        currentNode ??= listNode.Find(node => node.node.Id == StGame.FirstPlace);
    }

    public void ShowWorldMap()
    {
        worldMap = true;
        transform_worldMap.Active = transform_confirm.Active = transform_worldMap_player.Active = true;
        transform_cityMap.Active = false;
        transform_worldMap_Text.Active = world_chuansong_jianghu;
    }

    /// <summary>
    /// Shows a description of a place to a player who only looks. A player who wants to travel sees the question for his goal there
    /// instead.
    /// </summary>
    /// <param name="words">Null hides the text.</param>
    public void TellOfWorld(string? words)
    {
        if (world_chuansong_jianghu)
            return;
        transform_worldMap_Text.Active = words is not null;
        _question.Value = words ?? "";
    }

    public void HideMap()
    {
        transform_worldMap.Active = false;
        transform_cityMap.Active = false;
    }

    public void DestroyWorldMap()
    {
        listNode.Clear();
        currentNode = tempNode = _goalNode = null;
        transform_worldMap_content.DestroyChildren(keep: 1);
    }

    /// <summary>Puts the hero's portrait on a place and moves the map until it can be seen.</summary>
    public void UpdateContentPosition(Node node)
    {
        node.Element.Add(transform_worldMap_player);
        transform_worldMap_player.Position = Vector2.Zero;
        transform_worldMap_player.Scale = Vector2.One;
        transform_worldMap_player.Find<Image>("Head").Picture = Assets.GetNPCIcon(User.HeadIcon);
        float x = node.dataNode.GetInt(DataNode.DataHeader.X), y = node.dataNode.GetInt(DataNode.DataHeader.Y);
        _scroll.Position = (_scroll.Room / 2) + new Vector2(x, -y);
    }

    private static void RefuseToLeave() => Game.Tips.Show(Game.LeaveFirst);

    public void SetBtnWorld(bool enabled) => btn_btns_world.Interactable = enabled;

    /// <summary>Opens the world map from the menu bar, only to look at it.</summary>
    public void OnClickworld() => OpenWorldMap(toTravel: false);

    private void OpenWorldMap(bool toTravel)
    {
        if (_isLeavingCity)
            return;
        _isLeavingCity = true;
        Game.Scenes.BeginPassage(); // a page that was opened now would lie hidden under the map
        astar.Stop();
        world_chuansong_jianghu = toTravel;
        StartRoutine(IreturnWorld(toTravel));
    }

    private IEnumerator IreturnWorld(bool toTravel)
    {
        yield return Wait.Seconds(0.5);
        _isLeavingCity = false;
        Game.Scenes.EndPassage();
        Log.Info("关卡数" + Tables.data_node.Count);
        InitWorldMap();
        ShowWorldMap();
        ShowReturn();
        if (currentNode is not null)
            UpdateContentPosition(currentNode);
        ShowGoal();
        if (toTravel && !Yindaoyunping() && Errand is not null)
            listNode.Find(node => node.IsGoal && node != currentNode)?.Choose(); // the player has said already where he wants to go
    }

    /// <summary>Moves the map until the goal can be seen, and the hero's own place with it if they are near enough to each other.</summary>
    private void ShowGoal()
    {
        if (_anywhere.Length == 0)
            _anywhere = _question.Value;
        if (_goalNode is not { } goal || currentNode is not { } here || goal == here)
        {
            _question.Value = _anywhere;
            return;
        }

        _question.Value = $"想去哪里？{(Errand?.Who is null ? "任务" : "要去的地方")}在{goal.dataNode.GetData(DataNode.DataHeader.NAME)}，红卷轴标着的那一处。";
        Vector2 from = here.Element.Position, to = goal.Element.Position;
        var apart = Vector2.Abs(to - from);
        var middle = apart.X < SeenTogether.X && apart.Y < SeenTogether.Y ? (from + to) / 2 : to;
        _scroll.Position = (_scroll.Room / 2) + new Vector2(middle.X, -middle.Y);
    }

    /// <summary>The portrait hangs on the button of a place. Those are made anew each time, so it is taken off first.</summary>
    private void TakeHeadOffMap()
    {
        transform_worldMap.Add(transform_worldMap_player);
        transform_worldMap_player.Index = 2;
    }
}
