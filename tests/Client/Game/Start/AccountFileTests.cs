/*
 * Checks what becomes of the encrypted account file at a start: made anew, taken over from the old
 * common key, or set aside when it cannot be read. Tests put a file in place before
 * StartAndSettle, because the start reads it, and look afterwards at the account in memory, at the
 * file and at what the player is asked. OpensWithOldKey tells which kind of key the file on disk
 * has now.
 */
using System.Security.Cryptography;
using Mofeng.Client.Game;
using Mofeng.Rules.Cipher;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class AccountFileTests : IDisposable
{
    /// <summary>
    /// Its number and the music that is off differ from a fresh account, so a test can tell that it
    /// was kept and not made anew.
    /// </summary>
    private const string OldAccount =
        """{"accountnumber":"qingfeng","accountPassward":null,"Gonggaotime":"","serverid":"1","IsNewDevice":true,"IsNewLogin":true,"BgMusic":false,"SoundEffect":true,"FishIsShow":null,"WatchBoardAD":{}}""";

    private const string OldKey = "QuillTorchMangoX";

    private readonly TinyGame _game = new();

    private string AccountFile => Path.Combine(_game.Data, "Json", "Account");

    /// <summary>About one wrong key in 256 decrypts the file without an error, but only to nonsense. So the text is looked at, too.</summary>
    private bool OpensWithOldKey
    {
        // A wrong key gives false either way, by the exception or by the missing word. A missing
        // file is not caught and fails the test.
        get
        {
            try
            {
                return new TextCipher(OldKey).Decrypt(File.ReadAllText(AccountFile)).Contains("accountnumber");
            }
            catch (CryptographicException)
            {
                return false;
            }
        }
    }

    [Fact]
    public void The_account_of_a_first_start_opens_only_with_a_key_of_its_own()
    {
        _game.StartAndSettle();
        var account = ReadJson.GetInstance().ReadJsonForAccount("Account")!;
        Assert.True(account is { IsNewDevice: true, IsNewLogin: false, BgMusic: true, SoundEffect: true, accountnumber: "", accountPassward: null });
        Assert.False(OpensWithOldKey);
        // The settings may be read and written by their owner only. Windows has no such modes, and
        // asking for them throws there.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(_game.Data, "settings.json")));
    }

    [Fact]
    public void An_account_from_before_there_were_own_keys_stays_and_gets_one()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(AccountFile)!);
        File.WriteAllText(AccountFile, new TextCipher(OldKey).Encrypt_url(OldAccount));
        // Proves that the prepared file really opens with the old key. Otherwise the opposite
        // check at the end would mean nothing.
        Assert.True(OpensWithOldKey);
        _game.StartAndSettle();
        Assert.True(_game.Shows("FirstUIforGame")); // without the film: a player who has an account has seen the login before

        var account = _game.Game.accountdata!;
        Assert.True(account is { accountnumber: "qingfeng", BgMusic: false, FishIsShow: null });
        // Writing encrypts the account with the new key. Reading it back afterwards shows that the
        // reader uses the same one.
        WriteJson.GetInstance().WriteDicToJson(account, "Account");
        Assert.False(OpensWithOldKey);
        Assert.Equal("qingfeng", ReadJson.GetInstance().ReadJsonForAccount("Account")!.accountnumber);
    }

    [Fact]
    public void A_damaged_account_is_set_aside_and_made_anew_and_the_player_hears_of_it_once()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(AccountFile)!);
        File.WriteAllText(AccountFile, "nonsense");
        _game.StartAndSettle();
        Assert.StartsWith("本机的设置文件读不出来", _game.Question);
        Assert.False(_game.ShowsFilm);
        // The unreadable text is kept beside the new file, so nothing the player had is lost.
        Assert.Equal("nonsense", File.ReadAllText(AccountFile + ".damaged"));
        Assert.True(ReadJson.GetInstance().ReadJsonForAccount("Account") is { IsNewDevice: true });

        _game.Answer(yes: true);
        _game.Until(() => _game.ShowsFilm);
        // The second start finds the new, readable file and has nothing to ask about.
        _game.StartAndSettle();
        Assert.Null(_game.Question);
    }

    [Fact]
    public void The_program_keeps_the_account_when_it_may_be_left()
    {
        _game.StartAndSettle();
        _game.Game.accountdata!.serverid = "3";
        // Losing the focus would save the account, but without a user's name it must not: the "3"
        // stays in memory and the file keeps its empty server.
        _game.Stage.TellFocus(false);
        Assert.Equal("", ReadJson.GetInstance().ReadJsonForAccount("Account")!.serverid); // nobody is logged in yet

        _game.Game.bp_user.Name = "阿永";
        _game.Stage.TellClosing();
        Assert.Equal("3", ReadJson.GetInstance().ReadJsonForAccount("Account")!.serverid);
    }

    public void Dispose() => _game.Dispose();
}
