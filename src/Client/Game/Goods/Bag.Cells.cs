using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Bag;

namespace Mofeng.Client.Game;

/// <summary>How much room the bag has, and whether something fits into it.</summary>
public sealed partial class Bag
{
    private const int LittleRoom = 10;

    /// <summary>How many cells of the bag are taken.</summary>
    public int TakenCells => CellsWith([]);

    public bool IsFull => FreeCells <= 0;

    private int FreeCells => Hero.Bagcount - TakenCells;

    /// <summary>The next step by which the player can enlarge the bag; null after the last.</summary>
    public DataBagExpand? NextExpansion =>
        Tables.data_BagExpand is var steps && Hero.Expandid >= 1 && Hero.Expandid <= steps.Count ? steps.GetAt(Hero.Expandid - 1).Value : null;

    /// <summary>How many free cells these things fill. Items of which the bag has some already need none.</summary>
    public int CellsFor(IEnumerable<(int Id, int Count)> things) => CellsWith(things) - TakenCells;

    /// <summary>How many free cells all fill that the reward with this id is sure to bring.</summary>
    public int CellsFor(string reward) => CellsFor(ThingsIn(reward));

    /// <summary>Whether all these things fit into the bag. A red point calls the player only to gifts that he has room for.</summary>
    public bool HasRoomFor(IEnumerable<(int Id, int Count)> things) => CellsWith(things) <= Hero.Bagcount;

    /// <summary>Whether all fits into the bag that the reward with this id is sure to bring.</summary>
    public bool HasRoomFor(string reward) => HasRoomFor(ThingsIn(reward));

    /// <summary>Whether the bag has so many free cells. If not, the player is told so. What needs none also fits into a bag that holds too much.</summary>
    public bool HasFree(int cells)
    {
        if (cells == 0 || cells <= FreeCells)
            return true;
        if (Game.IsRoleReady)
            Tell("背包空间不足，请先去整理背包！");
        return false;
    }

    public bool Apply(AddBagVolumeRet expansion)
    {
        if (!IsGranted(expansion.Result, expansion.Reason))
            return false;
        Hero.Gold = expansion.RestGold;
        Hero.Bagcount = expansion.BagCount;
        Hero.Expandid = expansion.Expandid;
        Tell("背包扩展成功！");
        ShowAnew(Stale.Money | Stale.Goods);
        return true;
    }

    private void TellLittleRoom()
    {
        if (FreeCells <= LittleRoom)
            Tell($"<color=red>背包格子剩余{FreeCells}</color>");
    }

    private static int CellsWith(IEnumerable<(int Id, int Count)> more) =>
        BagRoom.Cells(Entries.Values.Select(static entry => (entry.Id, 1)).Concat(more), Tables);

    private static IEnumerable<(int Id, int Count)> ThingsIn(string reward) =>
        PriceBag.Of(reward, Tables).Item.Select(static thing => (thing.Id, thing.NumBag));
}
