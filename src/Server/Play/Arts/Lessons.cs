/*
 * Learns an art from a teacher, or hands the request on to Practicing to collect or cancel a
 * practice; IsLearn is looked at first, then IsGetLgReward. Learning checks the conditions, takes
 * the fee and only then rolls. A repeated request goes to ChangeAgain, which reads the stored art
 * and neither pays nor rolls again.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Slots;
using Msg.Skill;

namespace Mofeng.Server.Play.Arts;

/// <summary>Answers the one request by which arts are learned from a teacher and practices end.</summary>
internal static class Lessons
{
    public static LGChangeAttrRet Change(Player player, LGChangeAttr request) =>
        request.IsLearn ? Learn(player, request.Id)
        : request.IsGetLgReward ? Practicing.Collect(player, request.Id)
        : Practicing.Cancel(player, request.Id);

    /// <summary>The answer to a repeated request: the art as it is after the first one.</summary>
    public static LGChangeAttrRet ChangeAgain(Player player, LGChangeAttr request) => new()
    {
        Id = request.Id,
        NowLevel = player.Art(request.Id)?.Level ?? 0,
        Exp = player.Art(request.Id)?.Exp ?? 0,
        IsSuccess = request.IsLearn && player.Art(request.Id) is not null,
        IsLearn = request.IsLearn,
        IsGetLgReward = request.IsGetLgReward,
        Location = !request.IsLearn && player.Play.LastPractice?.Skill == request.Id ? player.Play.LastPractice.Location : 0,
    };

    private static LGChangeAttrRet Learn(Player player, int id)
    {
        if (player.Art(id) is not null)
            throw new Refusal("您已学会此技能！");
        // The art must have a row of its own and be taught in at least one row of data_teach.
        if (!player.Tables.data_skill.TryGetValue($"{id}", out var art)
            || !player.Tables.data_teach.Values.Any(lessons => SkillLearning.Taught(lessons).Contains($"{id}")))
            throw Refusal.Invalid;
        if (!Requirement.IsMet(art.GetData(DataSkill.DataHeader.LEARN_NEED), new PlayerState(player)))
            throw new Refusal("学习条件不满足！");

        var fee = art.GetData(DataSkill.DataHeader.BUY_NEED);
        // A fee that is no key of data_itembag counts as no fee, and learning goes on without
        // payment.
        if (player.Tables.data_itembag.ContainsKey(fee) && !Credits.Use(player, Credit.Types.Kind.Lesson, PriceBag.Of(fee, player.Tables)))
            throw new Refusal("材料不足！");

        var reply = new LGChangeAttrRet { Id = id, IsLearn = true };
        // An unlucky roll is a normal reply with IsSuccess false, not a refusal, so the fee stays
        // spent. With a chance of 40, a roll of 41 fails.
        if (player.Random.Next(1, 101) > SkillLearning.Chance(art, player.User.Attributes.Of(BpAttributeName.Com), player.Tables))
            return reply;

        reply.IsSuccess = true;
        reply.NowLevel = 1;
        // Learn stores the art at level 1, applies its gains and checks the sets of the handbook,
        // which may push further messages.
        reply.Attr.AddRange(player.Learn(art));
        return reply;
    }
}
