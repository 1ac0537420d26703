using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>A lesson that the hero has asked for. Kept until the server has told the result.</summary>
public sealed record Study(int Art);

/// <summary>A person who could teach the hero an art for fights.</summary>
/// <param name="IsTooDear">The hero lacks only the coins for the lesson.</param>
public sealed record Teacher(DataMapEvent Place, DataSkill Art, bool IsTooDear);

/// <summary>
/// A lesson needs two requests: one for the price, then one for the lesson itself. The game sends the second by itself, also when the
/// player has left the page, and always for the art that was paid for.
/// </summary>
public sealed partial class StGame
{
    public bool IsStudying => Link.Awaits<Study>();

    /// <summary>The lessons that a person gives. He may give them only to some pupils.</summary>
    public static DataTeach? LessonsOf(DataNPC person) =>
        int.TryParse(person.GetData(DataNPC.DataHeader.TEACH).Split(':')[0], CultureInfo.InvariantCulture, out var lessons) && lessons > 0
            ? Tables.GetDataTeach(KeyOf(lessons))
            : null;

    /// <summary>Whether this person accepts the hero as a pupil.</summary>
    public bool IsTaughtBy(BpNPC npc) =>
        Tables.GetDataNPC(KeyOf(npc.CfgId)) is { } person && LessonsOf(person) is { } lessons
        && npc.HaoganLV >= lessons.GetInt(DataTeach.DataHeader.LIMIT_HAOGAN) && bp_user.Gongxian >= lessons.GetInt(DataTeach.DataHeader.LIMIT_GONGXIAN);

    /// <summary>
    /// The arts that this person would teach the hero and that he does not know yet. He may still lack the price, or the strength for them.
    /// </summary>
    public IEnumerable<DataSkill> NewArtsOf(BpNPC npc) => !IsTaughtBy(npc) ? []
        : SkillLearning.Taught(LessonsOf(Tables.GetDataNPC(KeyOf(npc.CfgId))!)!).Where(art => listSkill.GetValueOrDefault(art) is { Level: < 1 })
            .Select(Tables.GetDataSkill).OfType<DataSkill>();

    /// <summary>
    /// An art for fights that this person can teach the hero now, with nothing missing for the lesson; null when there is none.
    /// </summary>
    /// <param name="npc">The teacher.</param>
    /// <param name="byHimself">True for a hero in auto-fight. Only arts count then that help him there.</param>
    /// <param name="onCredit">The hero may lack the coins for the lesson.</param>
    public DataSkill? ArtFrom(BpNPC npc, bool byHimself, bool onCredit = false) =>
        NewArtsOf(npc).FirstOrDefault(row => SkillLearning.IsForBattle(row)
            && (!byHimself || Loadouts.IsWorthLearning(FightTables.Art(row.GetInt(DataSkill.DataHeader.SERIAL))))
            && Requirement.IsMet(row.GetData(DataSkill.DataHeader.LEARN_NEED), this) && Spending.CanPay(PriceOf(row, onCredit)));

    public static BpItemBag PriceOf(DataSkill lesson, bool onCredit = false)
    {
        var price = PriceBag.Of(lesson.GetData(DataSkill.DataHeader.BUY_NEED), Tables);
        if (onCredit)
            price.Coin = 0;
        return price;
    }

    /// <summary>Whether the hero knows an art that shields him from a great blow.</summary>
    public bool HasShield => listSkill.Any(known => known.Value.Level > 0 && Tables.GetDataSkill(known.Key) is { } art && IsShield(art));

    public static bool IsShield(DataSkill art) => SkillLearning.IsShield(art, Tables);

    /// <summary>Asks for a lesson in an art. If it has a price, that is paid first.</summary>
    /// <returns>False when the hero cannot pay; the player has been told what is missing.</returns>
    public bool TakeLesson(DataSkill art)
    {
        if (IsStudying)
            return true;
        var study = new Study(art.GetInt(DataSkill.DataHeader.SERIAL));
        var price = art.GetData(DataSkill.DataHeader.BUY_NEED);
        if (!Tables.data_itembag.ContainsKey(price))
        {
            Begin(study);
            return true;
        }

        if (Spending.Pay(price, RemoveItemType.enrol, study))
            return true;
        Tips.Show("材料不足！" + Shortage.Of(price));
        if (PriceBag.Of(price, Tables).Coin is var coins && coins > bp_user.Coin)
            Tips.Show(Shortage.OfCoins(coins));
        return false;
    }

    internal void Begin(Study study) => Link.Send(new C2GS { LgChangeAttr = new() { Id = study.Art, IsLearn = true } }, study);
}
