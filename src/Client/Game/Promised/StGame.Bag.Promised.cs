using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

// The game itself uses Bag.
public sealed partial class StGame
{
    public int GetBagSomeItemnum(string id) => Bag.Count(id);

    public int ReturnNumFromBag(string id) => Bag.Count(id);

    public long GetBagequipOnlyid(string id) => Bag.Find(Number(id))?.Onlyid ?? 0;

    public bool JudgeBagCount(int num) => Bag.HasFree(num);

    public DataBagExpand? GetBagExpandData() => Bag.NextExpansion;

    public void DictonarySort() => Bag.Sort();

    /// <param name="itemid">The id of the item, or of the kind of equipment.</param>
    /// <param name="onlyid">The number of a piece of equipment; "0" for items.</param>
    /// <param name="randomatt">Random attributes of a piece.</param>
    /// <param name="isnew">The cell is marked as new.</param>
    /// <param name="StrenthCount">How often the piece was strengthened.</param>
    /// <param name="AddAtt">The attributes that strengthening has added.</param>
    /// <param name="gridid">The number of the cell.</param>
    public void AddItemtoBag(
        string itemid, string onlyid, int num, IEnumerable<string> randomatt, bool isnew, int StrenthCount, IEnumerable<BpAttribute> AddAtt, int gridid) =>
        Bag.Add(new BpBagData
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

    public void RemoveBagItem(string id, int num) => Bag.Remove(id, num);

    /// <summary>Takes so many things of a kind out of the bag, items or pieces of equipment.</summary>
    public void RemoveBagSomeItem(string id, int num)
    {
        if (!Catalogue.IsEquipment(Number(id), Tables))
        {
            Bag.Remove(id, num);
            return;
        }

        foreach (var piece in Bag.Pieces.Where(entry => entry.Id == Number(id)).Take(num).ToList())
            Bag.Remove(KeyOf(piece.Onlyid), 1);
    }
}
