/*
 * Turns the calls of a running duel into lines of text, each with the time, the side and what
 * happened. The owner calls Begin once the duel exists, raises Step before each step of the duel,
 * and calls End last. Full states of both sides are written at the beginning, when a turn opens
 * and at the end; they list only attributes that differ from the copies made in Begin.
 */
using System.Globalization;
using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Files;

/// <summary>Writes a duel down, a line for each thing that happens.</summary>
public sealed class Trace(TextWriter output) : IDuelWatcher
{
    /// <summary>
    /// The place of health among the attributes. It has a field of its own in the state line, so
    /// the list of changed attributes leaves it out.
    /// </summary>
    private const int Health = 20;

    /// <summary>
    /// The hero's attributes come first, then the foe's. It is empty until Begin, and WriteStates
    /// would fail on it before that.
    /// </summary>
    private float[][] _attributesAtStart = [];
    private readonly int[] _turns = new int[2];

    /// <summary>
    /// The duel to be written down. It is a function because the duel takes this watcher in its constructor, so it does not exist yet when
    /// the watcher is made.
    /// </summary>
    public required Func<Duel> Of { private get; init; }

    /// <summary>Steps since the beginning.</summary>
    public int Step { get; set; }

    private Duel Duel => Of();

    public static void WriteNobody(TextWriter output) => output.WriteLine("0.00 foe none");

    public void Begin()
    {
        // The spreads copy the numbers. A mere reference to the live attributes would change with
        // them, and no difference would ever show.
        _attributesAtStart = [[.. Duel.Hero.Attributes], [.. Duel.Foe.Attributes]];
        Write(Duel.Hero, $"start {Number(Duel.Hero.Interval)}");
        Write(Duel.Foe, $"start {Number(Duel.Foe.Interval)}");
        WriteStates();
    }

    public void End(int draws)
    {
        WriteStates();
        var result = !Duel.IsOver ? "time" : Duel.IsWon ? "win" : "lose";
        Write(Duel.Hero, $"end {result} {string.Join(',', Duel.Uses)} {draws}");
    }

    public void TurnOpened(Fighter side)
    {
        // Counted up before it is written, so each side's first turn is 1.
        Write(side, $"turn {++_turns[side.IsHero ? 0 : 1]}");
        WriteStates();
    }

    public void TurnClosed(Fighter side) => Write(side, "close");

    public void ArtUsed(Fighter side, Art art) => Write(side, $"use {art.Id} {Duel.Extra} {Pools(side)}");

    public void ArtPlays(Fighter side, string timeline) => Write(side, $"play {timeline}");

    public void Shows(Fighter side, Texiaotype what, float value, float left) => Write(side, $"show {what} {Number(value)}");

    public void Died(Fighter side) => Write(side, "dead");

    public void RowBegins(Fighter side, string row, int depth) => Write(side, $"row {row} {depth}");

    public void RowSkipped(Fighter side, string row) => Write(side, $"skip {row}");

    /// <summary>
    /// The roll is written only if there was one, so a line without a last number means that the
    /// condition was decided without dice.
    /// </summary>
    public void ConditionTested(Fighter side, int condition, bool holds, int? roll) =>
        Write(side, $"cond {condition} {(holds ? "yes" : "no")} {Duel.Extra}{(roll is { } rolled ? $" {rolled}" : "")}");

    public void Struck(Fighter side, in BlowSums blow)
    {
        // The dodge roll stands in the middle and is left out when there was none: "12,40,3" with
        // it, "12,3" without.
        var rolls = blow.DodgeRoll is { } dodge ? $"{blow.CriticalRoll},{dodge},{blow.SpreadRoll}" : $"{blow.CriticalRoll},{blow.SpreadRoll}";
        // A blow without a row is written as "tick" and has six sums instead of eight, without
        // those for element and resistance. A reader of the trace has to tell the two forms apart
        // by that word.
        float[] sums = blow.Row is null
            ? [blow.Base, blow.Rolled, blow.More, blow.Less, blow.Spread, blow.Exact]
            : [blow.Base, blow.Rolled, blow.More, blow.Less, blow.WithElement, blow.Resisted, blow.Spread, blow.Exact];
        Write(side, $"hit {blow.Row ?? "tick"} {rolls} {string.Join('>', sums.Select(Number))}={blow.Damage}");
    }

    public void AttributeWritten(Fighter side, int attribute)
    {
        // This is the base value, whereas the state lines show the attribute as it currently
        // stands.
        var value = Number(side.BaseAttributes[attribute]);
        Write(side, attribute == Health ? $"hp {value}" : $"attr {attribute} {value}");
    }

    public void ShieldChanged(Fighter side) => Write(side, $"shield {side.Shield}");

    public void PoolsChanged(Fighter side) => Write(side, $"qi {Pools(side)}");

    public void StatePlaced(Fighter side, State state) =>
        Write(side, $"buff {state.Slot} {state.Row} {state.Layers} {Number(state.Amount)}");

    public void LayersChanged(Fighter side, State state) => Write(side, $"layers {state.Slot} {state.Layers}");

    public void StateTicks(Fighter side, State state) => Write(side, $"tick {state.Slot} {state.Ticks}");

    private void WriteStates()
    {
        WriteState(Duel.Hero, _attributesAtStart[0]);
        WriteState(Duel.Foe, _attributesAtStart[1]);
    }

    private void WriteState(Fighter side, float[] atStart)
    {
        // Compared with the start of the duel and not with the previous state line, so an
        // attribute that returns to its first value disappears from the list.
        var changed = Enumerable.Range(0, atStart.Length)
            .Where(number => number != Health && side.Attributes[number] != atStart[number])
            .Select(number => $"{number}:{Number(side.Attributes[number])}");
        var buffs = side.States.Where(state => state.Layers != 0).Select(state => $"{state.Slot}:{state.Layers}:{Left(state)}");
        Write(side, $"state {Number(side.Health)}/{Number(side.BaseAttributes[Health])} qi={Pools(side)} shield={side.Shield}"
            + $" attr={List(changed)} buffs={List(buffs)}");
    }

    /// <summary>
    /// Seconds win over events if a state has both; a dash means that it has neither.
    /// </summary>
    private static string Left(State state) =>
        state.SecondsLeft is { } seconds ? Number(seconds) + "s" : state.EventsLeft is { } events ? $"{events}x" : "-";

    private static string List(IEnumerable<string> entries) => string.Join(',', entries) is { Length: > 0 } list ? list : "-";

    private static string Pools(Fighter side) => string.Join(',', side.Pools.Skip(1));

    /// <summary>
    /// Negative zero also equals 0 and so loses its sign. Nine digits are enough to read the same
    /// float back: 0.1f becomes 0.100000001.
    /// </summary>
    private static string Number(float value) => value == 0 ? "0" : value.ToString("G9", CultureInfo.InvariantCulture);

    /// <summary>
    /// A step is 0.02 seconds, which must agree with StepsInSecond in Replay. Decimal keeps the
    /// product exact: step 75 is 1.50.
    /// </summary>
    private void Write(Fighter side, string what) =>
        output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Step * 0.02m:0.00} {(side.IsHero ? "hero" : "foe")} {what}"));
}
