using System.Collections;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>What this machine decides over a role lies in six files, named by the role's id, with their edition and a seal over them.</summary>
public sealed partial class StGame
{
    private const string Tasks = "task", Places = "node", Schools = "school", People = "npc", Unlocks = "unlock", Edition = "edition", Seal = "seal", Owed = "owed";

    private static readonly string[] RoleParts = ["", Tasks, Places, Schools, People, Unlocks];

    /// <summary>What is written together, or not at all.</summary>
    private static readonly string[] RoleFiles = [.. RoleParts, Edition, Seal, Owed];

    /// <summary>What the role's files are written with.</summary>
    public Disk disk = new();

    /// <summary>In the first the map is built, in the second the menu wakes, and then the frame around the map is filled.</summary>
    private const int FramesOfArrival = 3;

    /// <summary>It grows with every save, also when the disk does not take it: the server's copy is the later one then.</summary>
    private int _edition;

    private bool _savesSoon;
    private Task _saving = Task.CompletedTask;

    /// <summary>Writes the files of the role in play.</summary>
    /// <returns>False when the disk has not taken them. The player has been told.</returns>
    public bool Save() => HasTaken(BeginSaving());

    /// <summary>Takes the role as it is now. Its files are written beside the game: a disk may need longer for them than a frame lasts.</summary>
    private Task BeginSaving()
    {
        if (!IsInPlay || Link.IsAmidDeed)
            return Task.CompletedTask;
        Log.Info("OnApplicationPause");
        var id = KeyOf(bp_user.Id);
        return _saving = WriteJson.GetInstance().WriteRole(FilesOf(id), id + Seal,
        [
            (id, new ClientData { User = new() { BpUser = bp_user } }),
            (id + Tasks, new ClientData { Task = new() { BpTask = { bptask.Values } } }),
            (id + Places, new ClientData { Node = new() { BpNode = { listnode.Values } } }),
            (id + Schools, new ClientData { School = new() { BpSchool = { listSchool.Values } } }),
            (id + People, new ClientData { Npc = new() { BpNpc = { listNPC.Values } } }),
            (id + Unlocks, new ClientData { UnlockTool = { ListUnlockData } }),
        ], (id + Edition, ++_edition), (id + Owed, Link.Owed()));
    }

    private bool HasTaken(Task saving)
    {
        try
        {
            saving.GetAwaiter().GetResult();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The role was not saved: {failure.Message}");
            ShowTips("存档无法写入，请检查磁盘空间！");
            return false;
        }
    }

    /// <summary>Writes them once within a few frames, however many ask for it meanwhile: an arrival has enough to do.</summary>
    public void SaveSoon()
    {
        if (_savesSoon)
            return;
        _savesSoon = true;
        StartRoutine(SaveInAMoment());
    }

    private IEnumerator SaveInAMoment()
    {
        for (var frame = 0; frame < FramesOfArrival; frame++)
            yield return null;
        _savesSoon = false;
        yield return SaveBeside();
    }

    /// <summary>Ends when the disk has taken the files, or has not.</summary>
    private IEnumerator SaveBeside()
    {
        var saving = BeginSaving();
        while (!saving.IsCompleted)
            yield return null;
        HasTaken(saving);
    }

    /// <summary>Loads a role from its files.</summary>
    /// <returns>False when one is missing or damaged. Then no role is in memory.</returns>
    public bool JudgeRoleFile(string id)
    {
        ClearClientData();
        (string Part, Action<ClientData> Take)[] files =
            [("", TakeUser), (Tasks, TakeTasks), (Places, TakePlaces), (Schools, TakeSchools), (People, TakePeople), (Unlocks, TakeUnlocks)];
        var step = 1;
        try
        {
            FilesOf(id).Settle();
            if (!ReadJson.GetInstance().IsSound(id + Seal, RoleParts.Select(part => id + part), id + Edition))
                throw new InvalidDataException("The files of the role are not as they were written");
            _edition = ReadJson.GetInstance().ReadEdition(id + Edition);
            while (ReadJson.GetInstance().ReadRolePart(id + files[step - 1].Part) is { } part)
            {
                files[step - 1].Take(part);
                if (step++ == files.Length)
                    return true;
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
        {
            Log.Error(KeyOf(step));
            Log.Info(failure.Message);
        }

        bp_user = new BpUser();
        return false;
    }

    /// <summary>
    /// Whether the server has a later story than the one that was just read from the files: they were put back, or could not be
    /// written for an evening. Then they count for nothing, and the role in memory is empty again.
    /// </summary>
    public bool IsOutdatedBy(ClientData server)
    {
        if (_edition >= server.Version)
            return false;
        Log.Info($"The files hold edition {_edition} of the story, the server {server.Version}");
        ClearClientData();
        bp_user = new BpUser();
        return true;
    }

    /// <summary>Whether the files hold a later story than the server's copy of the same role. Then the role has been read from them.</summary>
    public bool HasLaterFiles(ClientData server)
    {
        if (server.User?.BpUser is not { } role || !JudgeRoleFile(KeyOf(role.Id)))
            return false;
        if (_edition > server.Version && bp_user.Name == role.Name) // another server may have a role with this number
            return true;
        ClearClientData();
        bp_user = new BpUser();
        return false;
    }

    /// <summary>Deletes the files of a role and empties the one in memory.</summary>
    public void delRolefile(string id)
    {
        try
        {
            FilesOf(id).Settle();
            foreach (var part in RoleFiles.Append(Loadouts.Unsent))
                ReadJson.GetInstance().DelateRoleJson(id + part);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error(failure.Message);
        }

        ClearClientData();
        bp_user = new BpUser();
    }

    /// <summary>
    /// Sends the requests again that had no answer when the role was left. Only if the role was read from this machine's files: the
    /// requests belong to changes in those, which a copy from the server does not have.
    /// </summary>
    private void AskForOwed()
    {
        if (tempClientData.Field != SyncDataField.Part)
            return;
        try
        {
            if (WriteJson.PathOf(KeyOf(bp_user.Id) + Owed) is var file && File.Exists(file))
                Link.AskAnew(File.ReadAllBytes(file));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"What the role is owed cannot be read: {failure.Message}");
        }
    }

    /// <summary>The files of a role, after a running save of them is over.</summary>
    private FileSet FilesOf(string id)
    {
        AwaitFiles();
        return new(disk, [.. RoleFiles.Select(part => WriteJson.PathOf(id + part))]);
    }

    /// <summary>Waits until a running save is over, and ignores a failure: whoever began that save reports it.</summary>
    private void AwaitFiles() => Task.WaitAny(_saving);

    private void TakeUser(ClientData role) =>
        SetBpuserData(role.User?.BpUser ?? throw new InvalidDataException("There is no role in the file"));
}
