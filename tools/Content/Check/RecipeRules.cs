/*
 * Compares the recipes of items and equipment with what craftsmen offer and with what can be had
 * repeatedly, and then with what people say in talks. Check gathers the offers and the lasting
 * things once, and its local CheckRecipe uses both sets for each recipe. CheckTold reads amounts
 * out of a spoken line and holds them against the recipe. Faults go to content.Report.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Gear = Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>Everything that a craftsman offers can be made, and more than once, from what he says that he needs.</summary>
internal static class RecipeRules
{
    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        var offered = tables.data_npcmake.Values.SelectMany(row => ListCell.Ids(row.GetData(DataNPCMake.DataHeader.make))).ToHashSet();
        var things = Sources.Lasting(content);
        // The callback carries the row and column, so that CheckRecipe can serve two tables with
        // different column types.
        foreach (var (id, item) in tables.data_item)
            CheckRecipe(id, item.GetData(DataItem.DataHeader.recipe), fault => content.Report.Stop(item, DataItem.DataHeader.recipe, fault));
        foreach (var (id, piece) in tables.data_equipment)
        {
            CheckRecipe(id, piece.GetData(Gear.RECIPE), fault => content.Report.Stop(piece, Gear.RECIPE, fault));
            // All is also true for a group without entries, so an empty group is reported too.
            if (piece.GetInt(Gear.can_remake) != 0 && tables.data_dropGroup.TryGetValue(piece.GetData(Gear.remake_group), out var group)
                && ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)).All(entry => entry[0] == id))
                content.Report.Stop(piece, Gear.remake_group, "has no other piece: recasting would cost something and change nothing.");
        }

        foreach (var line in tables.data_talk_0.Values.Concat(tables.data_talk_1.Values))
            CheckTold(line, content);

        // A recipe and an offer must come together: either one alone is a fault, and neither is
        // fine. A recipe that nobody offers still has its materials checked.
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

    /// <summary>"精铁两块，熟皮一张。我打": he means the first thing on his list that is made of just these.</summary>
    private static void CheckTold(DataTalk line, GameContent content)
    {
        var (tables, text) = (content.Tables, line.GetData(DataTalk.DataHeader.TEXT_MAN));
        // At least two numbers are needed, and the speaker must lead by way of stand and person to
        // a list of things he makes. Otherwise the line is not taken for a recipe.
        if (Numerals.In(text).ToList() is not { Count: > 1 } numbers
            || !tables.data_mapEvemt.TryGetValue(line.GetData(DataTalk.DataHeader.NPCID), out var stand)
            || !tables.data_npc.TryGetValue(stand.GetData(DataMapEvent.DataHeader.NPCID), out var speaker)
            || !tables.data_npcmake.TryGetValue(speaker.GetData(DataNPC.DataHeader.make), out var list))
            return;

        foreach (var thing in ListCell.Ids(list.GetData(DataNPCMake.DataHeader.make)))
        {
            // An id that is not a number, or has no recipe, gives an empty list and is passed over
            // below.
            var needs = (int.TryParse(thing, out var id) ? Recipe.Of(id, tables) : null)?.Item
                .Select(need => (Name: tables.data_item.GetValueOrDefault($"{need.Id}")?.GetData(DataItem.DataHeader.NAME) ?? "", Count: need.NumBag)).ToList() ?? [];
            // For each material this takes the number that stands directly behind its name. In
            // "精铁两块，熟皮一张" the text before 两 ends with 精铁 and that before 一 with 熟皮, which gives 2
            // and 1. A material not told this way, or with a name under two characters, gives 0.
            var told = needs.ConvertAll(need => need.Name.Length > 1 ? numbers.Find(number => text.AsSpan(0, number.At).EndsWith(need.Name)).Number : 0);
            if (told.Count < 2 || told.Contains(0))
                continue;
            // Both lists follow the order of the recipe, so the order in the sentence does not
            // matter. Told 2 and 1 against needs of 3 and 1 is a fault.
            if (!told.SequenceEqual(needs.Select(static need => need.Count)))
                content.Report.Stop(line, DataTalk.DataHeader.TEXT_MAN, $"is not so: {thing} takes {string.Join(", ", needs.Select(static need => $"{need.Name} {need.Count}"))}.");
            // Later things made of the same materials may take other amounts, so the search ends
            // with the first match, right or wrong.
            return;
        }
    }
}
