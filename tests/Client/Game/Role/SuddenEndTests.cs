using Mofeng.Client.Game;
using Mofeng.Client.Resources;

namespace Mofeng.Tests.Client.Game;

/// <summary>The program is killed while it changes the files of a role.</summary>
[Collection(GameCollection.Name)]
public sealed class SuddenEndTests : IDisposable
{
    private const int Id = 7;

    private readonly RoleGame _game = new();

    public SuddenEndTests()
    {
        Game.bptempuser = new BpUser { Id = Id, Name = "阿青" };
        Game.CreatRole();
    }

    private StGame Game => _game.Game;

    [Fact]
    public void At_any_step_the_role_stays_the_old_one_or_becomes_the_new_one()
    {
        var (old, oldGold) = Save(seed: 1);
        var (changed, newGold) = Save(seed: 2);
        Assert.Equal(8, changed.Count);
        Assert.All(changed, file => Assert.NotEqual(old[file.Key], file.Value));

        bool isSaved = false, isNew = false;
        for (var steps = 0; !isSaved; steps++)
        {
            Save(seed: 1);
            Play(seed: 2);
            isSaved = Ends(steps, () => Game.Saving.Now());
            for (var more = 0; !Ends(more, () => Assert.True(Game.JudgeRoleFile($"{Id}"))); more++)
            {
                // The program is also killed at each step of loading the role, until one start gets through.
            }

            isNew |= Files().SequenceEqual(changed);
            Assert.Equal(isNew ? changed : old, Files());
            Assert.Equal(isNew ? newGold : oldGold, Game.bp_user.Gold);
        }

        Assert.True(isNew);
    }

    /// <summary>The role comes from the server, because the player has gone on elsewhere, and is saved over the half-written files.</summary>
    [Fact]
    public void Nothing_of_a_save_that_was_cut_off_gets_into_the_next()
    {
        var isSaved = false;
        for (var steps = 0; !isSaved; steps++)
        {
            var (old, _) = Save(seed: 1);
            Play(seed: 2);
            isSaved = Ends(steps, () => Game.Saving.Now());
            Assert.Equal(old, Save(seed: 1).Files);
        }
    }

    public void Dispose() => _game.Dispose();

    private (SortedDictionary<string, string> Files, int Gold) Save(int seed)
    {
        if (seed == 1)
            Game.CreatRole(); // begins to count the editions of the files anew
        Play(seed);
        Game.Saving.Disk = new LastDisk(int.MaxValue);
        Assert.True(Game.Saving.Now());
        return (Files(), Game.bp_user.Gold);
    }

    /// <summary>Gives the role other values in every field, the same ones for the same seed.</summary>
    private void Play(int seed)
    {
        var chance = new Random(seed);
        Game.IsRoleReady = true;
        RoleRecords.Fill(Game.bp_user, chance, "id");
        foreach (var task in Game.bptask.Values)
            RoleRecords.Fill(task, chance, "id");
        foreach (var place in Game.listnode.Values)
            RoleRecords.Fill(place, chance, "id");
        foreach (var school in Game.listSchool.Values)
            RoleRecords.Fill(school, chance, "id");
        foreach (var function in Game.ListUnlockData)
            RoleRecords.Fill(function, chance, "id");
        for (var id = 1; id <= 50; id++)
            RoleRecords.Fill(Game.listNPC[$"{id}"] = new BpNPC { Id = id }, chance, "id");
    }

    private SortedDictionary<string, string> Files() =>
        new(Directory.GetFiles(_game.Folder).ToDictionary(file => Path.GetFileName(file), file => Convert.ToHexString(File.ReadAllBytes(file))));

    /// <summary>Whether the work is done before the program is killed, after so many steps on the disk.</summary>
    private bool Ends(int steps, Action work)
    {
        try
        {
            Game.Saving.Disk = new LastDisk(steps);
            work();
            return true;
        }
        catch (Killed)
        {
            return false;
        }
    }

    private sealed class Killed : Exception;

    private sealed class LastDisk(int steps) : Disk
    {
        public override void Write(string path, ReadOnlySpan<byte> content)
        {
            Step();
            File.WriteAllBytes(path, content[..(content.Length / 2)]);
            Step();
            File.WriteAllBytes(path, content);
        }

        public override void Move(string from, string to)
        {
            Step();
            base.Move(from, to);
        }

        public override void Delete(string path)
        {
            Step();
            base.Delete(path);
        }

        private void Step()
        {
            if (steps-- == 0)
                throw new Killed();
        }
    }
}
