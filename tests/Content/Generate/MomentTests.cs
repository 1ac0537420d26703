/*
 * Checks how Moment.Condition spells out short notes: each digit after the colon gets its own
 * clause, so 10012:34 becomes 1:10012:3;1:10012:4, while malformed notes throw.
 */
using Mofeng.Content.Generate;

namespace Mofeng.Tests.Content.Generate;

public class MomentTests
{
    [Fact]
    public void A_task_and_its_states_become_a_condition_of_the_game() =>
        Assert.Equal("1:10012:3;1:10012:4;1:10123:2", Moment.Condition("10012:34 10123:2"));

    [Theory]
    [InlineData("10012")]
    [InlineData("10012:5")]
    [InlineData("during 10012:3")]
    public void What_names_no_moment_is_told(string words) => Assert.Throws<FormatException>(() => Moment.Condition(words));
}
