using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.World;

/// <summary>
/// The scene in which the hero lives: either the world map or the city map with all that surrounds it. It is made anew
/// after every login and every battle. This file brings it up and takes it down; each of its duties has a file of its own.
/// </summary>
public sealed partial class MainController : GamePart, Map.IMapScene
{
    /// <summary>The last press began on a button or page, so the map must ignore it.</summary>
    public static bool clickUI;

    [Part("WorldMap")] private readonly Element transform_worldMap = null!;
    [Part("CityMap")] private readonly Element transform_cityMap = null!;
    [Part("CityMap/Image")] private readonly Element transform_cityMap_MobileJoystick = null!;

    /// <summary>Covers the whole scene while the player must not press anything.</summary>
    [Part("Busy")] private readonly Element _busy = null!;

    private Map.MyAStar astar = null!;

    /// <summary>The world map is shown, and not the city map.</summary>
    public bool worldMap { get; private set; }

    bool Map.IMapScene.AcceptsWalking => enableHit;

    bool Map.IMapScene.PressedPage => clickUI;

    bool Map.IMapScene.ShowsWorldMap => worldMap;

    private static BpUser User => Game.GetUser();

    protected override void Wake()
    {
        astar = Game.Scenes.City.Get<Map.MyAStar>();
        astar.mainController = this;
        astar.b_Joystick |= Game.accountdata is { WalksByPad: true };
        astar.MapLoad += MapLoad;
        BindHud();
        BindConfirm();
        BindTracker();
        _world.Tapped += () => TellOfWorld(null);
        npcs.npcAction += InquireTask;
        _busy.Get<Button>().SetClick(static () => Game.Tips.Show("手上的活还没做完。"));
        NameObstacles();
    }

    protected override void FirstFrame()
    {
        var channel = AndroidSDK.GetSinagle();
        channel.OnChangeAccount += GotoStartGame;
        channel.OnChangeServer += GotoStartGame;
        StartRoutine(IStart());
    }

    protected override void EachFrame()
    {
        if (Stage.Pointer.JustPressed)
            clickUI = Stage.Pointer.IsOverCanvas;
        transform_cityMap_MobileJoystick.Active = astar.b_Joystick;
        ShowHeroOnSmallMap();
        StepBack();
        StopWaitingWithoutLink();
    }

    protected override void Destroyed()
    {
        ListenToGame(false);
        AudioHelper.Instance.ExpectMusic();
        astar.MapLoad -= MapLoad;
        var channel = AndroidSDK.GetSinagle();
        channel.OnChangeAccount -= GotoStartGame;
        channel.OnChangeServer -= GotoStartGame;
        Link.RemoveObserverReceive(this);
    }
}
