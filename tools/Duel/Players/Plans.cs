namespace Mofeng.Duels.Players;

/// <summary>A plan for each school: how a player fights who has read its cards.</summary>
public static class Plans
{
    /// <summary>The school whose arts must follow each other without a turn in between.</summary>
    public const int InARow = 3;

    /// <summary>The numbers of the pools from which the arts of the schools are paid.</summary>
    private const int Yang = 2, Yin = 3, Outer = 4, Inner = 5, Rage = 6;
    /// <summary>The numbers of the slots in which the states lie that these plans look for.</summary>
    private const int Zeal = 7, Light = 9, Healing = 12, Guard = 14, Fervour = 15, Drunk = 19, Poison = 23, Shield = 25, Bell = 29;
    private const int Full = 6;

    /// <summary>
    /// When the opponent has less than this share of his health (0 to 1), the art that spends a pool is played at once, though the pool is
    /// not full.
    /// </summary>
    private const float NearlyDown = 0.12f;

    /// <summary>
    /// When the opponent has less than this share of his health (0 to 1), the art that uses up poison is played with fewer than three
    /// layers of it.
    /// </summary>
    private const float Withering = 0.2f;

    private const float Half = 0.5f, Scratched = 0.8f, Whole = 0.95f;

    public static Hand Of(int school, int cards = 5) => new(school switch
    {
        1 => LetHimMiss,
        2 => HealOrStrike,
        InARow => OneTwoThree,
        4 => PoisonThrice,
        5 => DrumUntilFull,
        6 => GuardAndStrike,
        7 => ThreeBowls,
        _ => WaitForTheBell,
    }, cards);

    private static int LetHimMiss(Hand hand) =>
        hand.Pool(Inner) >= Full || (hand.Pool(Inner) > 0 && hand.FoesHealth < NearlyDown) ? Hand.Third
        : hand.Mine(Light) == 0 ? hand.Try(Hand.Second)
        : hand.Health < Scratched && hand.Last != Hand.Inner && hand.Can(Hand.Inner) ? Hand.Inner
        : hand.Try(Hand.First);

    private static int HealOrStrike(Hand hand) =>
        hand.Can(Hand.Third) ? Hand.Third
        : hand.Health < Half && hand.Last is not (Hand.Inner or Hand.First) ? hand.Try(Hand.Inner, Hand.First)
        : hand.Try(Hand.Second);

    private static int OneTwoThree(Hand hand) => hand.Last switch
    {
        Hand.First => Hand.Second,
        Hand.Second => Hand.Third,
        _ => hand.Mine(Zeal) == 0 ? hand.Try(Hand.Inner, Hand.First) : hand.Try(Hand.First),
    };

    private static int PoisonThrice(Hand hand) =>
        hand.Pool(Yin) < 3 ? hand.Try(Hand.Second)
        : hand.His(Poison) >= 3 || hand.FoesHealth < Withering ? Hand.Third
        : hand.Last == Hand.Second && hand.Health < Whole && hand.Mine(Healing) == 0 ? hand.Try(Hand.Inner, Hand.First)
        : hand.Try(Hand.First);

    private static int DrumUntilFull(Hand hand) =>
        hand.Pool(Rage) >= Full || (hand.Pool(Rage) > 0 && hand.FoesHealth < NearlyDown) ? Hand.Third
        : hand.Mine(Shield) == 0 && hand.Stamina > 1 ? hand.Try(Hand.Inner, Hand.Second) : hand.Try(Hand.Second);

    private static int GuardAndStrike(Hand hand) =>
        hand.Pool(Yang) >= 2 ? Hand.Third
        : hand.Pool(Yin) >= 2 && hand.Mine(Guard) == 0 ? hand.Try(Hand.Inner, Hand.First)
        : hand.Try(Hand.Second);

    private static int ThreeBowls(Hand hand) =>
        hand.Can(Hand.Third) && (hand.Mine(Drunk) == 3 || (hand.Last == Hand.Third && hand.Mine(Drunk) > 0)) ? Hand.Third
        : hand.Pool(Rage) >= 4 && hand.Mine(Fervour) == 0 ? hand.Try(Hand.Inner, Hand.Second) : hand.Try(Hand.Second);

    private static int WaitForTheBell(Hand hand) =>
        hand.Mine(Bell) == 0 ? hand.Pool(Outer) >= 4 ? Hand.Third : hand.Try(Hand.Second)
        : hand.Mine(Shield) == 0 ? hand.Try(Hand.Inner, Hand.First) : hand.Try(Hand.First);
}
