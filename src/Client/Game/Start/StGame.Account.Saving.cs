using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Rules.Files;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const string AccountFile = "Account";

    /// <summary>The account file was damaged and made anew, and the player has not been told yet.</summary>
    private bool _lostAccount;

    /// <summary>Reads the account of this machine. On the first start, or when its file is damaged, makes a new one.</summary>
    private void LoadAccount()
    {
        accountdata = ReadAccount();
        if (accountdata is { IsNewDevice: true })
            return;
        active_mathine = Assets.jsonData["active_mathine"]?.ToString() ?? "";
        _ = HttpManager.GetInstance().SendLogin();
        accountdata = Account.New();
        SaveAccount();
    }

    private Account? ReadAccount()
    {
        try
        {
            return ReadJson.GetInstance().ReadJsonForAccount(AccountFile);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error(failure.Message);
            SetAside(WriteJson.PathOf(AccountFile));
            _lostAccount = true;
            return null;
        }
    }

    /// <summary>Keeps the damaged file beside the new one, for a developer to look at.</summary>
    private static void SetAside(string file)
    {
        try
        {
            HeldFile.Move(file, file + ".damaged");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error(failure.Message);
        }
    }

    /// <summary>Saves the account. If that fails, it is only written into the log, and the game goes on.</summary>
    public void SaveAccount()
    {
        if (accountdata is null)
            return;
        try
        {
            WriteJson.GetInstance().WriteDicToJson(accountdata, AccountFile);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The account file was not written: {failure.Message}");
        }
    }
}
