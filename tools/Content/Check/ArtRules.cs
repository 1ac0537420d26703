/*
 * Checks the tables of arts, effects and buffs for values that would make a duel go wrong, and
 * reports them by row and column. Check first takes each art and each effect by itself, then looks
 * at who sets them off: an opponent's art must not be learnable by a hero, and effects used by
 * opponents or started by buffs must not grow with a level. Learnable and Opponents gather the
 * sets for this from the tables and keep no state between calls.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Art = Mofeng.Rules.Tables.DataSkill.DataHeader;
using Effect = Mofeng.Rules.Tables.DataSkillEffect.DataHeader;

namespace Mofeng.Content.Check;

internal static class ArtRules
{
    /// <summary>
    /// Two pairs share the numbers 1 and 2: User and Opponent are values of an effect's TARGET,
    /// Raises and Lowers are values of a buff's BUFF_EFFECT2.
    /// </summary>
    private const int User = 1, Opponent = 2, Raises = 1, Lowers = 2;

    public static void Check(GameContent content)
    {
        foreach (var art in content.Tables.data_skill.Values)
            CheckArt(art, content);
        foreach (var effect in content.Tables.date_skillEffect.Values)
            CheckEffect(effect, content);

        // Gathered once before the loop, because it goes through whole tables and is asked for
        // every art of every opponent.
        var learnable = Learnable(content.Tables);
        foreach (var (who, arts) in Opponents(content))
        {
            // An id without a row becomes null and OfType drops it, so unknown arts are passed
            // over here.
            foreach (var art in arts.Select(id => content.Tables.data_skill.GetValueOrDefault(id)).OfType<DataSkill>())
            {
                if (learnable.Contains(art.GetData(Art.SERIAL)))
                    content.Report.Stop(art, Art.SERIAL, $"belongs to the opponent {who}, but a hero can learn it. Opponents need arts of their own.");
                foreach (var effect in ListCell.Ids(art.GetData(Art.EFFECT)))
                    CheckFixed(effect, "opponents use it", content);
            }
        }

        foreach (var buff in content.Tables.date_skillBuff.Values)
        {
            CheckFixed(buff.GetData(DataSkillBuff.DataHeader.DOT_END), "a buff starts it", content);
            CheckFixed(buff.GetData(DataSkillBuff.DataHeader.BUFF_END), "a buff starts it", content);
        }
    }

    /// <summary>Arts that a hero can come to know.</summary>
    public static HashSet<string> Learnable(GameTables tables) =>
    [
        .. ListCell.Ids(tables.GetDataDefaultUser().GetData(DataDefaultUser.DataHeader.SKILL)),
        .. tables.data_teach.Values.SelectMany(row => row.data[(int)DataTeach.DataHeader.SKILL1..((int)DataTeach.DataHeader.SKILL5 + 1)]),
        .. tables.data_item.Values.Select(row => ListCell.Single(row.GetData(DataItem.DataHeader.EFFECT))).Where(effect => effect[0] == "50").Select(effect => effect[1]),
    ];

    /// <summary>Everybody who fights against the hero, with his arts in their order.</summary>
    public static IEnumerable<(string Who, string[] Arts)> Opponents(GameContent content) =>
        content.Tables.data_npc.Select(npc => ("Npc " + npc.Key, Arts(npc.Value.GetData(DataNPC.DataHeader.ATK_Skill))))
            .Concat(content.Server.Rival.Select(rival => ("Rival " + rival.Key, Arts(rival.Value.GetData(DataRival.DataHeader.skills)))));

    /// <summary>
    /// The first field of each entry is the art's id. The order of the cell is kept, as Opponents
    /// promises it.
    /// </summary>
    private static string[] Arts(string cell) => Array.ConvertAll(ListCell.Entries(cell), entry => entry[0]);

    private static void CheckArt(DataSkill art, GameContent content)
    {
        if (art.GetInt(Art.TYPE) <= 2 && art.GetData(Art.EFFECT).Length == 0)
            content.Report.Stop(art, Art.EFFECT, "is empty, so the card does nothing.");

        var cost = ListCell.Single(art.GetData(Art.COST));
        // A cost with two fields is a pool's id and an amount. If the pool's MAX is 5, a cost of 6
        // is reported and a cost of 5 passes.
        if (cost.Count == 2 && content.Tables.data_skillQi.TryGetValue(cost[0], out var pool) && cost.Int(1) > pool.GetInt(DataSkillQi.DataHeader.MAX))
            content.Report.Stop(art, Art.COST, $"can never be paid: the pool holds {pool.GetInt(DataSkillQi.DataHeader.MAX)}.");
    }

    private static void CheckEffect(DataSkillEffect effect, GameContent content)
    {
        var report = content.Report;
        var condition = effect.GetInt(Effect.COND_TYPE);
        if (condition is 4 or 5 or 8 && effect.GetInt(Effect.COND_VALUE2) == 0)
            report.Stop(effect, Effect.COND_VALUE2, $"is the divisor of condition {condition} and cannot be 0.");
        // Find returns null when there is nothing to complain about; otherwise its text is the
        // message of the report.
        if (condition is 1 or 3 or 6 && content.References.Find("Attribute", effect.GetData(Effect.COND_VALUE)) is { } attribute)
            report.Stop(effect, Effect.COND_VALUE, attribute);
        if (condition > 0 && effect.GetInt(Effect.COND_TARGET) == 0)
            report.Stop(effect, Effect.COND_TARGET, "has to say whose state the condition looks at: 1 the user, 2 the opponent.");

        // EFFECTTYPE decides which of the other cells matter. Type 2 places a buff, so the buff's
        // id, its layers and its side are checked; type 3 needs a variant that says what happens.
        var kind = effect.GetInt(Effect.EFFECTTYPE);
        var variant = effect.GetInt(Effect.EFFECTTYPE2);
        if (kind == 2)
        {
            if (variant != 1)
                report.Stop(effect, Effect.EFFECTTYPE2, "has to be 1, or the buff is never placed.");
            if (content.References.Find("Skillbuff", effect.GetData(Effect.EFFECT_VALUE)) is { } buff)
                report.Stop(effect, Effect.EFFECT_VALUE, buff);
            if (effect.GetInt(Effect.EFFECT_VALUE2) < 1)
                report.Stop(effect, Effect.EFFECT_VALUE2, "has to be at least one layer.");
            // A buff that is not in the table has no kind or direction to compare, so the side is
            // checked only when the row is found.
            if (content.Tables.date_skillBuff.TryGetValue(effect.GetData(Effect.EFFECT_VALUE), out var state))
                CheckSide(effect, state, report);
            if (effect.GetInt(Effect.ATK_TYPE) == 1)
                report.Warn(effect, Effect.ATK_TYPE, "lets the ticks of this buff be dodged and parried.");
        }

        if (kind == 3 && variant == 0)
            report.Stop(effect, Effect.EFFECTTYPE2, "has to say what happens: 1 kill, 2 clear buffs, 3 take layers.");
    }

    private static void CheckSide(DataSkillEffect effect, DataSkillBuff state, Report report)
    {
        // Kind, direction and receiver are judged together. Kind 5 with BUFF_EFFECT2 1 is reported
        // when laid on the opponent and passes when laid on the user; with 2 it is the other way
        // round.
        var (kind, way) = (state.GetInt(DataSkillBuff.DataHeader.BUFF_EFFECT), state.GetInt(DataSkillBuff.DataHeader.BUFF_EFFECT2));
        switch (effect.GetInt(Effect.TARGET))
        {
            case Opponent when kind is 5 or 6 && way == Raises:
                report.Stop(effect, Effect.EFFECT_VALUE, "strengthens the opponent: a state that is laid on him has to lower (BUFF_EFFECT2 2).");
                break;
            case User when kind is 5 or 6 or 7 && way == Lowers:
                report.Stop(effect, Effect.EFFECT_VALUE, "weakens whoever uses it: a state that is laid on oneself has to raise (BUFF_EFFECT2 1).");
                break;
        }
    }

    /// <summary>A blow grows with the hero's level in the art. If he has not learned the art, growth would make the blow weaker.</summary>
    private static void CheckFixed(string id, string why, GameContent content)
    {
        // An id without a row is skipped. Each growth column that is not 0 gets a report of its
        // own, so one effect can bring up to three.
        if (content.Tables.date_skillEffect.TryGetValue(id, out var effect))
            foreach (var column in new[] { Effect.ADD_WU, Effect.ADD_NEI, Effect.ADD_DMG })
                if (effect.GetFloat(column) != 0)
                    content.Report.Stop(effect, column, $"has to be 0, because {why}: put the strength into the BASE_ cells.");
    }
}
