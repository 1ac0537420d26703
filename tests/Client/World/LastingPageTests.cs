using Mofeng.Client.Game;
using Mofeng.Drive;
using Mofeng.Engine.Widgets;
using Mofeng.Server.Play;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.World;

/// <summary>
/// A page may stay open while something changes, also over midnight. It must then show the same as one that is opened only now.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class LastingPageTests : IAsyncLifetime
{
    private const int Town = 20031, Ore = 31002;

    /// <summary>The pages that can be opened on each map, with the path and the number of their tabs.</summary>
    private static readonly (string Map, (string Name, string Tabs, int Count)[] Pages)[] Places =
    [
        ($"{Town}",
        [
            ("Rank", "Left/Btns", 2), ("Tower", "", 1), ("RankShop", "", 1), ("TowerShop", "", 1), ("ShopScr", "Tabs", 3), ("BuyCoinscr", "", 1),
            ("RewardCenterSrc", "", 1), ("ActivePanel", "buttons", 8), ("PracticePanel", "Tabs", 2), ("PrestigePanel", "Tabs", 2),
        ]),
        ("20012", [("FishPanel", "", 1)]),
    ];

    private WorldGame _world = null!;

    public async Task InitializeAsync()
    {
        // Some pages show how many hours are left, and that must not change during the test.
        _world = await WorldGame.Begin(date: TestDay.Start.Date + new TimeSpan(12, 20, 0));
        _world.Game.accountdata = new StGame.Account();
        _world.Become(static player => player.Record.Prestige.Add(new PopularityInfo { MapId = Town, Level = 1, Unseal = true }));
        _world.Pass(TimeSpan.FromHours(30)); // midnight brings the activities; after that no letter loses a day during the test
        _world.Settle();
    }

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    [Fact]
    public void Over_midnight() => LookAt(() => _world.Pass(TimeSpan.FromDays(1)));

    [Fact]
    public void Over_a_lost_link() => LookAt(() =>
    {
        _world.Stored(Live);
        _world.LoseLink();
    });

    /// <summary>The hero does a little of everything on the server. The game does not hear of it.</summary>
    private static int Live(Player player)
    {
        var (user, today, day) = (player.User, player.Today, player.Today.Contests + 1);
        (user.Gold, user.Coin, user.Jingji, user.Yongqi, user.Vitality) = (user.Gold + 7, user.Coin + 70, user.Jingji + 3, user.Yongqi + 5, 100 - day);
        (today.Contests, today.CoinExchanges, today.TowerResetsBought, today.GoldAdverts) = (day, day % 9, day % 3, day % 3);
        player.Play.Tower = new() { Score = day, Best = day + 1 };
        player.Play.Contest = new() { Score = 1000 + day, Fights = day };
        foreach (var shop in new[] { Purchase.Types.Shop.Contest, Purchase.Types.Shop.Tower, Purchase.Types.Shop.Premium })
            player.Play.Purchase.Add(new Purchase { Shop = shop, Goods = 1, Period = player.World.Clock.Day, Count = 1 });
        player.Record.Prestige[0].Exp = day;
        player.Put(new RewardItem { Id = Ore, NumBag = 1 });
        Mails.Send(player, Mails.Welcome, new() { Coin = day });
        player.Record.Mail[^1].DateTime -= 3600; // one hour older, so that its last day does not end during the test
        return 0;
    }

    private void LookAt(Action change)
    {
        foreach (var (map, pages) in Places)
        {
            _world.User.CurrentMapName = map;
            var lasting = Open(pages);
            change();
            Wait();
            var shown = Read(lasting);
            Assert.Equal(Read(Open(pages)), shown);
        }
    }

    /// <summary>Opens all pages at once: each as often as it has tabs, with another one chosen every time.</summary>
    private List<Element> Open((string Name, string Tabs, int Count)[] pages)
    {
        var open = new List<Element>();
        foreach (var (name, tabs, count) in pages)
            for (var tab = 0; tab < count; tab++)
            {
                var page = _world.OpenPage(name);
                open.Add(page);
                if (tabs.Length > 0 && page.Find(tabs) is var buttons)
                    (buttons.GetOrNull<Rows>() is { } rows ? rows[tab] : buttons.Child(tab)).Get<Button>().Click();
            }

        Wait();
        return open;
    }

    /// <summary>Returns all texts of the pages, and closes them.</summary>
    private static List<string> Read(List<Element> pages)
    {
        var texts = pages.SelectMany(static page => page.Read().Split('\n').Select(line => page.Name + " " + line)).ToList();
        pages.ForEach(static page => page.Destroy());
        return texts;
    }

    /// <summary>Waits twice, since an answer may make a page send another request.</summary>
    private void Wait()
    {
        _world.Settle();
        _world.Settle();
        _world.Pass(0.1);
    }
}
