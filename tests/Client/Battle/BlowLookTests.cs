/*
 * Plays duels frame by frame through FightGame and checks how a blow looks: the ink strokes, the
 * numbers, and the place and tilt of the bodies. A test sets attributes, begins a duel and, where
 * a blow is needed, taps the first card, on which Begin has put the art. The condition given to
 * Until runs before each tick, so it also serves to sample the page on every frame. Struck tells
 * when something landed, and the elements tell what is on show then. xUnit makes a new instance
 * for each case, so no fight carries over into the next.
 */
using Mofeng.Client.Battle;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Battle;

/// <summary>What the player sees of a blow, between the moment in which it lands and the last number.</summary>
[Collection(GameCollection.Name)]
public sealed class BlowLookTests : IDisposable
{
    private readonly FightGame _fight = new();

    public BlowLookTests() => _fight.Stage.Animations.Add(File.ReadAllText(Path.Combine(GameContent.Repository, "content", "ui", "animations.txt")));

    private Element World => _fight.Game.Scenes.Battleground;

    /// <summary>
    /// Also false while there is no page yet, so it can be polled from the first frame.
    /// </summary>
    private bool IsHisTurn => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true };

    public void Dispose() => _fight.Dispose();

    /// <summary>The words about a shield follow 1.2 seconds after the blow, when the opponent is home again.</summary>
    [Theory]
    [InlineData(1000, "hu")]
    [InlineData(1, "jian hu")]
    public void A_shield_that_holds_a_whole_blow_is_seen_at_once_in_place_of_blood_and_only_once(int inner, string strokes)
    {
        const int shield = 10302, swordsman = 17105;
        // The stroke files are written before the fight begins, so that its movements can find
        // them. A picture named SK_hu_0001, split at the underscores below, counts as "hu".
        FightGame.PackInk(15, "SK_hu", "SK_jian");
        (_fight.User.Attributes[(int)BpAttributeName.Hp].Value, _fight.User.Attributes[(int)BpAttributeName.Nei].Value) = (100_000, inner);
        (_fight.User.Attributes[(int)BpAttributeName.Eva].Value, _fight.User.Attributes[(int)BpAttributeName.Par].Value) = (0, 0);
        _fight.Begin(shield, swordsman);
        _fight.Until(() => IsHisTurn);
        _fight.Tap("CardGroup/content/1/Image/Image_icon");
        _fight.Until(() => !IsHisTurn);
        _fight.Pass(1.2);

        var (inks, seen, names) = (_fight.Page!.Find("particles"), new HashSet<Element>(), new List<string>());
        double? told = null;
        // Only the first xishou sets the time: other kinds leave it null, and a later one cannot
        // move it.
        _fight.Page.Find("me").Get<InformationController>().Struck += (_, what) =>
            told ??= what == Texiaotype.xishou ? _fight.Stage.Clock.Time : null;
        _fight.Until(() =>
        {
            // This runs on every frame, but seen.Add is true only once for an element, so a stroke
            // that stays on show gives one name.
            names.AddRange(inks.Children.Where(seen.Add).Select(static ink => ink.Get<Image>().Picture!.Name.Split('_')[1]));
            // A comparison with null is false, so the wait lasts until a xishou has come and 0.1
            // seconds more have passed: told at 5.0, it ends on the first frame after 5.1.
            return _fight.Stage.Clock.Time > told + 0.1;
        });
        Assert.Equal(strokes, string.Join(' ', names));
    }

    /// <summary>A number that runs into the next one, or gives way to it early, cannot be read.</summary>
    [Theory]
    [InlineData(10209, 2)]
    [InlineData(12007, 2)]
    public void Each_number_of_an_art_that_strikes_several_times_stands_alone_for_its_whole_time(int art, int blows)
    {
        _fight.User.Attributes[(int)BpAttributeName.Atk].Value = 40;
        _fight.Begin(art, FightGame.Dummy);
        _fight.Pass(0.9);
        var foe = _fight.Page!.Find("enemy").Get<Enemy>();
        var (number, times, told) = (foe.Figure.Element.Child(2), new List<double>(), new List<string>());
        foe.Struck += (_, _) => times.Add(_fight.Stage.Clock.Time);
        _fight.Until(() =>
        {
            // No more taps once something has struck, so that the times come from one playing of
            // the art.
            if (IsHisTurn && times.Count == 0)
                _fight.Tap("CardGroup/content/1/Image/Image_icon");
            // Each strike allows one reading, taken on the first frame on which the number is
            // active.
            if (told.Count < times.Count && number.Active)
                told.Add(number.Get<Text>().Value);
            return told.Count == blows;
        });
        Assert.All(told, static text => Assert.Matches(@"^-\d+$", text));
        // Strikes at 3.0 and 4.2 seconds make one pair with a gap of 1.2. The upper bound leaves
        // room for frames of 1/30 second.
        Assert.All(times.Zip(times.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 1.19, 1.3));
    }

    [Fact]
    public void Whoever_is_beaten_does_not_stand_up_again_before_he_falls()
    {
        _fight.IsStrong = true;
        _fight.Begin(art: 10201, FightGame.Bandit);
        var (body, shown) = (World.Find("enemy/Body"), new List<Texiaotype>());
        _fight.Page!.Find("enemy").Get<Enemy>().Struck += (_, what) => shown.Add(what);
        _fight.Until(() =>
        {
            if (IsHisTurn)
                _fight.Tap("CardGroup/content/1/Image/Image_icon");
            // Checked before the return, so it also holds on the frame on which shiwang arrives.
            // Until the first strike the list is empty and the place of the body does not matter.
            Assert.True(shown.Count == 0 || body.Shift.X > 0, "he stands in his place again");
            return shown.Contains(Texiaotype.shiwang);
        });
    }

    /// <summary>Whoever gathers for a great blow has to be recognised by it, however little health he has left.</summary>
    [Fact]
    public void A_tired_fighter_bends_unless_he_gathers()
    {
        _fight.Begin(art: 10201, FightGame.Dummy);
        _fight.Pass(0.9);
        var (hero, body) = (_fight.Page!.Find("me").Get<InformationController>().Figure, World.Find("user/Body"));
        Assert.Equal(0, body.Rotation);
        hero.IsWeary = true;
        _fight.Pass(0.9);
        Assert.NotEqual(0, body.Rotation);
        // IsWeary stays true, so an upright body shows that gathering outweighs weariness.
        hero.Gathers = true;
        _fight.Pass(0.1);
        Assert.Equal(0, body.Rotation);
    }

    [Theory]
    [InlineData(FightGame.Bandit, true)]
    [InlineData(FightGame.Dummy, false)]
    public void Little_health_tires_people_and_no_dummy_of_wood(int who, bool tires)
    {
        _fight.Begin(art: 10201, who);
        _fight.Pass(0.9);
        var foe = _fight.Page!.Find("enemy").Get<Enemy>();
        // Both strikes go straight to the opponent's view with 1 left and no card is played, so
        // the two cases differ only in who is struck.
        foe.Add(Texiaotype.putong, 1, left: 1);
        foe.Add(Texiaotype.putong, 1, left: 1);
        _fight.Pass(1);
        Assert.Equal(tires, foe.Figure.IsWeary);
    }
}
