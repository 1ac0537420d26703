using Mofeng.Rules.Sums;
using Attribute = Mofeng.Rules.Tables.DataAttribute.DataHeader;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Person = Mofeng.Rules.Tables.DataNPC.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>What is written for the player has a moment when he can read it, and no number on the hero's page is 0 for ever.</summary>
internal static class SeenRules
{
    private const string Thing = "25";

    public static void Check(GameContent content)
    {
        CheckPlants(content);
        CheckThings(content);
        CheckAttributes(content);
    }

    /// <summary>
    /// The line of a thing that can be gathered is only said to a hero who may not gather it yet. So a thing with a line also needs a
    /// condition.
    /// </summary>
    private static void CheckPlants(GameContent content)
    {
        foreach (var stand in content.Tables.data_mapEvemt.Values)
            if (stand.IsGathering() && stand.GetInt(Event.TALK) > 0 && IsOpen(stand.GetData(Event.LIMIT_QUEST)) && IsOpen(stand.GetData(Event.LIMIT_ITEM)))
                content.Report.Stop(stand, Event.TALK, "is never said: everybody may gather here.");

        static bool IsOpen(string condition) => condition is "" or "0";
    }

    /// <summary>The description of a thing is shown only in the ring of buttons around it.</summary>
    private static void CheckThings(GameContent content)
    {
        var ringed = content.Tables.data_mapEvemt.Values.Where(static stand => stand.IsPerson() && stand.GetInt(Event.showcircle) == 1)
            .Select(static stand => stand.GetData(Event.NPCID)).ToHashSet();
        foreach (var (id, thing) in content.Tables.data_npc)
            if (id.StartsWith(Thing, StringComparison.Ordinal) && thing.GetData(Person.DESC).Length > 0 && !ringed.Contains(id))
                content.Report.Stop(thing, Person.DESC, "is never read: no ring opens around this thing.");
    }

    private static void CheckAttributes(GameContent content)
    {
        var tables = content.Tables;
        var atFirst = NewRole.Attributes(1, 1, 1, 1, tables);
        foreach (var (id, attribute) in tables.data_attribute)
            if (attribute.GetInt(Attribute.TYPE) > 0 && !content.References.IsUsed("Attribute", id) && atFirst.ElementAtOrDefault(attribute.GetInt(Attribute.SERIAL))?.Value is null or 0)
                content.Report.Stop(attribute, Attribute.TYPE, "puts it on the hero's page, but nothing ever gives it: 0 leaves it out.");
    }
}
