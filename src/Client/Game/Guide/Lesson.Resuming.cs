using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// The player may close the game in the middle of a lesson. Most steps begin only with the press before them. So when the role is loaded,
/// the guide goes back to a step that a page begins by itself, or on to the end of the lesson.
/// </summary>
public static partial class Lesson
{
    public const string BareHands = "10201", FirstArt = "10202", FirstWeapon = "21000", FirstMedicine = "3050", FirstManual = "33004", FirstPill = "32001",
        FirstForged = "21101";

    /// <summary>
    /// For a reborn hero, who plays the story again. The first row whose Last is not below the guide's step tells the task of that lesson.
    /// If the hero did that task in an earlier life, the guide goes on at the step After. The row without a task is the greeting of the
    /// master, which is taught in every life.
    /// </summary>
    private static readonly (int Last, int? Task, int After)[] Origins =
    [
        (20, FirstDuel, 20), (24, FirstPractice, 26), (29, Leave, 29), (31, FirstJourney, 31), (40, Medicine, 40), (54, Meridian.LessonTask, 54),
        (60, FirstCraft, 60), (65, Strengthening, 65), (68, FirstContest, 68), (71, LanternStreet, 71), (74, EighthGate, 74), (77, null, 77),
        (202, Medicine, 40),
    ];

    /// <summary>
    /// Called when a role has been loaded. In earlier versions the guide began anew in a second life, so a role may still be in the middle
    /// of a lesson that its player knows.
    /// </summary>
    public static void Resume() => Value = Value switch
    {
        > 1 and var value when Array.Find(Origins, one => value <= one.Last) is { Task: { } task, After: var after } && !IsNew(task) => after,
        3 or 4 => 5,
        >= 6 and <= 10 => Game.GetSkill(FirstArt) is { Level: > 0 } ? 11 : 6,
        12 or 13 => 11,
        14 or >= 16 and <= 18 => IsUnderWay(FirstDuel) ? 15 : 20,
        19 => 20,
        >= 22 and <= 24 => 21,
        27 or 28 => Holds(FirstWeapon) ? 25 : 29,
        >= 33 and <= 35 => Holds(FirstMedicine) ? 32 : 40,
        38 or 39 => 37,
        >= 42 and <= 45 => Holds(FirstManual) ? 41 : 46,
        >= 48 and <= 53 => 47,
        >= 56 and <= 59 => 55,
        >= 62 and <= 64 => 61,
        67 => 66,
        73 => 74,
        76 => 75,
        201 or 202 => IsUnderWay(Medicine) ? 200 : 40,
        var value => value,
    };

    /// <summary>Whether the hero still has the thing that a lesson is about: he may have sold or used it.</summary>
    public static bool Holds(string thing) => Game.Bag.Count(thing) > 0;

    private static bool IsUnderWay(int task) => Game.GetTask($"{task}") is { Status: BpTaskStatus.Ing or BpTaskStatus.Tendtarge };
}
