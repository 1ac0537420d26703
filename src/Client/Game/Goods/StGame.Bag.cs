using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// What comes into the bag. Anything that stacks has one entry under its item id; every piece of equipment has one of its
/// own under its own number.
/// </summary>
public sealed partial class StGame
{
    private const int LittleRoom = 10;
    private const string BagIsFull = "背包空间不足，请先去整理背包！";

    /// <summary>Why something comes into the bag.</summary>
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

    /// <param name="itemid">The kind.</param>
    /// <param name="onlyid">The number of a piece of equipment, "0" for anything that stacks.</param>
    /// <param name="num">How many.</param>
    /// <param name="randomatt">Random attributes of a piece.</param>
    /// <param name="isnew">Marked as new.</param>
    /// <param name="StrenthCount">How often the piece was strengthened.</param>
    /// <param name="AddAtt">What strengthening has added.</param>
    /// <param name="gridid">Place in the bag.</param>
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

    /// <summary>Whether so many more entries fit. Tells the player when they do not.</summary>
    public bool JudgeBagCount(int num)
    {
        if (num <= FreeCells)
            return true;
        if (!Thegameopen)
            ShowTips(BagIsFull);
        return false;
    }

    /// <summary>Whether all of it fits. Whoever comes for a gift without room for it goes away without it.</summary>
    private bool HasRoomFor(IEnumerable<(int Id, int Count)> things) => CellsWith(things) <= bp_user.Bagcount;

    /// <summary>The same for what the reward with this id is sure to bring.</summary>
    internal bool HasRoomFor(string reward) => CellsFor(reward) <= FreeCells;

    /// <summary>How many free cells such a reward fills. What lies with its like needs none.</summary>
    public int CellsFor(string reward) => CellsFor(PriceBag.Of(reward, Tables).Item.Select(static thing => (thing.Id, thing.NumBag)));

    /// <summary>The same for these things.</summary>
    public int CellsFor(IEnumerable<(int Id, int Count)> things) => CellsWith(things) - FullCells;

    /// <summary>The next enlargement of the bag that can be bought; null after the last.</summary>
    public DataBagExpand? GetBagExpandData() =>
        Tables.data_BagExpand is var steps && bp_user.Expandid >= 1 && bp_user.Expandid <= steps.Count
            ? steps.GetAt(bp_user.Expandid - 1).Value
            : null;

    private int CellsWith(IEnumerable<(int Id, int Count)> more) => BagRoom.Cells(listBagData.Values.Select(static entry => (entry.Id, 1)).Concat(more), Tables);

    /// <returns>Whether it is in the bag now.</returns>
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

        // A piece that was made anew keeps its place, however full the bag is.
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
