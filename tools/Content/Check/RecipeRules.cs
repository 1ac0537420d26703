using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Gear = Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>Everything that a craftsman offers can be made, and more than once.</summary>
internal static class RecipeRules
{
    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        var offered = tables.data_npcmake.Values.SelectMany(row => ListCell.Ids(row.GetData(DataNPCMake.DataHeader.make))).ToHashSet();
        var things = Sources.Lasting(content);
        foreach (var (id, item) in tables.data_item)
            CheckRecipe(id, item.GetData(DataItem.DataHeader.recipe), fault => content.Report.Stop(item, DataItem.DataHeader.recipe, fault));
        foreach (var (id, piece) in tables.data_equipment)
        {
            CheckRecipe(id, piece.GetData(Gear.RECIPE), fault => content.Report.Stop(piece, Gear.RECIPE, fault));
            if (piece.GetInt(Gear.can_remake) != 0 && tables.data_dropGroup.TryGetValue(piece.GetData(Gear.remake_group), out var group)
                && ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)).All(entry => entry[0] == id))
                content.Report.Stop(piece, Gear.remake_group, "has no other piece: recasting would cost something and change nothing.");
        }

        void CheckRecipe(string id, string cell, Action<string> stop)
        {
            var recipe = Recipe.Read(cell);
            if (recipe is null && offered.Contains(id))
                stop("is empty, but somebody offers to make this.");
            if (recipe is null)
                return;
            if (!offered.Contains(id))
                stop("is of no use: nobody makes this.");
            foreach (var material in recipe.Item)
                if (Catalogue.IsEquipment(material.Id, tables))
                    stop($"asks for the piece of equipment {material.Id}. Things are made of what stacks.");
                else if (!things.Contains($"{material.Id}"))
                    stop($"asks for {material.Id}, which cannot be had again and again.");
        }
    }
}
