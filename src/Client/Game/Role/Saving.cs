using System.Collections;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// Saves the hero: whenever he has done something that the server hears of, soon after he has arrived somewhere or a task has moved on,
/// every ten minutes, when the player looks away from the window, and when he leaves the role or the game.
/// </summary>
public sealed partial class Saving : Room
{
    /// <summary>
    /// In frames: how long a save waits after the hero has arrived somewhere. In the first frame the map is built, in the second the menu
    /// bar is made, and in the third the buttons and lists around the map are filled.
    /// </summary>
    private const int FramesOfArrival = 3;

    /// <summary>How long the closing window waits for the last answers of the server.</summary>
    private static readonly TimeSpan LastWords = TimeSpan.FromSeconds(1);

    private bool _isSoon;
    private Task _running = Task.CompletedTask;

    /// <summary>Writes the role's files. Tests replace it.</summary>
    public Disk Disk { get; set; } = new();

    /// <summary>Grows by one with each save, also when the disk does not take the files: then the server's copy is the newer one.</summary>
    internal int Edition { get; set; }

    /// <summary>The role in memory is complete. While it is loaded, it must be neither saved nor sent to the server.</summary>
    private static bool IsInPlay => Game.IsRoleReady && Hero.Id != 0 && Hero.Name.Length > 0;

    /// <summary>Writes the files of the role in play, and waits until the disk has them.</summary>
    /// <returns>False when the disk has not taken them. The player has been told.</returns>
    public bool Now() => HasTaken(Begin());

    /// <summary>
    /// Saves within a few frames, and only once if several ask for it. Used when the hero arrives somewhere and the game has much to do.
    /// </summary>
    public void Soon()
    {
        if (_isSoon)
            return;
        _isSoon = true;
        StartRoutine(InAMoment());
    }

    /// <summary>Saves while the game goes on. The routine ends when the files are written, or when that has failed.</summary>
    internal IEnumerator Beside()
    {
        var saving = Begin();
        while (!saving.IsCompleted)
            yield return null;
        HasTaken(saving);
    }

    /// <summary>Saves the account, too. Called when the player leaves a role, and when the program may end soon.</summary>
    internal void Everything()
    {
        if (Hero.Name.Length == 0)
            return;
        Game.SaveAccount();
        Now();
        Game.Loadouts.Send();
    }

    /// <summary>The window is closing: saves the role, and sends the server a copy in case the files get damaged.</summary>
    internal void Finish()
    {
        Everything();
        if (!IsInPlay || !Link.IsConnected)
            return;
        SendCopy();
        Link.AwaitAnswers(LastWords);
    }

    /// <summary>
    /// Sends the requests again that had no answer when the role was left. Only if the role was read from this machine's files: the
    /// requests belong to changes in those, which a copy from the server does not have.
    /// </summary>
    internal void AskForOwed()
    {
        if (Game.tempClientData.Field != SyncDataField.Part)
            return;
        try
        {
            if (WriteJson.PathOf(KeyOf(Hero.Id) + RoleFiles.Owed) is var file && File.Exists(file))
                Link.AskAnew(File.ReadAllBytes(file));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"What the role is owed cannot be read: {failure.Message}");
        }
    }

    /// <summary>The files of a role. If a save of them is running, this waits until it is over.</summary>
    internal FileSet FilesOf(string id)
    {
        AwaitFiles();
        return new(Disk, [.. RoleFiles.All.Select(part => WriteJson.PathOf(id + part))]);
    }

    protected override void Paused(bool paused) => Everything();

    protected override void FocusChanged(bool focused)
    {
        if (!focused)
            Everything();
    }

    protected override void Destroyed() => AwaitFiles();

    /// <summary>
    /// Begins to save the role as it is now. The files are written while the game goes on, since a disk may need longer than a frame lasts.
    /// </summary>
    private Task Begin()
    {
        if (!IsInPlay || Link.IsAmidDeed)
            return Task.CompletedTask;
        Log.Info("OnApplicationPause");
        var id = KeyOf(Hero.Id);
        return _running = WriteJson.GetInstance().WriteRole(FilesOf(id), id + RoleFiles.Seal,
        [
            (id, new ClientData { User = new() { BpUser = Hero } }),
            (id + RoleFiles.Tasks, new ClientData { Task = new() { BpTask = { Game.bptask.Values } } }),
            (id + RoleFiles.Places, new ClientData { Node = new() { BpNode = { Game.listnode.Values } } }),
            (id + RoleFiles.Schools, new ClientData { School = new() { BpSchool = { Game.listSchool.Values } } }),
            (id + RoleFiles.People, new ClientData { Npc = new() { BpNpc = { Game.listNPC.Values } } }),
            (id + RoleFiles.Unlocks, new ClientData { UnlockTool = { Game.ListUnlockData } }),
        ], (id + RoleFiles.Edition, ++Edition), (id + RoleFiles.Owed, Link.Owed()));
    }

    private static bool HasTaken(Task saving)
    {
        try
        {
            saving.GetAwaiter().GetResult();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The role was not saved: {failure.Message}");
            Tell("存档无法写入，请检查磁盘空间！");
            return false;
        }
    }

    private IEnumerator InAMoment()
    {
        for (var frame = 0; frame < FramesOfArrival; frame++)
            yield return null;
        _isSoon = false;
        yield return Beside();
    }

    /// <summary>
    /// Waits until a running save is over. If that save fails, nothing is thrown here: the method that began the save tells the player.
    /// </summary>
    private void AwaitFiles() => Task.WaitAny(_running);
}
