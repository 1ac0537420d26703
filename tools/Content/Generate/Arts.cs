using System.Globalization;

namespace Mofeng.Content.Generate;

/// <summary>
/// Martial arts from one line each. <c>does</c> lists the steps of an art:
/// <list type="bullet">
/// <item><c>blow</c>, <c>blow 55%</c>, <c>blow 55% like 4</c>: the usual blow for its stamina, a share of it, or of an art that costs 4</item>
/// <item><c>hit 130 30</c>: percent of force and of inner power, without growth (opponents)</item>
/// <item><c>foe 104</c>, <c>self 107</c>: a state from Skillbuff; <c>mark 161</c> one that is worth nothing by itself</item>
/// <item><c>dose 102</c>: a layer more of a poison, which hurts the worse the more of them there are</item>
/// <item><c>both 104</c>: a bad state for both sides</item>
/// <item><c>clear foe good</c>, <c>clear self bad</c>: takes states away; <c>take foe 7</c>: what lies in that slot</item>
/// <item><c>row 1201001</c>: a step written out in Skilleffect</item>
/// </list>
/// <c>moves</c> names the animation, <c>shows</c> an effect picture, <c>lesson</c> the price of learning.
/// </summary>
public static class Arts
{
    private const int Outer = 1, Inner = 2, Mind = 3, FirstOfOpponents = 50001;
    private const string Self = "1", Foe = "2", Both = "3";
    private const string AsksForLayers = "7", CountsLayers = "8";

    // What a blow of a white art does by the stamina it costs, and what each level adds.
    private static readonly (int Force, int Inner, int Fixed, double MoreForce, double MoreInner, double MoreFixed)[] Blows =
    [
        (60, 0, 8, 1, 0, 1), (105, 20, 18, 1.5, 0.5, 1.5), (140, 40, 30, 2, 0.5, 2),
        (165, 60, 40, 2, 1, 3), (200, 90, 60, 2.5, 1.5, 4), (240, 120, 80, 3, 2, 5),
    ];

    private static readonly int[] Stages = [2, 3, 4, 5, 6];
    private static readonly int[] Certainty = [100, 95, 90, 80, 70];
    private static readonly int[] HealthOfMind = [6, 7, 9, 10, 12];

    public static void Write(Book book)
    {
        foreach (var art in book.Each("Skill"))
        {
            art.Default("TYPE", Outer);
            art.Default("QUALITY", 1);
            art.Default("COST", "-1");
            var (id, kind, quality) = (art.Number("SERIAL"), art.Number("TYPE"), art.Number("QUALITY"));
            var steps = art.Take("does").Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            art["EFFECT"] = string.Join(';', steps.Select((step, i) => Step(book, art, step, steps, i + 1)).ToList());
            Motions.Write(book, art, theirs: id >= FirstOfOpponents);
            if (id >= FirstOfOpponents)
            {
                (art["is_show"], art["PAS_ATTR"], art["base_suc"], art["MAXTUPO"]) = ("0", "23|0", "0", "0");
                continue;
            }
            var more = quality >= 3 ? 2 : 1;
            art.Default("PAS_ATTR", kind switch { Outer => $"23|{more}", Inner => $"30|{more}", Mind => $"21|{HealthOfMind[quality - 1]}", _ => $"25|{more}" });
            art.Default("MAXTUPO", Stages[quality - 1]);
            art.Default("base_suc", Certainty[quality - 1]);
            art.Default("TUPO_COST", quality);
            if (art.Take("lesson") is { Length: > 0 } lesson)
                art["BUY_NEED"] = Bags.Add(book, $"3{id}", lesson, art["NAME"]);
        }
    }

    private static string Step(Book book, Row art, string step, string[] all, int place)
    {
        var words = step.Split(' ');
        if (words[0] == "row")
            return words[1];
        var row = book.Add("Skilleffect", "SERIAL", $"{art["SERIAL"]}{place:00}", "SKILL_NAME", art["NAME"]);
        switch (words)
        {
            case ["blow", ..]: Blow(art, row, words, all); break;
            case ["hit", var force, var inner]: Hit(row, force, inner, "0"); break;
            case ["foe", var state]: Place(row, Foe, "2", state); break;
            case ["dose", var poison]: return Dose(book, art, row, poison);
            case ["both", var state]: Place(row, Both, "2", state); break;
            case ["self", var state]: Place(row, Self, "1", state); break;
            case ["mark", var state]: Place(row, Self, "3", state); break;
            case ["clear", var whom, var which]:
                (row["TARGET"], row["EFFECTTYPE"], row["EFFECTTYPE2"], row["EFFECT_VALUE"]) = (whom == "foe" ? Foe : Self, "3", "2", which == "good" ? "1" : "2");
                break;
            case ["take", var whom, var slot]:
                (row["TARGET"], row["EFFECTTYPE"], row["EFFECTTYPE2"], row["EFFECT_VALUE"], row["EFFECT_VALUE2"]) = (whom == "foe" ? Foe : Self, "3", "3", slot, "-1");
                break;
            default: throw art.Fault($"an art cannot '{step}'");
        }
        return row["SERIAL"];
    }

    /// <param name="sort">1 good, 2 bad, 3 beyond the reach of arts that clear states.</param>
    private static void Place(Row row, string whom, string sort, string state) =>
        (row["TARGET"], row["BUFF_TYPE"], row["EFFECTTYPE"], row["EFFECTTYPE2"], row["EFFECT_VALUE"], row["EFFECT_VALUE2"]) = (whom, sort, "2", "1", state, "1");

    /// <summary>
    /// The damage of a poison is worked out when a layer of it is laid. So this step counts the layers that lie there already. If there is
    /// no room for one more, a step before it takes one away, since the new layer would otherwise count itself.
    /// </summary>
    private static string Dose(Book book, Row art, Row dose, string poison)
    {
        var (id, state) = (dose["SERIAL"], book["Skillbuff"].Find(poison) ?? throw art.Fault($"there is no state {poison}"));
        var room = book.Add("Skilleffect", "SERIAL", $"{id}0", "SKILL_NAME", art["NAME"]);
        (room["TARGET"], room["EFFECTTYPE"], room["EFFECTTYPE2"], room["EFFECT_VALUE"], room["EFFECT_VALUE2"]) = (Foe, "3", "3", state["BUFF_ID"], "1");
        (room["COND_TARGET"], room["COND_TYPE"], room["COND_VALUE"], room["COND_VALUE2"]) = (Foe, AsksForLayers, state["BUFF_ID"], state["MAX"]);
        Place(dose, Foe, "2", poison);
        (dose["COND_TARGET"], dose["COND_TYPE"], dose["COND_VALUE"], dose["COND_VALUE2"]) = (Foe, CountsLayers, state["BUFF_ID"], "1");
        return $"{room["SERIAL"]};{id}";
    }

    private static void Blow(Row art, Row row, string[] words, string[] all)
    {
        var share = words.Length > 1 ? int.Parse(words[1].TrimEnd('%'), CultureInfo.InvariantCulture) / 100.0 : 1;
        var cost = words.Length > 3 ? words[3] : art["COST"].Split('|') is ["1", var stamina] ? stamina : "0";
        var blow = Blows[int.Parse(cost, CultureInfo.InvariantCulture)];
        // A side effect costs a sixth of the blow, a step of quality is worth a twelfth.
        if (all.Any(step => step[..3] is "foe" or "dos" or "sel" or "cle" or "row"))
            share *= 5 / 6.0;
        share *= 1 + (art.Number("QUALITY") - 1) / 12.0;
        Hit(row, People.Whole(blow.Force * share), People.Whole(blow.Inner * share), People.Whole(blow.Fixed * share));
        row["ADD_WU"] = Tenths(blow.MoreForce * share);
        row["ADD_NEI"] = Tenths(blow.MoreInner * share);
        row["ADD_DMG"] = Tenths(blow.MoreFixed * share);
    }

    private static void Hit(Row row, string force, string inner, string more) =>
        (row["BASE_WU"], row["BASE_NEI"], row["BASE_DMG"], row["DMG_RND"], row["ATK_TYPE"]) = (force, inner, more, "5", "1");

    private static string Tenths(double number) => Math.Round(number, 1).ToString(CultureInfo.InvariantCulture);
}
