/*
 * Passes as long as Chaos.Play throws nothing; it asserts nothing itself.
 */
using Mofeng.Duels;

namespace Mofeng.Tests.Rules.Fights;

public class ChaosTests
{
    [Fact]
    public void Whatever_the_tables_say_a_duel_ends_and_its_numbers_stay_numbers() => Chaos.Play(2000);
}
