using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Rules.Fights;

public sealed class CueTests
{
    /// <summary>
    /// An E before a code means that the opponent plays the art. Otherwise both codes say the same: who moves, the one who plays the art or
    /// the one whom it hits.
    /// </summary>
    [Theory]
    [InlineData("AA EAA", CueKind.Move, true)]
    [InlineData("AB EAB", CueKind.Move, true)]
    [InlineData("MAC", CueKind.Move, true)]
    [InlineData("AH EAH", CueKind.Hit, false)]
    [InlineData("SK ESK", CueKind.Ink, false)]
    [InlineData("MSK EMSK", CueKind.Ink, true)]
    [InlineData("AC EAC", CueKind.Camera, null)]
    [InlineData("DK", CueKind.Dark, null)]
    public void Each_code_tells_what_moves_and_at_whom(string codes, CueKind kind, bool? atActor)
    {
        foreach (var code in codes.Split(' '))
        {
            var cue = Cue.Read(code + "_hu", "45", "8")!;
            Assert.Equal((kind, code[0] != 'E', 45, 8, code + "_hu"), (cue.Kind, cue.ByHero, cue.Time, cue.Delay, cue.Cell));
            if (atActor is not null)
                Assert.Equal(atActor, cue.AtHero == cue.ByHero);
        }
    }

    /// <summary>A step with an unknown code takes no time, and the steps after it are played.</summary>
    [Fact]
    public void Only_what_is_a_step_is_played()
    {
        var row = new DataSkillTexiao();
        row.SetData([.. Enumerable.Repeat("", 15), "0", "9", "9", "AA", "9", "9", "AA_kan_1", "9", "9", "XX_1", "9", "9", "SK_jian", "x", "-3",
            .. Enumerable.Repeat("0", 12), "EAH_hit", "4", "56"]);

        Assert.Equal([("SK_jian", 0, 0), ("EAH_hit", 4, 56)], Cue.Read(row).Select(cue => (cue.Cell, cue.Time, cue.Delay)));
    }
}
