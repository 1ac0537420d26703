using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Tasks;

namespace Mofeng.Tests.Server.Play;

/// <summary>The road that every new player walks, with the game's own tables.</summary>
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
        await hero.Does(new() { LgChangeAttr = new() { Id = 10202, IsLearn = true } }, 25);
        Assert.Equal((1, 0), hero.Arts[10202]);
        await hero.Does(new() { ChangeTaoLu = new() { TaoLu = 1, TaoLu1 = { 10201, 10202, 0, 0, 0 }, TaoLu2 = { 0, 0, 0, 0, 0 }, TaoLu3 = { 0, 0, 0, 0, 0 } } }, 30);
        await story.Fight(drop: 0);
        await story.HandIn(10003);

        await story.Do(10004);
        await story.Do(10005);
        await hero.Does(new() { ChangeEquipment = new() { OnlyId = hero.Piece(21000).Onlyid } }, 21);
        await hero.Does(new() { ChangeEquipment = new() { OnlyId = hero.Piece(22000).Onlyid } }, 21);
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
        var herbs = new RewardBundle { Item = { Some(3001, 2), Some(3002, 2), Some(3003, 1) } };
        await hero.Does(new() { ConsumeItem = new() { Field = (int)PaidFor.Craft, Item = { herbs } } }, 20);
        await hero.Does(new() { GetItemInfo = new() { Field = (int)GrantedFor.Craft, Item = { Some(3050, 1) } } }, 19);
        await story.HandIn(10291);

        await story.Do(10290);
        await hero.Does(new() { ConsumeAndGetItem = new() { Field = 1, Item = Some(33004, 1) } }, 75);
        Assert.Equal((1, 0), hero.Arts[10301]);
        await hero.Does(new() { UseItemChangeAttr = new() { Id = 32001, NumBag = 1 } }, 23);
        await hero.Does(new() { QueryZhenQiZhi = new() }, 29);
        await hero.Does(new() { JmtpChangeAttr = new() { Id = 1071, TypeId = 108 } }, 24);
    }

    [Fact]
    public async Task Every_task_there_is_can_be_done()
    {
        await using var server = await RunningServer.Start();
        using var hero = await Hero.Enter(server);
        await hero.Become(player => player.User.Bagcount = 1000);
        var story = new Story(server, hero);

        foreach (var task in server.World.Tables.data_task.Keys)
        {
            await story.Take(int.Parse(task));
            var missing = story.Entries(int.Parse(task), DataQuest.DataHeader.COST)
                .Where(cost => hero.Held(cost.Int(0)) < cost.Int(1)).Select(cost => (cost.Int(0), cost.Int(1))).ToArray();
            if (missing.Length > 0)
                await hero.Has(missing);
            await story.HandIn(int.Parse(task));
        }
    }

    private static RewardItem Some(int id, int count) => new() { Id = id, NumBag = count };

    /// <summary>Sends what the game sends, in its order.</summary>
    private sealed class Story(RunningServer server, Hero hero)
    {
        private readonly GameTables _tables = server.World.Tables;

        public async Task Do(int task)
        {
            await Take(task);
            await HandIn(task);
        }

        public async Task Take(int task)
        {
            if (IsOfStory(task))
                await hero.Does(new() { ReceiptTask = new() { TaskId = task } }, 60);
            foreach (var entry in Entries(task, DataQuest.DataHeader.GETITEM))
                await hero.Does(new() { GetItemInfo = new() { Field = (int)GrantedFor.StartItem, Item = { Some(entry.Int(0), entry.Int(1)) } } }, 19);
        }

        public async Task HandIn(int task)
        {
            foreach (var entry in Entries(task, DataQuest.DataHeader.COST))
            {
                var given = Some(entry.Int(0), entry.Int(1));
                if (Catalogue.IsEquipment(given.Id, _tables))
                    given.Onlyid = hero.Piece(given.Id).Onlyid;
                await hero.Does(new() { ConsumeItem = new() { Field = (int)PaidFor.Task, TaskId = task, Item = { new RewardBundle { Item = { given } } } } }, 20);
            }

            var bag = _tables.data_task[$"{task}"].GetInt(DataQuest.DataHeader.REWARD);
            ChangeSchool(task, _tables.data_itembag[$"{bag}"]);
            var reward = await hero.Does(new() { GetRewardInfo = new() { Field = (int)GrantedFor.Task, TaskId = task, ItemBagId = { bag }, RandomFlag = true } }, 17);
            Assert.Equal((2, task, ""), (reward.GetRewardInfoRet.Field, reward.GetRewardInfoRet.TaskId, reward.GetRewardInfoRet.Reason));
            if (IsOfStory(task))
                await hero.Does(new() { FinishTask = new() { TaskId = task } }, 61);
        }

        public async Task Gather(int place, int times)
        {
            var spot = _tables.data_mapEvemt[$"{place}"];
            var kind = _tables.data_npc[spot.GetData(DataMapEvent.DataHeader.NPCID)].GetInt(DataNPC.DataHeader.caijitype);
            for (; times > 0; times--)
            {
                if (kind != 100)
                    await hero.Does(new() { Gather = new() { Id = place, WorkSkillId = kind } }, 69);
                var drop = spot.GetInt(DataMapEvent.DataHeader.DROP);
                await hero.Does(new() { GetRewardInfo = new() { Field = (int)GrantedFor.Gathering, TaskId = place, ItemBagId = { drop } } }, 17);
                await hero.Wait(TimeSpan.FromSeconds(3));
            }
        }

        public async Task Fight(int drop)
        {
            await hero.Does(new() { SyncAttr = new() }, 83);
            if (drop != 0)
                await hero.Does(new() { GetRewardInfo = new() { Field = (int)GrantedFor.Battle, TaskId = drop, ItemBagId = { drop } } }, 17);
            await hero.Does(new() { FightOver = new() { NpcId = 10152, SkillUse = { new Msg.Fight.SkillUse { Id = 10201, Count = 5 } } } }, 31);
        }

        /// <summary>The game leaves and joins schools by itself, before it asks for the reward.</summary>
        private void ChangeSchool(int task, DataItemBag reward)
        {
            if (_tables.date_school[$"{hero.User.Menpai}"].GetData(DataSchool.DataHeader.chushi) == $"{task}")
                hero.User.Menpai = hero.User.Gongxian = 0;
            if (hero.User.Menpai == 0 && RewardBag.School(reward) is { } school)
                hero.User.Menpai = school.Id;
        }

        /// <summary>Bounties and the tasks of schools and days are taken without a word to the server.</summary>
        private bool IsOfStory(int task) => _tables.data_task[$"{task}"].GetInt(DataQuest.DataHeader.TYPE) is 1 or 2;

        public IEnumerable<Entry> Entries(int task, DataQuest.DataHeader column) =>
            ListCell.Entries(_tables.data_task[$"{task}"].GetData(column), ':').Where(entry => entry.Count == 2);
    }
}
