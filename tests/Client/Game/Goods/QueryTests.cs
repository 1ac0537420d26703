/*
 * Checks questions that the client answers from its own state: whether an art can break through,
 * whether a manual is worth a look, and how attributes are spread over pages. Each test puts the
 * needed state into a fresh game by hand. Where it can, it takes ids and prices from the loaded
 * tables instead of writing them down.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Tests.Server;
using Msg.Skill;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class QueryTests : IDisposable
{
    private const int Last = 2;

    private readonly WaitingGame _game = new();

    public QueryTests() => StResource.GetInstance().ReadFolder(GameContent.Tables);

    private StGame Game => _game.Game;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, 0, 1, true)]
    [InlineData(-1, 0, 1, false)] // the art has not reached the last level of its stage
    [InlineData(0, 0, 0, false)] // the hero cannot pay
    [InlineData(0, Last, 1, false)] // the art is in its last stage
    public void A_martial_art_is_ready_at_the_end_of_its_stage(int beyondCap, int stage, int purse, bool isReady)
    {
        // The art must have a price, or an empty purse would not stop it, and its last stage must
        // be Last for the fourth case to hold. First throws if the tables have no such art.
        var row = StResource.GetInstance().data_skill.Values.First(skill => skill.GetInt(DataSkill.DataHeader.MAXTUPO) == Last && skill.GetInt(DataSkill.DataHeader.TUPO_COST) > 0);
        var skill = new BpSkill { Serial = row.GetInt(DataSkill.DataHeader.SERIAL), Level = Game.LevelToMaxLevel(stage) + beyondCap, Tupo = stage };
        Game.listSkill.Add($"{skill.Serial}", skill);
        PayFor(PriceBag.Of(Game.GetTupoCostid(skill), StResource.GetInstance()), purse);
        Assert.Equal(isReady, Game.JudgeIsHaveSkillCanTupo());
        Game.Breakthroughs.Apply(new SkillTuPoRet { Id = skill.Serial, WeekRestTime = 60 });
        Assert.False(Game.JudgeIsHaveSkillCanTupo()); // after a failure the art needs time to recover
        // Moves the clock by exactly the 60 of WeekRestTime, so the art has to be ready at the
        // very end of its rest. The purse must still hold the price by then.
        Game.Gametime += 60;
        Assert.Equal(isReady, Game.JudgeIsHaveSkillCanTupo());
    }

    [Fact]
    public void Only_manuals_that_can_be_read_are_worth_a_look()
    {
        Game.bp_user.Bagcount = 9;
        Game.AddItemtoBag("3051", "0", 1, [], true, 0, [], 0);
        Assert.False(Game.Consumables.HasManual);
        Game.AddItemtoBag("33004", "0", 1, [], true, 0, [], 0);
        Assert.True(Game.Consumables.HasManual);
        // The second value in the EFFECT cell is the id of the art that the manual teaches. Once
        // that art is in listSkill, the manual no longer counts.
        var art = ListCell.Single(StResource.GetInstance().GetDataItem("33004")!.GetData(DataItem.DataHeader.EFFECT))[1];
        Game.listSkill[art] = new BpSkill { Level = 1 };
        Assert.False(Game.Consumables.HasManual);
    }

    [Fact]
    public void Attributes_stand_on_their_pages_in_order()
    {
        var pages = Game.GetAttributeData();
        Assert.Equal(["1", "2", "3", "4"], pages.Keys);
        // Compares each page with its own sorted copy, so equal numbers are allowed. An empty page
        // would pass, which is why page 1 is also checked for content.
        Assert.All(pages.Values, page => Assert.Equal(page.Select(Place).Order(), page.Select(Place)));
        Assert.NotEmpty(pages["1"]);

        static int Place(DataAttribute row) => row.GetInt(DataAttribute.DataHeader.seq);
    }

    /// <summary>
    /// Gives the hero the price exactly as often as asked. With 0 the money is set to 0 and the
    /// items are added with a count of 0, which leaves the bag empty.
    /// </summary>
    private void PayFor(BpItemBag price, int times)
    {
        var user = Game.bp_user;
        (user.Bagcount, user.Coin, user.Gold, user.Lilianzhi) = (99, price.Coin * times, price.Gold * times, price.Lilian * times);
        foreach (var item in price.Item)
            Game.AddItemtoBag($"{item.Id}", "0", item.NumBag * times, [], true, 0, [], 0);
    }
}
