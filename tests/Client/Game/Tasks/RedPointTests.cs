using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>
/// When a red point of the menu appears, disappears or stays. A thing that has just come into the bag can only make one appear.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class RedPointTests : IDisposable
{
    private const int Knife = 21000, HeavySword = 21102, Manual = 33004, Forge = 5;

    private readonly WaitingGame _game = new();
    private readonly List<string> _seen = [];

    public RedPointTests()
    {
        StResource.GetInstance().ReadFolder(GameContent.Tables);
        Game.bp_user.Attributes.AddRange(NewRole.Attributes(5, 5, 5, 5, StResource.GetInstance()));
    }

    private StGame Game => _game.Game;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(Knife, true, "show")]
    [InlineData(HeavySword, true, "")]
    [InlineData(HeavySword, false, "hide")]
    [InlineData(Manual, true, "")]
    [InlineData(0, true, "")]
    [InlineData(Knife, false, "show")]
    [InlineData(Manual, false, "show")]
    [InlineData(0, false, "hide")]
    public void The_bag_is_worth_a_look_for_better_gear_and_for_manuals(int held, bool hasPieceCome, string change)
    {
        Game.ShowRedpoint += () => _seen.Add("show");
        Game.HideRedpoint += () => _seen.Add("hide");
        Game.RoleRedpoint = true;
        if (held != 0)
            Game.listBagData["1"] = new BpBagData { Id = held, NumBag = 1, Type = held == Manual ? BpItemType.Item : BpItemType.Equipment };
        Game.SetRolepoint(hasPieceCome, !hasPieceCome);
        Assert.Equal(change, string.Concat(_seen));
        Assert.Equal(change != "hide", Game.RoleRedpoint);
    }

    [Theory]
    [InlineData(true, true, false, true, "show")]
    [InlineData(true, true, true, true, "")]
    [InlineData(false, true, false, true, "")]
    [InlineData(true, true, true, false, "show")]
    [InlineData(false, true, true, false, "hide")]
    [InlineData(true, false, true, false, "hide")] // the hero has not put this art into a loadout
    public void A_martial_art_that_can_break_through_is_announced_once(bool isReady, bool isUsed, bool wasShown, bool hasItemCome, string change)
    {
        Game.ShowSkillredpoint += () => _seen.Add("show");
        Game.HideSkillredpoint += () => _seen.Add("hide");
        Game.SkillRedpoint = wasShown;
        StResource.GetInstance().data_itembag.Clear(); // without the table of prices everything is free
        var art = StResource.GetInstance().data_skill.First(skill => skill.Value.GetInt(DataSkill.DataHeader.MAXTUPO) > 0);
        Game.listSkill[art.Key] = new BpSkill { Serial = int.Parse(art.Key), Level = Game.LevelToMaxLevel(0) - (isReady ? 0 : 1) };
        if (isUsed)
            Game.GetUser().Taolu2.Add(int.Parse(art.Key));
        Assert.Equal(change == "show", Game.SetSkillRedpoint(hasItemCome));
        Assert.Equal(change, string.Concat(_seen));
        Assert.Equal(change == "" ? wasShown : isReady && isUsed, Game.SkillRedpoint);
        // The page of arts asks this for the red points of its tabs.
        Assert.Equal(isReady && isUsed, Game.IsWorthBreakthrough(Game.listSkill[art.Key]));
    }

    /// <summary>
    /// The forge gets a red point for pieces that the hero wears, or that are better than those. A worse one in the bag does not count.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "show")]
    [InlineData(99, 1, "hide")]
    [InlineData(99, 3, "show")]
    public void The_forge_calls_for_what_is_worn_or_will_be(int strengthened, int scoreInBag, string change)
    {
        Game.DuanzaoRedPoint += () => _seen.Add("show");
        Game.HideDuanzaoRedPoint += () => _seen.Add("hide");
        StResource.GetInstance().data_itembag.Clear();
        Game.LoadUnlockdata();
        Game.setFunconUnlock(Forge);
        Game.bp_user.Item.Add(new BpBagData { Id = Knife, Type = BpItemType.Equipment, EquipScore = 2, StrengthenCount = strengthened });
        Game.listBagData["1"] = new BpBagData { Id = Knife, NumBag = 1, Type = BpItemType.Equipment, EquipScore = scoreInBag };
        Game.SetDuanzaoRedPoint();
        Assert.Equal([change], _seen);
    }

    [Fact]
    public void The_forge_calls_only_when_it_is_open()
    {
        Game.DuanzaoRedPoint += () => _seen.Add("show");
        Game.HideDuanzaoRedPoint += () => _seen.Add("hide");
        StResource.GetInstance().data_itembag.Clear();
        Game.LoadUnlockdata();
        Game.listBagData["1"] = new BpBagData { Id = Knife, NumBag = 1, Type = BpItemType.Equipment };
        Game.SetDuanzaoRedPoint();
        Game.setFunconUnlock(Forge);
        Game.SetDuanzaoRedPoint();
        Assert.Equal(["hide", "show"], _seen);
    }
}
