namespace Mofeng.Duels.Heroes;

/// <summary>What a hero does beside the story. The schools open with the fifth chapter.</summary>
/// <param name="School">Whose blows he learns; 0 for nobody's.</param>
/// <param name="Evening">The chapter before which he gives a whole evening to his strength, if there is one.</param>
/// <param name="Bought">The piece that he buys himself before the third chapter, if any, or <see cref="Meridians"/>.</param>
/// <param name="Times">How often he has the piece strengthened there, or how many meridians he opens.</param>
/// <param name="Shopping">An evening on which he spends what he has.</param>
/// <param name="IsIdle">He never practises.</param>
/// <param name="Dice">By which chance puts attributes on what he finds; 0 for what it gives on average.</param>
public sealed record Habits(int School, int Evening = 0, string Bought = "", int Times = 0, Shopping? Shopping = null, bool IsIdle = false, int Dice = 0)
{
    public const int Schools = 8;

    /// <summary>The chapter before which the schools open.</summary>
    public const int Gates = 5;

    /// <summary>The chapter in which shops and forge have opened, and the hero can have more money than he earns by his tasks.</summary>
    public const int Market = 3;

    /// <summary>Bought, too, in a way: pills for true qi are.</summary>
    public const string Meridians = "meridians";

    /// <summary>The chapter before which he knows more than one art, and where to practise it.</summary>
    private const int Rooms = 2;

    /// <summary>How long he practises one of the arts that he uses, in each chapter.</summary>
    private const int Hours = 1;

    /// <summary>An evening brings this besides, one meridian, and one strengthening for each piece.</summary>
    public const int HoursOfEvening = 4;

    /// <summary>The ordinary players: one without a school and one of each, who practise a little.</summary>
    public static IEnumerable<Habits> Ordinary => Enumerable.Range(0, Schools + 1).Select(school => new Habits(school));

    public int HoursBefore(int chapter) => IsIdle || chapter < Rooms ? 0 : chapter == Evening ? Hours + HoursOfEvening : Hours;
}
