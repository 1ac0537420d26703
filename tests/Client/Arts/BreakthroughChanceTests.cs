/*
 * Lets the hero try the same breakthrough 1000 times against the server and compares the number of
 * successes with the chance that the shared rules compute. Each try starts from the same stored
 * state, so the tries can be counted together.
 */
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;

namespace Mofeng.Tests.Client.Arts;

[Collection(GameCollection.Name)]
public sealed class BreakthroughChanceTests
{
    private const int Art = 10204, Tries = 1000;

    [Fact]
    public async Task As_many_succeed_as_the_page_promises()
    {
        await using var role = await RoleInPlay.Enter(_ => { });
        var successes = 0;
        for (var i = 0; i < Tries; i++)
        {
            // A try may change the art, its weakness and the bag, and so the chance of the next
            // one; all three are set again.
            role.Become(static player =>
            {
                player.Skills.Clear();
                player.Skills.Add(new BpSkill { Serial = Art, Level = 20, Tupo = 1 });
                player.Play.Weakness.Clear();
                player.Play.Weakness.Add(new Mofeng.Server.Play.Weakness { Skill = Art, Bonus = -40 });
                player.Bag.Clear();
                player.Bag.Add(new BpBagData { Id = 31071, NumBag = 9, GridIndex = 1 });
            });
            var reply = role.Answer(new() { SkillTuPo = new() { Id = Art } });
            // Booked means that the try took place. Whether it succeeded is told by IsSuccess.
            Assert.True(role.Game.Book(reply), reply.SkillTuPoRet.Reason);
            successes += reply.SkillTuPoRet.IsSuccess ? 1 : 0;
            if (i < 10)
                role.Agrees(); // costs the same on both sides, also when a breakthrough fails
        }

        var comprehension = role.Game.bp_user.Attributes.Of(BpAttributeName.Com);
        // In percent, with the 40 taken off that the weakness above costs.
        var promised = Breakthrough.BaseChance(StResource.GetInstance().GetDataSkill($"{Art}")!, 1, comprehension, StResource.GetInstance()) - 40;
        // Five standard deviations leave room for luck but not for a wrong chance.
        var spread = 5 * Math.Sqrt(Tries * promised / 100 * (1 - promised / 100));
        Assert.InRange(successes, Tries * promised / 100 - spread, Tries * promised / 100 + spread);
    }
}
