using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Msg.Bag;

namespace Mofeng.Client.Game;

/// <summary>The equipment that the hero wears, and how the pieces in his bag compare with it.</summary>
public sealed class Gear : Room
{
    /// <summary>Whether the bag holds a piece for a free part of the body, or one that is better than what the hero wears there.</summary>
    public bool HasBetterInBag => Game.Bag.Pieces.Any(IsBetter);

    private static RepeatedField<BpBagData> Worn => Hero.Item;

    /// <summary>Finds a piece by its number, in the bag or on the hero.</summary>
    public BpBagData? Find(long piece) => Game.listBagData.GetValueOrDefault(KeyOf(piece)) ?? Worn.FirstOrDefault(worn => worn.Onlyid == piece);

    /// <summary>Whether the hero can wear a piece, and it is better than what he wears in its place, or the place is free.</summary>
    public bool IsBetter(BpBagData piece) =>
        Tables.GetDataEquipment(KeyOf(piece.Id)) is { } kind && Piece.CanWear(kind, Hero.Attributes) && OutdoesWorn(piece);

    /// <summary>
    /// Whether a piece is better than what the hero wears in its place, or the place is free. He may still have to learn how to use it.
    /// </summary>
    public bool OutdoesWorn(BpBagData piece) =>
        Worn.Where(worn => worn.Position == piece.Position).ToList() is var rivals
        && (rivals.Count == 0 || rivals.Exists(rival => rival.EquipScore < piece.EquipScore));

    public bool Apply(ChangeEquipmentRet change)
    {
        if (!IsGranted(change.Result, change.Reason))
            return false;

        // The new piece leaves the bag before the old one comes into it: in a full bag there is no other room for the old one.
        var put = Game.Bag.Pieces.FirstOrDefault(piece => piece.Onlyid == change.PutOnItem?.Onlyid);
        if (put is not null)
            Game.Bag.Remove(KeyOf(put.Onlyid), 1);
        if (change.TakeOffItem is { } off)
        {
            if (PlaceOf(off.Onlyid) is { } place)
            {
                CountOut(Worn[place]);
                Worn.RemoveAt(place);
            }

            Game.Income.Take([off], Told.Nothing);
        }

        if (put is not null)
        {
            Worn.Add(put);
            CountIn(put);
        }

        // Works out the red point again: while the change was being booked, the old piece lay in the bag and its place on the hero was
        // free, so it looked as if he could put it on.
        Game.SetRolepoint(false, false);
        ShowAnew(Stale.Goods);
        return true;
    }

    /// <summary>Where a piece stands in the list of worn ones; null when the hero does not wear it.</summary>
    internal int? PlaceOf(long piece) => Worn.Index().Where(worn => worn.Item.Onlyid == piece).Select(static worn => (int?)worn.Index).FirstOrDefault();

    /// <summary>Adds to the hero's attributes what a piece gives that he puts on.</summary>
    internal void CountIn(BpBagData piece)
    {
        Hero.Attributes.Apply(Piece.Changes(piece, 1, Tables));
        Game.Gains.TellAttributes(BonusesOf(piece));
        ShowAnew(Stale.Title);
    }

    /// <summary>Takes from the hero's attributes what a piece has given that he takes off.</summary>
    internal void CountOut(BpBagData piece)
    {
        Hero.Attributes.Apply(Piece.Changes(piece, -1, Tables));
        Game.Gains.TellAttributes(BonusesOf(piece), isLoss: true);
        ShowAnew(Stale.Title);
    }

    /// <summary>Puts a piece that was made anew into its old place, on the hero or in his bag.</summary>
    internal void Replace(BpBagData piece)
    {
        if (PlaceOf(piece.Onlyid) is not { } place)
        {
            Game.Bag.Add(piece);
            return;
        }

        piece.Describe(Tables);
        Hero.Attributes.Apply(Piece.Changes(Worn[place], -1, Tables));
        Worn[place] = piece;
        Hero.Attributes.Apply(Piece.Changes(piece, 1, Tables));
        ShowAnew(Stale.Title);
    }

    /// <summary>What a piece adds, as the player reads it: each attribute together with its strengthening.</summary>
    private static IEnumerable<(int Name, float Value)> BonusesOf(BpBagData piece) =>
        piece.Attribute
            .Select(main => ((int)main.Name, main.Value + piece.StrengthenAttr.Where(bonus => bonus.Name == main.Name).Sum(static bonus => bonus.Value)))
            .Concat(RandomAttribute.ReadAll(piece.Randomatt).Select(static random => (random.Attribute, random.Value)));
}
