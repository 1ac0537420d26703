using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

public static class BagRoom
{
    /// <summary>
    /// How many entries these items add to a bag: one for each piece and for each new kind of item. A stack that is
    /// already there grows without room.
    /// </summary>
    public static int Needed(IEnumerable<BpItem> items, Func<int, bool> hasStack, GameTables tables) =>
        items.GroupBy(item => item.Id).Sum(same =>
            Catalogue.IsEquipment(same.Key, tables) ? same.Sum(item => item.NumBag)
            : hasStack(same.Key) ? 0 : 1);
}
