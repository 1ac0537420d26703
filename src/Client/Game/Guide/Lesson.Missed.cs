using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// A lesson begins at one moment of the story. If the player closes the game before the first press of the lesson, that moment does not
/// come again. So the lesson begins when the role is loaded and back on its map.
/// </summary>
public static partial class Lesson
{
    /// <summary>Tasks that teach something.</summary>
    private const int Tracker = 10002, FirstDuel = 10003, FirstPractice = 10004, Leave = 10005, Reeds = 10007, FirstJourney = 10014, Medicine = 10291,
        FirstCraft = 10063, Strengthening = 10292, FirstContest = 10068, LanternStreet = 10070, EighthGate = 10091;

    /// <summary>The person who teaches the first art.</summary>
    public const string Teacher = "10101";

    /// <summary>People and things on the map at which lessons point.</summary>
    public const string VillageHead = "10100", Dummy = "10125", WayOut = "27001", Furnace = "29001", Friend = "11128";

    /// <summary>
    /// Lessons that the player has missed and gets when his hero is loaded. Of all rows whose From and To enclose the guide's step
    /// (<see cref="Value"/>), the first one begins whose condition is true. A row with a task is skipped if the hero did that task in an
    /// earlier life; a row without a task comes in every life.
    /// </summary>
    private static readonly (int? Task, int From, int To, Func<bool> IsOfUse, Func<StGame, Action?> Lesson)[] Missed =
    [
        (FirstDuel, 2, 20, static () => (IsOpen(FirstDuel) || IsOpen(FirstPractice)) && !KnowsFirstArt && IsHere(Teacher), static game => game.yindaoEnrol),
        (FirstDuel, 2, 11, static () => (IsOpen(FirstDuel) || IsOpen(FirstPractice)) && KnowsFirstArt && !HasFirstArtReady, static game => game.YindaoSkill),
        (FirstDuel, 11, 15, static () => IsToFight(Dummy), static game => game.yindaoFight),
        (FirstDuel, 11, 21, static () => IsToFight(Teacher) && !IsToFight(Dummy) && KnowsFirstArt, static _ => Challenge),
        (null, 2, 28, static () => IsOpen(Leave), TeachAfterAll),
        (FirstPractice, 11, 21, static () => IsOpen(FirstPractice) && KnowsFirstArt, static game => game.yindaoliangong),
        (Leave, 20, 28, static () => IsPaid(Leave) && Holds(FirstWeapon), static game => game.yindaoRole),
        (FirstJourney, 25, 30, static () => IsOpen(FirstJourney) && IsHere(WayOut), static game => game.yindaoworld),
        (Medicine, 29, 31, static () => IsOpen(Medicine) && IsHere(Furnace), static game => game.YindaoLiandan),
        (Medicine, 200, 200, static () => IsOpen(Medicine) && IsHere(Furnace), static game => game.YindaoLiandan),
        (Medicine, 32, 32, static () => IsPaid(Medicine) && IsHere(Friend), static game => game.YindaoZengsong),
        (Medicine, 36, 37, static () => IsPaid(Medicine) && !IsPaid(Meridian.LessonTask), static game => game.yindaoYuanfen),
        (Meridian.LessonTask, 37, 41, static () => IsPaid(Meridian.LessonTask) && Holds(FirstManual), static game => game.yindaoRoleBagSkill),
        (Meridian.LessonTask, 46, 47, static () => IsPaid(Meridian.LessonTask) && !IsPaid(FirstCraft), static game => game.yindaoJingmai),
        (Strengthening, 54, 61, static () => IsOpen(Strengthening) && !HasStrengthened, static game => game.yindaoJinglian),
        (FirstContest, 60, 66, static () => IsOpen(FirstContest), static game => game.yindaoRank),
    ];

    /// <summary>
    /// The hero has the task of his first journey and has not reached its goal. Only until then the guide shows him the way on the world
    /// map.
    /// </summary>
    public static bool IsOnFirstJourney => IsOpen(FirstJourney);

    private static bool KnowsFirstArt => Game.GetSkill(FirstArt) is { Level: > 0 };

    private static bool HasFirstArtReady => Game.Loadouts.Sets.Any(static set => set.Contains(int.Parse(FirstArt)));

    /// <summary>Called when a role that was loaded comes onto its map.</summary>
    public static void TakeUp() => Game.StartRoutine(TakeUpOnMap());

    private static IEnumerator TakeUpOnMap()
    {
        var hero = Game.GetUser();
        // YindaoSkill, the beginning of one of these lessons, is set by the menu bar, which is made together with the map.
        yield return Wait.Until(() => (IsOnMap && Game.YindaoSkill is not null) || Game.GetUser() != hero);
        if (Game.GetUser() == hero && !IsPointing)
            Array.Find(Missed, static one => Value >= one.From && Value <= one.To && (one.Task is not { } task || IsNew(task)) && one.IsOfUse()).Lesson?.Invoke(Game)?.Invoke();
    }

    private static bool IsHere(string mapEvent) => Walker.CellOf(mapEvent) is not null;

    private static bool IsToFight(string mapEvent) => Walker.CellOf(mapEvent)?.CurrentNpc is { } npc && new StTask().IsToFight(npc);

    /// <summary>The hero has taken the task and not reached its goal yet.</summary>
    private static bool IsOpen(int task) => Game.GetTask($"{task}") is { Status: BpTaskStatus.Ing };

    private static bool IsPaid(int task) => Game.GetTask($"{task}") is { Status: BpTaskStatus.Done };
}
