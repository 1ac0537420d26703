using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using static Mofeng.Client.Game.StGame;

namespace Mofeng.Client.Game;

/// <summary>
/// The game shows one scene at a time. A page asks for the next scene by its name, and the scene comes as a page below dialogs and tips.
/// From that request on until the next scene is shown, the old scene is only a picture: no press, no key and no message reaches it.
/// </summary>
public sealed partial class Scenes : GamePart
{
    private static readonly Rgba Night = new(26, 26, 26), Parchment = new(227, 201, 162);

    [Part("Passage")] private readonly Element _passage = null!;
    [Part("Mask")] private readonly Element _arrival = null!;
    [Part("Sheet")] private readonly Element _nameOfMap = null!;

    /// <summary>The scene to which the running change leads, or to which the last one has led.</summary>
    private GameScene _next;

    private bool _isChanging;
    private Element? _scene, _left;
    private Plain _ground = null!;

    /// <summary>The map. Like the place of fights, it stays as long as the game runs, and is only switched on and off.</summary>
    public Element City { get; private set; } = null!;

    /// <summary>The place of fights.</summary>
    public Element Battleground { get; private set; } = null!;

    /// <summary>True until the first change has loaded pictures and tables.</summary>
    public bool IsFirst { get; set; } = true;

    /// <summary>
    /// True while the game changes to another scene or map. That takes only a moment, and Escape does not ask then whether to end the game. The
    /// first scene takes longer, so there it does.
    /// </summary>
    internal bool IsPassing => !IsFirst && (_passage.Active || (_arrival.Active && _nameOfMap.Active));

    public void GoTo(GameScene scene) => StartRoutine(Change(scene));

    /// <summary>
    /// Changes to another scene. If that scene is being made already, this call only waits for it. If a different scene is being made, this
    /// one takes its place: a player who loses the link on his way into the world comes straight to the login, and not first into a world
    /// without a hero.
    /// </summary>
    public IEnumerator Change(GameScene scene)
    {
        // If the page of the scene is missing, the present scene stays.
        if (!Assets.Pages.Names.Contains(scene.ToString()))
        {
            Log.Error("Can't no Get Resource " + scene);
            Game.notice.HideSlider();
            yield break;
        }

        if (!_isChanging || _next != scene)
            LeaveFor(scene);
        if (_isChanging)
        {
            yield return Wait.Until(() => !_isChanging);
            yield break;
        }

        _isChanging = true;
        try
        {
            if (IsFirst)
            {
                ReadResourcesAhead();
                while (!_resources.IsCompleted)
                    yield return null;
                _resources.GetAwaiter().GetResult();
                Game.ReadGridsAhead();
                IsFirst = false;
            }

            // The last picture of the old scene stays until the new one has had its first frame, in which its page sets itself up. Before that
            // one would see the map without the ring that has just been pressed, and then bare ground or the last map.
            Stage.KeepPicture(() => !_isChanging || IsDestroyed);
            GameScene made;
            do
            {
                // Memory is cleared in a frame of its own, since the next frames are busy: one makes the scene, and the one after it fills
                // the map.
                GC.Collect(1);
                yield return null;
                made = _next;
                Show(made);
                Game.DestoryFirstVideo();
                Prepare(made == GameScene.MAIN ? GameScene.Battle : GameScene.MAIN);
                // In this frame all presses are dropped that the player has made while the scene was being made: they were meant for the
                // old scene.
                yield return null;
            }
            while (_next != made);
        }
        finally
        {
            _isChanging = false;
            EndPassage();
        }
    }

    /// <summary>
    /// From now until <see cref="EndPassage"/> presses and Escape do nothing. The player still sees the old page and would press something
    /// there, but the game has left it. Questions of the game itself lie in front and can be answered.
    /// </summary>
    public void BeginPassage()
    {
        _passage.Active = true;
        _passage.ToFront();
        Game.notice.Element.ToFront();
    }

    public void EndPassage() => _passage.Active = false;

    /// <summary>
    /// Whether the page belongs to the scene that is being left. It gets no more messages: what the server sends now is for the next scene.
    /// </summary>
    public bool HasLeft(Component page) => _left.Alive() is { } left && page.Element.IsBelow(left);

    /// <summary>Shows a page that is no scene yet, while the game starts.</summary>
    internal void ShowBackdrop() => Open("Backdrop");

    protected override void Wake()
    {
        // Larger than any map, so that the camera never sees its edge.
        _ground = new Element("Ground", Stage.Map) { Size = new(4000) }.Add(new Plain { Colour = Night, Solid = false });
        City = Assets.Pages.Open("City", Stage.Map, active: false);
        Battleground = Assets.Pages.Open("Battle_world", Stage.Map, active: false);
    }

    private void LeaveFor(GameScene scene)
    {
        _next = scene;
        _left = _scene;
        BeginPassage();
        foreach (var part in _left.Alive()?.Components ?? [])
            part.StopRoutines(); // a routine of the old page could still ask for another scene, or close the link
    }

    private void Show(GameScene scene)
    {
        _scene?.Destroy();
        if (scene == GameScene.MAIN)
            Assets.Pages.ReleaseLandscapes();
        Stage.Clock.Scale = 1; // the fight may have stood still when it was left
        Battleground.Active = scene == GameScene.Battle;
        Battleground.Alpha = 0; // hidden until the page has set up this fight, as the fighters of the last one are still there
        City.Active = scene == GameScene.MAIN;
        _ground.Colour = scene is GameScene.Profile or GameScene.FirstUIforGame or GameScene.Entergame ? Night : Parchment;
        Open(scene.ToString());
        Game.notice.HideSlider();
    }

    private void Open(string page)
    {
        _scene = Assets.Pages.Open(page, Element.Parent!);
        Element.ToFront();
    }
}
