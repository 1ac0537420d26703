using System.Numerics;
using System.Text.RegularExpressions;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.World;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Robot;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Quests;

/// <summary>
/// A player who reads nothing and presses anywhere on the screen, again before the game has answered. He only avoids what would end the
/// game.
/// </summary>
internal sealed partial class Fidget(PlayedGame game, int seed)
{
    /// <summary>What he presses, in this order, to get into the game and to close what he has opened.</summary>
    private static readonly string[] Ways =
    [
        "StGame/ChannelAccounts/panel/return", "StGame/textshuoming/Button", "StGame/Notice/tips/btnlist/1", "StGame/Chapter", "FirstUIforGame/gonggao/return", "FirstUIforGame/node/Button",
        "Profile/CreateList/Create_1", "Profile/Jinru", "Entergame/EntergameBtn", "Battle/settlement/win/Image_bg1", "Battle/settlement/lose/Image_bg1", "Battle/Btns/Button_cancel",
        "MAIN/CityMap/TalkAndTask/Talk",
    ];

    /// <summary>What can cover the map while it is still shown.</summary>
    private static readonly string[] Covers = ["StGame/Mask", "StGame/Guide", "StGame/ChannelAccounts"];

    private readonly Random _dice = new(seed);
    private readonly Queue<string> _diary = new();

    public string Diary => $"seed {seed}: {string.Join("; ", _diary)}. Told {game.LastTip}. Sees {game.Describe()}";

    /// <summary>Presses so many times.</summary>
    public void Tap(int times)
    {
        for (; times > 0; times--)
        {
            if (game.See("StGame/Mask") is not null || game.See("MAIN") is null && game.See("Battle") is null)
                game.Look();
            else if (game.See("MAIN/Shezhi") is not null || Leaving().IsMatch(game.Read("StGame/Notice/tips/des")))
                Escape();
            else
                TapSomewhere();
        }
    }

    /// <summary>Closes everything that covers the map, as a player does who wants to go on.</summary>
    public void CalmDown()
    {
        const double Longest = 240;
        game.Wait(1); // the last press may still open something
        for (var end = game.Time + Longest; !MainController.enableHit || game.See("MAIN/CityMap") is null || Array.Exists(Covers, cover => game.See(cover) is not null);)
        {
            Assert.True(game.Time < end, $"the hero cannot walk for {MapGate.Why}. {Diary}");
            if (game.See("Entergame/att/random") is { } dice)
                game.PressAt(Middle(dice));
            if (game.See("MAIN") is not null && (_dice.Next(3) == 0 || game.See("StGame/Notice/tips/btnlist/2") is not null))
                Escape(); // a page may cover the talk that has to end
            else if (game.See("MAIN/CityMap/TalkAndTask/Task/Content") is { } answers)
                game.Press(answers.Children.Last());
            else if (Ways.Select(game.See).FirstOrDefault(static way => way is not null) is { } next)
                game.PressAt(Middle(next));
            else if (game.See("MAIN") is not null)
                Escape();
            game.Wait(0.3);
        }
    }

    /// <summary>The hero can walk, and his list of tasks holds just those that he has taken.</summary>
    public void AssertSound()
    {
        var land = StGame.GetInstance().Scenes.City.Get<MyAStar>();
        var start = land.HeroPlace;
        for (var tries = 0; tries < 20 && land.HeroPlace == start; tries++)
        {
            CalmDown(); // the hero may still have been walking to a person, who has spoken to him
            var ground = land.elements.Cast<Mofeng.Client.Map.Element?>().OfType<Mofeng.Client.Map.Element>()
                .Select(cell => game.Stage.Camera.ToCanvas(MyAStar.Centre(cell.x, cell.y)))
                .Where(place => PlayedGame.IsOnScreen(place) && game.Stage.Pointer.Pick(place)?.GetOrNull<MapFloor>() is not null).ToArray();
            if (ground.Length > 0)
                game.PressAt(ground[_dice.Next(ground.Length)]);
            game.Wait(1);
        }

        Assert.True(land.HeroPlace != start, $"the hero does not walk. {Diary}");
        var taken = StGame.GetInstance().GetTask().Values.Where(static task => task.Status is BpTaskStatus.Ing or BpTaskStatus.Tendtarge).Select(static task => task.Id);
        Assert.True(taken.Order().SequenceEqual(StGame.GetInstance().GetUser().Task.Order()), $"the log and the records differ. {Diary}");
    }

    private void TapSomewhere()
    {
        switch (_dice.Next(10))
        {
            case 0:
                Escape();
                break;
            case 1:
                game.Wait(_dice.NextDouble() * 3);
                break;
            case 2 when _dice.Next(2) == 0 && game.See("Battle") is null:
                Note("without a link");
                game.WithoutLink(() =>
                {
                    for (var taps = _dice.Next(8); taps > 0; taps--)
                        TapSeen();
                });
                Note("with a link");
                break;
            case 2:
                Press(new Vector2(_dice.NextSingle() - 0.5f, _dice.NextSingle() - 0.5f) * Stage.CanvasSize, "somewhere");
                break;
            default:
                TapSeen();
                break;
        }
    }

    private void TapSeen()
    {
        var seen = Sight.Of(game.Stage).Where(static one => one.Element.GetOrNull<IPointerClick>() is not null && !LeadsOut().IsMatch(one.Element.Path)).ToArray();
        if (seen.Length > 0 && seen[_dice.Next(seen.Length)] is var wanted)
            Press(wanted.Middle, wanted.Element.Path);
    }

    private void Press(Vector2 place, string what)
    {
        Note(what);
        for (var times = _dice.Next(3); times > 0; times--)
        {
            game.Stage.Pointer.Press(place);
            game.Stage.Pointer.Release(place);
        }

        game.PressAt(place);
    }

    private void Escape()
    {
        Note("escape");
        game.Type(Key.Escape);
    }

    private void Note(string what)
    {
        const int Remembered = 15;
        _diary.Enqueue(what);
        if (_diary.Count > Remembered)
            _diary.Dequeue();
    }

    private static Vector2 Middle(Element element)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        element.WorldCorners(corners);
        return (corners[0] + corners[2]) / 2;
    }

    [GeneratedRegex("退出|重新连接|登录|账号")]
    private static partial Regex Leaving();

    [GeneratedRegex("shezhi|account", RegexOptions.IgnoreCase)]
    private static partial Regex LeadsOut();
}
