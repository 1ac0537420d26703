using System.Globalization;
using System.Runtime.CompilerServices;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Client.World;
using Mofeng.Engine.Robot;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Server;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Mofeng.Tests.Server;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client;

/// <summary>
/// A new hero on the real server, in the main scene. The maps are open fields without walls; people stand where the tables put them.
/// </summary>
internal sealed class WorldGame : IAsyncDisposable
{
    private const int Columns = 46, Rows = 24;

    private readonly RunningServer _server;
    private readonly RoleGame _role = new();

    private WorldGame(RunningServer server)
    {
        _server = server;
        Line = new Line(server.World.GamePort);
    }

    public Line Line { get; }

    public StGame Game => _role.Game;

    public static GameTables Tables => Assets;

    public static StResource Assets => StResource.GetInstance();

    public BpUser User => Game.GetUser();

    public MyAStar Walker => Game.Scenes.City.Get<MyAStar>();

    public Element Scene => Game.Element.Parent!.Find("MAIN");

    public MainController Main => Scene.Get<MainController>();

    public Element City => Scene.Find("CityMap");

    /// <summary>Where the hero is: place, map and cell.</summary>
    public (int Place, string Map, int X, int Y) Where => (User.Guanka, User.CurrentMapName, User.CurrentContentX, User.CurrentContentY);

    /// <param name="isFirstHour">Whether the story is at its very beginning, when the first person is about to speak to the hero.</param>
    /// <inheritdoc cref="RunningServer.Start"/>
    public static async Task<WorldGame> Begin(bool isFirstHour = false, DateTime? date = null)
    {
        var world = new WorldGame(await RunningServer.Start(date));
        world._role.LogIn(world.Line.Port);
        world._role.Create();
        world.Game.Scenes.IsFirst = false; // the tables are loaded already, and the test needs no pictures
        if (!isFirstHour)
            world.User.Guide = 2;
        world.ClearFields();
        world.Open();
        return world;
    }

    /// <summary>The ways in which a game can end at any moment.</summary>
    public static readonly IReadOnlyDictionary<string, Action<RoleGame>> Ends = new Dictionary<string, Action<RoleGame>>
    {
        ["the window is closed"] = static game => game.Restart(),
        ["it is killed"] = static game => game.Restart(isKilled: true),
        ["the link does not come back"] = static game => game.LoseLinkForGood(),
    };

    /// <summary>Ends the game in one of these ways, starts it again, and plays the same hero on.</summary>
    public void EndAndReturn(string way)
    {
        var id = User.Id;
        Ends[way](_role);
        _role.Return(Line.Port, id);
        Game.Scenes.IsFirst = false;
        ClearFields();
        Open();
    }

    /// <summary>Cuts the link. The game has not noticed yet, and nothing that it sends reaches the server.</summary>
    public void CutLine() => _role.CutLine();

    /// <summary>Lets the server's disk be full, or have room again.</summary>
    public void FillDisk(bool isFull)
    {
        lock (_server.World.Database.Gate)
            _server.World.Database.Execute($"PRAGMA query_only = {(isFull ? 1 : 0)}");
    }

    public async ValueTask DisposeAsync()
    {
        _role.Dispose();
        Line.Dispose();
        await _server.DisposeAsync();
    }

    public void Open(StGame.GameScene scene = StGame.GameScene.MAIN)
    {
        var isOpen = false;
        Game.StartRoutine(Change());
        Until(() => isOpen && !Game.Element.Find("Mask").Active);

        System.Collections.IEnumerator Change()
        {
            yield return Game.Scenes.Change(scene);
            yield return null; // the scene shows its first frames
            isOpen = true;
        }
    }

    /// <summary>Begins a fight, leaves it at once, and waits until the hero is back on the map.</summary>
    public void ComeBackFrom(FightKind kind, Remedy remedy = Remedy.None)
    {
        const int Dummy = 10125, Master = 31001;
        Assert.True(kind switch
        {
            FightKind.Duel => ((IRobotArena)Game).Fight("duel", Dummy),
            FightKind.Tower => Game.BeginTower(Master),
            FightKind.Master => Game.BeginMaster(Master, rung: 0),
            _ => ((IRobotArena)Game).Fight("rank", Master),
        });
        Until(() => Shows("Battle"));
        Pass(0.1);
        Game.LeaveFight(remedy);
        Until(() => Shows("MAIN") && Game.Outcome is null && !Game.Element.Find("Mask").Active);
    }

    public void Until(Func<bool> reached, [CallerArgumentExpression(nameof(reached))] string awaited = "") => _role.Until(reached, awaited);

    public void Settle() => _role.Settle();

    public void Pass(double seconds) => _role.Pass(seconds);

    /// <inheritdoc cref="RoleGame.Hurry"/>
    public void Hurry(double seconds) => _role.Hurry(seconds);

    public bool Shows(string scene) => Game.Element.Parent!.TryFind(scene) is not null;

    public void WaitForTip(string text) => Until(() => _role.ShowsTip(text));

    public void Press(string button)
    {
        var element = Scene.Find(button);
        Assert.True(element.ActiveInTree, button + " is hidden");
        element.Get<Button>().Click();
    }

    public string Text(string path) => Scene.Find<Text>(path).Value;

    public void Answer(bool yes)
    {
        Assert.True(Game.notice.IsAsking);
        Game.notice.Element.Find<Button>(yes ? "tips/btnlist/1" : "tips/btnlist/2").Click();
    }

    /// <summary>Puts the hero on a map, and waits until he can walk.</summary>
    public void GoTo(int map)
    {
        var place = Game.listnode.Values.First(place => place.Maps.Any(one => one.Id == map));
        Main.JinruMap(place, place.Maps.First(one => one.Id == map), (12, 9));
        Assert.Equal(Key(map), User.CurrentMapName);
        Until(() => MainController.enableHit);
    }

    /// <summary>Gives the hero a large bag, much vigour, and all crafts at a high level.</summary>
    public void Strengthen()
    {
        const int Plenty = 1000, Tireless = 1_000_000;
        (User.Bagcount, User.Vitality) = (Plenty, Tireless);
        ChangeStored(player => (player.User.Bagcount, player.User.Vitality) = (Plenty, Tireless));
        foreach (var skill in Tables.GetDataWorkSkill()!.Keys)
            Game.GetWorkSkillByID(skill)!.Level = 10;
    }

    /// <summary>Lets the hero meet the person or thing of this map event.</summary>
    public void Meet(string mapEvent) => Main.MoveToNPC(Walker.CellOf(mapEvent)!);

    /// <summary>Lets the hero meet a person, and waits until the person speaks or the ring of buttons is open.</summary>
    public void Approach(string person)
    {
        Meet(person);
        Until(() => IsTalking || IsChoosing || City.Find("NPCs").Active);
    }

    public bool IsTalking => City.Find("TalkAndTask/Talk").ActiveInTree;

    public bool IsChoosing => City.Find("TalkAndTask/Task").ActiveInTree;

    /// <summary>The name of the speaker, and the line that is being said.</summary>
    public string Said => Text("CityMap/TalkAndTask/Talk/Name/Text") + "：" + Text("CityMap/TalkAndTask/Talk/Image/Text").Replace("\n", "");

    public string[] Answers => [.. City.Find("TalkAndTask/Task/Content").Children.Skip(1).Select(row => row.Find<Text>("Text").Value)];

    public void TapTalk() => City.Find<Button>("TalkAndTask").Click();

    /// <summary>Taps through all lines of a talk, until the hero has to choose an answer or it is over.</summary>
    /// <returns>The lines that were said.</returns>
    public List<string> Hear()
    {
        var lines = new List<string>();
        while (IsTalking)
        {
            lines.Add(Said);
            TapTalk();
        }

        return lines;
    }

    public void ChooseAnswer(int answer) => City.Find("TalkAndTask/Task/Content").Child(answer + 1).Get<Button>().Click();

    /// <summary>Changes the role as the server has stored it, as soon as the game is connected.</summary>
    private void ChangeStored(Action<Player> change) => Until(() => _server.TryChange(User.Id, change));

    /// <summary>Puts things into the hero's bag, in the game and on the server.</summary>
    public void Find(int item, int count)
    {
        ChangeStored(player => player.Put(new RewardItem { Id = item, NumBag = count }));
        Game.AddItemtoBag(Key(item), "0", count, [], true, 0, [], 0);
    }

    /// <summary>Gives the hero a piece of equipment with these random attributes.</summary>
    public void Have(int kind, params string[] random)
    {
        RewardItem piece = null!;
        ChangeStored(player =>
        {
            piece = Parcel.Make(player, kind, 1).Single();
            piece.Randomatt.Clear();
            piece.Randomatt.AddRange(random);
            player.Put(piece);
        });
        Game.AddItemtoBag(Key(kind), piece.Onlyid.ToString(CultureInfo.InvariantCulture), 1, random, true, 0, [], piece.GridIndex);
    }

    /// <summary>Gives the hero coins and gold, in the game and on the server.</summary>
    public void Earn(int coin, int gold = 0)
    {
        ChangeStored(player => (player.User.Coin, player.User.Gold) = (player.User.Coin + coin, player.User.Gold + gold));
        (User.Coin, User.Gold) = (User.Coin + coin, User.Gold + gold);
    }

    /// <summary>Changes the stored role. The game then loads it, as after a lost link.</summary>
    public void Become(Action<Player> change)
    {
        ChangeStored(player =>
        {
            change(player);
            Game.tempClientData = Bundles.Returned(player).Clone();
        });
        Game.ReloginDAta();
    }

    /// <summary>Looks something up in the role as the server has stored it.</summary>
    public T Stored<T>(Func<Player, T> look)
    {
        var found = default(T)!;
        ChangeStored(player => found = look(player));
        return found;
    }

    /// <summary>Opens a page over the map, like the menu bar does.</summary>
    public Element OpenPage(string name) => Assets.Pages.Open(name, City);

    /// <summary>Moves the server's clock on, also over midnight.</summary>
    public void Pass(TimeSpan time)
    {
        var day = _server.Clock.Day;
        _server.Pass(time);
        if (_server.Clock.Day == day)
            return;
        Settle();
        Until(() => GameClock.DayOf(Game.GetDateTime(Game.Gametime)) == _server.Clock.Day);
    }

    /// <summary>Sets game and server to this hour of the day; 11.5 is half past eleven.</summary>
    public void SetHour(double hour)
    {
        Game.Gametime = _server.Clock.Now + (long)(TimeSpan.FromHours(hour) - _server.Clock.Date.TimeOfDay).TotalSeconds;
        KeepHour();
    }

    /// <summary>
    /// Sets the server's clock to the time of the game. Otherwise the game would take over the server's time with its next second.
    /// </summary>
    public void KeepHour()
    {
        _server.Clock.Move(TimeSpan.FromSeconds(Game.Gametime - _server.Clock.Now));
        Game.GetGameTime();
        Settle();
    }

    /// <summary>Cuts the link, and waits until the game has logged in again.</summary>
    public void LoseLink()
    {
        Line.Cut();
        Line.LosesReplies = false;
        Until(() => Game.ReloginFlag);
        Until(() => !Game.ReloginFlag);
    }

    /// <summary>Game and server must hold the same money and things.</summary>
    public void Agrees()
    {
        Settle();
        Assert.Equal(Stored(static player => Purse(player.User)), Purse(User));
        Assert.Equal(StoredBag(), Game.listBagData.Values.Select(entry => (entry.Id, entry.NumBag)).Order().ToArray());
    }

    /// <summary>The bag as the server has stored it.</summary>
    public (int Id, int Count)[] StoredBag()
    {
        (int, int)[] bag = [];
        ChangeStored(player => bag = [.. player.Bag.Select(entry => (entry.Id, entry.NumBag)).Order()]);
        return bag;
    }

    public static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);

    private static string Purse(BpUser user) =>
        $"{user.Coin} 铜 {user.Gold} 元 {user.Lilianzhi} 历 {user.Shengwang} 声 {user.Gongxian} 贡 {user.Yongqi} 勇 {user.Jingji} 竞 {user.Vitality} 力";

    private void ClearFields()
    {
        foreach (var map in Game.listnode.Values.SelectMany(place => place.Maps))
        {
            (map.Width, map.Height) = (Columns, Rows);
            Game.listMyMap[Key(map.Id)] = (from x in Enumerable.Range(1, Columns) from y in Enumerable.Range(1, Rows) select (x, y))
                .ToDictionary(cell => cell, cell => new MyGrid(cell.x, cell.y, "1111"));
        }
    }
}
