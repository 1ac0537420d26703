/*
 * Starts a change of page, then keeps sending Escape and pointer presses to the old page until the
 * new one shows, and checks after each tick that no question and no settings window has opened.
 * The test gets only the name of a way and looks up in Ways how to begin it and how to see its
 * end. A fresh WorldGame is begun before a case and disposed after it.
 */
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Robot;

namespace Mofeng.Tests.Client.World;

/// <summary>
/// The player goes on pressing while the next page is being opened. He still sees the old one, but nothing that he presses there may count.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class PassageTests : IAsyncLifetime
{
    private const int Dummy = 10125;

    /// <summary>For each way to another page, how it begins and how to see that it is over.</summary>
    private static readonly Dictionary<string, (Action<WorldGame> Begin, Func<WorldGame, bool> IsOver)> Ways = new()
    {
        ["into a duel"] = (Fight, static world => world.Shows("Battle")),
        ["out of a duel"] = (static world => world.Game.LeaveFight(), static world => world.Shows("MAIN")),
        ["to the world map"] = (static world => world.Main.OnClickworld(), static world => world.Main.worldMap),
        ["to the login"] = (static world => world.Game.GoToAccount(), static world => world.Shows("FirstUIforGame")),
    };

    private WorldGame _world = null!;

    public static TheoryData<string> Names => [.. Ways.Keys];

    private Stage Stage => _world.Game.Stage;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Theory]
    [MemberData(nameof(Names))]
    public void Nothing_reaches_the_page_that_goes(string way)
    {
        var (begin, isOver) = Ways[way];
        var button = _world.City.Find("User/Image_shezhi");
        // This way starts inside a duel, so one is begun first and the button to press is taken
        // from the battle page instead of the city.
        if (way == "out of a duel")
        {
            Fight(_world);
            _world.Until(() => _world.Shows("Battle"));
            button = Stage.Canvas.Find("Battle/Btns/Button_cancel");
        }

        _world.Pass(1);
        var place = button.ToWorld(button.LocalMin + (button.ActualSize / 2));
        // Proves that the place really hits the button now. Otherwise the later presses could miss
        // and the test would pass for nothing.
        Assert.True(Stage.Pointer.Pick(place)?.IsBelow(button));
        var scenes = Stage.Canvas.Children.Count;
        begin(_world);
        for (var frame = 0; !isOver(_world); frame++)
        {
            // Frame 30 is still allowed, so the page has at most 31 ticks of a thirtieth of a
            // second, about one second, to change.
            Assert.InRange(frame, 0, 30);
            // Three frames make a round: Escape, pointer down, pointer up. A press is thus held
            // for one tick.
            switch (frame % 3)
            {
                case 0:
                    Stage.Keyboard.Press(Key.Escape);
                    Stage.Keyboard.Release(Key.Escape);
                    break;
                case 1:
                    Stage.Pointer.Press(place);
                    break;
                default:
                    Stage.Pointer.Release(place);
                    break;
            }

            Stage.Tick(1 / 30.0);
            Assert.False(_world.Game.notice.IsAsking);
            Assert.Null(Stage.Canvas.TryFind("MAIN/Shezhi"));
        }

        // The count was taken before the change, so the old page must have gone when the new one
        // came.
        Assert.Equal(scenes, Stage.Canvas.Children.Count);

        // Afterwards the player can leave the new page as usual.
        _world.Until(() => !_world.Game.Element.Find("Mask").Active);
        _world.Pass(0.1);
        // A pick that hits nothing gives null, which is not true and so passes as well.
        Assert.False(Stage.Pointer.Pick(place)?.IsBelow(_world.Game.Element) == true);
    }

    private static void Fight(WorldGame world) => Assert.True(((IRobotArena)world.Game).Fight("duel", Dummy));
}
