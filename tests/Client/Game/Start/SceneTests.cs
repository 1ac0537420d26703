/*
 * Asks the game for scenes and looks at the canvas, the world roots and the drawing while frames
 * pass. A wish made with GoTo is carried out in later ticks, so wishes can overtake each other and
 * the old picture has to stay meanwhile. The constructor brings each test to the login page, where
 * all of them begin, and Play gives a change the frames it needs.
 */
using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class SceneTests : IDisposable
{
    private readonly TinyGame _game = new();

    public SceneTests()
    {
        _game.StartAndSettle();
        _game.Game.StopVideo();
        _game.Until(() => _game.Shows("FirstUIforGame"));
    }

    [Fact]
    public void Two_wishes_for_one_scene_make_it_once()
    {
        _game.Game.Scenes.GoTo(StGame.GameScene.Profile);
        _game.Game.Scenes.GoTo(StGame.GameScene.Profile);
        Play();
        // The pages are counted, because Shows alone would not tell two of them from one.
        Assert.Equal(1, _game.Stage.Canvas.Children.Count(child => child.Name == "Profile"));
        Assert.False(_game.Shows("FirstUIforGame"));
    }

    [Fact]
    public void The_later_of_two_wishes_counts()
    {
        _game.Game.Scenes.GoTo(StGame.GameScene.Profile);
        _game.Game.Scenes.GoTo(StGame.GameScene.MAIN);
        // The frames are run one by one here, since Play would look only at the end and miss a
        // page that was there briefly.
        for (var i = 0; i < 3; i++)
        {
            _game.Stage.Tick(1 / 30.0);
            Assert.False(_game.Shows("Profile")); // not even for a moment, since an opening page may send requests
        }

        Play();
        Assert.True(_game.Shows("MAIN"));
        Assert.False(_game.Shows("Profile"));
    }

    /// <summary>
    /// A scene without a world of its own, such as Profile, must leave both roots off.
    /// </summary>
    [Theory]
    [InlineData(StGame.GameScene.MAIN, true, false)]
    [InlineData(StGame.GameScene.Battle, false, true)]
    [InlineData(StGame.GameScene.Profile, false, false)]
    public void Each_world_root_shows_with_its_scene(StGame.GameScene scene, bool city, bool battle)
    {
        _game.Game.Scenes.GoTo(scene);
        Play();
        Assert.Equal((city, battle), (_game.Game.Scenes.City.Active, _game.Game.Scenes.Battleground.Active));
    }

    /// <summary>Otherwise the map without the ring, bare ground or the last map would flash up between two scenes.</summary>
    [Theory]
    [InlineData(StGame.GameScene.MAIN)]
    [InlineData(StGame.GameScene.Battle)]
    public void The_last_picture_stays_until_the_new_scene_has_had_its_first_frame(StGame.GameScene scene)
    {
        _game.Game.Scenes.GoTo(scene);
        while (!_game.Shows($"{scene}"))
        {
            _game.Stage.Tick(1 / 30.0);
            // Draw gives false as long as the last picture is to be kept, also in the tick that
            // has just made the page.
            Assert.False(_game.Stage.Draw());
        }

        _game.Stage.Tick(1 / 30.0);
        Assert.True(_game.Stage.Draw());
    }

    [Fact]
    public void A_scene_that_is_missing_leaves_the_present_one()
    {
        // After the failed wish, another one must still work. If the change were left half done,
        // the game would be stuck on the login.
        _game.Game.Scenes.GoTo(StGame.GameScene.STTINGE);
        Play();
        Assert.True(_game.Shows("FirstUIforGame"));
        _game.Game.Scenes.GoTo(StGame.GameScene.Profile);
        Play();
        Assert.True(_game.Shows("Profile"));
    }

    [Fact]
    public void Dialogs_stay_in_front_of_a_new_scene()
    {
        _game.Game.Scenes.GoTo(StGame.GameScene.Profile);
        Play();
        // The last child lies in front, so a new scene has to be put in before the dialogs.
        Assert.Same(_game.Game.Element, _game.Stage.Canvas.Children[^1]);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Six frames are enough for a change of scene. An exception in a tick is only counted by the
    /// stage, so the count is checked here, or it would pass unnoticed.
    /// </summary>
    private void Play()
    {
        for (var i = 0; i < 6; i++)
            _game.Stage.Tick(1 / 30.0);
        Assert.Equal(0, _game.Stage.Failures);
    }
}
