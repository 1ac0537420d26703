/*
 * Plays the main scene with random input and fails as soon as the game logs a failure or the hero
 * gets stuck. The constructor sets up an account without a server and opens the scene; Play then
 * enters a map and alternates between Act and Wait, with ProveThatHeWalks about every 20 seconds.
 * Time is that of the stage's clock and passes only by ticks, in Wait and OpenScene. Do keeps the
 * latest deeds, which Fail prints together with the seed.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Client.World;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Msg.Gather;
using Cell = Mofeng.Client.Map.Element;
using StageElement = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Map;

/// <summary>
/// Taps on whatever he sees, holds keys, and goes from map to map in the real main scene. The same seed gives the same play.
/// </summary>
internal sealed class RestlessPlayer : IDisposable
{
    private const double Frame = 1 / 30.0;

    private static readonly Key[] Ways = [Key.A, Key.D, Key.W, Key.S, Key.Left, Key.Right, Key.Up, Key.Down];

    /// <summary>Buttons that would end the game. He does not press them.</summary>
    private static readonly string[] Exits = ["Button_return", "Button_returnLogin", "Button_quit", "Button_UserSetting"];

    private readonly WaitingGame _game = new();
    private readonly Queue<string> _deeds = new();
    private Random _random = new(0);
    private int _seed;

    public RestlessPlayer()
    {
        MapContent.Load(Stage);
        // CreatRole takes no arguments, so the account and the new user have to be set before it.
        Game.accountdata = new StGame.Account();
        Game.bptempuser = new BpUser { HeadIcon = 100, Name = "阿青", Attributes = { NewRole.Attributes(10, 10, 10, 10, StResource.GetInstance()) } };
        Game.CreatRole();
        Game.StopWatch(); // no server runs, so the game must not miss it
        Game.GetUser().Guide = 2;
        Game.Scenes.IsFirst = false;
        Stage.Canvas.Find("Backdrop").Destroy();
        OpenScene();
    }

    private static StGame Game => StGame.GetInstance();

    private static MyAStar Walker => Game.Scenes.City.Get<MyAStar>();

    private Stage Stage => _game.Stage;

    /// <summary>
    /// Null while the main scene is not on the canvas. Main relies on it, so check this first
    /// wherever the scene may be gone.
    /// </summary>
    private StageElement? Scene => Stage.Canvas.TryFind("MAIN");

    private MainController Main => Scene!.Get<MainController>();

    /// <summary>Plays on one map for so many seconds. He may leave it meanwhile.</summary>
    public void Play(BpNode place, BpMap map, double seconds)
    {
        _deeds.Clear();
        _seed = map.Id;
        // Both the player and the walker draw from generators that start with the map's id. If
        // either were left unseeded, a failure could not be played again.
        _random = new Random(_seed);
        Walker.rand = new Random(_seed);
        // With look at 0 the first proof comes right after the first deed, and each later one at
        // least 20 seconds after the last.
        double end = Stage.Clock.Time + seconds, look = 0;
        Main.JinruMap(place, map, (_random.Next(9, 40), _random.Next(5, 20)));
        while (Stage.Clock.Time < end)
        {
            Act();
            Wait(_random.NextDouble());
            if (Stage.Clock.Time < look)
                continue;
            ProveThatHeWalks();
            look = Stage.Clock.Time + 20;
        }

        ProveThatHeWalks();
    }

    public void Dispose()
    {
        Game.Scenes.City.Destroy();
        _game.Dispose();
    }

    private void Act()
    {
        // Of 20 equally likely numbers, 10 tap the map and 4 press a button. 14 leans on the pad,
        // but only while b_Joystick is set; otherwise it falls through to the keys, which then
        // have 3 numbers instead of 2.
        switch (_random.Next(20))
        {
            case < 10:
                var place = new Vector2(_random.Next(-950, 950), _random.Next(-530, 530));
                Press(place, "the map");
                break;
            case < 14:
                PressSomeButton();
                break;
            case 14 when Walker.b_Joystick:
                LeanOnPad();
                break;
            case < 17:
                var key = Ways[_random.Next(Ways.Length)];
                Do($"key {key}", () => Stage.Keyboard.Press(key));
                Wait(_random.NextDouble());
                Stage.Keyboard.Release(key);
                break;
            case 17:
                Do("other way of walking", () => Walker.b_Joystick = !Walker.b_Joystick);
                break;
            case 18:
                if (_random.Next(2) == 0)
                    LoseLink();
                else
                    Answer();
                break;
            default:
                CloseWhatIsOpen();
                break;
        }
    }

    private void LeanOnPad()
    {
        if (Scene?.TryFind("CityMap/Image") is not { ActiveInTree: true } pad)
            return;
        Span<Vector2> corners = stackalloc Vector2[4];
        pad.WorldCorners(corners);
        // Half way between two opposite corners is the middle. Each axis then moves by -60, 0 or
        // 60, so he may lean in eight directions or rest in the middle.
        var place = Vector2.Lerp(corners[0], corners[2], 0.5f) + (60 * new Vector2(_random.Next(-1, 2), _random.Next(-1, 2)));
        Do("lean on the pad", () => Stage.Pointer.Press(place));
        Wait(_random.NextDouble());
        Stage.Pointer.Release(place);
    }

    private void PressSomeButton()
    {
        var buttons = new List<Button>();
        Collect(Stage.Canvas, buttons);
        var button = buttons[_random.Next(buttons.Count)].Element;
        if (Exits.Contains(button.Name))
            return;
        Span<Vector2> corners = stackalloc Vector2[4];
        button.WorldCorners(corners);
        Press((corners[0] + corners[2]) / 2, button.Path);
    }

    private void Press(Vector2 place, string what)
    {
        // Asks what really lies under the place, because a tap meant for the map or for another
        // button can land on an exit that covers it.
        if (Stage.Pointer.Pick(place) is { } hit && Exits.Contains(hit.Name))
            return;
        Do(FormattableString.Invariant($"press {what} at {place.X:0} {place.Y:0}"), () => Stage.Pointer.Press(place));
        // Holds for one to four frames, so that the game sees the press before the release.
        Wait(Frame * _random.Next(1, 5));
        Stage.Pointer.Release(place);
    }

    /// <summary>The game loses the link and gets it back, as when the server does not answer for a moment.</summary>
    private void LoseLink()
    {
        Do("lose the link", () => Game.ReloginFlag = true);
        Wait(1);
        Game.ReloginFlag = false;
    }

    /// <summary>Brings an answer as the server gives it to a hero who gathers herbs.</summary>
    private void Answer()
    {
        var isRefused = _random.Next(2) == 0;
        var result = isRefused ? ResultType.Failed : ResultType.Success;
        Do($"{result} of a work", () => Main.Read(new GS2C { GatherRet = new GatherRet { Result = result, Reason = "体力不足" } }));
    }

    /// <summary>Closes every page and dialog, as a player does who wants to walk on.</summary>
    private void CloseWhatIsOpen()
    {
        // Done when the gate is open, the scene exists and the world map is closed. The limit of
        // 15 rounds keeps a page that will not close from hanging the test; ProveThatHeWalks then
        // reports it.
        for (var i = 0; i < 15 && !(MapGate.IsOpen && Scene is not null && !Main.worldMap); i++)
        {
            // This case must stay first, because those after it use the scene. After a fight or a
            // change of scene it may be missing or the city inactive.
            if (Scene is null || !Game.Scenes.City.Active)
                OpenScene();
            else if (Game.notice.IsAsking)
                Do("say no", () => Game.notice.Element.Find<Button>("tips/btnlist/2").Click());
            else if (Main.worldMap)
                Do("back to the city", Main.OnClickKaijieJinru);
            else if (Scene.TryFind("CityMap/SkillScr") is { } arts)
                Do("put the arts away", arts.Destroy); // the page closes by itself only when a server has answered, and here is none
            else if (Scene.Find("CityMap/TalkAndTask") is { ActiveInTree: true } talk)
                HearOut(talk);
            else
                Do("Escape", () => Stage.Keyboard.Press(Key.Escape));
            Wait(1.2);
            // Runs after every case, though only the last one presses the key, so that Escape
            // never stays down into the next round.
            Stage.Keyboard.Release(Key.Escape);
        }
    }

    /// <summary>Reads to the last line. Asked for an answer, he gives the last one.</summary>
    private void HearOut(StageElement talk)
    {
        const int MostLines = 50;
        // The limit ends a talk that repeats itself; otherwise the loop stops when the talk is
        // hidden.
        for (var line = 0; line < MostLines && talk.ActiveInTree; line++)
        {
            var answers = talk.Find("Task/Content");
            Do("hear", (answers.ActiveInTree ? answers.Children[^1] : talk).Get<Button>().Click);
            Wait(Frame);
        }
    }

    private void ProveThatHeWalks()
    {
        CloseWhatIsOpen();
        var here = (Walker.currentX, Walker.currentY);
        // Beyond looks at walls and gates but not at people, so an empty list means that the
        // ground itself shuts him in.
        var around = Enumerable.Range(1, 4).Select(side => PathSearch.Beyond(Walker.elements, Walker.CellAt(here.currentX, here.currentY)!, (Dicrection)side)).OfType<Cell>().ToList();
        if (around.Count == 0)
            Fail($"is shut in at {here}");
        if (around.Find(cell => !cell.npc) is not { } next)
            return; // bandits stand on all sides, so the hero would have to fight his way out
        // Goes to the walker directly and not through a tap, so that nothing lying over the cell
        // can take the step away.
        Do($"step to {next}", () => Walker.MouseDown(next, penetrate: true, npc: false));
        Wait(0.5);
        if (here == (Walker.currentX, Walker.currentY))
            Fail($"cannot walk from {here} to {next}: {MapGate.Why}");
    }

    private void Wait(double seconds)
    {
        // Checks after each single frame, so a failure is reported close to the deed that caused
        // it and not at the end of the wait.
        for (var end = Stage.Clock.Time + seconds; Stage.Clock.Time < end;)
        {
            Stage.Tick(Frame);
            if (Stage.Failures > 0)
                Fail(_game.Lines[^Math.Min(3000, _game.Lines.Length)..]);
            // The hero's place means something only while the city is shown.
            if (!Game.Scenes.City.Active)
                continue;
            if (Walker.CellAt(Walker.currentX, Walker.currentY) is not { } cell || cell.grid.cross == default)
                Fail("stands in a wall");
            // The figure glides between cells, so its drawn place is checked as well as the cell
            // that the walker counts. Cells count from 1: a position of 12.4 cell sizes lies in
            // cell 13.
            var seen = Game.Scenes.City.Find("People/Player").Position / MyAStar.CellSize;
            if (Walker.CellAt((int)seen.X + 1, (int)seen.Y + 1) is not { } under || under.grid.cross == default)
                Fail($"is seen in a wall at {seen}");
        }
    }

    private void OpenScene()
    {
        // The change of scene is a routine that needs frames to run; ten of them are a third of a
        // second.
        Game.StartRoutine(Game.Scenes.Change(StGame.GameScene.MAIN));
        for (var i = 0; i < 10; i++)
            Stage.Tick(Frame);
    }

    private void Do(string deed, Action act)
    {
        // Noted before it is done, so that a failure during the deed finds it in the list. The
        // sixty-first deed pushes out the oldest.
        _deeds.Enqueue(deed);
        if (_deeds.Count > 60)
            _deeds.Dequeue();
        act();
    }

    private void Fail(string how) =>
        Assert.Fail($"Seed {_seed}: on map {Game.GetUser().CurrentMapName} the hero {how}\nLast deeds:\n{string.Join('\n', _deeds)}");

    private static void Collect(StageElement element, List<Button> found)
    {
        // A hidden element hides everything below it, so the whole branch is left out.
        if (!element.ActiveInTree)
            return;
        if (element.GetOrNull<Button>() is { Interactable: true } button)
            found.Add(button);
        foreach (var child in element.Children)
            Collect(child, found);
    }
}
