using System.Collections;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>What begins the lessons: tasks that are taken, tasks that are paid, and pages that close behind a lesson.</summary>
public static partial class Lesson
{
    /// <summary>The step after which the guide goes on to the meridians, outside the bag.</summary>
    public const int ManualIsRead = 46;

    /// <summary>The step with which the lesson of practice ends.</summary>
    public const int PracticeIsKnown = 26;

    /// <summary>The steps with which the smith and the forge have nothing more to teach.</summary>
    private const int ForgingIsKnown = 60, StrengtheningIsKnown = 65;

    private const int Tower = 8;

    /// <summary>The task of the first duel, once the teacher has mocked the hero for losing it: he does so once. Another hero has another record.</summary>
    private static BpTask? _mocked;

    /// <summary>
    /// When a task is taken or paid, the event that begins its lesson; the page with the first thing to point at listens to it. If the
    /// hero has done by himself what the lesson teaches, it is the event of the next lesson, or only the step of the guide moves on.
    /// </summary>
    private static readonly Dictionary<(int Task, Moment When), Func<StGame, Action?>> Beginnings = new()
    {
        [(FirstDuel, Moment.Taken)] = game => KnowsFirstArt ? game.YindaoSkill : game.yindaoEnrol,
        [(FirstPractice, Moment.Taken)] = game => KnowsFirstArt ? game.yindaoliangong : game.yindaoEnrol,
        [(Leave, Moment.Paid)] = game => Holds(FirstWeapon) ? game.yindaoRole : null,
        [(FirstJourney, Moment.Taken)] = game => game.yindaoworld,
        [(Medicine, Moment.Taken)] = game => game.YindaoLiandan,
        [(Medicine, Moment.Paid)] = game => game.YindaoZengsong,
        [(Manual, Moment.Paid)] = game => Holds(FirstManual) ? game.yindaoRoleBagSkill : GoOnAfterManual(game),
        [(FirstCraft, Moment.Paid)] = game => HasForged ? GoOnTo(ForgingIsKnown) : game.YindaoEquipZhizuo,
        [(Strengthening, Moment.Taken)] = game => HasStrengthened ? GoOnTo(StrengtheningIsKnown) : game.yindaoJinglian,
        [(FirstContest, Moment.Taken)] = game => game.yindaoRank,
        [(EighthGate, Moment.Paid)] = game => game.YindaoShilian,
        [(10294, Moment.Paid)] = game => game.YindaoShaolin,
        [(10295, Moment.Paid)] = game => game.YindaoWudang,
        [(10296, Moment.Paid)] = game => game.Yindaoemei,
        [(10297, Moment.Paid)] = game => game.YindaoGaibang,
    };

    /// <summary>What comes in every life: somebody speaks, or sees to what the hero still lacks.</summary>
    private static readonly Dictionary<(int Task, Moment When), Func<StGame, Action?>> Encounters = new()
    {
        [(Tracker, Moment.Taken)] = _ => AnswerBack,
        [(Leave, Moment.Taken)] = TeachAfterAll,
        [(Reeds, Moment.Taken)] = ArmAfterAll,
    };

    public enum Moment
    {
        Taken,

        /// <summary>The reward has come.</summary>
        Paid,
    }

    /// <summary>
    /// Begins the lesson that belongs to this moment of a task, if there is one. Whoever has done the task in an earlier life has had it.
    /// </summary>
    public static void Begin(int task, Moment when)
    {
        if (Encounters.TryGetValue((task, when), out var lesson) || (IsNew(task) && Beginnings.TryGetValue((task, when), out lesson)))
            Begin(lesson);
    }

    /// <summary>The smith has made him a weapon, as he offers when they first meet.</summary>
    public static bool HasForged => Pieces.Any(static piece => $"{piece.Id}" == FirstForged);

    /// <summary>He has been at the forge by himself, which opens before its lesson.</summary>
    private static bool HasStrengthened => Pieces.Any(static piece => piece.StrengthenCount > 0);

    private static IEnumerable<BpBagData> Pieces => Game.GetUser().Item.Concat(Game.GetBagData().Values);

    /// <summary>Whether the hero has never done this task, in no life, and so needs to be shown what it teaches.</summary>
    public static bool IsNew(int task) => !Game.HasLivedThrough(task);

    /// <summary>A task has opened a function of the game. Only the tower's lesson waits behind its door.</summary>
    public static void Opened(int function, int task)
    {
        if (function == Tower && IsNew(task))
            Value = AtTower;
    }

    /// <summary>
    /// Begins a lesson as soon as the hero stands on the map, nobody talks to him, and he has seen what his last task has paid and
    /// how his last gift was taken: the lesson of friendship speaks of it.
    /// </summary>
    public static void Begin(Func<StGame, Action?> lesson) => Game.StartRoutine(BeginOnMap(lesson));

    /// <summary>
    /// Goes on when the first art stands in its loadout: to the dummy, or, when that has been beaten without it, to the teacher
    /// and to the practice.
    /// </summary>
    public static void GoOnAfterLoadout() => Begin(static game =>
        IsToFight(Dummy) ? game.yindaoFight : IsToFight(Teacher) ? Challenge : IsOpen(FirstPractice) ? game.yindaoliangong : null);

    /// <summary>
    /// When the dummy has fallen, its teacher is next, and he hits back; but nobody goes there without having learned to. Whoever
    /// loses to him hears of it, but only once, and not when he has left the fight to learn or to arm himself.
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

    /// <summary>The first words that the player chooses himself, before he is shown anything.</summary>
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

    /// <summary>The next lessons are made up for only if those before them lie behind him.</summary>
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

    /// <summary>The hero stands on the map, and is not on his way to somebody who would speak to him under the lesson.</summary>
    private static bool IsOnMap => Game.transform_City.ActiveInTree && !Walker.b_mouseclick &&
        Walker.mainController is { AcceptsWalking: true, ShowsWorldMap: false, IsDealing: false, ShowsReward: false };

    private static bool IsFollowed(int task) =>
        Game.GetUser() is var user && (user.CurrentTask0 == task || user.CurrentTask1 == task || user.CurrentTask2 == task);
}
