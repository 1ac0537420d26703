using System.Collections;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// Saves the part of a role that this machine decides: six files, named by the role's id, with a file for their edition and one for the
/// seal over them.
/// </summary>
public sealed partial class StGame
{
    private const string Tasks = "task", Places = "node", Schools = "school", People = "npc", Unlocks = "unlock", Edition = "edition", Seal = "seal", Owed = "owed";

    private static readonly string[] RoleParts = ["", Tasks, Places, Schools, People, Unlocks];

    /// <summary>Files that are written together or not at all.</summary>
    private static readonly string[] RoleFiles = [.. RoleParts, Edition, Seal, Owed];

    /// <summary>Writes the role's files. Tests replace it.</summary>
    public Disk disk = new();

    /// <summary>
    /// In frames: how long a save waits after the hero has arrived somewhere. In the first frame the map is built, in the second the menu
    /// bar is made, and in the third the buttons and lists around the map are filled.
    /// </summary>
    private const int FramesOfArrival = 3;

    /// <summary>Grows by one with each save, also when the disk does not take the files: then the server's copy is the newer one.</summary>
    private int _edition;

    private bool _savesSoon;
    private Task _saving = Task.CompletedTask;

    /// <summary>Writes the files of the role in play, and waits until the disk has them.</summary>
    /// <returns>False when the disk has not taken them. The player has been told.</returns>
    public bool Save() => HasTaken(BeginSaving());

    /// <summary>
    /// Begins to save the role as it is now. The files are written while the game goes on, since a disk may need longer than a frame lasts.
    /// </summary>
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
            Tips.Show("存档无法写入，请检查磁盘空间！");
            return false;
        }
    }

    /// <summary>
    /// Saves within a few frames, and only once if several ask for it. Used when the hero arrives somewhere and the game has much to do.
    /// </summary>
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

    /// <summary>Saves while the game goes on. The routine ends when the files are written, or when that has failed.</summary>
    private IEnumerator SaveBeside()
    {
        var saving = BeginSaving();
        while (!saving.IsCompleted)
            yield return null;
        HasTaken(saving);
    }

    /// <summary>Loads a role from its files.</summary>
    /// <returns>False when a file is missing or damaged. Then no role is in memory.</returns>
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
    /// Whether the server's copy is newer than the files that were just read: someone may have put old files back, or the disk could not
    /// take new ones. Then the files do not count, and the role in memory is empty again.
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

    /// <summary>Whether the role's files are newer than the server's copy. If so, the role has been read from them.</summary>
    public bool HasLaterFiles(ClientData server)
    {
        if (server.User?.BpUser is not { } role || !JudgeRoleFile(KeyOf(role.Id)))
            return false;
        if (_edition > server.Version && bp_user.Name == role.Name) // on another server a different role may have this number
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

    /// <summary>The files of a role. If a save of them is running, this waits until it is over.</summary>
    private FileSet FilesOf(string id)
    {
        AwaitFiles();
        return new(disk, [.. RoleFiles.Select(part => WriteJson.PathOf(id + part))]);
    }

    /// <summary>
    /// Waits until a running save is over. If that save fails, nothing is thrown here: the method that began the save tells the player.
    /// </summary>
    private void AwaitFiles() => Task.WaitAny(_saving);

    private void TakeUser(ClientData role) =>
        SetBpuserData(role.User?.BpUser ?? throw new InvalidDataException("There is no role in the file"));
}
