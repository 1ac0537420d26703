using System.Collections;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMap.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>
/// The hero comes onto a map. When one of the methods <c>Init</c> returns, the map is complete, and only the sheet with its name still has
/// to go.
/// </summary>
public sealed partial class MyAStar
{
    /// <summary>Cells at the edges on which the hero cannot stand: columns at each side, rows above and below.</summary>
    public const int SideColumns = 8, OuterRows = 4;

    [Part("Ground")] private readonly MapGround _ground = null!;

    private Routine? _arrival;

    /// <summary>Goes to the first map of a place, to the cell where visitors arrive.</summary>
    public void Init(BpNode node)
    {
        Game.ForgetWayBack();
        Enter(node, node.Maps.FirstOrDefault(), EntryOf(node));
    }

    /// <summary>Goes back to the map that was shown last, to the saved cell.</summary>
    /// <param name="isReturn">Has no effect.</param>
    public void Init(BpNode node, int x, int y, bool isReturn)
    {
        Game.RememberWayBack(node);
        Enter(node, node.Maps.FirstOrDefault(map => KeyOf(map.Id) == User.CurrentMapName), (x, y));
    }

    /// <summary>Goes to a cell of one of the maps of a place.</summary>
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

        // The saved map may no longer exist in this version, nor its place. Then the hero goes to the entrance of the place, or to the first village.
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
            Errand = null; // the player has looked at the world map and does not want to travel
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

        // When the hero comes back into an instance, people stand where they stood before.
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
        PlayMusic(); // the fight had its own music
    }

    private void PlayMusic()
    {
        var clip = HourNow is { Music: not "-" and var other } ? other : FileName(currentMap!.GetData(MUSIC));
        Game.PlayMusicOfMap(clip.Length == 0 ? SoundNames.MusicOfMaps : clip);
    }

    /// <summary>The wanted cell, or the nearest one on which the hero can stand: the map may have changed since his place was saved.</summary>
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
            StartTalk_Task(); // but not over a page that the player has opened right after the fight
        }

        GoOn();
    }
}
