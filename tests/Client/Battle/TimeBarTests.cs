/*
 * Checks that the turns of both sides share one count: intervals of 2 and 3 seconds put turns at
 * 2, 3, 4 and 6.
 */
using Mofeng.Client.Battle;

namespace Mofeng.Tests.Client.Battle;

public sealed class TimeBarTests
{
    [Theory]
    [InlineData(2, 3, 6)]
    [InlineData(5, 5, 10)]
    [InlineData(1, 9, 4)]
    public void The_fourth_turn_of_a_fight_begins_at_the_end_of_the_bar(float hero, float foe, float seconds) =>
        Assert.Equal(seconds, TimeBar.TimeOfTurn(4, hero, foe));
}
