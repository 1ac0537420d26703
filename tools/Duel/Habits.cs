namespace Mofeng.Duels;

/// <summary>What a hero does beside the story, from the fifth chapter on, when the schools have opened.</summary>
/// <param name="School">Whose blows he learns; 0 for nobody's.</param>
/// <param name="Evening">The chapter before which he gives a whole evening to his strength, if there is one.</param>
public sealed record Habits(int School, int Evening = 0)
{
    public const int Schools = 8;

    /// <summary>The chapter before which the schools open.</summary>
    public const int Gates = 5;

    /// <summary>How long he practises each art that he uses, once in a chapter.</summary>
    private const int Hours = 1;

    /// <summary>An evening brings this besides, one meridian, and one strengthening for each piece.</summary>
    private const int HoursOfEvening = 4;

    /// <summary>The ordinary players: one without a school and one of each, who practise a little.</summary>
    public static IEnumerable<Habits> Ordinary => Enumerable.Range(0, Schools + 1).Select(school => new Habits(school));

    public int HoursBefore(int chapter) => chapter == Evening ? Hours + HoursOfEvening : Hours;
}
