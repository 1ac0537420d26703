using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Forge;

internal static class Pieces
{
    /// <summary>Finds a piece of equipment by its own number, in the bag or on the hero.</summary>
    public static (BpBagData Piece, bool IsWorn) Find(Player player, long own) =>
        player.Piece(own) is { } stored ? (stored, false)
        : player.User.Item.FirstOrDefault(piece => piece.Onlyid == own) is { } worn ? (worn, true)
        : throw Refusal.NoItem;
}
