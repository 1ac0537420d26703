using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Goods;

/// <summary>
/// When the hero puts a piece on, the attributes printed on it are added to his own, and they are subtracted when he takes it off. If a
/// newer version of the game prints other values, he gets the difference at once. Otherwise taking it off would subtract what was never
/// added.
/// </summary>
internal static class Prints
{
    /// <summary>
    /// For each piece whose printed attribute has changed: its first one. Used for roles that were saved before the game began to note what
    /// is printed on worn pieces.
    /// </summary>
    private static readonly Dictionary<int, string> First = new() { [21110] = "23|35" };

    public static void Renew(Player player)
    {
        foreach (var piece in player.User.Item)
        {
            var before = player.Play.Print.FirstOrDefault(print => print.Piece == piece.Id)?.Effect ?? First.GetValueOrDefault(piece.Id);
            if (before is null || !player.Tables.data_equipment.TryGetValue($"{piece.Id}", out var row) || before == row.GetData(DataEquipment.DataHeader.EFFECT))
                continue;
            foreach (var (bonus, sign) in RoleAttributes.Read(before).Select(static old => (old, -1)).Concat(Piece.MainAttributes(row).Select(static now => (now, 1))))
                player.User.Attributes.Apply(Growth.Gain(bonus.Name, sign * bonus.Value, player.Tables));
        }

        Note(player);
    }

    /// <summary>Notes what is printed on the worn pieces. To be called when the hero wears something else.</summary>
    public static void Note(Player player)
    {
        player.Play.Print.Clear();
        foreach (var piece in player.User.Item)
            if (player.Tables.data_equipment.TryGetValue($"{piece.Id}", out var row))
                player.Play.Print.Add(new Print { Piece = piece.Id, Effect = row.GetData(DataEquipment.DataHeader.EFFECT) });
    }
}
