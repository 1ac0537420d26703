using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>Reads a role from the files that <see cref="Saving"/> has written, and deletes them.</summary>
public sealed partial class StGame
{
    /// <summary>Loads a role from its files.</summary>
    /// <returns>False when a file is missing or damaged. Then no role is in memory.</returns>
    public bool JudgeRoleFile(string id)
    {
        ClearClientData();
        (string Part, Action<ClientData> Take)[] files =
        [
            ("", TakeUser), (RoleFiles.Tasks, TakeTasks), (RoleFiles.Places, TakePlaces),
            (RoleFiles.Schools, TakeSchools), (RoleFiles.People, TakePeople), (RoleFiles.Unlocks, TakeUnlocks),
        ];
        var step = 1;
        try
        {
            Saving.FilesOf(id).Settle();
            if (!ReadJson.GetInstance().IsSound(id + RoleFiles.Seal, RoleFiles.Story.Select(part => id + part), id + RoleFiles.Edition))
                throw new InvalidDataException("The files of the role are not as they were written");
            Saving.Edition = ReadJson.GetInstance().ReadEdition(id + RoleFiles.Edition);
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
        if (Saving.Edition >= server.Version)
            return false;
        Log.Info($"The files hold edition {Saving.Edition} of the story, the server {server.Version}");
        ClearClientData();
        bp_user = new BpUser();
        return true;
    }

    /// <summary>Whether the role's files are newer than the server's copy. If so, the role has been read from them.</summary>
    public bool HasLaterFiles(ClientData server)
    {
        if (server.User?.BpUser is not { } role || !JudgeRoleFile(KeyOf(role.Id)))
            return false;
        if (Saving.Edition > server.Version && bp_user.Name == role.Name) // on another server a different role may have this number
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
            Saving.FilesOf(id).Settle();
            foreach (var part in RoleFiles.All.Append(Loadouts.Unsent))
                ReadJson.GetInstance().DelateRoleJson(id + part);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error(failure.Message);
        }

        ClearClientData();
        bp_user = new BpUser();
    }

    private void TakeUser(ClientData role) =>
        SetBpuserData(role.User?.BpUser ?? throw new InvalidDataException("There is no role in the file"));
}
