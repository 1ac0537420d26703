using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Art = Mofeng.Rules.Tables.DataSkill.DataHeader;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Person = Mofeng.Rules.Tables.DataNPC.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// A description may say where a thing can be found (the thing's source, the card of a place, the page of the trials), and who teaches an
/// art. It must really be found there.
/// </summary>
internal static class PromiseRules
{
    private const int MainLine = 1;

    /// <summary>Money comes in purses, not as a thing.</summary>
    private static readonly string[] Purse = ["30000", "30001"];

    public static void Check(GameContent content)
    {
        var givers = new Givers(content);
        foreach (var (id, place) in content.Tables.data_node)
            if (content.Tables.data_itembag.TryGetValue(place.GetData(DataNode.DataHeader.DROPLIST), out var card))
                foreach (var thing in content.Tables.ItemsOf(place.GetData(DataNode.DataHeader.DROPLIST)).Select(static entry => entry[0]).Where(thing => !givers.IsFoundAt(id, thing)))
                    content.Report.Stop(card, DataItemBag.DataHeader.DROPITEM, $"shows {thing}, which nobody gives again and again at {place.GetData(DataNode.DataHeader.NAME)}.");

        var things = Sources.Of(content);
        foreach (var (id, item) in content.Tables.data_item)
            if (things.Contains(id) && !Purse.Contains(id) && item.GetData(DataItem.DataHeader.address) is { Length: > 1 } source)
                foreach (var fault in Faults(id, source, givers))
                    content.Report.Stop(item, DataItem.DataHeader.address, fault);
        CheckArts(content, givers);
    }

    /// <summary>
    /// The handbook leads to the teacher of an art, or to its manual. How an art came to the hero that he has had from the start, and one that
    /// is still a secret, is told as the writer likes.
    /// </summary>
    private static void CheckArts(GameContent content, Givers givers)
    {
        var (tables, report) = (content.Tables, content.Report);
        var teachers = Teachers(content).ToLookup(static told => told.Art, static told => told.Where);
        var manuals = tables.data_item.Select(static item => (Item: item.Key, Effect: ListCell.Single(item.Value.GetData(DataItem.DataHeader.EFFECT))))
            .Where(static item => item.Effect is ["50", _]).ToLookup(static item => item.Effect[1], static item => item.Item);
        foreach (var (id, art) in tables.data_skill)
        {
            var source = art.GetData(Art.source);
            if (teachers.Contains(id) && !teachers[id].Contains(source))
                report.Stop(art, Art.source, $"is wrong. It is taught here: {string.Join(", ", teachers[id].Distinct())}.");
            if (manuals.Contains(id) && givers.NamedIn(source).FirstOrDefault(name => !manuals[id].Any(manual => givers.Gives(name, manual))) is { } name)
                report.Stop(art, Art.source, $"is wrong: its manual is not to be had from {name}.");
        }
    }

    /// <summary>
    /// Each art that somebody teaches, with the ways to say where. The story may call a teacher away, but where he is after its end the hero
    /// can find him for good. In a school the place is enough, or what its head is called.
    /// </summary>
    private static IEnumerable<(string Art, string Where)> Teachers(GameContent content)
    {
        var (tables, hero) = (content.Tables, new StoryHero(content));
        foreach (var quest in tables.data_task.Values.Where(static quest => quest.GetInt(DataQuest.DataHeader.TYPE) == MainLine))
            hero.Finish(quest);
        return
            from stand in hero.Around()
            let person = tables.data_npc.GetValueOrDefault(stand.GetData(Event.NPCID))
            where person is not null && tables.data_teach.ContainsKey(person.GetData(Person.TEACH))
            let ground = tables.data_map[stand.GetData(Event.MAPID)].GetData(DataMap.DataHeader.NAME)
            let isOfSchool = tables.date_school.ContainsKey(person.GetData(Person.RELATIONSHIP))
            from way in isOfSchool ? new[] { ground, person.GetData(Person.DESC).Split('。')[0] } : [$"{ground}的{person.GetData(Person.NAME)}"]
            from art in SkillLearning.Taught(tables.data_teach[person.GetData(Person.TEACH)])
            select (art, way);
    }

    private static IEnumerable<string> Faults(string thing, string source, Givers givers)
    {
        foreach (var words in source.Split('、'))
        {
            var names = givers.NamedIn(words);
            if (names.Count == 0)
                yield return $"names nobody and no place with '{words}'.";
            foreach (var name in names.Where(name => !givers.Gives(name, thing)))
                yield return $"is wrong: this is not to be had from {name}.";
        }

        if (givers.SellersOf(thing).ToList() is { Count: > 0 } sellers && !sellers.Exists(seller => source.Contains(seller, StringComparison.Ordinal)))
            yield return $"leaves out who sells it: {string.Join(", ", sellers)}.";
        if (givers.Gives(Givers.Stores, thing) && !source.Contains(Givers.Stores, StringComparison.Ordinal))
            yield return $"leaves out {Givers.Stores}, which all have it.";
    }
}
