/*
 * Walks a new hero through the game's tasks, first step by step along the opening story and then
 * through the whole task table. Story takes tasks and hands them in; where a task needs something
 * special from the hero, the test splits it into Take and HandIn and sends the messages in
 * between. Later steps use arts, pieces and herbs from earlier ones, so the order must be kept.
 */
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Tasks;

namespace Mofeng.Tests.Server.Play;

/// <summary>What every new player does in his first hour, with the game's own tables.</summary>
public class FirstHourTests
{
    [Fact]
    public async Task From_the_lost_boat_to_the_first_acupoint()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        var story = new Story(server, hero);

        await story.Do(10001);
        await story.Take(10002);
        await story.HandIn(10002);

        await story.Take(10003);
        await hero.Does(new() { LgChangeAttr = new() { Id = 10202, IsLearn = true } });
        Assert.Equal((1, 0), hero.Arts[10202]);
        // Each set is sent with five places, and 0 fills the empty ones.
        await hero.Does(new() { ChangeTaoLu = new() { TaoLu = 1, TaoLu1 = { 10201, 10202, 0, 0, 0 }, TaoLu2 = { 0, 0, 0, 0, 0 }, TaoLu3 = { 0, 0, 0, 0, 0 } } });
        await story.Fight(drop: 0);
        await story.HandIn(10003);

        await story.Do(10004);
        await story.Do(10005);
        await hero.Does(new() { ChangeEquipment = new() { OnlyId = hero.Piece(21000).Onlyid } });
        await hero.Does(new() { ChangeEquipment = new() { OnlyId = hero.Piece(22000).Onlyid } });
        Assert.Equal(2, hero.User.Item.Count);

        await story.Do(10006);
        await story.Take(10007);
        await story.Gather(place: 26001, times: 3);
        await story.HandIn(10007);
        await story.Take(10008);
        await story.Gather(place: 26002, times: 3);
        await story.HandIn(10008);
        Assert.Equal(0, hero.Held(3001));

        await story.Do(10009);
        await story.Take(10010);
        await story.Fight(drop: 210152);
        await story.HandIn(10010);
        foreach (var task in Enumerable.Range(10011, 8))
            await story.Do(task);

        await story.Take(10291);
        // Crafting takes two messages: the first pays 2, 2 and 1 of the herbs, the second fetches
        // the product, one 3050.
        var herbs = new RewardBundle { Item = { Story.Some(3001, 2), Story.Some(3002, 2), Story.Some(3003, 1) } };
        await hero.Does(new() { ConsumeItem = new() { Field = (int)PaidFor.Craft, Item = { herbs } } });
        await hero.Does(new() { GetItemInfo = new() { Field = (int)GrantedFor.Craft, Item = { Story.Some(3050, 1) } } });
        await story.HandIn(10291);

        await story.Do(10290);
        await hero.Does(new() { ConsumeAndGetItem = new() { Field = 1, Item = Story.Some(33004, 1) } });
        Assert.Equal((1, 0), hero.Arts[10301]);
        await hero.Does(new() { UseItemChangeAttr = new() { Id = 32001, NumBag = 1 } });
        await hero.Does(new() { QueryZhenQiZhi = new() });
        await hero.Does(new() { JmtpChangeAttr = new() { Id = 1071, TypeId = 108 } });
    }

    [Fact]
    public async Task Every_task_there_is_can_be_done()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        // Makes room for whatever the tasks hand out, so that a full bag does not stop the run.
        await hero.Become(player => player.User.Bagcount = 1000);
        var story = new Story(server, hero);

        foreach (var task in server.World.Tables.data_task.Keys)
        {
            await story.Take(int.Parse(task));
            // Each cost holds an item and an amount. An item the hero has too little of is given
            // in full and not just topped up: with 2 of 3 held, 3 more come. ToArray settles the
            // list before Has changes the bag.
            var missing = story.Entries(int.Parse(task), DataQuest.DataHeader.COST)
                .Where(cost => hero.Held(cost.Int(0)) < cost.Int(1)).Select(cost => (cost.Int(0), cost.Int(1))).ToArray();
            if (missing.Length > 0)
                await hero.Has(missing);
            await story.HandIn(int.Parse(task));
        }
    }
}
