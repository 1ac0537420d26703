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
/// One scene at a time: the screens ask for the next by name, and it comes as a page that lies under dialogs and tips. From the wish
/// until the next scene stands, the one that goes is only a picture: no press, no key and no message reaches it.
/// </summary>
public sealed partial class StGame
{
    /// <summary>Each has a page of its name.</summary>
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

    private const int LoadingPeriod = 300;
    private const float Leisure = 0.2f;

    private static readonly Rgba Night = new(26, 26, 26), Parchment = new(227, 201, 162);

    /// <summary>True until the first change has loaded pictures and tables.</summary>
    public bool first = true;

    /// <summary>The two roots in map space. They stay for the whole run and are only switched on and off.</summary>
    public Element transform_City = null!, transform_Battle_world = null!;

    /// <summary>Where the change leads that is under way, or was the last one.</summary>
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
    /// The player is on his way from one page or map to the next, which takes a moment. Only the first scene takes long, and he may end the
    /// game meanwhile.
    /// </summary>
    private bool IsPassing => !first && (_passage.Active || (_arrival.Active && _nameOfMap.Active));

    public void SetScene(GameScene scene) => StartRoutine(CoChangeScene(scene));

    /// <summary>
    /// Asked for the scene that is being made already, it only waits until that stands. Asked for another one, it makes that in its place: a
    /// player who loses the link on his way into the world comes to the login, and not first into a world without a hero.
    /// </summary>
    public IEnumerator CoChangeScene(GameScene scene)
    {
        // A scene that cannot be made must not take away the one that can be seen.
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
                // Memory is cleared in a frame of its own: the next one has a scene to make, and a map to fill after that.
                GC.Collect(1);
                yield return null;
                made = _next;
                Show(made);
                DestoryFirstVideo();
                _preparation?.Stop();
                _preparation = StartRoutine(PrepareFor(made == GameScene.MAIN ? GameScene.Battle : GameScene.MAIN));
                yield return null; // with all that was pressed while the scene was being made, and meant for the one before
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
    /// Until <see cref="EndPassage"/> every press is caught and Escape does nothing: the player means the page that he still sees, and the
    /// game has left it. The game's own questions lie in front and can be answered.
    /// </summary>
    public void BeginPassage()
    {
        _passage.Active = true;
        _passage.ToFront();
        notice.Element.ToFront();
    }

    public void EndPassage() => _passage.Active = false;

    /// <summary>Whether the page belongs to the scene that goes. What the server sends from now on is for the next one.</summary>
    public bool HasLeft(Component page) => _left.Alive() is { } left && page.Element.IsBelow(left);

    /// <summary>The loading bar while the server makes a new role. Whoever gets the answer hides it.</summary>
    public void ShowLoagingPage() => StartLoadingPage();

    public void StartLoadingPage()
    {
        notice.ShowSlider();
        notice.ShowSlider(0.1f);
        var filled = 0.2f;
        TimeAction growing = null!;
        growing = TickManage.DeaultTick.InvokeLoop(_ =>
        {
            // A bar that was hidden meanwhile is done with.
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

    /// <summary>Makes what the next scene needs while this one has time to spare, one thing in a frame.</summary>
    private IEnumerator PrepareFor(GameScene next)
    {
        while (_resources is { IsCompleted: false })
            yield return null;
        foreach (var page in (string[])[next.ToString(), "MapPerson", "MapThing", "MapWay"])
        {
            yield return Wait.Seconds(Leisure);
            if (Assets.Pages.Names.Contains(page))
                Assets.Pages.Prepare(page);
        }

        yield return Wait.Seconds(Leisure);
        _ = FightTables;
    }

    /// <summary>Pictures and tables are read beside the first film, which shows none of them.</summary>
    [MemberNotNull(nameof(_resources))]
    private void ReadResourcesAhead()
    {
        var assets = Assets; // this game's, whatever begins meanwhile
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
            part.StopRoutines(); // else what the page has begun could still ask for a scene, or close the link
    }

    private void Show(GameScene scene)
    {
        _scene?.Destroy();
        if (scene == GameScene.MAIN)
            Assets.Pages.ReleaseLandscapes();
        Stage.Clock.Scale = 1; // a fight that stood still is over
        transform_Battle_world.Active = scene == GameScene.Battle;
        transform_Battle_world.Alpha = 0; // the last fight still stands there, until the page has set up the next one
        transform_City.Active = scene == GameScene.MAIN;
        _ground.Colour = scene is GameScene.Profile or GameScene.FirstUIforGame or GameScene.Entergame ? Night : Parchment;
        _scene = Assets.Pages.Open(scene.ToString(), Element.Parent!);
        Element.ToFront();
        notice.HideSlider();
    }
}
