using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Goods;

/// <summary>What lies in a role's bag: an entry for each piece of equipment, and one for each kind of anything else.</summary>
internal static class Belongings
{
    public static int Held(this Player player, int id) => player.Bag.Where(entry => entry.Id == id).Sum(entry => entry.NumBag);

    public static BpBagData? Piece(this Player player, long own) =>
        own == 0 ? null : player.Bag.FirstOrDefault(entry => entry.Onlyid == own);

    public static BpBagData? Stack(this Player player, int id) =>
        player.Bag.FirstOrDefault(entry => entry.Id == id && entry.Onlyid == 0);

    public static bool HasRoomFor(this Player player, IEnumerable<RewardItem> items) =>
        BagRoom.Cells(player.Bag.Select(entry => (entry.Id, 1)).Concat(items.Select(item => (item.Id, item.NumBag))), player.Tables) <= player.User.Bagcount;

    /// <summary>Puts a thing into the bag, and notes its place in the bag on it, since the game has to know that place.</summary>
    public static void Put(this Player player, RewardItem item)
    {
        if (item.Onlyid == 0 && player.Stack(item.Id) is { } stack)
        {
            stack.NumBag = Figures.Balance(stack.NumBag, item.NumBag);
            item.GridIndex = stack.GridIndex;
            return;
        }

        item.GridIndex = player.Bag.Select(entry => entry.GridIndex).DefaultIfEmpty().Max() + 1;
        player.Bag.Add(new BpBagData
        {
            Id = item.Id,
            NumBag = item.NumBag,
            Onlyid = item.Onlyid,
            Randomatt = { item.Randomatt },
            StrengthenCount = item.StrengthenCount,
            StrengthenAttr = { item.StrengthenAttr },
            GridIndex = item.GridIndex,
        });
    }

    /// <summary>Takes a thing out of the bag, and returns it with all that is needed to put it back.</summary>
    /// <param name="player">Whose bag it is.</param>
    /// <param name="named">A piece by its own id, anything else by its item id and a count.</param>
    public static RewardItem Take(this Player player, RewardItem named)
    {
        if (named.NumBag < 1)
            throw Refusal.Invalid;
        var entry = named.Onlyid != 0 ? player.Piece(named.Onlyid) : player.Stack(named.Id);
        if (entry is null || entry.NumBag < named.NumBag)
            throw Refusal.NoItem;

        entry.NumBag -= named.NumBag;
        if (entry.NumBag == 0)
            player.Bag.Remove(entry);
        return AsItem(entry, named.NumBag);
    }

    public static RewardItem AsItem(BpBagData entry, int count = 1) => new()
    {
        Id = entry.Id,
        NumBag = count,
        Onlyid = entry.Onlyid,
        Randomatt = { entry.Randomatt },
        StrengthenCount = entry.StrengthenCount,
        StrengthenAttr = { entry.StrengthenAttr },
    };
}
