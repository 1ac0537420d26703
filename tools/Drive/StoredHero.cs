using System.Globalization;
using System.Text.RegularExpressions;

namespace Mofeng.Drive;

/// <summary>
/// Moves the hero on in the story, as if he had been played for hours: the role's own files in the data folder say what he
/// has done. They are read when he is entered the next time.
/// </summary>
internal sealed class StoredHero(string folder)
{
    /// <summary>Marks these of his tasks as done. Answers the reason when that is not possible.</summary>
    public string? Finish(Predicate<int> which) => Change("task", role =>
    {
        foreach (var task in role.Task.BpTask.Where(task => which(task.Id)))
            task.Status = BpTaskStatus.Done;
    });

    /// <summary>Opens these of the game's functions.</summary>
    /// <inheritdoc cref="Finish"/>
    public string? Open(Predicate<int> which) => Change("unlock", role =>
    {
        foreach (var function in role.UnlockTool.Where(function => which(function.Id)))
            function.IsUnlock = true;
    });

    /// <summary>Sets how much a person whom the hero has met likes him, 1 to 10.</summary>
    /// <inheritdoc cref="Finish"/>
    public string? Befriend(int person, int level)
    {
        var isKnown = false;
        return Change("npc", role =>
        {
            foreach (var friend in role.Npc.BpNpc.Where(one => one.CfgId == person))
                (friend.HaoganLV, isKnown) = (level, true);
        }) ?? (isKnown ? null : $"he has not met {person} yet");
    }

    /// <summary>Puts him on a cell of a map, by the map's number. That of its place stands before it.</summary>
    /// <inheritdoc cref="Finish"/>
    public string? Stand(string map, (int X, int Y) cell) => Change("", role =>
    {
        var user = role.User.BpUser;
        (user.CurrentMapName, user.Guanka, user.LastGuanqia) = (map, int.Parse(map[..^1], CultureInfo.InvariantCulture), 0);
        (user.CurrentContentX, user.CurrentContentY) = cell;
    });

    private string? Change(string part, Action<ClientData> change)
    {
        var roles = new DirectoryInfo(Path.Combine(folder, "Json"));
        var file = roles.Exists ? roles.EnumerateFiles().Where(file => Regex.IsMatch(file.Name, $"^[0-9]+{part}$")).MaxBy(file => file.LastWriteTimeUtc) : null;
        if (file is null)
            return "there is no hero yet";
        var message = Wire.Read<C2GS>(File.ReadAllBytes(file.FullName));
        change(message.ClientData);
        File.WriteAllBytes(file.FullName, Wire.Write(message));
        // The seal belongs to the unchanged files. Without a seal the game takes the files as they are.
        File.Delete(file.FullName[..^part.Length] + "seal");
        return null;
    }
}
