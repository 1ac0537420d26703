namespace Mofeng.Duels.Heroes;

/// <summary>What a measured hero does besides the main story. The schools open before the fifth chapter.</summary>
/// <param name="School">The school whose arts he learns; 0 for none.</param>
/// <param name="Evening">The chapter before which he spends a whole evening on practice, meridians and strengthening; 0 for none.</param>
/// <param name="Bought">The piece that he buys himself before the third chapter, if any, or <see cref="Meridians"/>.</param>
/// <param name="Times">How often he has the piece strengthened there, or how many meridians he opens.</param>
/// <param name="Shopping">An evening on which he spends what he has.</param>
/// <param name="IsIdle">He never practises.</param>
/// <param name="Dice">The seed for the random attributes of his equipment; 0 gives each piece the average.</param>
public sealed record Habits(int School, int Evening = 0, string Bought = "", int Times = 0, Shopping? Shopping = null, bool IsIdle = false, int Dice = 0)
{
    public const int Schools = 8;

    /// <summary>The chapter before which the schools open.</summary>
    public const int Gates = 5;

    /// <summary>The chapter in which shops and forge have opened, and the hero can have more money than he earns by his tasks.</summary>
    public const int Market = 3;

    /// <summary>Stands in <see cref="Bought"/> for meridians, which he opens with bought pills for true qi.</summary>
    public const string Meridians = "meridians";

    /// <summary>Before this chapter he practises for the first time: earlier he knows only one art and no place for it.</summary>
    private const int Rooms = 2;

    /// <summary>How many hours he practises one of his arts before each chapter.</summary>
    private const int Hours = 1;

    /// <summary>
    /// How many hours he practises more on a whole evening. Then he also opens a layer of one meridian and strengthens each piece once.
    /// </summary>
    public const int HoursOfEvening = 4;

    /// <summary>The ordinary players: one without a school and one of each, who practise a little.</summary>
    public static IEnumerable<Habits> Ordinary => Enumerable.Range(0, Schools + 1).Select(school => new Habits(school));

    public int HoursBefore(int chapter) => IsIdle || chapter < Rooms ? 0 : chapter == Evening ? Hours + HoursOfEvening : Hours;
}
