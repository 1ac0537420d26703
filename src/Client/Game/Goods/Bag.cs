using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Msg.Bag;

namespace Mofeng.Client.Game;

/// <summary>
/// What the hero carries. Items of one kind share an entry, whose key is the item's id. Each piece of equipment has an entry of its own,
/// whose key is the number of the piece.
/// </summary>
public sealed partial class Bag : Room
{
    /// <summary>The pieces of equipment in the bag. What the hero wears is not among them.</summary>
    public IEnumerable<BpBagData> Pieces => Entries.Values.Where(static entry => entry.Type == BpItemType.Equipment);

    private static OrderedDictionary<string, BpBagData> Entries => Game.listBagData;

    /// <summary>How many things of a kind are in the bag.</summary>
    public int Count(int kind) => Entries.Values.Where(entry => entry.Id == kind).Sum(static entry => entry.NumBag);

    /// <param name="kind">The id as it stands in the tables.</param>
    /// <inheritdoc cref="Count(int)"/>
    public int Count(string kind) => int.TryParse(kind, out var id) ? Count(id) : 0;

    /// <summary>The entry of an item, or the first piece of a kind of equipment; null when the bag has none.</summary>
    public BpBagData? Find(int kind) => Entries.Values.FirstOrDefault(entry => entry.Id == kind);

    public bool Apply(ArrangeBagRet order)
    {
        if (!IsGranted(order.Result, order.Reason))
            return false;
        foreach (var (id, place) in order.Ids.Zip(order.GridIndex))
            if (Entries.TryGetValue(KeyOf(id), out var entry))
                entry.GridIndex = place;
        Sort();
        ShowAnew(Stale.Goods);
        return true;
    }

    /// <summary>Puts a thing into the bag, if there is room for it. If not, the player is told so.</summary>
    /// <returns>Whether the thing is in the bag now.</returns>
    internal bool Add(BpBagData thing)
    {
        if (thing.NumBag < 1)
            return false;
        var isPiece = thing.Onlyid != 0;
        var key = KeyOf(isPiece ? thing.Onlyid : thing.Id);
        if (!isPiece && Entries.TryGetValue(key, out var stack))
        {
            stack.NumBag = Figures.Balance(stack.NumBag, thing.NumBag);
            stack.Isnew = thing.Isnew;
            Game.SetRolepoint(false, false);
            if (Game.IsRoleReady)
                ShowAnew(Stale.Goods);
            return true;
        }

        // A recast piece keeps its old cell, so it needs no room.
        var isKnown = Entries.ContainsKey(key);
        if (!isKnown && !HasFree(CellsFor([(thing.Id, 1)])))
            return false;
        if (!thing.Describe(Tables))
        {
            Log.Error($"There is no item {thing.Id}");
            return false;
        }

        if (isPiece)
            thing.NumBag = 1;
        else
            thing.Onlyid = thing.Id;
        Entries[key] = thing;
        Game.SetRolepoint(isPiece, false);
        if (!isPiece)
        {
            Game.SetSkillRedpoint(true);
            Game.SetDuanzaoRedPoint();
        }

        if (!Game.IsRoleReady)
            return true;
        if (!isKnown)
            TellLittleRoom();
        ShowAnew(Stale.Goods);
        return true;
    }

    /// <summary>Takes so many things out of the entry with this key. When nothing is left, the entry goes as well.</summary>
    internal void Remove(string key, int count)
    {
        if (!Entries.TryGetValue(key, out var entry))
            return;
        if (count < entry.NumBag)
            entry.NumBag -= count;
        else
            Entries.Remove(key);
        ShowAnew(Stale.Goods);
    }

    /// <summary>Takes out what the hero has paid, sold or given away.</summary>
    internal void Remove(IEnumerable<RewardItem> things)
    {
        foreach (var thing in things)
            if (thing.Onlyid != 0)
                Remove(KeyOf(thing.Onlyid), 1);
            else
                Remove(KeyOf(thing.Id), thing.NumBag);
    }

    /// <summary>Sorts the things by the numbers of their cells.</summary>
    internal void Sort()
    {
        var unsorted = Entries;
        Game.listBagData = new(unsorted.OrderBy(static entry => entry.Value.GridIndex));
        unsorted.Clear();
    }
}
