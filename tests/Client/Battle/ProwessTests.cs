using Mofeng.Client.Battle;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Duels.Heroes;
using Mofeng.Rules.Fights;
using Msg.Bag;

namespace Mofeng.Tests.Client.Battle;

/// <summary>After a gain the player is told what his best art does now to whoever he fought last, and that is what it does in the next duel.</summary>
[Collection(GameCollection.Name)]
public sealed class ProwessTests : IDisposable
{
    private const int Practised = 6;

    private static readonly Texiaotype[] Lucky = [Texiaotype.baoji, Texiaotype.zhaojia, Texiaotype.duoshan];

    private readonly FightGame _fight = new();

    private StGame Game => _fight.Game;

    public void Dispose() => _fight.Dispose();

    /// <summary>
    /// Heroes of chapter one, three and eight, with what each has learned, practised and worn by then. The last one has only an art
    /// that strikes twice.
    /// </summary>
    [Theory]
    [InlineData("10010", 10152, 21002)]
    [InlineData("10061", 13110, 21200)]
    [InlineData("10114", 17104, 21302)]
    [InlineData("10114", 17104, 21302, 12007)]
    public void The_next_duel_does_what_was_foretold(string task, int foe, int weapon, params int[] loadout)
    {
        Become(Wanderer.At(task, StResource.GetInstance())!, loadout);
        Assert.Equal(0, Game.Prowess.Best); // he has fought nobody yet, so there is no number that he knows
        Game.BeginDuel(_fight.Meet(foe));
        var before = Game.Prowess.Best;
        Assert.InRange(Struck(), before, MostOf(before));

        Game.AddItemtoBag($"{weapon}", "77", 1, [], true, 1, [new() { Name = BpAttributeName.Atk, Value = 5 }], 0);
        Assert.True(Game.Gear.Apply(new ChangeEquipmentRet { Result = ResultType.Success, PutOnItem = new() { Id = weapon, Onlyid = 77, NumBag = 1 } }));
        var after = Game.Prowess.Best;
        Assert.True(after > before);
        _fight.Until(() => _fight.ShowsTip($"打{Game.Prowess.Rival}，最重一招：{before}→{after}"));
        Game.BeginDuel(_fight.Meet(foe));
        Assert.InRange(Struck(), after, MostOf(after));
    }

    [Fact]
    public void A_gain_within_a_fight_is_neither_told_nor_added_to_the_next_one()
    {
        Become(Wanderer.At("10061", StResource.GetInstance())!);
        Game.BeginDuel(_fight.Meet(FightGame.Bandit));
        Raise(BpAttributeName.Atk, 100);
        Game.LeaveFight();
        _fight.Until(() => _fight.Page is null);
        Game.TakeOutcome();
        Raise(BpAttributeName.Def, 100); // no blow grows by it
        Assert.False(Game.Tips.AreShown);

        var before = Game.Prowess.Best;
        Raise(BpAttributeName.Atk, 100);
        _fight.Until(() => _fight.ShowsTip($"打{Game.Prowess.Rival}，最重一招：{before}→{Game.Prowess.Best}"));
    }

    [Fact]
    public void A_gain_too_small_to_be_felt_is_told_with_the_next_one()
    {
        Become(Wanderer.At("10061", StResource.GetInstance())!);
        Game.BeginDuel(_fight.Meet(FightGame.Bandit));
        Game.LeaveFight();
        _fight.Until(() => _fight.Page is null);
        Game.TakeOutcome();

        var before = Game.Prowess.Best;
        Raise(BpAttributeName.Atk, 1);
        Assert.True(Game.Prowess.Best > before);
        Assert.False(Game.Tips.AreShown);
        Raise(BpAttributeName.Atk, 5);
        _fight.Until(() => _fight.ShowsTip($"打{Game.Prowess.Rival}，最重一招：{before}→{Game.Prowess.Best}"));
    }

    private void Raise(BpAttributeName attribute, float by)
    {
        _fight.User.Attributes[(int)attribute].Value += by;
        Game.RefreshTitlename();
    }

    /// <summary>A blow varies by one part in a hundred, and the lower end is foretold. Each of two blows is cut to a whole number.</summary>
    private static int MostOf(int damage) => (int)MathF.Ceiling(damage * 96 / 95f) + 2;

    private void Become(Wanderer hero, params int[] loadout)
    {
        foreach (var (attribute, value) in _fight.User.Attributes.Zip(hero.Attributes))
            attribute.Value = value;
        foreach (var (art, level) in hero.Arts)
            Game.listSkill[$"{art}"].Level = level;
        _fight.User.Bagcount = 9;
        _fight.User.Taolu1.Clear();
        _fight.User.Taolu1.Add(loadout.Length > 0 ? loadout : hero.Loadout);
        foreach (var art in loadout)
            Game.listSkill[$"{art}"].Level = Practised;
        // So quick that he strikes first, and so hale that he stands until he has saved the strength for his best blow
        _fight.User.Attributes[(int)BpAttributeName.Dex].Value = 10_000;
        _fight.User.Attributes[(int)BpAttributeName.Hp].Value = 1_000_000;
        _fight.User.Attributes[(int)BpAttributeName.Cri].Value = 0; // else the opponent may lie on the ground before two blows in a row go without luck
    }

    /// <summary>Plays the best art once, without luck on either side, and leaves the fight.</summary>
    /// <returns>What all its blows have taken: the duel settles them together, before the first is seen.</returns>
    private float Struck()
    {
        var best = _fight.User.Taolu1.Index().MaxBy(place => Game.Prowess.Of(place.Item, Game.GetSkill($"{place.Item}")?.Level ?? 0)).Index;
        _fight.Until(() => _fight.Page?.TryFind("Time/Image") is { ActiveInTree: true });
        var foe = _fight.Page!.Find("enemy").Get<Enemy>();
        var (health, hit) = (0f, 0f);
        foe.Struck += (_, what) => hit = what == Texiaotype.putong && !Lucky.Any(foe.Awaits) ? health - foe.Side.Health : 0;
        _fight.Until(() =>
        {
            if (hit == 0 && !foe.AwaitsBlow)
                health = foe.Side.Health;
            if (_fight.Page.TryFind("Time/Image") is { ActiveInTree: true })
                _fight.Tap($"CardGroup/content/{best + 1}/Image/Image_icon");
            return hit > 0;
        }, longest: 400);
        Game.LeaveFight();
        _fight.Until(() => _fight.Page is null);
        Game.TakeOutcome();
        return hit;
    }
}
