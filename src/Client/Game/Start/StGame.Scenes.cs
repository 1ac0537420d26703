using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>
/// The game shows one scene at a time. A page asks for the next scene by its name, and the scene comes as a page below dialogs and tips.
/// From that request on until the next scene is shown, the old scene is only a picture: no press, no key and no message reaches it.
/// </summary>
public sealed partial class StGame
{
    /// <summary>Each scene is a page of the same name.</summary>
    public enum GameScene
    {
        MAIN = 0,
        Profile = 1,
        Battle = 2,
        FirstUIforGame = 3,

        /// <summary>No page: the value of <see cref="lastGameScene"/> when no battle was fought.</summary>
        StoryUIPanel = 4,

        Entergame = 5,
        STTINGE = 6,
    }

    /// <summary>Milliseconds from one per cent of the loading bar to the next, while the server makes a new role.</summary>
    private const int LoadingPeriod = 300;

    /// <summary>In seconds: the pause before each page that is prepared for the next scene, so that the present one runs smoothly.</summary>
    private const float PauseBetweenPreparations = 0.2f;

    private static readonly Rgba Night = new(26, 26, 26), Parchment = new(227, 201, 162);

    /// <summary>True until the first scene change has loaded pictures and tables.</summary>
    public bool first = true;

    /// <summary>The map and the place of fights. They stay as long as the game runs, and are only switched on and off.</summary>
    public Element transform_City = null!, transform_Battle_world = null!;

    /// <summary>The scene to which the running change leads, or to which the last one has led.</summary>
    private GameScene _next;

    private bool _isChanging;
    private Task? _resources;
    private Routine? _preparation;
    private Element? _scene, _left;
    private Plain _ground = null!;

    [Part("Passage")] private readonly Element _passage = null!;
    [Part("Mask")] private readonly Element _arrival = null!;
    [Part("Sheet")] private readonly Element _nameOfMap = null!;

    /// <summary>
    /// True while the game changes to another scene or map. That takes only a moment, and Escape does not ask then whether to end the game. The
    /// first scene takes longer, so there it does.
    /// </summary>
    private bool IsPassing => !first && (_passage.Active || (_arrival.Active && _nameOfMap.Active));

    public void SetScene(GameScene scene) => StartRoutine(CoChangeScene(scene));

    /// <summary>
    /// Changes to another scene. If that scene is being made already, this call only waits for it. If a different scene is being made, this
    /// one takes its place: a player who loses the link on his way into the world comes straight to the login, and not first into a world
    /// without a hero.
    /// </summary>
    public IEnumerator CoChangeScene(GameScene scene)
    {
        // If the page of the scene is missing, the present scene stays.
        if (!Assets.Pages.Names.Contains(scene.ToString()))
        {
            Log.Error("Can't no Get Resource " + scene);
            notice.HideSlider();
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
            if (first)
            {
                ReadResourcesAhead();
                while (!_resources.IsCompleted)
                    yield return null;
                _resources.GetAwaiter().GetResult();
                ReadGridsAhead();
                first = false;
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
                DestoryFirstVideo();
                _preparation?.Stop();
                _preparation = StartRoutine(PrepareFor(made == GameScene.MAIN ? GameScene.Battle : GameScene.MAIN));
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
        notice.Element.ToFront();
    }

    public void EndPassage() => _passage.Active = false;

    /// <summary>
    /// Whether the page belongs to the scene that is being left. It gets no more messages: what the server sends now is for the next scene.
    /// </summary>
    public bool HasLeft(Component page) => _left.Alive() is { } left && page.Element.IsBelow(left);

    /// <summary>Shows the loading bar while the server makes a new role. The page that gets the answer hides it.</summary>
    public void ShowLoagingPage() => StartLoadingPage();

    public void StartLoadingPage()
    {
        notice.ShowSlider();
        notice.ShowSlider(0.1f);
        var filled = 0.2f;
        TimeAction growing = null!;
        growing = TickManage.DeaultTick.InvokeLoop(_ =>
        {
            // If the bar has been hidden meanwhile, nothing more is to be done.
            if (notice.Element.Active)
                notice.ShowSlider(filled);
            filled += 0.01f;
            if (filled >= 1 || !notice.Element.Active)
                TickManage.DeaultTick.ClearInvoke(growing);
        }, 0, LoadingPeriod, null);
    }

    private void MakeWorldRoots()
    {
        // Larger than any map, so that the camera never sees its edge.
        _ground = new Element("Ground", Stage.Map) { Size = new Vector2(4000) }.Add(new Plain { Colour = Night, Solid = false });
        transform_City = Assets.Pages.Open("City", Stage.Map, active: false);
        transform_Battle_world = Assets.Pages.Open("Battle_world", Stage.Map, active: false);
    }

    /// <summary>
    /// Makes pages for the next scene while the present one leaves the game time to spare: one page, then a short pause, then the next.
    /// </summary>
    private IEnumerator PrepareFor(GameScene next)
    {
        while (_resources is { IsCompleted: false })
            yield return null;
        foreach (var page in (string[])[next.ToString(), "MapPerson", "MapThing", "MapWay"])
        {
            yield return Wait.Seconds(PauseBetweenPreparations);
            if (Assets.Pages.Names.Contains(page))
                Assets.Pages.Prepare(page);
        }

        yield return Wait.Seconds(PauseBetweenPreparations);
        _ = FightTables;
    }

    /// <summary>Reads pictures and tables on another thread while the first film is shown, which needs none of them.</summary>
    [MemberNotNull(nameof(_resources))]
    private void ReadResourcesAhead()
    {
        var assets = Assets; // this game's own, even if a test begins another game meanwhile
        _resources ??= Task.Run(() =>
        {
            // The pictures of the activities are loaded when the player opens their page.
            foreach (var kind in assets.list_ab.Keys.Where(kind => kind != StResource.ResoureType.active))
                assets.LoadAssetBundle(kind);
            assets.LoadData();
        });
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
        transform_Battle_world.Active = scene == GameScene.Battle;
        transform_Battle_world.Alpha = 0; // hidden until the page has set up this fight, as the fighters of the last one are still there
        transform_City.Active = scene == GameScene.MAIN;
        _ground.Colour = scene is GameScene.Profile or GameScene.FirstUIforGame or GameScene.Entergame ? Night : Parchment;
        _scene = Assets.Pages.Open(scene.ToString(), Element.Parent!);
        Element.ToFront();
        notice.HideSlider();
    }
}
