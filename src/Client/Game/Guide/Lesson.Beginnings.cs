using System.Collections;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>What begins the lessons: a task that the hero takes, the reward of a task, or a page that closes after a lesson.</summary>
public static partial class Lesson
{
    /// <summary>The step after the lesson of the manual. The guide goes on to the meridians from there.</summary>
    public const int ManualIsRead = 46;

    /// <summary>The step after the lesson of practice.</summary>
    public const int PracticeIsKnown = 26;

    /// <summary>The steps after the lesson at the smith's, and after that of the forge.</summary>
    private const int ForgingIsKnown = 60, StrengtheningIsKnown = 65;

    private const int Tower = 8;

    /// <summary>
    /// The record of the task <see cref="FirstDuel"/> of the hero whom the teacher has mocked for losing. The teacher mocks him only once,
    /// until the hero is loaded anew. Another hero has another record, and is mocked too.
    /// </summary>
    private static BpTask? _mocked;

    /// <summary>
    /// For a task that the hero takes or is paid for, the event that begins its lesson. The page with the first thing to point at listens
    /// to that event. If the hero already knows what the lesson teaches, the event of the next lesson is raised, or none at all, and only
    /// the guide's step moves on.
    /// </summary>
    private static readonly Dictionary<(int Task, Moment When), Func<StGame, Action?>> Beginnings = new()
    {
        [(FirstDuel, Moment.Taken)] = game => KnowsFirstArt ? game.YindaoSkill : game.yindaoEnrol,
        [(FirstPractice, Moment.Taken)] = game => KnowsFirstArt ? game.yindaoliangong : game.yindaoEnrol,
        [(Leave, Moment.Paid)] = game => Holds(FirstWeapon) ? game.yindaoRole : null,
        [(FirstJourney, Moment.Taken)] = game => game.yindaoworld,
        [(Medicine, Moment.Taken)] = game => game.YindaoLiandan,
        [(Medicine, Moment.Paid)] = game => game.YindaoZengsong,
        [(Meridian.LessonTask, Moment.Paid)] = game => Holds(FirstManual) ? game.yindaoRoleBagSkill : GoOnAfterManual(game),
        [(FirstCraft, Moment.Paid)] = game => HasForged ? GoOnTo(ForgingIsKnown) : game.YindaoEquipZhizuo,
        [(Strengthening, Moment.Taken)] = game => HasStrengthened ? GoOnTo(StrengtheningIsKnown) : game.yindaoJinglian,
        [(FirstContest, Moment.Taken)] = game => game.yindaoRank,
        [(EighthGate, Moment.Paid)] = game => game.YindaoShilian,
        [(10294, Moment.Paid)] = game => game.YindaoShaolin,
        [(10295, Moment.Paid)] = game => game.YindaoWudang,
        [(10296, Moment.Paid)] = game => game.Yindaoemei,
        [(10297, Moment.Paid)] = game => game.YindaoGaibang,
    };

    /// <summary>
    /// Meetings that come in every life, also if the hero has done the task before: people speak to him, or give him what he still lacks.
    /// </summary>
    private static readonly Dictionary<(int Task, Moment When), Func<StGame, Action?>> Encounters = new()
    {
        [(Tracker, Moment.Taken)] = _ => AnswerBack,
        [(Leave, Moment.Taken)] = TeachAfterAll,
        [(Reeds, Moment.Taken)] = ArmAfterAll,
    };

    public enum Moment
    {
        Taken,

        /// <summary>The reward has come from the server.</summary>
        Paid,
    }

    /// <summary>
    /// Begins what belongs to this moment of a task, if there is anything: a meeting, which comes in every life of the hero, or a lesson, which
    /// comes only if he did not do the task in an earlier life.
    /// </summary>
    public static void Begin(int task, Moment when)
    {
        if (Encounters.TryGetValue((task, when), out var lesson) || (IsNew(task) && Beginnings.TryGetValue((task, when), out lesson)))
            Begin(lesson);
    }

    /// <summary>The smith has made a weapon for the hero, as he offers when they first meet.</summary>
    public static bool HasForged => Pieces.Any(static piece => $"{piece.Id}" == FirstForged);

    /// <summary>The hero has strengthened a piece by himself, since the forge opens before its lesson.</summary>
    private static bool HasStrengthened => Pieces.Any(static piece => piece.StrengthenCount > 0);

    private static IEnumerable<BpBagData> Pieces => Game.GetUser().Item.Concat(Game.GetBagData().Values);

    /// <summary>Whether the hero has never done this task, also not in an earlier life. Only then the guide shows what it teaches.</summary>
    public static bool IsNew(int task) => !Game.PaidTasks.HasLivedThrough(task);

    /// <summary>
    /// Called when a task has opened a function of the game. The lesson of the tower begins only when the player goes there, so its step is
    /// set here.
    /// </summary>
    public static void Opened(int function, int task)
    {
        if (function == Tower && IsNew(task))
            Value = AtTower;
    }

    /// <summary>
    /// Begins a lesson as soon as the hero stands on the map and nothing else is shown: no talk and no reward. It also waits until the
    /// server has confirmed his last gift, since the lesson of friendship speaks of it.
    /// </summary>
    public static void Begin(Func<StGame, Action?> lesson) => Game.StartRoutine(BeginOnMap(lesson));

    /// <summary>
    /// Called when the first art is in the loadout. The guide goes on to the dummy; if the hero has beaten that without the art, to the
    /// teacher, or else to the practice.
    /// </summary>
    public static void GoOnAfterLoadout() => Begin(static game =>
        IsToFight(Dummy) ? game.yindaoFight : IsToFight(Teacher) ? Challenge : IsOpen(FirstPractice) ? game.yindaoliangong : null);

    /// <summary>
    /// Called after each fight. When the hero has beaten the dummy, he has to fight the teacher, who hits back; if he knows no art yet, he
    /// learns one first. If he loses to the teacher, he is mocked for it once, but not if he has left the result page to learn something or
    /// to get better equipment.
    /// </summary>
    public static void Fought(string mapEvent, bool isWon)
    {
        if (mapEvent == Dummy && isWon)
            Begin(static game => !IsToFight(Teacher) ? null : KnowsFirstArt || !IsNew(FirstDuel) ? Challenge : game.yindaoEnrol);
        else if (mapEvent == Teacher && !isWon)
        {
            var outcome = Game.Outcome;
            Begin(_ => IsUnderWay(FirstDuel) && Game.GetTask($"{FirstDuel}") != _mocked && outcome is not { Remedy: not Remedy.None } ? Gloat : null);
        }
    }

    private static IEnumerator BeginOnMap(Func<StGame, Action?> lesson)
    {
        var hero = Game.GetUser();
        yield return Wait.Until(() => (IsOnMap && !StNetworkController.GetInstance().Awaits<Present>()) || Game.GetUser() != hero);
        if (Game.GetUser() == hero)
            lesson(Game)?.Invoke();
    }

    /// <summary>The village head speaks to the hero, and the player chooses his first answer, before the guide has shown him anything.</summary>
    private static void AnswerBack()
    {
        Chat(VillageHead, "还不走？", ("哪只鸭子？", "东头那只。$它正找你呢。"), ("是鸭子先动的手。", "它也是这么说的。"));
        Begin(static game => IsNew(Tracker) && IsFollowed(Tracker) ? game.yindaomap : null);
    }

    private static void Challenge() =>
        Chat(Teacher, "行啊，木头人都服了！", ("它一句话也没说。", "那就是服了。$该我了，照我脸上来！"), ("它不还手。", "我可还手！$来，照我脸上招呼！"));

    private static void Gloat()
    {
        _mocked = Game.GetTask($"{FirstDuel}");
        Chat(Teacher, "这就不打了？$我还没使劲呢！", ("你说了别真打脸！", "我是说我的脸。"), ("今天风大。", "哪来的风？"));
    }

    /// <summary>Moves the guide on without a lesson, so that later lessons know that this one is over.</summary>
    private static Action? GoOnTo(int step)
    {
        Value = step;
        return null;
    }

    private static Action? GoOnAfterManual(StGame game)
    {
        Value = ManualIsRead;
        return game.yindaoJingmai;
    }

    /// <summary>The hero stands on the map, and is not on his way to a person who would speak to him during the lesson.</summary>
    private static bool IsOnMap => Game.Scenes.City.ActiveInTree && !Walker.b_mouseclick &&
        Walker.mainController is { AcceptsWalking: true, ShowsWorldMap: false, IsDealing: false, ShowsReward: false };

    private static bool IsFollowed(int task) =>
        Game.GetUser() is var user && (user.CurrentTask0 == task || user.CurrentTask1 == task || user.CurrentTask2 == task);
}
