using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// Puts things into the bag. Items of one kind share an entry, whose key is the item's id. Each piece of equipment has an entry of its own,
/// whose key is the number of the piece.
/// </summary>
public sealed partial class StGame
{
    private const int LittleRoom = 10;
    private const string BagIsFull = "背包空间不足，请先去整理背包！";

    /// <summary>The reason for which something comes into the bag.</summary>
    public enum AddItemType
    {
        bag = 1,
        Taskover = 2,
        getitem = 3,
        zhizuo = 4,
        sell = 5,
        drop = 6,
        qingan = 7,
        battle = 8,
    }

    /// <summary>How many cells of the bag are taken.</summary>
    public int FullCells => CellsWith([]);

    public bool IsBagFull => FreeCells <= 0;

    private int FreeCells => bp_user.Bagcount - FullCells;

    /// <param name="itemid">The id of the item, or of the kind of equipment.</param>
    /// <param name="onlyid">The number of a piece of equipment; "0" for items.</param>
    /// <param name="randomatt">Random attributes of a piece.</param>
    /// <param name="isnew">The cell is marked as new.</param>
    /// <param name="StrenthCount">How often the piece was strengthened.</param>
    /// <param name="AddAtt">The attributes that strengthening has added.</param>
    /// <param name="gridid">The number of the cell.</param>
    public void AddItemtoBag(
        string itemid, string onlyid, int num, IEnumerable<string> randomatt, bool isnew, int StrenthCount, IEnumerable<BpAttribute> AddAtt, int gridid) =>
        AddItemtoBag(new BpBagData
        {
            Id = Number(itemid),
            Onlyid = long.Parse(onlyid, CultureInfo.InvariantCulture),
            NumBag = num,
            Randomatt = { randomatt },
            Isnew = isnew,
            StrengthenCount = StrenthCount,
            StrengthenAttr = { AddAtt },
            GridIndex = gridid,
        });

    /// <summary>Whether the bag has room for so many more entries. If not, the player is told so.</summary>
    public bool JudgeBagCount(int num)
    {
        if (num <= FreeCells)
            return true;
        if (!Thegameopen)
            ShowTips(BagIsFull);
        return false;
    }

    /// <summary>Whether all these things fit into the bag. A red point calls the player only to gifts that he has room for.</summary>
    private bool HasRoomFor(IEnumerable<(int Id, int Count)> things) => CellsWith(things) <= bp_user.Bagcount;

    /// <summary>Whether the bag has room for all that the reward with this id is sure to bring.</summary>
    internal bool HasRoomFor(string reward) => CellsFor(reward) <= FreeCells;

    /// <summary>How many free cells a reward fills. Items of which the bag has some already need none.</summary>
    public int CellsFor(string reward) => CellsFor(PriceBag.Of(reward, Tables).Item.Select(static thing => (thing.Id, thing.NumBag)));

    /// <summary>How many free cells these things fill.</summary>
    public int CellsFor(IEnumerable<(int Id, int Count)> things) => CellsWith(things) - FullCells;

    /// <summary>The next step by which the player can enlarge the bag; null after the last.</summary>
    public DataBagExpand? GetBagExpandData() =>
        Tables.data_BagExpand is var steps && bp_user.Expandid >= 1 && bp_user.Expandid <= steps.Count
            ? steps.GetAt(bp_user.Expandid - 1).Value
            : null;

    private int CellsWith(IEnumerable<(int Id, int Count)> more) => BagRoom.Cells(listBagData.Values.Select(static entry => (entry.Id, 1)).Concat(more), Tables);

    /// <returns>Whether the thing is in the bag now.</returns>
    private bool AddItemtoBag(BpBagData entry)
    {
        if (entry.NumBag < 1)
            return false;
        var isPiece = entry.Onlyid != 0;
        var key = KeyOf(isPiece ? entry.Onlyid : entry.Id);
        if (!isPiece && listBagData.TryGetValue(key, out var stack))
        {
            stack.NumBag = Figures.Balance(stack.NumBag, entry.NumBag);
            stack.Isnew = entry.Isnew;
            SetRolepoint(false, false);
            if (!Thegameopen)
                ShowAnew(Stale.Goods);
            return true;
        }

        // A recast piece keeps its old cell, so it needs no room.
        var isKnown = listBagData.ContainsKey(key);
        if (!isKnown && !JudgeBagCount(CellsFor([(entry.Id, 1)])))
            return false;
        if (!entry.Describe(Tables))
        {
            Log.Error($"There is no item {entry.Id}");
            return false;
        }

        if (isPiece)
            entry.NumBag = 1;
        else
            entry.Onlyid = entry.Id;
        listBagData[key] = entry;
        SetRolepoint(isPiece, false);
        if (!isPiece)
        {
            SetSkillRedpoint(true);
            SetDuanzaoRedPoint();
        }

        if (Thegameopen)
            return true;
        if (!isKnown && FreeCells <= LittleRoom)
            ShowTips($"<color=red>背包格子剩余{FreeCells}</color>");
        ShowAnew(Stale.Goods);
        return true;
    }
}
