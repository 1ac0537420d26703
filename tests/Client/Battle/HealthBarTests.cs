/*
 * Checks that what the fight page shows (bars, numbers, state icons) follows the duel at the right
 * moment, although the duel itself has settled an art sooner. The tests share one pattern: set the
 * hero's attributes or cards, begin a fight through FightGame, wait with Until for the page, then
 * tap a card or add numbers directly. Struck handlers record what has been shown so far, and Bar
 * reads how full a side's bar is. The last test plays random fights and compares the page with the
 * true values through IsRight.
 */
using System.Globalization;
using Mofeng.Client.Battle;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.Battle;

/// <summary>
/// xUnit runs the tests of one collection one after another, which matters because one of them
/// writes into the table that StResource.GetInstance() hands out.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class HealthBarTests : IDisposable
{
    private const string TwoBlows = "10209", Lifesteal = "1160301";

    /// <summary>
    /// xUnit creates the class anew for each test case, so attributes and cards set on this game do
    /// not reach the next case.
    /// </summary>
    private readonly FightGame _fight = new();

    public void Dispose() => _fight.Dispose();

    /// <summary>
    /// Of 222, 111 gives exactly one half. 2 would give about 0.009 and is raised to 0.05, while 0
    /// stays 0.
    /// </summary>
    [Theory]
    [InlineData(222, 1)]
    [InlineData(111, 0.5)]
    [InlineData(2, 0.05)] // a little stays visible: with an empty bar he would seem to have fallen
    [InlineData(0, 0)]
    public void It_is_empty_only_for_the_beaten(float health, float filled) => Assert.Equal(filled, Combatant.Filled(health, 222));

    /// <summary>
    /// The duel settles an art at once, but the bar moves with each number that is shown: here for two blows, and for health that an unhurt
    /// hero cannot take in.
    /// </summary>
    [Fact]
    public void It_falls_blow_by_blow_and_never_for_an_unhurt_hero_who_drinks_blood()
    {
        var arts = StResource.GetInstance().data_skill;
        // The effect goes in front of the art's own ones, parted by a semicolon, so the art keeps
        // its two blows and drinks blood as well.
        arts[TwoBlows].data[(int)DataSkill.DataHeader.EFFECT] = $"{Lifesteal};{arts[TwoBlows].GetData(DataSkill.DataHeader.EFFECT)}";
        _fight.User.Taolu1[0] = int.Parse(TwoBlows, CultureInfo.InvariantCulture);
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true });

        // The list starts with the full bar, so three entries mean that the bar has changed twice.
        var (drunk, struck, seen) = (0, 0, new List<float> { 1 });
        _fight.Page!.Find("me").Get<InformationController>().Struck += (_, what) => drunk += what == Texiaotype.xixue ? 1 : 0;
        _fight.Page.Find("enemy").Get<Enemy>().Struck += (_, _) => struck++;
        _fight.Tap("CardGroup/content/1/Image/Image_icon");
        _fight.Until(() =>
        {
            // Checked at every poll, so even a brief dip of the hero's bar fails the test.
            Assert.Equal(1, Bar("me"));
            if (Bar("enemy") != seen[^1])
                seen.Add(Bar("enemy"));
            return drunk == 2 && seen.Count == 3;
        }, longest: 8);
        // Two numbers and two changes of the bar: neither blow was merged with the other.
        Assert.Equal(2, struck);
        Assert.Equal(seen.OrderDescending(), seen);
    }

    [Fact]
    public void What_a_blow_has_taken_can_be_seen_for_a_moment()
    {
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => IsHisTurn);
        var lost = _fight.Page!.Find<Image>("enemy/Image_name/Image_name_bg/Lost");
        _fight.Tap("CardGroup/content/1/Image/Image_icon");
        _fight.Until(() => Bar("enemy") < 1);
        // As soon as the bar drops, Lost still stands at the old height, 1. After the pause it is
        // hidden and has come down to the bar.
        Assert.Equal((true, 1), (lost.Element.Active, lost.Amount));
        _fight.Pass(0.7);
        Assert.Equal((false, Bar("enemy")), (lost.Element.Active, lost.Amount));
    }

    [Fact]
    public void No_number_is_seen_before_its_blow_has_landed_though_those_of_the_blow_before_it_still_are()
    {
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true });
        var (foe, seen) = (_fight.Page!.Find("enemy").Get<Enemy>(), new List<Texiaotype>());
        foe.Struck += (_, what) => seen.Add(what);

        // The last argument is the health that the bar shows along with the number, hence the
        // comparison with 90 further down.
        foe.Add(Texiaotype.putong, 1, 100);
        foe.Add(Texiaotype.zhaojia, 1, 90);
        // Hold parts the queue: what was added before it is still shown, what comes after waits
        // for Release. Awaits tells of the held part only.
        foe.Hold();
        foe.Add(Texiaotype.baoji, 1, 10);
        Assert.True(foe.Awaits(Texiaotype.baoji));
        Assert.False(foe.Awaits(Texiaotype.zhaojia));
        _fight.Pass(4);
        Assert.Equal([Texiaotype.putong, Texiaotype.zhaojia], seen);
        Assert.Equal(Combatant.Filled(90, foe.Side.FullHealth), Bar("enemy"));

        foe.Release();
        _fight.Pass(0.1);
        Assert.Equal(Texiaotype.baoji, seen[^1]);
    }

    /// <summary>A blow without damage shows a word in place of a number, and no blood.</summary>
    [Theory]
    [InlineData(0, "无伤", false)]
    [InlineData(1, null, true)]
    public void A_blow_that_does_nothing_looks_like_it(float value, string? word, bool hasNumber)
    {
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => IsHisTurn);
        var (hero, seen) = (_fight.Page!.Find("me").Get<InformationController>(), new List<Texiaotype>());
        hero.Struck += (_, what) => seen.Add(what);
        hero.Add(Texiaotype.putong, value, 100);
        _fight.Pass(0.1);
        var (number, said) = (hero.Figure.Element.Child(2), hero.Figure.Element.Child(3));
        // A value below 1 is reported to Struck as zhaojia, although it was added as putong.
        Assert.Equal((word, hasNumber, value < 1 ? Texiaotype.zhaojia : Texiaotype.putong), (said.Active ? said.Get<Text>().Value : null, number.Active, seen.Single()));
    }

    [Fact]
    public void The_open_sheet_of_figures_tells_no_less_than_nothing_of_the_fallen()
    {
        (_fight.User.Attributes[(int)BpAttributeName.Hp].Value, _fight.User.Attributes[(int)BpAttributeName.Dex].Value) = (1, 0);
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Strong));
        _fight.Until(() => _fight.Game.Outcome is not null);
        _fight.Page!.Find<Toggle>("Toggle_1").On = true;
        var told = _fight.Page.Find<Rows>("Toggle_1/Label/Figures").Element.Children.Select(static row => row.GetOrNull<Text>()?.Value ?? "").Single(static line => line.Contains("当前气血"));
        // The wide space before the zero belongs to the check: without it, a line ending in 10
        // would pass too.
        Assert.EndsWith("　0", told, StringComparison.Ordinal);
    }

    /// <summary>The dart gives the hero strength and poisons the opponent. The page shows both only when the dart has hit.</summary>
    [Fact]
    public void States_and_strength_change_with_the_blow_and_not_with_the_tap()
    {
        const int dart = 11402, strength = 3;
        _fight.User.Taolu1[0] = dart;
        _fight.Game.BeginDuel(_fight.Meet(FightGame.Dummy));
        _fight.Until(() => IsHisTurn);
        var isHit = false;
        _fight.Page!.Find("enemy").Get<Enemy>().Struck += (_, _) => isHit = true;
        _fight.Tap("CardGroup/content/1/Image/Image_icon");
        _fight.Until(() =>
        {
            // The handler sets isHit, so until the blow is shown neither the icon nor the row may
            // be active.
            Assert.False(!isHit && (IsPoisoned() || IsStrong()));
            return isHit;
        });
        _fight.Pass(0.1);
        Assert.True(IsPoisoned() && IsStrong());

        bool IsPoisoned() => _fight.Page.Find("enemy/Content").Children.Any(static icon => icon.Active);
        // Strength counts from 1 and children from 0, so 3 is the row at index 2.
        bool IsStrong() => _fight.Page.Find("About_qi/Content_me/Rows").Child(strength - 1).Active;
    }

    /// <summary>
    /// The player decides by what he sees, so when his turn comes both sides must show their true health, strength and states. Here both
    /// use any arts.
    /// </summary>
    [Fact]
    public void In_an_open_turn_all_that_is_shown_of_both_sides_becomes_right()
    {
        const int fights = 30, turns = 12, cards = 5;
        const double slowest = 9;
        int[] arts = [.. StResource.GetInstance().data_skill.Values.Select(static art => art.GetInt(DataSkill.DataHeader.SERIAL))];
        // The fixed seed deals the same cards at each run. GetItems may draw one art several
        // times.
        var random = new Random(1);
        (_fight.User.Attributes[(int)BpAttributeName.Hp].Value, _fight.User.Attributes[(int)BpAttributeName.Atk].Value) = (3000, 60);
        for (var fight = 0; fight < fights; fight++)
        {
            _fight.User.Taolu1.Clear();
            _fight.User.Taolu1.Add(random.GetItems(arts, cards));
            _fight.Game.BeginContest(new(), new BpUser(_fight.User), random.GetItems(arts, cards).Select(static art => new BpSkill { Serial = art }));
            _fight.Until(() => _fight.Page is not null);
            for (var turn = 0; turn < turns; turn++)
            {
                _fight.Until(() => IsHisTurn || _fight.HasWon || _fight.HasLost);
                if (!IsHisTurn)
                    break;
                // This wait is the real check: both sides must come right within the given limit,
                // not at once.
                _fight.Until(() => IsRight("me") && IsRight("enemy"), slowest);
                // Each turn starts one card further: turn 3 taps 4, 5, 1, 2, 3. The turn is asked
                // for before each tap, since a card may end it.
                for (var card = 0; card < cards && IsHisTurn; card++)
                    _fight.Tap($"CardGroup/content/{(card + turn) % cards + 1}/Image/Image_icon");
                _fight.Tap("Btns/Button_skip");
            }

            _fight.Game.LeaveFight();
            // Without this wait, the next round could take the old page for its own.
            _fight.Until(() => _fight.Page is null);
        }
    }

    /// <summary>
    /// Also false while there is no page yet, so it can be waited for right after BeginDuel.
    /// </summary>
    private bool IsHisTurn => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true };

    private bool IsRight(string side)
    {
        var (page, icons) = (_fight.Page!.Find(side), _fight.Page.Find(side + "/Content").Children.Skip(1));
        var who = page.Get<Combatant>().Side;
        // Exact equality works because the expected value comes from Filled too. SequenceEqual
        // also wants as many icons as states, in the same order, with the icon hidden for a state
        // without layers; the first child of Content is left out.
        return Bar(side) == Combatant.Filled(who.Health, who.FullHealth)
            && who.States.Select(static state => state.Layers > 0).SequenceEqual(icons.Select(static icon => icon.Active));
    }

    private float Bar(string side) => _fight.Page!.Find<Image>(side + "/Image_name/Image_name_bg/Image").Amount;
}
