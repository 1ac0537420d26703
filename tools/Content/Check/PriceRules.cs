using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Item = Mofeng.Rules.Tables.DataItem.DataHeader;
using Person = Mofeng.Rules.Tables.DataNPC.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// When a person names a thing that he sells and then a price, it must be the price in his shop. An art costs the same with all teachers,
/// so any person may name its price. "三百文，我教" without a name means what the speaker teaches.
/// </summary>
internal static class PriceRules
{
    private const string Coin = "文";

    /// <summary>With this word he speaks of the other person's price, which may differ from his own.</summary>
    private const string Yours = "您的";

    private const string Teach = "教";

    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        var lessons = Lessons(tables.data_teach.Values);
        foreach (var line in tables.data_talk_0.Values.Concat(tables.data_talk_1.Values))
        {
            var text = line.GetData(DataTalk.DataHeader.TEXT_MAN);
            if (!text.Contains(Coin, StringComparison.Ordinal) || text.Contains(Yours, StringComparison.Ordinal)
                || !tables.data_mapEvemt.TryGetValue(line.GetData(DataTalk.DataHeader.NPCID), out var stand)
                || !tables.data_npc.TryGetValue(stand.GetData(Event.NPCID), out var speaker))
                continue;
            var offers = Goods(speaker, tables).Concat(lessons).ToList();
            foreach (var (price, at) in Numerals.Before(Coin, text))
                if (offers.Select(offer => (offer.Name, offer.Price, At: text.LastIndexOf(offer.Name, at, StringComparison.Ordinal))).Where(static offer => offer.At >= 0)
                        .OrderBy(static offer => offer.At).LastOrDefault() is { Name: not null } meant)
                {
                    if (meant.Price != price)
                        content.Report.Stop(line, DataTalk.DataHeader.TEXT_MAN, $"names {price} for {meant.Name}, which costs {meant.Price}.");
                }
                else if (text.Contains(Teach, StringComparison.Ordinal) && tables.data_teach.TryGetValue(speaker.GetData(Person.TEACH), out var own)
                    && Lessons([own]) is { Count: > 0 } taught && taught.TrueForAll(lesson => lesson.Price != price))
                {
                    content.Report.Stop(line, DataTalk.DataHeader.TEXT_MAN, $"names {price}, but the lessons here cost: {string.Join(", ", taught.Select(static lesson => $"{lesson.Name} {lesson.Price}"))}.");
                }
        }

        List<(string Name, int Price)> Lessons(IEnumerable<DataTeach> teachers) =>
            [.. teachers.SelectMany(SkillLearning.Taught).Distinct().Select(tables.data_skill.GetValueOrDefault).OfType<DataSkill>()
                .Select(art => (art.GetData(DataSkill.DataHeader.NAME), PriceBag.Of(art.GetData(DataSkill.DataHeader.BUY_NEED), tables).Coin))];
    }

    /// <summary>The goods that a person sells for coins.</summary>
    private static IEnumerable<(string Name, int Price)> Goods(DataNPC person, GameTables tables)
    {
        if (tables.data_sell.TryGetValue(person.GetData(Person.SELL), out var shop))
            foreach (var ware in Ware.Of(shop))
                if (ware.Money == Money.Coin && tables.data_item.TryGetValue(ware.Thing, out var thing))
                    yield return (thing.GetData(Item.NAME), ware.Price);
    }
}
