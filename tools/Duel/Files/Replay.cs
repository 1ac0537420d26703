/*
 * Runs the duel of a file step by step, presses the hero's cards when his turns open, and has a
 * Trace write down what happens. The list of faults starts with what DuelFile.Missing finds and
 * grows with each refused press. Without a foe there is no duel, only one line of output.
 */
using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Files;

/// <summary>Plays a duel file.</summary>
public static class Replay
{
    private const int StepsInSecond = 50;

    /// <returns>What the file demands of the duel and the duel has not fulfilled.</returns>
    public static IReadOnlyList<string> Write(DuelFile file, FightTables tables, TextWriter output)
    {
        var faults = file.Missing(tables).ToList();
        if (file.Foe.Find(tables) is not { } foe)
        {
            Trace.WriteNobody(output);
            return faults;
        }

        Duel duel = null!;
        var trace = new Trace(output) { Of = () => duel };
        var dice = new WrittenDice(file.Draws, file.Seed);
        // The trace reaches the duel through the captured variable, so Begin must wait for this
        // assignment.
        duel = new(tables, file.Hero.Contestant(), foe, art => file.Hero.Arts.GetValueOrDefault(art), dice, trace) { Auto = file.Hero.Auto };
        trace.Begin();

        var turn = 0;
        // The cast drops a part of a step: 0.03 seconds are 1.5 steps, so one is played.
        for (var steps = (long)(file.Seconds * StepsInSecond); trace.Step < steps && !duel.IsOver;)
        {
            trace.Step++;
            var (wasPlaying, hadTurn) = (duel.IsPlaying, duel.Hero.HasTurn);
            duel.Step();
            if (wasPlaying && !duel.IsOver)
                duel.EndArt(); // no time passes here while an art is shown
            if (duel.Hero.HasTurn && !hadTurn)
                Press(duel, file.Presses, ++turn, faults);
        }

        trace.End(dice.Taken);
        return faults;
    }

    private static void Press(Duel duel, int[][] presses, int turn, List<string> faults)
    {
        foreach (var press in presses)
        {
            if (press is not [var when, var card] || when != turn)
                continue;
            if (card == 0 && !duel.Auto)
                duel.Skip();
            else if (card is > 0 and <= 5 && duel.Press(card - 1) is not PressAnswer.Used and var answer)
                faults.Add($"Turn {turn}: card {card} {(answer == PressAnswer.TooDear ? "cannot be paid" : duel.Auto ? "is not his to press: he fights by himself" : "is empty")}.");
            // A refused press leaves the turn open, so with [2,1] and [2,3] card 3 is tried when
            // card 1 cannot be paid.
            if (!duel.Hero.HasTurn || duel.IsPlaying)
                return;
        }
    }
}
