/*
 * Checks two sums about the hero in a waiting game. The first sets the start of a practice back
 * from the current game time and compares the result of SetLiangongRedpoint with the event it
 * raises. The second reads three tiny tables and compares the hero's strength with what a place
 * asks for.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;

namespace Mofeng.Tests.Client.Game;

/// <summary>What the game works out about the hero: when his practice ends, and how hard a place is for him.</summary>
[Collection(GameCollection.Name)]
public sealed class HeroTests : IDisposable
{
    private readonly WaitingGame _game = new();

    private StGame Game => _game.Game;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(10201, 4, 3, 59, false)]
    [InlineData(10201, 4, 4, 0, true)]
    [InlineData(10201, 20, 12, 0, true)]
    [InlineData(10201, 4, -1, 0, false)]
    [InlineData(0, 4, 5, 0, false)]
    public void A_practice_ends_after_its_hours_or_twelve(int skill, int hours, int sinceHours, int sinceMinutes, bool isOver)
    {
        // Stays null if neither event is raised, and then the last check fails for either expected
        // result.
        bool? isShown = null;
        Game.ShowSkillredpoint += () => isShown = true;
        Game.HideSkillredpoint += () => isShown = false;
        (Game.bp_user.LiangongNAME2, Game.bp_user.Liangongtime2) = (skill, hours);
        // Four hours are not over at 3:59 but are at 4:00; twenty are cut to twelve. With -1 the
        // practice starts in the future and is not over.
        Game.bp_user.Liangongstarttime2 = GameDate.Text(Game.GetDateTime(0) - new TimeSpan(sinceHours, sinceMinutes, 0));
        Assert.Equal(isOver, Game.SetLiangongRedpoint());
        Assert.Equal(isOver, isShown);
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(40, "凶险")]
    [InlineData(90, "相当")]
    [InlineData(120, "从容")]
    [InlineData(200, "从容")]
    public void A_place_is_as_hard_as_the_hero_is_weak(int strength, string difficulty)
    {
        // The place asks for 100, so a strength of 40 gives 0.4, which is within the first limit
        // of 0.5. 120 gives 1.2 and falls under 1.5; 200 is beyond every limit and keeps the last
        // word.
        StResource.GetInstance().Read(new Dictionary<string, string>
        {
            ["cfg_node.csv"] = "\n,2001" + new string(',', 26) + "100",
            ["Difficulty.csv"] = "\n,1,0.5,凶险\n,2,1,相当\n,3,1.5,从容",
            ["Attribute.csv"] = "\n,1,,,,,,,,1",
        }.GetValueOrDefault);
        Game.bp_user.Attributes.AddRange([new BpAttribute(), new BpAttribute { Value = strength }]);
        Assert.Equal(difficulty, Game.GetDifficulty("2001"));
    }
}
