/*
 * Opens pages at random and presses random buttons on them, with sudden midnights and broken links
 * in between, and in the end compares purse, bag and attributes in the game with those of the
 * server. Visit opens a page and calls Press up to eleven times. HasLeftFight and CloseOverlays
 * bring the game back to the city, so that the next visit can start from there. The deeds are
 * written down along the way and put into the message of a failure.
 */
using Mofeng.Client.Activities;
using Mofeng.Client.Game;
using Mofeng.Client.World;
using Mofeng.Engine.Widgets;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.World;

/// <summary>
/// A player presses whatever he sees on pages where he can buy, sell or get things. He closes pages too early, midnight comes, and the link
/// breaks.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class RestlessBuyerTests : IAsyncLifetime
{
    /// <summary>
    /// A visit has from 0 to 11 presses, because the upper bound of the dice is not reached. After
    /// a press, midnight and a cut link have a chance of one in forty each.
    /// </summary>
    private const int Visits = 70, Patience = 12, Seldom = 40;
    private const int Town = 20031, Spear = 21001;

    private static readonly string[] Pages =
    [
        "Rank", "Tower", "RankShop", "TowerShop", "ShopScr", "BuyCoinscr", "RewardCenterSrc", "ActivePanel", "PracticePanel", "PrestigePanel", "FishPanel", "ComposePage",
    ];

    /// <summary>Pages to which the others lead.</summary>
    private static readonly string[] Others = ["SkillScr", "Shilian", "PartnerPanel", "jingmaiscr"];

    private static readonly string[] Overlays = ["Itemdes", "Payment", "Advert", "textshuoming"];

    /// <summary>Elements that are not pressed, because they would only close the page or show a card.</summary>
    private static readonly string[] Dull = ["thing", "Thing", "Image", "back", "return", "close", "btnHelp"];

    /// <summary>
    /// The seed is fixed, so the same presses come again on the next run. One more or one less
    /// throw anywhere shifts all that follow.
    /// </summary>
    private readonly Random _dice = new(4); // any number gives other presses
    private readonly List<string> _deeds = [];

    private WorldGame _world = null!;

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Game.accountdata = new StGame.Account();
        _world.User.Taolu = 1;
        for (var function = 2; function <= 10; function++)
            _world.Game.setFunconUnlock(function);
        _world.Become(static player =>
        {
            var user = player.User;
            (user.Gold, user.Coin, user.Jingji, user.Yongqi, user.Bagcount) = (900, 9000, 300, 300, 30);
            player.Record.Prestige.Add(new PopularityInfo { MapId = Town, Level = 3, Unseal = true });
            foreach (var thing in new[] { 31001, 31002, 31011, 31012, 31021, 31031, 31032, 31033 })
                player.Put(new RewardItem { Id = thing, NumBag = 20 });
            foreach (var piece in Parcel.Make(player, Spear, 3))
                player.Put(piece);
        });
    }

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    [Fact]
    public void Purse_bag_and_strength_stay_what_the_server_has()
    {
        try
        {
            for (var visit = 0; visit < Visits; visit++)
                Visit(Pages[_dice.Next(Pages.Length)]);
            _world.Agrees();
            Assert.Equal(_world.Stored(static player => Describe(player.Bag)), Describe(_world.Game.listBagData.Values));
            Assert.Equal(_world.Stored(static player => Strength(player.User)), Strength(_world.User));
        }
        catch (Exception failure)
        {
            // The last forty deeds tell how the game got there. The failure itself is kept as the
            // inner exception.
            throw new InvalidOperationException(string.Join(" ", _deeds.TakeLast(40)), failure);
        }
    }

    private void Visit(string name)
    {
        // The line break puts each visit on a line of its own in the message.
        _deeds.Add("\n" + name + ":");
        _world.User.CurrentMapName = name == "FishPanel" ? "20012" : $"{Town}";
        var page = _world.OpenPage(name);
        page.GetOrNull<PracticePanel>()?.Init(_world.City.Find("Buttons").Get<mainbuttonlist>());
        // In one visit of three the presses begin before the page has settled.
        if (_dice.Next(3) > 0)
            _world.Settle();
        // A press can start a fight, which takes the player away from the page, so the visit ends
        // there.
        for (var press = _dice.Next(Patience); press > 0 && !HasLeftFight(); press--)
            Press(page);
        _world.Settle();
        // The loop does not ask again after its last press, so a fight which that press began is
        // ended here.
        HasLeftFight();
        // Copied into a list first, because destroying a page changes the children that are being
        // walked through.
        foreach (var open in _world.City.Children.Where(static child => Pages.Contains(child.Name) || Others.Contains(child.Name)).ToList())
            open.Destroy();
        // The notice is only hidden, not destroyed, since later visits use the same one.
        _world.Game.notice.Element.Active = false;
        CloseOverlays();
    }

    private void Press(Element page)
    {
        // A question comes before an overlay and an overlay before the page, so what lies
        // underneath is not pressed.
        var top = _world.Game.notice.IsAsking ? _world.Game.notice.Element : OpenOverlays().FirstOrDefault() ?? page;
        var buttons = top.IsDestroyed ? [] : top.Below().Where(static one => one.ActiveInTree && !Dull.Contains(one.Name))
            .Select(static one => one.GetOrNull<Button>()).Where(static button => button is { Interactable: true }).ToList();
        // Closing the overlays lets the next press reach the page again.
        if (buttons.Count == 0)
        {
            CloseOverlays();
            return;
        }

        var button = buttons[_dice.Next(buttons.Count)]!;
        // Written down before the click, so that a click which throws is in the message too.
        _deeds.Add(button.Element.Parent!.Name + "/" + button.Element.Name);
        button.Click();
        // Half of the presses are followed by a wait of 0 to 0.4 seconds, and after the others the
        // next one comes at once.
        if (_dice.Next(2) == 0)
            _world.Pass(_dice.Next(5) / 10.0);
        if (_dice.Next(Seldom) == 0)
        {
            _deeds.Add("midnight");
            _world.Pass(TimeSpan.FromDays(1));
        }

        // The dice are thrown before the fight is looked at, so their sequence does not depend on
        // it.
        if (_dice.Next(Seldom) == 0 && !_world.Game.IsNormalFight)
        {
            _deeds.Add("cut");
            _world.LoseLink();
        }
    }

    private bool HasLeftFight()
    {
        if (!_world.Game.IsNormalFight && !_world.Shows("Battle"))
            return false;
        _deeds.Add("fight");
        // The fight may have been announced while its page is not there yet, and it can be lost
        // and left only after that.
        _world.Until(() => _world.Shows("Battle"));
        _world.Pass(0.2);
        _world.Game.LoseFight();
        _world.Game.LeaveFight();
        _world.Until(() => _world.Shows("MAIN"));
        _world.Pass(2);
        return true;
    }

    /// <summary>
    /// Overlays can hang beside the element of the game or below it, so both lists are searched.
    /// </summary>
    private List<Element> OpenOverlays() =>
        [.. _world.Game.Element.Parent!.Children.Concat(_world.Game.Element.Children).Where(static child => child.Active && Overlays.Contains(child.Name))];

    private void CloseOverlays() => OpenOverlays().ForEach(static overlay => overlay.Destroy());

    /// <summary>
    /// An entry whose own number equals its id is written with 0, so it reads the same as one that
    /// has 0 there. With sorted lines, two bags match whatever the order of their slots.
    /// </summary>
    private static string Describe(IEnumerable<BpBagData> bag) => string.Join("\n", bag
        .Select(static one => $"{one.Id} {(one.Onlyid == one.Id ? 0 : one.Onlyid)} *{one.NumBag} +{one.StrengthenCount} {one.Randomatt} {one.StrengthenAttr}")
        .Order(StringComparer.Ordinal));

    /// <summary>All attributes but the health that the hero has left, which changes in fights.</summary>
    private static IEnumerable<float> Strength(BpUser hero) =>
        [.. hero.Attributes.Where(static (_, attribute) => attribute != (int)BpAttributeName.Chp).Select(static one => one.Value)];
}
