namespace Mofeng.Tests.Rules.Fights;

public class AnswerTests
{
    private const string Answer = "BUFF_EFFECT=8 DOT_TYPE=2 DOT_TYPE2=3 DOT_END=70";

    [Theory]
    // The side with the state lands a critical blow.
    [InlineData("BUFF_EFFECT2=1 BUFF_VALUE=1", "1 1, 100 100 1", "hero row 70 2", "hit:2;hit:2")]
    // The side with the state dodges or parries. Here the opponent strikes twice.
    [InlineData("BUFF_EFFECT2=2 BUFF_VALUE=1", "100 1 1, 100 2 1", "hero row 70 2", "", "hit:2;hit:2")]
    [InlineData("BUFF_EFFECT2=2 BUFF_VALUE=2 BUFF_VALUE2=9", "100 1 1, 100 2 1", "hero row 70 2", "", "hit:2;hit:2")]
    [InlineData("BUFF_EFFECT2=2 BUFF_VALUE=1", "100 100 1, 100 100 1", "", "", "hit:2;hit:2")]
    // When an art goes on with an effect that is no blow, the blow before it does not count any more.
    [InlineData("BUFF_EFFECT2=1 BUFF_VALUE=1", "1 1", "hero row 70 2", "hit:2;clear:2:4")]
    [InlineData("BUFF_EFFECT2=2 BUFF_VALUE=1", "100 1 1", "hero row 70 2", "", "hit:2;clear:2:4")]
    // Only a blow of this kind sets the state off.
    [InlineData("BUFF_EFFECT2=1 BUFF_VALUE=1 DOT_VALUE3=2", "1 1", "", "hit:2")]
    [InlineData("BUFF_EFFECT2=1 BUFF_VALUE=1 DOT_VALUE3=1", "1 1", "hero row 70 2", "hit:2")]
    // The art is of fire, or an inner one. The state answers after its effects, or before them.
    [InlineData("BUFF_EFFECT2=1 BUFF_VALUE=2 BUFF_VALUE2=4 DOT_VALUE3=1", "", "hero row 70 2", "hit:2")]
    [InlineData("BUFF_EFFECT2=1 BUFF_VALUE=2 BUFF_VALUE2=3 DOT_VALUE3=1", "", "", "hit:2")]
    [InlineData("BUFF_EFFECT2=2 BUFF_VALUE=2 BUFF_VALUE2=4 DOT_VALUE3=1", "", "hero row 70 2", "hit:2")]
    [InlineData("BUFF_EFFECT2=2 BUFF_VALUE=2 BUFF_VALUE2=6 DOT_VALUE3=1", "", "hero row 70 2", "hit:2")]
    [InlineData("BUFF_EFFECT2=3 BUFF_VALUE=2 BUFF_VALUE2=6", "", "", "hit:2")]
    public void A_state_answers_its_event(string cells, string draws, string told, string heroStrikes, string foeStrikes = "")
    {
        var ring = new Ring
        {
            HeroAttributes = "28=1 26=1 27=1",
            Draws = [.. draws.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(long.Parse)]
        };
        ring.State(31, $"{Answer} {cells}").Effect(70, "clear:2:4 ATK_TYPE=9")
            .Hero("lay:1:31:1").Foe(foeStrikes).Hero(heroStrikes, "ELEMENT=4 TYPE=2");

        Assert.Equal(told, string.Join(" / ", ring.Told("row").Split(" / ").Where(row => row.Contains(" 70 "))));
    }
}
