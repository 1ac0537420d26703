using System.Globalization;
using System.Runtime.CompilerServices;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Robot;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Mofeng.Tests.Client.Net;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client;

/// <summary>
/// A new hero before his first task, with all tables, on the real server. What pages would do is done here in one line each.
/// </summary>
internal sealed class Story : IAsyncDisposable
{
    private readonly RoleGame _game = new();
    private readonly StTask _tasks = new();
    private readonly RunningServer _server;
    private readonly Ear _booking = new(
        GS2C.GetRewardInfoRetFieldNumber, GS2C.GetEquipmentInfoRetFieldNumber, GS2C.GetItemInfoRetFieldNumber, GS2C.ConsumeItemRetFieldNumber);

    private Story(RunningServer server)
    {
        _server = server;
        Line = new Line(server.World.GamePort);
        _booking.Then = static reply => Assert.DoesNotContain("\"result\": \"failed\"", reply.ToString());
        Link.AddObserverReceive(_booking);
    }

    public static GameTables Tables => Assets;

    public static StResource Assets => StResource.GetInstance();

    public StGame Game => _game.Game;

    public Line Line { get; }

    public RunningServer Server => _server;

    /// <summary>The server's answers that gave or took something, in order.</summary>
    public List<GS2C> Booked => _booking.Heard;

    public BpTask this[int task] => Game.GetTask(Text(task))!;

    public static async Task<Story> Begin()
    {
        var story = new Story(await RunningServer.Start());
        story._game.LogIn(story.Line.Port);
        story._game.Create();
        story.Settle();
        return story;
    }

    public async ValueTask DisposeAsync()
    {
        _game.Dispose();
        Line.Dispose();
        await _server.DisposeAsync();
    }

    public void Until(Func<bool> reached, [CallerArgumentExpression(nameof(reached))] string awaited = "") => _game.Until(reached, awaited);

    public bool IsConnected => Link.IsConnected;

    public bool ShowsTip(string text) => _game.ShowsTip(text);

    /// <summary>Waits until the server has answered every request.</summary>
    public void Settle() => Until(() => !((IRobotLink)Link).IsWaiting);

    /// <summary>Opens a page, if need be for this person.</summary>
    public T Open<T>(string name, string? person = null) where T : Component
    {
        var page = Assets.Pages.Open<T>(name, Game.Element.Parent!);
        if (person is not null && page is IPageAbout<DataNPC> about)
            about.Init(Tables.GetDataNPC(person)!);
        return page;
    }

    public void Accept(int task)
    {
        _tasks.UpdateTaskStatus(this[task], out _, out var hasChanged);
        Assert.True(hasChanged);
    }

    /// <summary>Reaches all goals of a task, except for things that the hero needs in his bag: those are put there.</summary>
    public void Do(int task)
    {
        foreach (var target in this[task].Targrt)
        {
            if (Tables.GetDataTARGET(Text(target.Id))!.Kind != BpTargetType.Huode)
                target.Status = BpTargetStatus.Done;
            else
                Find(int.Parse(target.TargetId, CultureInfo.InvariantCulture), target.TotalProgress - Held(target.TargetId));
        }

        _tasks.UpdateTaskStatus(this[task], out _, out _);
    }

    public void HandIn(int task)
    {
        this[task].Status = BpTaskStatus.Done;
        _tasks.UpdateTaskStatus(this[task], out _, out _);
    }

    public void GiveUp(int task)
    {
        _tasks.RemoveFromTask(this[task]);
        this[task].Status = BpTaskStatus.Non;
    }

    public int Held(string item) => Game.Bag.Count(item);

    /// <summary>Puts things into the hero's bag, in the game and on the server.</summary>
    public void Find(int item, int count)
    {
        if (count <= 0)
            return;
        ChangeStored(player => player.Put(new RewardItem { Id = item, NumBag = count }));
        Game.AddItemtoBag(Text(item), "0", count, [], true, 0, [], 0);
    }

    public void ChangeStored(Action<Player> change) => _server.Change(Game.GetUser().Id, change);

    /// <summary>Game and server must hold the same money and things.</summary>
    public void AssertServerAgrees() => ChangeStored(player =>
    {
        Assert.Equal(player.User.Coin, Game.GetUser().Coin);
        Assert.Equal(
            player.Bag.Select(entry => (entry.Id, entry.Onlyid, entry.NumBag)).Order(),
            Game.GetBagData().Values.Select(entry => (entry.Id, entry.Type == BpItemType.Equipment ? entry.Onlyid : 0, entry.NumBag)).Order());
    });

    /// <summary>A person on a map who offers this task.</summary>
    public static BpNPC Giver(int task) => new()
    {
        MapEventID = Tables.data_mapEvemt.First(place =>
            Tables.data_questList.TryGetValue(place.Value.GetData(DataMapEvent.DataHeader.TASK), out var list) &&
            ListCell.Ids(list.GetData(DataQuestList.DataHeader.QUEST1), ':').Contains(Text(task))).Key,
    };

    public static BpNPC Taker(int task)
    {
        var place = Tables.GetDataQuest(Text(task))!.GetData(DataQuest.DataHeader.ENDNPC);
        return new() { MapEventID = place, CfgId = Tables.GetDataMapEvemt(place)?.GetInt(DataMapEvent.DataHeader.NPCID) ?? 0 };
    }

    public static string Text(int id) => id.ToString(CultureInfo.InvariantCulture);

    private static StNetworkController Link => StNetworkController.GetInstance();
}
