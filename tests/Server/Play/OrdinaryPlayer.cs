using Mofeng.Duels;
using Mofeng.Duels.Heroes;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Play.Tasks;
using Msg.Fight;

namespace Mofeng.Tests.Server.Play;

/// <summary>
/// Plays the main story on the real server, with the same tasks, lessons and hours of practice as the simulated hero of ./duel. The server
/// decides what he finds and gains.
/// </summary>
internal sealed class OrdinaryPlayer(RunningServer server, Hero hero)
{
    private const int Room = 1000, Tries = 500;

    private readonly GameTables _tables = server.World.Tables;
    private readonly Story _story = new(server, hero);
    private readonly Simulator _simulator = new(new(server.World.Tables), server.World.Tables);
    private ulong _duels;

    /// <summary>How often the hero has played an art from his loadout, and the number of duels in which he had one there.</summary>
    public (int Times, int Duels) Used { get; private set; }

    /// <summary>
    /// Plays one main task after the other. Before each, the simulated hero of ./duel is returned as well, to compare the two.
    /// </summary>
    public async IAsyncEnumerable<(DataQuest Task, Wanderer Measured)> Travel()
    {
        await hero.Become(player => player.User.Bagcount = Room);
        var hasRested = false;
        foreach (var (task, measured) in Wanderer.Travel(_tables))
        {
            if (hasRested && measured.Practised != 0)
                await Practise(measured.Practised);
            foreach (var art in measured.Arts.Keys.Where(art => !hero.Arts.ContainsKey(art)))
                await Learn(_tables.data_skill[$"{art}"]);
            yield return (task, measured);

            var id = task.GetInt(DataQuest.DataHeader.SERIAL);
            await _story.Take(id);
            foreach (var (stand, times, _) in Wanderer.Duels(task, _tables))
                for (var time = 0; time < times; time++)
                    await Beat(stand, measured.Loadout);
            foreach (var cost in _story.Entries(id, DataQuest.DataHeader.COST))
                if (cost.Int(1) - hero.Held(cost.Int(0)) is > 0 and var missing)
                    await hero.Has((cost.Int(0), missing));
            await _story.HandIn(id);
            await Unpack();
            hasRested = ListCell.Single(task.GetData(DataQuest.DataHeader.chapter)).Count > 1;
        }
    }

    /// <summary>An attribute of the hero with his pieces, but without their random attributes.</summary>
    public static float WithoutChance(BpAttributeName attribute, float value, IEnumerable<BpBagData> worn) =>
        value - worn.SelectMany(piece => RandomAttribute.ReadAll(piece.Randomatt)).Where(random => random.Attribute == (int)attribute).Sum(random => random.Value);

    /// <summary>Lets the hero practise an art for one hour. The game sells only four hours at once, which would be too long here.</summary>
    private Task Practise(int art) => hero.Become(player =>
        player.Train(player.Art(art)!, Practice.Gain(1, 0, player.User.Attributes.Of(BpAttributeName.Com), _tables)));

    private async Task Learn(DataSkill art)
    {
        var id = art.GetInt(DataSkill.DataHeader.SERIAL);
        while (!hero.Arts.ContainsKey(id))
        {
            if (_tables.data_itembag.ContainsKey(art.GetData(DataSkill.DataHeader.BUY_NEED)))
                await hero.Does(new() { ConsumeItem = new() { Field = (int)PaidFor.Lesson, Item = { Payment.Asked(PriceBag.Of(art.GetData(DataSkill.DataHeader.BUY_NEED), _tables)) } } });
            await hero.Does(new() { LgChangeAttr = new() { Id = id, IsLearn = true } });
        }
    }

    /// <summary>Fights until the hero wins. A lost duel costs nothing.</summary>
    private async Task Beat(DataMapEvent stand, int[] loadout)
    {
        var person = _tables.data_npc[stand.GetData(DataMapEvent.DataHeader.NPCID)];
        var drop = stand.GetInt(DataMapEvent.DataHeader.DROP);
        Simulator.Result duel;
        do
            duel = _simulator.Play(new([.. hero.User.Attributes.Select(one => one.Value)], loadout), hero.Arts.ToDictionary(art => art.Key, art => art.Value.Level), Contestant.Of(person), 1, ++_duels);
        while (duel.Wins == 0 && _duels < Tries);

        var names = duel.Damage.ToDictionary(share => share.Name, share => (int)share.Uses);
        var uses = loadout.Select(art => new SkillUse { Id = art, Count = names.GetValueOrDefault(_tables.data_skill[$"{art}"].GetData(DataSkill.DataHeader.NAME)) }).ToList();
        Used = (Used.Times + uses.Sum(use => use.Count), Used.Duels + uses.Count);
        await hero.Fights(uses.Max(use => use.Count) + 1);
        if (drop != 0)
            await hero.Does(new() { GetRewardInfo = new() { Field = (int)GrantedFor.Battle, TaskId = drop, ItemBagId = { drop } } });
        await hero.Does(new() { FightOver = new() { NpcId = person.GetInt(DataNPC.DataHeader.SERIAL), SkillUse = { uses } } });
    }

    /// <summary>Uses all manuals, and puts on pieces that are better.</summary>
    private async Task Unpack()
    {
        foreach (var thing in hero.Bag.Values.Where(thing => thing.Onlyid == 0).ToList())
            if (ListCell.Single(_tables.data_item[$"{thing.Id}"].GetData(DataItem.DataHeader.EFFECT)) is var effect && effect.Int(0) == ItemEffects.Manual && !hero.Arts.ContainsKey(effect.Int(1)))
                await hero.Does(new() { ConsumeAndGetItem = new() { Field = 1, Item = new() { Id = thing.Id, NumBag = 1 } } });
        foreach (var piece in hero.Bag.Values.Where(thing => thing.Onlyid != 0).ToList())
            if (Piece.CanWear(Row(piece), hero.User.Attributes) && Rules.Sums.Piece.Score(piece, _tables)
                > hero.User.Item.Where(worn => Place(worn) == Place(piece)).Sum(worn => Rules.Sums.Piece.Score(worn, _tables)))
                await hero.Does(new() { ChangeEquipment = new() { OnlyId = piece.Onlyid } });

        string Place(BpBagData piece) => Row(piece).GetData(DataEquipment.DataHeader.POSITION);
        DataEquipment Row(BpBagData piece) => _tables.data_equipment[$"{piece.Id}"];
    }
}
