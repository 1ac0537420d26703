using Mofeng.Rules.Tables;
using Msg.Act;
using Msg.Gather;

namespace Mofeng.Client.Game;

/// <summary>Gathering and fishing: what the hero learns by them, and the vigour that they cost.</summary>
public sealed class Livelihood : Room
{
    /// <summary>Lets vigour grow between two messages of the server, up to its limit.</summary>
    public void RecoverVigour()
    {
        var most = Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huoli_max);
        if (Hero.Vitality < most)
            Hero.Vitality = Math.Min(most, Hero.Vitality + Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huili_huifu));
    }

    public bool Apply(GatherRet work)
    {
        if (!IsGranted(work.Result, work.Reason))
            return false;
        if (work.WorkSkill is { } learned)
            Learn(learned.Id, learned);
        Hero.Vitality = work.Vitality;
        return true;
    }

    /// <summary>The hero has pulled the line out. The page shows the fish, so no message tells of them.</summary>
    public bool Apply(FishingReceiptRet pull)
    {
        if (!IsGranted(pull.Result, pull.Reason))
            return false;
        Hero.Vitality = pull.Vitality;
        if (pull.WorkSkill is { } learned)
            Learn(Link.Asked?.FishingReceipt?.Id ?? learned.Id, learned);
        if (pull.IsSuccess)
            Game.Income.Take(pull.Reward, Told.Nothing);
        return true;
    }

    public bool Apply(VitalityRet vigour)
    {
        if (!IsGranted(vigour.Result, vigour.Reason))
            return false;
        Hero.Vitality = vigour.Vitality;
        return true;
    }

    private static void Learn(int craft, WorkSkill learned)
    {
        if (Game.GetWorkSkillByID(KeyOf(craft)) is { } skill)
            (skill.Level, skill.Exp, skill.NextExp) = (learned.Level, learned.Exp, learned.NextExp);
    }
}
