/*
 * Prepares the database for the load test and returns what each client needs to log in and send
 * its requests. Make runs a GameServer inside this process only to reach its world, then fills one
 * account after another, each in its own transaction. Program starts the measured server on the
 * same data folder afterwards, so the sessions and roles made here are the ones it finds there.
 */
using Mofeng.Rules.Tables;
using Mofeng.Server;
using Mofeng.Server.Accounts;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Benchmarks.Server;

/// <summary>
/// Login and Secret come from the session and let LoadedClient reconnect without a new login. Pill
/// is the table number of the item in the first slot of the bag.
/// </summary>
internal sealed record Player(string Login, string Secret, BpUser Role, C2GS Upload, int Pill);

/// <summary>Makes roles that have been everywhere in the game and carry a full bag.</summary>
internal static class LongPlayed
{
    private const int BagSize = 200;

    public static async Task<List<Player>> Make(string data, string tables, int count)
    {
        await using var server = new GameServer(new() { Data = data, Tables = tables, Tcp = 0, Http = 0 });
        var world = server.World;
        // ToList makes all players here, while the server still runs; a lazy sequence would touch
        // the world only after it was disposed.
        return Enumerable.Range(1, count).Select(number => Make(world, number)).ToList();
    }

    private static Player Make(GameWorld world, int number)
    {
        var (database, tables) = (world.Database, world.Tables);
        var account = AccountList.FindOrAdd(database, $"player{number}", 1);
        var exchange = new Exchange(world, null!);
        return exchange.Transact(() =>
        {
            // The session is for server 1, the same one that LoadedClient names in its login.
            var session = Session.Start(database, account, $"player{number}", 1, server: 1);
            var member = new Member(new Caller(exchange), session);
            Creation.Create(member, new() { Name = $"侠{number}", Sta = 10, Mus = 10, Com = 10, Luc = 10 });
            // The role is there only once Creation.Create has run, so this cannot move up.
            var role = exchange.Opened[0];

            var pill = tables.data_item.Values.First(IsPill).GetInt(DataItem.DataHeader.SERIAL);
            role.User.Bagcount = role.User.MaxBag = BagSize;
            // Each request to use an item takes one pill, so this stack outlasts the default test
            // of a million requests.
            role.Bag.Add(new BpBagData { Id = pill, NumBag = 100_000_000, GridIndex = 1 });
            // The pill has slot 1, so the pieces get slots 2 to 200: index 0 becomes 2 and index
            // 198 becomes 200. Take also stops the lazy SelectMany, and no pieces are made for the
            // rows after that.
            role.Bag.AddRange(tables.data_equipment.Values.SelectMany(row => Parcel.Make(role, row.GetInt(DataEquipment.DataHeader.SERIAL), 9))
                .Take(BagSize - 1)
                .Select((piece, index) => new BpBagData { Id = piece.Id, NumBag = 1, Onlyid = piece.Onlyid, Randomatt = { piece.Randomatt }, GridIndex = index + 2 }));
            // Without this, skills from the creation of the role could stand in the list twice.
            role.Skills.Clear();
            role.Skills.AddRange(tables.data_skill.Values.Select(row => new BpSkill { Serial = row.GetInt(DataSkill.DataHeader.SERIAL), Level = 40, Exp = 900, Tupo = 3 }));
            return new Player(session.Login, session.Secret, role.User.Clone(), Upload(role.User, tables), pill);
        });
    }

    /// <summary>Whether the hero can use this item at once to raise an attribute for good.</summary>
    private static bool IsPill(DataItem row) =>
        row.GetInt(DataItem.DataHeader.kind) == 1 && row.GetData(DataItem.DataHeader.EFFECT) is var effect
        && (effect.StartsWith("21|", StringComparison.Ordinal) || effect.StartsWith("30|", StringComparison.Ordinal));

    /// <summary>
    /// Builds the saved game that a client uploads, with an entry for each task, node and unlock in
    /// the tables and for up to 400 persons. The keys of these tables must be whole numbers, or
    /// int.Parse throws. The whole request has to stay within 65,535 bytes, as LoadedClient.Frame
    /// has only two bytes for its length.
    /// </summary>
    private static C2GS Upload(BpUser user, GameTables tables) => new()
    {
        ClientData = new()
        {
            User = new() { BpUser = user },
            Task = new()
            {
                BpTask =
                {
                    tables.data_task.Keys.Select(id => new BpTask
                    {
                        Id = int.Parse(id), Type = BpTaskType.Zhuxian, Status = BpTaskStatus.Done, Ctime = "2027-01-01 12:00:00", Nodeid = 2001,
                    }),
                },
            },
            Node = new() { BpNode = { tables.data_node.Keys.Select(id => new BpNode { Id = int.Parse(id), Maps = { new BpMap { Id = 20011, Width = 60, Height = 40 } } }) } },
            Npc = new()
            {
                BpNpc =
                {
                    tables.data_npc.Keys.Take(400).Select(id => new BpNPC
                    {
                        Id = int.Parse(id), CfgId = int.Parse(id), MapEventID = id, Haogan = 50, HaoganLV = 4, X = 10, Y = 20, Interacted = true,
                    }),
                },
            },
            UnlockTool = { tables.data_Unlock.Keys.Select(id => new UnlockTool { Id = int.Parse(id), IsUnlock = true }) },
        },
    };
}
