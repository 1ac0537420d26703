/*
 * Plays single steps of the game for a hero in a test: taking and handing in tasks, gathering and
 * fighting. What a task costs and gives is read from the server's own tables, so callers name only
 * a task, a place or a drop. Each step sends its requests through the hero and waits for the
 * answer before the next one. The hero's school is the exception: it is changed directly in his
 * data, just before the reward is requested.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Tasks;

namespace Mofeng.Tests.Server.Play;

/// <summary>Sends the requests of the game for tasks and fights, in the same order.</summary>
internal sealed class Story(RunningServer server, Hero hero)
{
    private readonly GameTables _tables = server.World.Tables;

    public static RewardItem Some(int id, int count) => new() { Id = id, NumBag = count };

    public async Task Do(int task)
    {
        await Take(task);
        await HandIn(task);
    }

    /// <summary>
    /// The task is reported only if it belongs to the story or is a side task, but the items it
    /// starts with are requested for each task, one request per item.
    /// </summary>
    public async Task Take(int task)
    {
        if (IsOfStory(task))
            await hero.Does(new() { ReceiptTask = new() { TaskId = task } });
        foreach (var entry in Entries(task, DataQuest.DataHeader.GETITEM))
            await hero.Does(new() { GetItemInfo = new() { Field = (int)GrantedFor.StartItem, Item = { Some(entry.Int(0), entry.Int(1)) } } });
    }

    /// <summary>
    /// Pays the cost, then fetches the reward, and only then reports the task as finished.
    /// </summary>
    public async Task HandIn(int task)
    {
        foreach (var entry in Entries(task, DataQuest.DataHeader.COST))
        {
            var given = Some(entry.Int(0), entry.Int(1));
            // Equipment is paid as one particular piece, so the request needs the Onlyid of a
            // piece that the hero holds. Other goods are named by id and count alone.
            if (Catalogue.IsEquipment(given.Id, _tables))
                given.Onlyid = hero.Piece(given.Id).Onlyid;
            await hero.Does(new() { ConsumeItem = new() { Field = (int)PaidFor.Task, TaskId = task, Item = { new RewardBundle { Item = { given } } } } });
        }

        var bag = _tables.data_task[$"{task}"].GetInt(DataQuest.DataHeader.REWARD);
        ChangeSchool(task, _tables.data_itembag[$"{bag}"]);
        var reward = await hero.Does(new() { GetRewardInfo = new() { Field = (int)GrantedFor.Task, TaskId = task, ItemBagId = { bag }, RandomFlag = true } });
        // The request sends GrantedFor.Task, and the answer must carry the number 2 and the same
        // task.
        Assert.Equal((2, task, ""), (reward.GetRewardInfoRet.Field, reward.GetRewardInfoRet.TaskId, reward.GetRewardInfoRet.Reason));
        if (IsOfStory(task))
            await hero.Does(new() { FinishTask = new() { TaskId = task } });
    }

    public async Task Gather(int place, int times)
    {
        var spot = _tables.data_mapEvemt[$"{place}"];
        var kind = _tables.data_npc[spot.GetData(DataMapEvent.DataHeader.NPCID)].GetInt(DataNPC.DataHeader.caijitype);
        for (; times > 0; times--)
        {
            // Places of kind 100 are picked without work, so they get no Gather request, only the
            // one for the find.
            if (kind != 100)
                await hero.Does(new() { Gather = new() { Id = place, WorkSkillId = kind } });
            var drop = spot.GetInt(DataMapEvent.DataHeader.DROP);
            await hero.Does(new() { GetRewardInfo = new() { Field = (int)GrantedFor.Gathering, TaskId = place, ItemBagId = { drop } } });
            await hero.Wait(TimeSpan.FromSeconds(3));
        }
    }

    /// <summary>
    /// A drop of 0 means a fight without a reward. The opponent and the skills reported at the end
    /// are the same for each fight.
    /// </summary>
    public async Task Fight(int drop)
    {
        await hero.Does(new() { SyncAttr = new() });
        if (drop != 0)
            await hero.Does(new() { GetRewardInfo = new() { Field = (int)GrantedFor.Battle, TaskId = drop, ItemBagId = { drop } } });
        await hero.Does(new() { FightOver = new() { NpcId = 10152, SkillUse = { new Msg.Fight.SkillUse { Id = 10201, Count = 5 } } } });
    }

    /// <summary>The game itself changes the hero's school, before it asks for the reward.</summary>
    private void ChangeSchool(int task, DataItemBag reward)
    {
        // Leaving comes before joining, so a task that ends one school can lead into another
        // within the same call. A hero who still has a school keeps it, whatever the reward
        // offers.
        if (_tables.date_school[$"{hero.User.Menpai}"].GetData(DataSchool.DataHeader.chushi) == $"{task}")
            hero.User.Menpai = hero.User.Gongxian = 0;
        if (hero.User.Menpai == 0 && RewardBag.School(reward) is { } school)
            hero.User.Menpai = school.Id;
    }

    /// <summary>The game tells the server only when the hero takes a task of the story or a side task.</summary>
    private bool IsOfStory(int task) => _tables.data_task[$"{task}"].GetInt(DataQuest.DataHeader.TYPE) is 1 or 2;

    /// <summary>
    /// Reads a cell of pairs such as 32001:2, an id and a count. Entries with more or fewer than
    /// two parts are skipped.
    /// </summary>
    public IEnumerable<Entry> Entries(int task, DataQuest.DataHeader column) =>
        ListCell.Entries(_tables.data_task[$"{task}"].GetData(column), ':').Where(entry => entry.Count == 2);
}
