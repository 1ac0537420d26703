/*
 * These tests put a role with id 7 straight into the game, without a server, save it through
 * Saving and look at the files in the game's folder. Each part has its own file, named by the id
 * and an ending. Saving needs a role that is ready, so the tests set IsRoleReady or let CreatRole
 * build the role before they call Now. JudgeRoleFile is the way back: it checks the files and
 * loads the role from them.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;

namespace Mofeng.Tests.Client.Game;

/// <summary>The format of a role's files. It must not change: players bring files from older versions.</summary>
[Collection(GameCollection.Name)]
public sealed class RoleFileTests : IDisposable
{
    /// <summary>
    /// The tables are replaced by two tiny ones. The grid test depends on the second row being one
    /// cell shorter than the first.
    /// </summary>
    private readonly RoleGame _game = new(("Map_20011.csv", "head,c1,c2\nr1,1111,0000\nr2,1010"), ("Map.csv", "SERIAL"));

    private StGame Game => _game.Game;

    [Theory]
    [InlineData("task", "32021200")]
    [InlineData("npc", "32024200")]
    [InlineData("node", "32022A00")]
    [InlineData("school", "32024A00")]
    [InlineData("unlock", "3207920104" + "08051001")]
    [InlineData("", "320B3A090A0708071203E998BF")]
    public void A_file_holds_one_part_of_the_upload(string part, string bytes)
    {
        Game.bp_user = new BpUser { Id = 7, Name = "阿" };
        Game.ListUnlockData.Add(new UnlockTool { Id = 5, IsUnlock = true });
        Game.IsRoleReady = true;
        Assert.True(Game.Saving.Now());
        // Compares every byte, so a changed field number or order in the schema shows here as
        // well.
        Assert.Equal(bytes, Convert.ToHexString(File.ReadAllBytes(Path.Combine(_game.Folder, "7" + part))));
        Assert.Equal(8, Directory.GetFiles(_game.Folder).Length);
    }

    [Fact]
    public void A_disk_that_takes_nothing_leaves_the_old_files()
    {
        Game.bp_user = new BpUser { Id = 7, Name = "阿" };
        Game.IsRoleReady = true;
        Game.Saving.Now();
        var old = File.ReadAllBytes(Path.Combine(_game.Folder, "7"));
        // A folder that is not empty stands where the new school file has to be written first, so
        // that one write fails. The user's file must then stay old too, although its coins have
        // changed.
        Directory.CreateDirectory(Path.Combine(_game.Folder, "7school.new", "in the way"));
        Game.bp_user.Coin = 5;
        Game.listSchool.Add("1", new BpSchool { Id = 1 });
        Assert.False(Game.Saving.Now());
        Assert.Equal(old, File.ReadAllBytes(Path.Combine(_game.Folder, "7")));
    }

    [Fact]
    public void A_slow_disk_holds_up_whoever_reads_the_role_and_nobody_else()
    {
        // The disk is swapped only after a first save with 5 coins, so an old but valid role lies
        // there. Reading 5 would mean that loading had not waited.
        var disk = new SlowDisk();
        Game.bp_user = new BpUser { Id = 7, Name = "阿", Coin = 5 };
        Game.IsRoleReady = true;
        Assert.True(Game.Saving.Now());
        Game.Saving.Disk = disk;
        Game.bp_user.Coin = 300;
        Game.Saving.Soon();
        _game.Pass(seconds: 1);
        Assert.True(SpinWait.SpinUntil(() => disk.IsAtWork, SlowDisk.Patience));

        // Lets the write go on after 50 milliseconds, while JudgeRoleFile is already waiting for
        // it.
        using var _ = new Timer(_ => disk.Rest.Set(), null, dueTime: 50, period: Timeout.Infinite);
        Assert.True(Game.JudgeRoleFile("7"));
        Assert.Equal(300, Game.bp_user.Coin);
    }

    [Fact]
    public void One_changed_bit_in_any_file_is_noticed()
    {
        Game.bptempuser = new BpUser { Id = 7, Name = "阿", Coin = 300 };
        Game.CreatRole();
        Assert.True(Game.Saving.Now());
        Assert.True(Game.JudgeRoleFile("7"));
        foreach (var file in Directory.GetFiles(_game.Folder))
        {
            var sound = File.ReadAllBytes(file);
            // Tries at most seven places in each file: with 20 bytes the step is 1 + 2 = 3, which
            // gives 0, 3, 6 and so on up to 18.
            for (var place = 0; place < sound.Length; place += 1 + sound.Length / 7)
            {
                var spoilt = sound.ToArray();
                spoilt[place] ^= 1;
                File.WriteAllBytes(file, spoilt);
                Assert.False(Game.JudgeRoleFile("7"), $"{file} at {place}");
            }
            // Mended before the next file is spoilt, so that each refusal has a single cause.
            File.WriteAllBytes(file, sound);
        }

        // Older versions write no edition into the files, and the oldest no seal either.
        File.Delete(Path.Combine(_game.Folder, "7seal"));
        Assert.True(Game.JudgeRoleFile("7"));
        Assert.Equal(300, Game.bp_user.Coin);
    }

    [Fact]
    public void A_deleted_role_leaves_nothing()
    {
        Game.bp_user = new BpUser { Id = 7, Name = "阿" };
        Game.IsRoleReady = true;
        Game.Saving.Now();
        Game.delRolefile("7");
        Assert.Empty(Directory.GetFiles(_game.Folder));
        // Deleting also clears the role in memory, or the next save could bring the files back.
        Assert.Equal(0, Game.bp_user.Id);
    }

    [Fact]
    public void A_grid_is_read_from_its_lowest_row_upwards()
    {
        var map = new BpMap { Id = 20011 };
        Game.listnode.Add("2001", new BpNode { Maps = { map } });
        Game.LoadGridData();
        var grid = Game.GetMap("20011")!;
        // Rows count from the bottom, so r1 is row 2 and r2 is row 1. The cell missing in r2 gets
        // no entry, while 0000 in r1 gets one without any way out.
        Assert.Equal([(1, 2), (2, 2), (1, 1)], grid.Keys);
        Assert.Equal((new GridCross(true, true, true, true), default, new GridCross(true, false, true, false)), (grid[(1, 2)].cross, grid[(2, 2)].cross, grid[(1, 1)].cross));
        Assert.Equal((1, 2), (map.Width, map.Height));
    }

    public void Dispose() => _game.Dispose();

    private sealed class SlowDisk : Disk
    {
        public const int Patience = 60_000;

        /// <summary>
        /// Once set it stays set, so later writes pass without waiting.
        /// </summary>
        public ManualResetEventSlim Rest { get; } = new();

        public bool IsAtWork { get; private set; }

        public override void Write(string path, ReadOnlySpan<byte> content)
        {
            IsAtWork = true;
            Rest.Wait(Patience);
            IsAtWork = false;
            base.Write(path, content);
        }
    }
}
