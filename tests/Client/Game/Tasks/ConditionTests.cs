/*
 * Builds one role in a waiting game and asks StTask which conditions hold for it. The constructor
 * reads the tables and then fills in tasks, arts, persons, bag, attributes and clock, and the
 * expected results rest on those numbers. Check takes a single condition, whose parts are split by
 * colons and whose first part is its kind; CheckTask takes a whole quest row.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>Conditions in the tables, checked against the role that is being played.</summary>
[Collection(GameCollection.Name)]
public sealed class ConditionTests : IDisposable
{
    private const string Knife = "21000";

    private readonly WaitingGame _game = new();

    public ConditionTests()
    {
        StResource.GetInstance().ReadFolder(GameContent.Tables);
        var game = _game.Game;
        game.bptask["10001"] = new BpTask { Id = 10001, Status = BpTaskStatus.Done };
        game.listSkill["10201"] = new BpSkill { Serial = 10201, Level = 3 };
        game.listSkill["10202"] = new BpSkill { Serial = 10202 };
        game.listNPC["10101"] = new BpNPC { Id = 10101, HaoganLV = 2 };
        game.listBagData["31001"] = new BpBagData { Id = 31001, NumBag = 5, Type = BpItemType.Item };
        // Two entries of the same knife, under the keys 7 and 8. "2:21000:1:2" can hold only if
        // the entries are added up by Id, as there is no entry under the knife's own number.
        foreach (var own in new[] { 7, 8 })
            game.listBagData[$"{own}"] = new BpBagData { Id = int.Parse(Knife), Onlyid = own, NumBag = 1, Type = BpItemType.Equipment };
        for (var i = 0; i < RoleAttributes.Count; i++)
            game.bp_user.Attributes.Add(new BpAttribute());
        // 15.9 lies between two rows: at least 15 holds and at least 16 does not, so the value
        // must not be rounded up.
        game.bp_user.Attributes[23].Value = 15.9f;
        (game.bp_user.Shengwang, game.bp_user.Coin, game.bp_user.Sex) = (500, 800, Sex.Woman);
        // Five past nine is written as 905 in the conditions of kind 9.
        game.Gametime = (long)(new DateTime(2026, 5, 1, 9, 5, 0) - GameDate.Of(0)).TotalSeconds;
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Where a comparison stands before the last number, 1 means at least and 2 means less than.
    /// With 800 coins "10:2:801" holds; with two knives "2:21000:2:2" does not.
    /// </summary>
    [Theory]
    [InlineData("1:10001:2", true)]
    [InlineData("1:10001:1", false)]
    [InlineData("1:99999:1", false)]
    [InlineData("2:31001:1:5", true)]
    [InlineData("2:31001:1:6", false)]
    [InlineData("2:" + Knife + ":1:2", true)]
    [InlineData("2:" + Knife + ":2:2", false)]
    [InlineData("3:10201:1:3", true)]
    [InlineData("3:10202:2:1", true)] // an art in his list that he has not learnt: it is below level 1
    [InlineData("3:99999:2:1", false)] // an art that is not in his list has no level to compare
    [InlineData("4:10101:1:2", true)]
    [InlineData("4:10101:1:3", false)]
    [InlineData("4:10102:2:9", false)] // a person whom the hero has never met
    [InlineData("6:23:1:15", true)]
    [InlineData("6:23:1:16", false)]
    [InlineData("6:60:2:5", false)]
    [InlineData("7:1:500", true)]
    [InlineData("9:1:905", true)]
    [InlineData("9:2:905", false)]
    [InlineData("10:2:801", true)]
    [InlineData("11:1:100", true)]
    [InlineData("11:1:0", false)]
    public void Each_kind_asks_for_the_right_thing(string condition, bool holds) => Assert.Equal(holds, new StTask().Check(condition));

    [Theory]
    [InlineData("0", "0", true)]
    [InlineData("1", "0", true)]
    [InlineData("2", "0", false)]
    [InlineData("x", "0", true)]
    [InlineData("0", "1:10001:1", false)]
    public void A_task_may_be_for_women_or_men_and_asks_for_all_its_conditions(string sex, string last, bool isOpen)
    {
        var quest = new DataQuest();
        // The hero is a woman, so only "2" shuts her out, and an unreadable "x" counts as no
        // limit. The last cell holds the conditions; "1:10001:1" fails because that task is done.
        quest.SetData(["", "1", "", "", "1", sex, "0", "0", "0", "0", last]);
        Assert.Equal(isOpen, new StTask().CheckTask(quest));
    }
}
