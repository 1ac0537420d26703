using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>A lesson for which the hero has paid, or which he has asked for, until the server says what has come of it.</summary>
public sealed record Study(int Art);

/// <summary>Somebody who could make the hero a better fighter, and how.</summary>
/// <param name="IsTooDear">He has all that the lesson asks for but the coins.</param>
public sealed record Teacher(DataMapEvent Place, DataSkill Art, bool IsTooDear);

/// <summary>
/// A lesson takes two requests: the price, and then the lesson itself. The second follows here, wherever the player has gone
/// meanwhile, and is always for the art that was paid for.
/// </summary>
public sealed partial class StGame
{
    public bool IsStudying => Link.Awaits<Study>();

    /// <summary>What somebody teaches, though maybe not to everybody.</summary>
    public static DataTeach? LessonsOf(DataNPC person) =>
        int.TryParse(person.GetData(DataNPC.DataHeader.TEACH).Split(':')[0], CultureInfo.InvariantCulture, out var lessons) && lessons > 0
            ? Tables.GetDataTeach(KeyOf(lessons))
            : null;

    /// <summary>Whether somebody takes the hero as his pupil.</summary>
    public bool IsTaughtBy(BpNPC npc) =>
        Tables.GetDataNPC(KeyOf(npc.CfgId)) is { } person && LessonsOf(person) is { } lessons
        && npc.HaoganLV >= lessons.GetInt(DataTeach.DataHeader.LIMIT_HAOGAN) && bp_user.Gongxian >= lessons.GetInt(DataTeach.DataHeader.LIMIT_GONGXIAN);

    /// <summary>The arts that the hero lacks and somebody would teach him, though he may have to save or to grow for them.</summary>
    public IEnumerable<DataSkill> NewArtsOf(BpNPC npc) => !IsTaughtBy(npc) ? []
        : SkillLearning.Taught(LessonsOf(Tables.GetDataNPC(KeyOf(npc.CfgId))!)!).Where(art => listSkill.GetValueOrDefault(art) is { Level: < 1 })
            .Select(Tables.GetDataSkill).OfType<DataSkill>();

    /// <summary>An art for fights that the hero lacks and somebody could teach him now: nothing is missing for the lesson.</summary>
    /// <param name="npc">The teacher.</param>
    /// <param name="byHimself">He fights by himself, and some arts are of no use to him.</param>
    /// <param name="onCredit">He may lack the coins for it.</param>
    public DataSkill? ArtFrom(BpNPC npc, bool byHimself, bool onCredit = false) =>
        NewArtsOf(npc).FirstOrDefault(row => SkillLearning.IsForBattle(row)
            && !(byHimself && FightTables.Art(row.GetInt(DataSkill.DataHeader.SERIAL)) is { IsForOneBlow: true })
            && Requirement.IsMet(row.GetData(DataSkill.DataHeader.LEARN_NEED), this) && PriceBag.CanPay(PriceOf(row, onCredit), bp_user, CountInBag));

    public static BpItemBag PriceOf(DataSkill lesson, bool onCredit = false)
    {
        var price = PriceBag.Of(lesson.GetData(DataSkill.DataHeader.BUY_NEED), Tables);
        if (onCredit)
            price.Coin = 0;
        return price;
    }

    /// <summary>Whether the hero knows an art that holds a great blow.</summary>
    public bool HasShield => listSkill.Any(known => known.Value.Level > 0 && Tables.GetDataSkill(known.Key) is { } art && IsShield(art));

    public static bool IsShield(DataSkill art) => SkillLearning.IsShield(art, Tables);

    /// <summary>Asks for a lesson in an art. One that costs something is paid first.</summary>
    /// <returns>False when the hero cannot pay; he has been told.</returns>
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

        if (xiaohaocailiao(price, (int)RemoveItemType.enrol, study) is not null)
            return true;
        ShowTips("材料不足！" + Shortage.Tell(price));
        if (PriceBag.Of(price, Tables).Coin is var coins && coins > bp_user.Coin)
            ShowTips(Shortage.TellCoins(coins));
        return false;
    }

    private void Begin(Study study) => Link.Send(new C2GS { LgChangeAttr = new() { Id = study.Art, IsLearn = true } }, study);
}
