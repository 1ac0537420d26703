using Google.Protobuf.Reflection;
using Microsoft.Extensions.Logging.Abstractions;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;

namespace Mofeng.Drive;

/// <summary>
/// Gives the hero what would take hours of play. The server keeps these things, so they are written into its database, by its own rules,
/// while the game is closed.
/// </summary>
internal sealed class ServerHero(string data, string content, GameClock clock)
{
    private const int LoadoutSize = 5;

    /// <param name="what">The number of a thing or a piece, or a purse of the role's record: coin, gold, gongxian, yongqi …</param>
    /// <returns>The reason when that is not possible.</returns>
    public string? Give(string what, int count) => Change(player =>
    {
        if (int.TryParse(what, out var id) && (player.Tables.data_item.ContainsKey(what) || player.Tables.data_equipment.ContainsKey(what)))
            player.Receive(new RewardBundle { Item = { Parcel.Make(player, id, count) } });
        else if (BpUser.Descriptor.FindFieldByName(what) is { FieldType: FieldType.Int32 } purse)
            purse.Accessor.SetValue(player.User, (int)purse.Accessor.GetValue(player.User) + count);
        else
            return $"there is no thing {what}";
        return null;
    });

    /// <summary>Teaches a martial art up to a level.</summary>
    /// <inheritdoc cref="Give"/>
    public string? Teach(int art, int level) => Change(player =>
    {
        if (!player.Tables.data_skill.TryGetValue($"{art}", out var row))
            return $"there is no art {art}";
        Teach(player, row, level);
        return null;
    });

    /// <summary>Teaches every martial art as far as it goes up to a level, and opens the points of all meridians.</summary>
    /// <inheritdoc cref="Give"/>
    public string? Master(int level) => Change(player =>
    {
        foreach (var row in player.Tables.data_skill.Values)
            Teach(player, row, Math.Min(level, Breakthrough.LevelCap(row.GetInt(DataSkill.DataHeader.MAXTUPO), player.Tables)));
        foreach (var point in player.Tables.data_jingmai.Values)
            if (Meridian.AcupointGain(point, player.User.Attributes, player.Tables) is { } gain)
                player.User.Attributes.Apply([gain]);
        foreach (var meridian in player.User.Jingmai)
        {
            meridian.Jingmaichong = player.Tables.data_jingmaiType[meridian.Id].GetInt(DataJingmaiType.DataHeader.maxtupo);
            meridian.Jingmaici = player.Tables.data_jingmai.Values.Count(point =>
                point.GetData(DataJingmai.DataHeader.TYPE) == meridian.Id && point.GetInt(DataJingmai.DataHeader.RANK) == meridian.Jingmaichong);
        }

        return null;
    });

    /// <summary>Puts up to five martial arts, "10201 10202", into the loadout that he fights with.</summary>
    /// <inheritdoc cref="Give"/>
    public string? Carry(string arts) => Change(player =>
    {
        var loadout = arts.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(art => int.TryParse(art, out var id) && player.Art(id) is not null ? id : 0).ToList();
        if (loadout.Count > LoadoutSize || loadout.Contains(0))
            return $"he cannot carry {arts}";
        player.User.Taolu = 1;
        player.User.Taolu1.Clear();
        player.User.Taolu1.AddRange(loadout.Concat(new int[LoadoutSize]).Take(LoadoutSize));
        return null;
    });

    /// <summary>Makes the hero as strong, rich and far in the story as a player who comes to this main task.</summary>
    /// <param name="stored">The role's own files, which hold the tasks that he has done.</param>
    /// <inheritdoc cref="Give"/>
    public string? Arrive(int task, StoredHero stored)
    {
        Arrival? arrival = null;
        return Change(player =>
        {
            if ((arrival = Arrival.At(task, player.Tables)) is null)
                return $"{task} is no task of the main story";
            foreach (var (art, level) in arrival.Hero.Arts)
                Teach(player, player.Tables.data_skill[$"{art}"], level);
            foreach (var thing in arrival.Things)
                player.Receive(new RewardBundle { Item = { Parcel.Make(player, thing.Id, thing.NumBag) } });

            var user = player.User;
            (user.Coin, user.Lilianzhi) = ((int)arrival.Hero.Purse.Coins, (int)arrival.Hero.Purse.Experience);
            user.Gold += arrival.Gold;
            user.Item.Clear();
            foreach (var worn in arrival.Hero.Worn)
                user.Item.Add(new BpBagData(worn) { Onlyid = Counters.NextPiece(player.World.Database), NumBag = 1 });
            foreach (var (attribute, value) in user.Attributes.Zip(arrival.Hero.Attributes))
                attribute.Value = value;
            // The server sends the reward of each task that is done and not on this list by mail.
            player.Play.PaidTask.AddRange(arrival.Done.Except(player.Play.PaidTask).ToList());
            Prints.Note(player);
            return null;
        }) ?? Carry(string.Join(' ', arrival!.Hero.Loadout)) ?? stored.Finish(arrival.Done.Contains) ?? stored.Open(arrival.Open.Contains);
    }

    /// <summary>Raises one of his attributes.</summary>
    /// <inheritdoc cref="Give"/>
    public string? Raise(int attribute, int by) => Change(player =>
    {
        player.User.Attributes.Apply([new() { Field = attribute, Value = by }]);
        return null;
    });

    /// <summary>Lets time pass for everything that goes on while the player is away: practice, weakness and so on.</summary>
    /// <inheritdoc cref="Give"/>
    public string? StayAway(TimeSpan time) => Change(player =>
    {
        foreach (var seat in PracticeSeat.All(player.User).Where(static seat => seat.IsTaken))
            seat.Held = seat.Held with { Start = seat.Held.Start - time };
        foreach (var weakness in player.Play.Weakness)
            weakness.Until -= (long)time.TotalSeconds;
        player.User.ZhenQiZhiDatetime -= (int)time.TotalSeconds;
        player.User.VitalityTime -= (int)time.TotalSeconds;
        return null;
    });

    private static void Teach(Player player, DataSkill row, int level)
    {
        var art = row.GetInt(DataSkill.DataHeader.SERIAL);
        if (player.Art(art) is null)
            player.Learn(row);
        var known = player.Art(art)!;
        player.User.Attributes.Apply(SkillLearning.PassiveGain(row, level - known.Level, player.Tables));
        (known.Level, known.Exp) = (level, 0);
        while (Breakthrough.LevelCap(known.Tupo, player.Tables) < level && known.Tupo < row.GetInt(DataSkill.DataHeader.MAXTUPO))
            known.Tupo++;
    }

    private string? Change(Func<Player, string?> change)
    {
        var file = Path.Combine(data, "server", "mofeng.db");
        if (!File.Exists(file))
            return "there is no hero yet";
        var options = new ServerOptions { Data = Path.GetDirectoryName(file)!, Package = content };
        using var world = new GameWorld(options, new Database(file, NullLogger.Instance, options.SpareAge), clock, Random.Shared, NullLogger.Instance);
        world.ReadTables();
        var roles = world.Database.Read(
            "SELECT role.id, account, server FROM role ORDER BY seen DESC, role.id LIMIT 1", row => (Id: row.GetInt64(0), Account: row.GetInt64(1), Server: row.GetInt32(2)));
        if (roles is not [var role])
            return "there is no hero yet";
        var exchange = new Exchange(world, null!);
        var member = new Member(new Caller(exchange), new Server.Accounts.Session(role.Account, "", 0, "", "", role.Server));
        try
        {
            return exchange.Transact(() => change(member.Open(role.Id)));
        }
        catch (Refusal refusal)
        {
            return refusal.Message;
        }
    }
}
