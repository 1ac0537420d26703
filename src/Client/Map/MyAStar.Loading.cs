using System.Collections;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMap.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>Ways onto a map. When the call returns, the map is complete; only the cover over it is taken down later.</summary>
public sealed partial class MyAStar
{
    /// <summary>Cells at the edges that nobody can stand on: columns at each side, rows above and below.</summary>
    public const int SideColumns = 8, OuterRows = 4;

    [Part("Ground")] private readonly MapGround _ground = null!;

    private Routine? _arrival;

    /// <summary>To the first map of a place, where everybody arrives.</summary>
    public void Init(BpNode node)
    {
        Game.ForgetWayBack();
        Enter(node, node.Maps.FirstOrDefault(), EntryOf(node));
    }

    /// <summary>Back to the saved cell of the map that was shown last.</summary>
    /// <param name="isReturn">Part of the call; the map is the same either way.</param>
    public void Init(BpNode node, int x, int y, bool isReturn)
    {
        Game.RememberWayBack(node);
        Enter(node, node.Maps.FirstOrDefault(map => KeyOf(map.Id) == User.CurrentMapName), (x, y));
    }

    /// <summary>To a cell of one of the place's maps.</summary>
    public void Init(BpNode node, BpMap map, (int x, int y) cell)
    {
        Game.RememberWayBack(node);
        Enter(node, node.Maps.FirstOrDefault(one => one.Id == map.Id), cell);
    }

    private static (int x, int y) EntryOf(BpNode node)
    {
        if (Tables.GetDataNode(KeyOf(node.Id)) is not { } row)
            return default;
        return node.Isfirst
            ? (row.GetInt(DataNode.DataHeader.FIRST_X), row.GetInt(DataNode.DataHeader.FIRST_Y))
            : (row.GetInt(DataNode.DataHeader.PLAYER_X), row.GetInt(DataNode.DataHeader.PLAYER_Y));
    }

    private void Enter(BpNode node, BpMap? map, (int x, int y) cell)
    {
        InitGrid();
        (_ended, _isPause) = (null, false);

        // The map of an old save may be gone, and its place with it. Nobody is left without ground under his feet.
        if (!IsSound(map))
            (map, cell) = (node.Maps.FirstOrDefault(IsSound), EntryOf(node));
        if (map is null && Game.listnode.TryGetValue(KeyOf(StGame.FirstPlace), out var home))
            (node, map, cell) = (home, home.Maps.FirstOrDefault(IsSound), EntryOf(home));
        if (map is null)
        {
            Log.Error("There is no map to show");
            HideCover();
            Scene?.ShowWorldMap();
            return;
        }

        Game.EnterPlace(node);
        var row = Tables.GetDataMap(KeyOf(map.Id))!;
        var isNew = row != currentMap || User.CurrentMapName != row.GetData(SERIAL) || Game.first_map;
        if (!isNew)
            _journey = null; // he has come back without going anywhere
        ShowCover(row.GetData(NAME));
        currentMap = row;
        if (isNew)
            Build(map, Game.listMyMap[KeyOf(map.Id)]);
        PlaceHero(Nearest(cell));
        _hero.Dress(KeyOf(User.HeadIcon));
        if (isNew)
            MeetPeopleAnew();
        else
            MeetPeopleAgain();
        _arrival?.Stop();
        _arrival = StartRoutine(UpdatePosition());
    }

    private static bool IsSound(BpMap? map) =>
        map is not null && Tables.GetDataMap(KeyOf(map.Id)) is not null && Game.listMyMap.GetValueOrDefault(KeyOf(map.Id)) is { Count: > 0 };

    private void Build(BpMap map, Dictionary<(int x, int y), MyGrid> grid)
    {
        Game.EnterMap(currentMap!.GetData(SERIAL));
        (width, heigth) = (map.Width, map.Height);
        dic_DataMapEvemt.Clear();
        foreach (var (id, place) in Tables.data_mapEvemt)
            if (place.GetData(DataMapEvent.DataHeader.MAPID) == User.CurrentMapName)
                dic_DataMapEvemt.Add(id, place);
        RemovePeople();
        elements = new Cell?[width + 1, heigth + 1];
        foreach (var cell in grid.Values)
            if (cell.x > SideColumns && cell.x <= width - SideColumns && cell.y > OuterRows && cell.y <= heigth - OuterRows)
                elements[cell.x, cell.y] = new Cell(cell);
        _search = new PathSearch(elements);

        var size = new Vector2(width, heigth) * CellSize;
        OpenGround();
        PlayMusic();
        _floor.Lay(size, point => CellAt((int)MathF.Floor(point.X / CellSize) + 1, (int)MathF.Floor(point.Y / CellSize) + 1));
    }

    private void MeetPeopleAnew()
    {
        if (Game.listnode.GetValueOrDefault(KeyOf(User.Guanka)) is { } node)
            Game.Visit(node);

        // Who comes back into a hidden place finds its people where he left them.
        var keep = Game.first_map && Game.IsInstance(User.Guanka);
        DataMapEventListToNPC_dingdian();
        DataMapEventListToNPC_shuiji(keep);
        UpdateNPCShow(refresh: keep);
        Game.first_map = false;
    }

    private void MeetPeopleAgain()
    {
        DataMapEventListToNPC_dingdian();
        DataMapEventListToNPC_shuiji(keep: true);
        UpdateNPCShow(refresh: true);
        PlayMusic(); // a fight has had its own
    }

    private void PlayMusic()
    {
        var clip = HourNow is { Music: not "-" and var other } ? other : FileName(currentMap!.GetData(MUSIC));
        Game.PlayMusicOfMap(clip.Length == 0 ? SoundNames.MusicOfMaps : clip);
    }

    /// <summary>The cell itself, or the nearest on which one can stand: maps change, saved places do not.</summary>
    private Cell Nearest((int x, int y) wanted)
    {
        if (CellAt(wanted.x, wanted.y) is { IsOpen: true } cell)
            return cell;
        Log.Error($"Nobody can stand at {wanted.x} {wanted.y} of {User.CurrentMapName}");
        return elements.Cast<Cell?>().OfType<Cell>().OrderBy(one => !one.IsOpen).ThenBy(one => Math.Abs(one.x - wanted.x) + Math.Abs(one.y - wanted.y)).First();
    }

    private IEnumerator UpdatePosition()
    {
        MapLoad?.Invoke();
        Game.SetCampos?.Invoke();
        yield return LiftCover();
        if (User.Guide == Lesson.NobodyMet)
        {
            stTask.DropAll();
            StartTalk();
        }
        else if (Scene is { AcceptsWalking: true })
        {
            StartTalk_Task(); // not over a page that the player wished to see after the fight
        }

        GoOn();
    }
}
