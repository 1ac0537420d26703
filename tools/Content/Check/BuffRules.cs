/*
 * Checks the buffs of the duel: their slots, the cells each kind needs, and whether they come to
 * an end. Check first makes sure that the reserved slots are filled, then tests each buff by
 * itself in CheckBuff, and then compares buffs that share a slot. CheckCircles comes last and
 * follows buffs through the effects they start, to find those that would set themselves off again.
 */
using Mofeng.Rules.Tables;
using Buff = Mofeng.Rules.Tables.DataSkillBuff.DataHeader;
using Effect = Mofeng.Rules.Tables.DataSkillEffect.DataHeader;

namespace Mofeng.Content.Check;

internal static class BuffRules
{
    /// <summary>Slots of states that the fight looks up by their number, each with the kind of state that has to be there.</summary>
    private static readonly Dictionary<int, int> Reserved = new() { [20] = 1, [21] = 2, [22] = 3, [25] = 4 };

    /// <summary>
    /// Watch and Pool are kinds in BUFF_EFFECT. The constants below belong to how a buff runs out:
    /// ByEffects and AtOnce are values of DOT_TYPE2, OwnBegins is one of DOT_VALUE.
    /// </summary>
    private const int Watch = 8, Pool = 9;
    private const int ByEffects = 2, AtOnce = 3, OwnBegins = 1;

    public static void Check(GameContent content)
    {
        var buffs = content.Tables.date_skillBuff;
        foreach (var (slot, kind) in Reserved)
            if (buffs.Values.All(buff => buff.GetInt(Buff.BUFF_ID) != slot))
                content.Report.Stop("Skillbuff.csv", "", "BUFF_ID", $"No buff of kind {kind} has slot {slot}. Without it every blow fails.");

        foreach (var buff in buffs.Values)
            CheckBuff(buff, content);

        // Short-lived states are taken out first. If the rest of slot 30 has the kinds 5, 5 and 6,
        // that makes two different kinds and a warning, not a stop.
        foreach (var slot in buffs.Values.Where(OutlastsItsArt).GroupBy(buff => buff.GetInt(Buff.BUFF_ID)))
            if (slot.Select(buff => buff.GetInt(Buff.BUFF_EFFECT)).Distinct().Count() > 1)
                content.Report.Warn("Skillbuff.csv", $"slot {slot.Key}", "BUFF_EFFECT", "Buffs of different kinds share this slot and replace each other.");

        CheckCircles(content);
    }

    /// <summary>A state that is gone before the next art begins can share its slot with others.</summary>
    private static bool OutlastsItsArt(DataSkillBuff buff) => buff.GetInt(Buff.DOT_TYPE2) switch
    {
        AtOnce => false,
        ByEffects => buff.GetInt(Buff.DOT_VALUE) != OwnBegins || buff.GetInt(Buff.DOT_VALUE3, -1) != -1,
        _ => true,
    };

    private static void CheckBuff(DataSkillBuff buff, GameContent content)
    {
        var report = content.Report;
        var kind = buff.GetInt(Buff.BUFF_EFFECT);
        // The first test reports a reserved slot without a kind from 1 to 4, or such a kind
        // outside the reserved slots. The second catches a mix-up among them: slot 21 with kind 3
        // passes the first, but its owner is 2. For slots that are not reserved, owner stays 0.
        if (Reserved.TryGetValue(buff.GetInt(Buff.BUFF_ID), out var owner) != kind is >= 1 and <= 4 || (owner != 0 && owner != kind))
            report.Stop(buff, Buff.BUFF_ID, "does not go with the kind: slots 20, 21, 22, 25 belong to kinds 1, 2, 3, 4.");
        if (kind is 5 or 6 or 7 or Pool && buff.GetInt(Buff.BUFF_EFFECT2) == 0)
            report.Stop(buff, Buff.BUFF_EFFECT2, "has to be 1 (raise) or 2 (lower).");
        if (kind is >= 4 and <= 7 && content.References.Find("Attribute", buff.GetData(Buff.BUFF_VALUE)) is { } attribute)
            report.Stop(buff, Buff.BUFF_VALUE, attribute);
        if (kind == 7 && content.References.Find("Attribute", buff.GetData(Buff.BUFF_VALUE2)) is { } source)
            report.Stop(buff, Buff.BUFF_VALUE2, source);
        if (kind == Pool && content.References.Find("Skillqi", buff.GetData(Buff.BUFF_VALUE)) is { } pool)
            report.Stop(buff, Buff.BUFF_VALUE, pool);
        if (kind == Watch && buff.GetInt(Buff.DOT_END) == 0)
            report.Stop(buff, Buff.DOT_END, "is empty: a watching buff has to answer with something.");
        // Both numbers matter only for DOT_TYPE2 below 3, so AtOnce is exempt.
        if (buff.GetInt(Buff.DOT_TYPE2) < 3 && (buff.GetInt(Buff.DOT_VALUE) < 1 || buff.GetInt(Buff.DOT_VALUE2) < 1))
            report.Stop(buff, Buff.DOT_VALUE2, "The buff never ends: DOT_VALUE and DOT_VALUE2 are at least 1.");
    }

    /// <summary>An answer that sets off its own buff again would never end.</summary>
    private static void CheckCircles(GameContent content)
    {
        foreach (var (id, buff) in content.Tables.date_skillBuff)
        {
            var answer = content.Tables.date_skillEffect.GetValueOrDefault(buff.GetData(Buff.DOT_END));
            // A heard value of -1 matches every answer. Otherwise the types have to be equal: a
            // buff that hears 2 is reported if its answer has ATK_TYPE 2, and passes if the answer
            // has 1.
            if (buff.GetInt(Buff.BUFF_EFFECT) == Watch && answer is not null && buff.GetInt(Buff.BUFF_VALUE) == 1 && buff.GetInt(Buff.BUFF_EFFECT2) == 1
                && buff.GetInt(Buff.DOT_VALUE3, -1) is var heard && (heard == -1 || heard == answer.GetInt(Effect.ATK_TYPE)))
                content.Report.Stop(buff, Buff.DOT_VALUE3, "lets the buff answer its own blow, without end. Give the answer another ATK_TYPE.");
            if (Circle.Returns(id, key => Next(key, content.Tables)))
                content.Report.Stop(buff, Buff.BUFF_END, "leads back to this buff, which would then never end.");
        }
    }

    /// <summary>
    /// One step from a buff to the buffs it starts: both end cells name effects, and those of
    /// EFFECTTYPE 2 carry the id of the next buff. Other effects and unknown ids end the path, so
    /// only buffs that place buffs can form a circle.
    /// </summary>
    private static IEnumerable<string> Next(string id, GameTables tables) =>
        tables.date_skillBuff.TryGetValue(id, out var buff)
            ? new[] { buff.GetData(Buff.DOT_END), buff.GetData(Buff.BUFF_END) }
                .Select(effect => tables.date_skillEffect.GetValueOrDefault(effect)).OfType<DataSkillEffect>()
                .Where(effect => effect.GetInt(Effect.EFFECTTYPE) == 2).Select(effect => effect.GetData(Effect.EFFECT_VALUE))
            : [];
}
