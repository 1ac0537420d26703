using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;
using Mofeng.Server.Store;

namespace Mofeng.Tests.Server;

/// <summary>A disk or memory can change single bits. Players whose data is not hit must be able to play on.</summary>
public class DamagedDatabaseTests
{
    private static readonly string[] Heroes = ["阿青", "阿红", "阿白", "阿黑"];

    /// <summary>How many bits are changed, one at a time. Set the variable for a longer run.</summary>
    private static readonly int Bits = int.TryParse(Environment.GetEnvironmentVariable("MOFENG_SPOILT_BITS"), out var bits) ? bits : 40;

    private static readonly TimeSpan SpareAge = TimeSpan.FromHours(1);

    [Fact]
    public async Task A_wrong_bit_anywhere_costs_nobody_his_login_or_his_hero()
    {
        using var folder = await Folder.Make();
        var random = new Random(5);
        for (var trial = 0; trial < Bits; trial++)
        {
            folder.Restore();
            var bit = Folder.Spoil(folder.Database, random);
            Assert.True(folder.Reopen().SequenceEqual(folder.Content), $"bit {bit} was missed");
        }
    }

    /// <summary>Otherwise the game would start, and then refuse each login with a wrong reason.</summary>
    [Fact]
    public async Task A_write_protected_database_is_named_and_left_alone()
    {
        using var folder = await Folder.Make();
        File.SetAttributes(folder.Database, FileAttributes.ReadOnly);
        using (new WithoutOverride())
            Assert.Contains(folder.Database, Assert.Throws<IOException>(() => new Database(folder.Database, NullLogger.Instance, SpareAge)).Message);
        File.SetAttributes(folder.Database, FileAttributes.Normal);
        Assert.Equal(folder.Content, folder.Reopen());
    }

    [Fact]
    public async Task With_a_wrong_bit_in_each_file_whoever_is_sound_in_one_plays_on()
    {
        using var folder = await Folder.Make();
        var random = new Random(6);
        for (var trial = 0; trial < Bits; trial++)
        {
            folder.Restore();
            var bits = (Folder.Spoil(folder.Database, random), Folder.Spoil(folder.Spare, random));

            // Two changed bits can hit the same data in both files. Then it is lost, but no more than one account, one hero or one of his
            // records.
            var left = folder.Reopen();
            Assert.True(folder.Content.Except(left).Select(thing => thing.Owner).Distinct().Count() <= 1, $"bits {bits} cost too much");
            AssertLossIsTold(folder, left, $"bits {bits}");
        }
    }

    /// <summary>A player whose hero is lost must not read that everything was repaired.</summary>
    [Theory]
    [InlineData("UPDATE record SET data = x'00' WHERE kind = 'user' AND role = (SELECT id FROM role WHERE name = '阿红')", true)]
    [InlineData("UPDATE role SET name = '阿' WHERE name = '阿红'", true)]
    [InlineData("UPDATE account SET name = '阿' WHERE id = 1", true)]
    [InlineData("UPDATE record SET data = x'00' WHERE kind <> 'user'", false)]
    public async Task A_hero_whom_neither_file_holds_is_told_of(string damage, bool isLost)
    {
        using var folder = await Folder.Make();
        foreach (var isThere in (bool[])[true, false])
        {
            folder.Restore();
            if (isThere)
                Folder.Change(folder.Database, damage);
            else
                File.Delete(folder.Database);
            Folder.Change(folder.Spare, damage);
            Assert.Equal(isLost, AssertLossIsTold(folder, folder.Reopen(), damage));
        }
    }

    private static bool AssertLossIsTold(Folder folder, List<(string Owner, string What)> left, string damage)
    {
        var isLost = Heroes.Any(hero => !left.Exists(thing => thing.Owner == hero && thing.What.StartsWith("user", StringComparison.Ordinal)));
        Assert.True(isLost == folder.Notice?.Contains("没能救回") is true, $"{damage}: {folder.Notice}");
        return isLost;
    }

    [Theory]
    [InlineData(Schema.Version + 1)]
    [InlineData(99)]
    public async Task The_database_of_a_newer_game_is_left_alone(int version)
    {
        using var folder = await Folder.Make();
        Folder.Change(folder.Database, $"PRAGMA user_version = {version}; PRAGMA application_id = {version}");

        var before = folder.Files();
        Assert.Contains("请用新版本打开", Assert.Throws<IOException>(folder.Reopen).Message);
        Assert.Equal(before, folder.Files());
    }

    /// <summary>For each version a digest of its tables. Never change old lines: players have such files.</summary>
    private static readonly Dictionary<int, string> Versions = new()
    {
        [3] = "DDDA7C9C8B5F93CC",
    };

    /// <summary>A hero of each version is kept beside the tests, as its own server has written him. Whoever plays today must find him.</summary>
    [Fact]
    public async Task Heroes_of_every_version_can_still_be_played()
    {
        const string Account = "keeper1", Hero = "阿青";
        const int Coin = 4321;
        foreach (var version in Versions.Keys)
        {
            var kept = Path.Combine(GameContent.Repository, "tests", "Server", "Saves", $"version-{version}.db");
            await using var server = await RunningServer.Start();
            if (!File.Exists(kept))
            {
                using (var player = await server.Connect())
                {
                    await player.Register(Account);
                    await player.CreateRole(Hero);
                    server.Change(player, hero => hero.User.Coin = Coin);
                }
                await server.Restart(() => File.Copy(Path.Combine(server.Data, "mofeng.db.spare"), kept));
                Assert.Fail($"No hero of version {version} was kept, so this run has made {kept}. Commit it together with the new tables.");
            }

            await server.Restart(() =>
            {
                foreach (var file in Directory.GetFiles(server.Data, "mofeng.db*"))
                    File.Delete(file);
                File.Copy(kept, Path.Combine(server.Data, "mofeng.db"));
            });
            using var client = await server.Connect();
            var login = await client.LogIn(Account);
            Assert.Equal("", login.Reason);
            var role = await client.Enter(Assert.Single(login.LoginRoleInfo).Uid);
            Assert.Equal((Hero, Coin), (role.User.BpUser.Name, role.User.BpUser.Coin));
            Assert.NotEmpty(role.Skill.BpSkill);
        }
    }

    [Fact]
    public async Task Who_leaves_before_he_logs_in_is_told_of_the_damage_at_the_next_start()
    {
        await using var server = await RunningServer.Start();
        (await server.Play("阿青")).Dispose();
        await server.Restart(() => File.Delete(Path.Combine(server.Data, "mofeng.db")));
        await server.Restart(static () => { });
        Assert.Contains("已经从备份取回", await Told());
        await server.Restart(static () => { });
        Assert.Equal("", await Told());

        async Task<string> Told()
        {
            using var client = await server.Connect();
            return (await client.LogIn(RunningServer.AccountOf("阿青"))).Reason;
        }
    }

    /// <summary>The first start after an update seals all rows anew: what is wrong by then would count as right for ever.</summary>
    [Fact]
    public void A_wrong_letter_in_the_file_of_any_version_is_seen()
    {
        foreach (var kept in Directory.GetFiles(Path.Combine(GameContent.Repository, "tests", "Server", "Saves")))
        {
            using var folder = new Folder();
            foreach (var file in (string[])[folder.Database, folder.Spare])
                File.Copy(kept, file);
            Folder.Change(folder.Database, "UPDATE role SET name = '阿红'");

            using var database = new Database(folder.Database, NullLogger.Instance, SpareAge);
            Assert.Contains("已经修好", database.Notice);
            Assert.Equal(["阿青"], database.Read("SELECT name FROM role", row => row.GetString(0)));
        }
    }

    /// <summary>
    /// The server takes a file of its own version that has other tables for a damaged one. Every player would lose his heroes at the next
    /// start.
    /// </summary>
    [Fact]
    public void Tables_change_only_together_with_their_version()
    {
        using var fresh = new SqliteConnection("Data Source=:memory:");
        fresh.Open();
        Schema.Create(fresh);
        using var command = fresh.CreateCommand();
        command.CommandText = "SELECT group_concat(sql, ';') FROM sqlite_master";
        var digest = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes((string)command.ExecuteScalar()!)))[..16];

        var isKnown = Versions.TryGetValue(Schema.Version, out var known);
        Assert.True(known == digest, isKnown
            ? $"The tables have changed and Schema.Version is still {Schema.Version}: raise it. Only as long as no player has a file of this version may its line become \"{digest}\"."
            : $"The first game with version {Schema.Version} adds the line [{Schema.Version}] = \"{digest}\".");
        Assert.True(Versions.Values.Distinct().Count() == Versions.Count, "Schema.Version was raised, but its tables are those of an older one.");
    }

    [Fact]
    public async Task A_wrong_bit_in_its_version_makes_no_database_that_of_a_newer_game()
    {
        using var folder = await Folder.Make();
        for (var bit = 0; bit < 32; bit++)
        {
            folder.Restore();
            var bytes = File.ReadAllBytes(folder.Database);
            bytes[60 + bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(folder.Database, bytes);
            Assert.Equal(folder.Content, folder.Reopen());
        }
    }

    /// <summary>The first versions of the game sealed only the content of records.</summary>
    [Fact]
    public async Task The_database_of_an_older_game_is_taken_over_whole_and_without_a_word()
    {
        using var folder = await Folder.Make();
        Folder.Change(
            folder.Database,
            """
            ALTER TABLE account DROP COLUMN digest;
            ALTER TABLE role DROP COLUMN digest;
            ALTER TABLE orders DROP COLUMN digest;
            CREATE TABLE old (name TEXT PRIMARY KEY, last INTEGER NOT NULL) WITHOUT ROWID;
            INSERT INTO old SELECT name, last FROM counter;
            DROP TABLE counter;
            ALTER TABLE old RENAME TO counter;
            UPDATE record SET digest = digest_of(data);
            PRAGMA user_version = 1
            """);

        Assert.Equal(folder.Content, folder.Reopen());
        Assert.Null(folder.Notice);
        Assert.Equal(["mofeng.db", "mofeng.db.spare"], Directory.GetFiles(folder.Path).Select(Path.GetFileName).Order());
    }

    /// <summary>
    /// Somebody adds a column that must not be empty: no row of an older file has it. Here the older file lacks a column that today's game
    /// demands, which is the same. Without this refusal all heroes would be left out, and then the spare would lose them, too.
    /// </summary>
    [Theory]
    [InlineData("account", "channel")]
    [InlineData("role", "device")]
    [InlineData("record", "data")]
    [InlineData("counter", "last")]
    [InlineData("orders", "state")]
    public async Task What_an_older_database_cannot_give_stops_the_start_and_changes_nothing(string table, string column)
    {
        using var folder = await Folder.Make();
        var forget = string.Concat(Schema.Tables.Select(one => $"UPDATE {one} SET digest = NULL;"));
        Folder.Change(
            folder.Database,
            $"""
            INSERT INTO orders VALUES ('1', 't', 1, 1, 1, 1, NULL);
            {forget}
            ALTER TABLE {table} DROP COLUMN {column};
            PRAGMA user_version = 2;
            PRAGMA application_id = 2;
            """);
        var before = folder.Files();
        const string Damage = "PRAGMA writable_schema = ON; DELETE FROM sqlite_master WHERE name = 'role_of_account'";
        foreach (var change in (string[])["", Damage, $"ALTER TABLE {table} ADD COLUMN {column}"]) // at last it is there, and empty
        {
            if (change.Length > 0)
            {
                Folder.Change(folder.Database, change);
                before = folder.Files();
            }
            Assert.Contains($"{table}.{column}", Assert.Throws<IOException>(folder.Reopen).Message);
            Assert.Equal(before, folder.Files());
        }
    }

    [Fact]
    public async Task What_was_put_aside_is_never_lost_to_the_next_damage()
    {
        using var folder = await Folder.Make();
        var rubbish = new string('~', 9000); // if this were read as a number, the version would be higher than any other
        foreach (var text in (string[])["first", rubbish])
        {
            File.WriteAllText(folder.Database, text);
            folder.Reopen();
        }

        Assert.Contains("已经修好", folder.Notice);
        Assert.Equal("first", File.ReadAllText(folder.Database + ".damaged"));
        Assert.Equal(rubbish, File.ReadAllText(folder.Database + ".damaged-2"));
    }

    /// <summary>Of two pieces with one number the bag holds only one, and of two such letters only one can be opened.</summary>
    [Fact]
    public async Task After_a_repair_no_number_is_given_a_second_time()
    {
        using var folder = await Folder.Make();
        var given = Next(begunYesterday: true);
        File.Delete(folder.Spare);
        Folder.Change(folder.Database, "UPDATE counter SET last = 1");
        var next = Next();

        Assert.True(next.Piece > given.Piece && next.Mail > given.Mail, $"{given}, then {next}");

        (long Piece, long Mail) Next(bool begunYesterday = false)
        {
            using var database = new Database(folder.Database, NullLogger.Instance, SpareAge);
            if (begunYesterday) // a new database leaps, too, so numbers that its leap has given would prove nothing
                database.Execute("UPDATE counter SET last = unixepoch('now', '-1 day') - unixepoch('2020-01-01') + iif(name = 'piece', 1000000000, 0)");
            return (Counters.NextPiece(database), Counters.NextMail(database));
        }
    }

    /// <summary>A database and its spare, as a server leaves them, and a list of what is in them.</summary>
    private sealed class Folder : IDisposable
    {
        private readonly string _origin = Directory.CreateTempSubdirectory("mofeng-damage-").FullName;

        public string Path { get; } = Directory.CreateTempSubdirectory("mofeng-damage-").FullName;
        public string Database => System.IO.Path.Combine(Path, "mofeng.db");
        public string Spare => Database + ".spare";
        public List<(string Owner, string What)> Content { get; private set; } = [];

        /// <summary>What the player reads after the last start.</summary>
        public string? Notice { get; private set; }

        public static async Task<Folder> Make()
        {
            var folder = new Folder();
            await using (var server = await RunningServer.Start())
            {
                foreach (var hero in Heroes)
                    (await server.Play(hero)).Dispose();
                await server.Restart(() =>
                {
                    foreach (var name in (string[])["mofeng.db", "mofeng.db.spare"])
                        File.Copy(System.IO.Path.Combine(server.Data, name), System.IO.Path.Combine(folder._origin, name));
                });
            }

            folder.Restore();
            folder.Content = folder.Reopen();
            Assert.Equal(Heroes.Length, folder.Content.Count(thing => thing.What == "account"));
            folder.Restore();
            return folder;
        }

        public List<(string Name, string Content)> Files() =>
            [.. Directory.GetFiles(Path).Order().Select(file => (file, Convert.ToHexString(File.ReadAllBytes(file))))];

        public void Restore()
        {
            foreach (var file in Directory.GetFiles(Path))
                File.Delete(file);
            foreach (var file in Directory.GetFiles(_origin))
                File.Copy(file, System.IO.Path.Combine(Path, System.IO.Path.GetFileName(file)));
        }

        public static void Change(string file, string sql)
        {
            using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
            connection.Open();
            connection.CreateFunction("digest_of", (byte[] data) => BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(data)));
            using var command = connection.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
        }

        /// <summary>Changes one bit at a place that holds data.</summary>
        public static long Spoil(string file, Random random)
        {
            var bytes = File.ReadAllBytes(file);
            int at;
            do
                at = random.Next(bytes.Length);
            while (bytes[at] == 0);
            var bit = random.Next(8);
            bytes[at] ^= (byte)(1 << bit);
            File.WriteAllBytes(file, bytes);
            return at * 8L + bit;
        }

        /// <summary>Starts the store with the files as they are, and finds accounts and heroes by their names, like a login does.</summary>
        public List<(string Owner, string What)> Reopen()
        {
            using var database = new Database(Database, NullLogger.Instance, SpareAge);
            Notice = database.Notice;
            var found = new List<(string, string)>();
            foreach (var hero in Heroes)
            {
                var account = database.Read("SELECT id, password FROM account WHERE name = $1", row => (Id: row.GetInt64(0), Password: row.GetString(1)), RunningServer.AccountOf(hero));
                if (account is not [var (id, password)])
                    continue;
                found.Add((hero, "account"));
                found.Add((hero, password));
                found.AddRange(database.Read(
                    "SELECT kind, hex(data) FROM role JOIN record ON record.role = role.id WHERE account = $1 AND server = 1 AND name = $2 ORDER BY kind",
                    row => (hero, row.GetString(0) + row.GetString(1)), id, hero));
            }
            return found;
        }

        public void Dispose()
        {
            Directory.Delete(_origin, recursive: true);
            Directory.Delete(Path, recursive: true);
        }
    }
}
