/*
 * Holds decides whether a row may act, and Strike asks it before a blow is reckoned. It picks the
 * fighter in question, rolls if the condition needs it, and lets Test compare attributes, pools,
 * states or the last art. Conditions 4, 5, 6 and 8 hold nothing back: they write their count into
 * Extra, which Pay also sets when an art is paid for.
 */
using Mofeng.Rules.Sums;

namespace Mofeng.Rules.Fights;

public sealed partial class Duel
{
    /// <summary>
    /// For conditions 1 to 4. Conditions 5, 6 and 10 give the same numbers other meanings.
    /// </summary>
    private const int More = 1, Equal = 2, Less = 3;

    /// <summary>Whether a row may act. Some conditions always hold and count something for the states that follow.</summary>
    private bool Holds(Fighter side, Effect row)
    {
        if (row.Condition == -1 || row.ConditionTarget is not (1 or 2))
            return true;

        var subject = row.ConditionTarget == 1 ? side : side.Opponent;
        // Only condition 9 rolls, so testing the others does not shift the sequence of the dice.
        int? roll = row.Condition == 9 ? _dice.Chance() : null;
        LogCondition(row);
        var holds = Test(subject, row, roll);
        _watcher?.ConditionTested(side, row.Condition, holds, roll);
        return holds;
    }

    private bool Test(Fighter subject, Effect row, int? roll)
    {
        var (other, kind, value, limit) = (subject.Opponent, row.ConditionKind, row.ConditionValue, row.ConditionLimit);
        switch (row.Condition)
        {
            case 1: return Compare(subject.Now(value), other.Now(value), kind);
            case 2: return Compare(subject.Pool(value), other.Pool(value), kind);
            // Compared in whole percent: 45 of 60 health counts as 75.
            case 3: return Compare(Figures.Cut(Share(subject.Now(value), Whole(subject, value)) * 100), limit, kind);
            case 7: return Layers(subject, value) >= limit;
            case 9: return roll <= limit;
            case 10: return subject.LastArt is { } last && kind switch { 1 => last.Type == value, 2 => last.Id == value, _ => false };

            case 4: Count(Difference(subject.Pool(value), other.Pool(value), kind), limit); break;
            case 5: Count(Part(subject.Pool(value), MostInPool(value), kind), limit); break;
            // Counts tenths and ignores the limit: 30 of 60 gives 5. An unknown kind leaves the
            // count that was there.
            case 6: Extra = Math.Max(0, Tenths(subject.Now(value), Whole(subject, value), kind) ?? Extra); break;
            case 8: Count(Layers(subject, value), limit); break;
        }

        // Numbers without a case end here too, so an unknown condition lets the row act.
        return true;
    }

    private static bool Compare<T>(T mine, T others, int kind) where T : IComparable<T> => kind switch
    {
        More => mine.CompareTo(others) > 0,
        Equal => mine.CompareTo(others) == 0,
        Less => mine.CompareTo(others) < 0,
        _ => false
    };

    private static long? Difference(long mine, long others, int kind) => kind switch
    {
        More => mine - others,
        Less => others - mine,
        _ => null
    };

    /// <summary>What a pool holds (1), or how much it lacks to be full (2).</summary>
    private static long? Part(long present, long whole, int kind) => kind switch { 1 => present, 2 => whole - present, _ => null };

    private static int? Tenths(float present, float whole, int kind) => kind switch
    {
        1 => Figures.Cut(Share(present, whole) * 10),
        2 => Figures.Cut(Share(whole - present, whole) * 10),
        _ => null
    };

    /// <summary>
    /// Counts how often the divisor fits whole into the amount: 25 by 10 gives 2, and a negative
    /// amount gives 0. Extra is kept if the divisor is 0 or an unknown kind gave no amount.
    /// </summary>
    private void Count(long? amount, int divisor)
    {
        if (divisor != 0)
            Extra = (int)Math.Clamp(amount / divisor ?? Extra, 0, int.MaxValue);
    }

    /// <summary>
    /// A whole of 0 gives 0, since dividing by it would hand infinity or NaN to Figures.Cut.
    /// </summary>
    private static float Share(float part, float whole) => whole == 0 ? 0 : part / whole;

    /// <summary>What 100 % of an attribute is: the most that the fighter can have of it, or else his value at the start of the duel.</summary>
    private static float Whole(Fighter side, int attribute) => attribute switch
    {
        Attribute.Health => side.Now(Attribute.MostHealth),
        Attribute.TrueQi => side.Now(Attribute.MostTrueQi),
        _ => side.AtStart.ElementAtOrDefault(attribute)
    };

    private static int Layers(Fighter side, int slot) => side.StateAt(slot)?.Layers ?? 0;
}
