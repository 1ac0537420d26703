using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Server.Play.Tasks;

internal static class Recipes
{
    /// <summary>Whether there is a thing that is made from exactly these materials.</summary>
    public static bool Exists(RewardBundle materials, GameTables tables) =>
        tables.data_item.Values.Select(item => item.GetData(DataItem.DataHeader.recipe))
            .Concat(tables.data_equipment.Values.Select(piece => piece.GetData(DataEquipment.DataHeader.RECIPE)))
            .Any(cell => Recipe.Read(cell) is { } recipe && Credits.IsPrice(materials, recipe));
}
