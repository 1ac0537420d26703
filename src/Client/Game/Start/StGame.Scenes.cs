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
/// Changes from one scene to the next: the login, the choice of a role, the map, a fight. A scene is a page of its name, and lies behind
/// dialogs and tips. As soon as the next scene is asked for, the old one is only a picture: no press, no key and no message reaches it.
/// </summary>
public sealed partial class StGame
{
    /// <summary>The scenes. Each is a page with the same name.</summary>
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

    /// <summary>The scene that is being made, or the one that was made last.</summary>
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
    /// Changes to a scene, and ends when it is there. If another one is being made at the moment, this one takes its place: a player who loses the
    /// link on his way into the world comes to the login, and not first into a world without a hero.
    /// </summary>
    public IEnumerator CoChangeScene(GameScene scene)
    {
        // If the next scene has no page, the present one stays.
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

            GameScene made;
            do
            {
                // Unused memory is cleared in a frame of its own, as the next frames have enough to do: they make the scene and fill the map.
                GC.Collect(1);
                yield return null;
                made = _next;
                Show(made);
                DestoryFirstVideo();
                _preparation?.Stop();
                _preparation = StartRoutine(PrepareFor(made == GameScene.MAIN ? GameScene.Battle : GameScene.MAIN));
                yield return null; // presses made meanwhile arrive in this frame and are still caught: they were meant for the old scene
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
    /// Until <see cref="EndPassage"/> is called, presses and Escape do nothing: the player still sees the old page, but the game has left it
    /// already. Questions of the game lie in front and can be answered.
    /// </summary>
    public void BeginPassage()
    {
        _passage.Active = true;
        _passage.ToFront();
        notice.Element.ToFront();
    }

    public void EndPassage() => _passage.Active = false;

    /// <summary>Whether the page belongs to the old scene. It gets no messages of the server any more: they are for the next scene.</summary>
    public bool HasLeft(Component page) => _left.Alive() is { } left && page.Element.IsBelow(left);

    /// <summary>Shows the loading bar while the server makes a new role. The page that asked for it hides the bar when the answer has come.</summary>
    public void ShowLoagingPage() => StartLoadingPage();

    public void StartLoadingPage()
    {
        notice.ShowSlider();
        notice.ShowSlider(0.1f);
        var filled = 0.2f;
        TimeAction growing = null!;
        growing = TickManage.DeaultTick.InvokeLoop(_ =>
        {
            // If the bar was hidden meanwhile, it must not come back.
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

    /// <summary>Prepares parts of the scene that will probably come next, one after the other, while the player is still in this one.</summary>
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

    /// <summary>Reads pictures and tables on another thread while the player watches the first film, which needs none of them.</summary>
    [MemberNotNull(nameof(_resources))]
    private void ReadResourcesAhead()
    {
        var assets = Assets; // taken here, since a new game may have begun by the time the other thread runs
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
            part.StopRoutines(); // otherwise the old page could still ask for another scene, or close the link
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
