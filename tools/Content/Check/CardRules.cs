using Mofeng.Rules.Tables;
using Art = Mofeng.Rules.Tables.DataSkill.DataHeader;
using Buff = Mofeng.Rules.Tables.DataSkillBuff.DataHeader;
using Pool = Mofeng.Rules.Tables.DataSkillQi.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>The numbers on the card of an art, and in the words about a state, are those of what it does in a duel.</summary>
internal static class CardRules
{
    private const string Stops = "，。；：";

    /// <summary>
    /// The words before and after a number, what it tells, and what one of it is worth in the tables, which hold shares in percent. Of several
    /// lines that fit, the first counts.
    /// </summary>
    private static readonly (string Before, string After, Deed Deed, Func<int, int> Worth)[] Phrases =
    [
        ("花", "点", Deed.Spends, One), ("攒了", "点", Deed.Counts, One), ("攒", "点", Deed.Gains, One), ("得", "点", Deed.Gains, One), ("收回", "点", Deed.Gains, One),
        ("下", "重", Deed.Lays, One), ("满", "重", Deed.AsksFor, One), ("", "重", Deed.Holds, One),
        ("", "次", Deed.Repeats, One), ("", "招", Deed.Repeats, One), ("", "下", Deed.Repeats, One), ("", "记", Deed.Repeats, One), ("", "处", Deed.Repeats, One),
        ("", "半", Deed.Shares, static _ => 50), ("", "成", Deed.Shares, static told => 10 * told), ("回", "分气血", Deed.Shares, static told => 10 * told),
        ("", "分之一", Deed.Shares, static told => 100 / Math.Max(1, told)),
    ];

    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        var pools = tables.data_skillQi.Values.Select(static pool => (Id: pool.GetInt(Pool.SERIAL), Name: pool.GetData(Pool.COMMENT))).Where(static pool => pool.Name.Length > 1).ToList();
        foreach (var art in tables.data_skill.Values)
            Compare(art, Art.desc, () => Deeds.Of(art, tables));
        foreach (var state in tables.date_skillBuff.Values)
            Compare(state, Buff.COMMENT, () => Deeds.Of(state, tables));

        void Compare<TColumn>(Row<TColumn> row, TColumn column, Func<Deeds> find) where TColumn : struct, Enum
        {
            var (text, read, deeds) = (row.GetData(column), new HashSet<int>(), (Deeds?)null);
            foreach (var (before, after, deed, worth) in Phrases)
                foreach (var (told, at) in Numerals.Before(after, text))
                    if (text.AsSpan(0, at).EndsWith(before) && read.Add(at) && !IsIdiom(told, deed)
                        && (deeds ??= find()).Instead(deed, worth(told), PoolsAt(text, at)) is { } real)
                        content.Report.Stop(row, column, $"is not so: {before}…{after} {real}.");
        }

        // "花三点阴劲", "有阴劲就花两点", "阴劲阳劲各攒两点": the pools are named between the same two stops.
        List<int> PoolsAt(string text, int at)
        {
            var (from, to) = (text.LastIndexOfAny([.. Stops], at) + 1, text.IndexOfAny([.. Stops], at));
            var clause = text[from..(to < 0 ? text.Length : to)];
            return [.. pools.Where(pool => clause.Contains(pool.Name, StringComparison.Ordinal)).Select(static pool => pool.Id)];
        }
    }

    private static int One(int told) => told;

    /// <summary>"一次比一次少", "还一招" tell no number.</summary>
    private static bool IsIdiom(int told, Deed deed) => told == 1 && deed is Deed.Holds or Deed.Repeats;
}
