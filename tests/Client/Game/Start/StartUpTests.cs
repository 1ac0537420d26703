/*
 * Runs whole starts of the game against a small package, a data folder and a local service, and
 * checks which files arrive, what the player is asked and which page follows. A start compares the
 * data folder with the package and with the service's manifest, copies or downloads what differs,
 * and then shows the film or the login. Tests prepare damage or updates before StartAndSettle,
 * answer the question that appears, and settle again. ReachLogin makes the finished first start
 * that tests of later starts build on.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Host;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class StartUpTests : IDisposable
{
    /// <summary>
    /// The same relative path is used in the package, in the data folder and, behind "/package/",
    /// at the service.
    /// </summary>
    private const string Clip = "audio/a.mossbin";

    private readonly TinyGame _game = new();

    private string Copy => Path.Combine(_game.Data, Clip);

    [Fact]
    public void The_first_start_copies_everything_and_shows_the_film_before_the_login()
    {
        _game.StartAndSettle();

        Assert.True(_game.ShowsFilm);
        Assert.Equal([1, 2, 3], File.ReadAllBytes(Copy));
        // The package already had the archives, so none may be asked for from the service.
        Assert.DoesNotContain(_game.Service.Asked, path => path.EndsWith(".mossbin", StringComparison.Ordinal));

        _game.Until(() => _game.Shows("FirstUIforGame"));
        Assert.False(_game.ShowsFilm);
        Assert.Equal("江上有雾1", StResource.GetInstance().GetDataText("1")!.GetData(Mofeng.Rules.Tables.DataText.DataHeader.chs));
    }

    /// <summary>The loading bar is there only for a moment. If the tip changed meanwhile, the player could not finish reading it.</summary>
    [Fact]
    public void One_tip_is_told_from_the_first_file_to_the_login()
    {
        // A set keeps each different tip once, so a tip that changed on the way would leave a
        // second entry.
        var told = new HashSet<string>();
        _game.Start();
        // The condition is evaluated again and again until the film shows, so it serves to collect
        // the tips as well.
        _game.Until(() =>
        {
            told.Add(_game.Game.notice.Tip);
            return _game.ShowsFilm;
        });
        _game.Until(() => _game.Shows("FirstUIforGame"));

        told.Remove(""); // the tip is empty before the first file is loaded
        Assert.Equal([_game.Stage.Canvas.Find<Text>("FirstUIforGame/tip/Text").Value], told);
    }

    [Fact]
    public void The_film_can_be_passed()
    {
        _game.StartAndSettle();
        _game.Game.StopVideo();
        _game.Until(() => _game.Shows("FirstUIforGame"));
        Assert.False(_game.ShowsFilm);
    }

    /// <summary>It is shown only once, and a first start takes so long that many look at something else meanwhile.</summary>
    [Fact]
    public void The_film_waits_until_the_window_is_in_front()
    {
        _game.StartAndSettle();
        _game.Stage.TellFocus(false);
        // 300 ticks are ten seconds of game time, in which the film would end if it ran on behind
        // the other window.
        for (var i = 0; i < 300; i++)
            _game.Stage.Tick(1 / 30.0);
        Assert.True(_game.ShowsFilm && !_game.Shows("FirstUIforGame"));

        _game.Stage.TellFocus(true);
        _game.Until(() => _game.Shows("FirstUIforGame"));
    }

    [Fact]
    public void A_second_start_writes_nothing_and_goes_to_the_login()
    {
        ReachLogin();
        // Taken only after ReachLogin, which itself writes the account.
        var written = Written();
        _game.StartAndSettle();
        Assert.True(_game.Shows("FirstUIforGame"));
        Assert.Equal(written, Written());

        // The times are compared and not only the names, so a file written again with the same
        // content is noticed, too.
        Dictionary<string, DateTime> Written() => Directory.EnumerateFiles(_game.Data, "*", SearchOption.AllDirectories).ToDictionary(file => file, File.GetLastWriteTimeUtc);
    }

    [Fact]
    public void One_wrong_bit_in_any_file_is_mended_without_a_question()
    {
        ReachLogin();
        var archives = Directory.GetFiles(_game.Data, "*.mossbin", SearchOption.AllDirectories);
        // Makes sure that the loop below really covers both archives and does not pass on an empty
        // list.
        Assert.Equal(2, archives.Length);
        foreach (var archive in archives)
        {
            var (right, written) = (File.ReadAllBytes(archive), File.GetLastWriteTimeUtc(archive));
            // This is a copy, so the right bytes stay as they are for the comparison after the
            // repair.
            byte[] damaged = [.. right];
            // Flips the lowest bit of the middle byte. The length stays the same and the date is
            // put back, so only a look at the content can find the damage.
            damaged[damaged.Length / 2] ^= 1;
            File.WriteAllBytes(archive, damaged);
            File.SetLastWriteTimeUtc(archive, written); // when a disk fails, the file keeps its date, too

            _game.StartAndSettle();
            Assert.True(_game.Shows("FirstUIforGame"));
            Assert.Equal(right, File.ReadAllBytes(archive));
            Assert.NotNull(StResource.GetInstance().GetDataText("1"));
        }
    }

    [Theory]
    [InlineData(Clip)]
    [InlineData("audio/new.mossbin")]
    public void What_the_service_has_renewed_is_asked_for_and_downloaded(string url)
    {
        // The size in the question comes from the number given here and not from the two bytes:
        // 12345 kilobytes become 12.3MB. One case renews a file that is there, the other adds one.
        _game.Renew(url, [7, 7], kilobytes: 12345);
        _game.StartAndSettle();
        Assert.Equal("当前版本有更新，需要下载12.3MB的资源文件，是否下载", _game.Question);

        _game.Answer(yes: true);
        _game.Settle();
        Assert.True(_game.ShowsFilm);
        Assert.Equal([7, 7], File.ReadAllBytes(Path.Combine(_game.Data, url)));
    }

    [Fact]
    public void Who_declines_an_update_leaves()
    {
        _game.Renew(Clip, [7], kilobytes: 1);
        _game.StartAndSettle();
        _game.Answer(yes: false);
        Assert.True(_game.Host.HasQuit);
    }

    [Fact]
    public void A_download_that_is_not_what_was_promised_never_counts()
    {
        _game.Renew(Clip, [7], kilobytes: 1);
        // The manifest promises 7 and the service delivers 8. The length is right, so the content
        // itself has to be checked.
        _game.Service.Files["/package/" + Clip] = [8];
        _game.StartAndSettle();
        _game.Answer(yes: true);
        _game.Settle();
        Assert.Equal("无法连接到网络！", _game.Question);
        // The refused download must leave no file under the final name, or a later start could
        // take it for a good one.
        Assert.False(File.Exists(Copy));

        _game.Service.Files["/package/" + Clip] = [7];
        _game.Answer(yes: true); // begins the download anew
        // Trying again starts from the beginning, so the question about the update comes a second
        // time and needs its own yes.
        _game.Until(() => _game.Question is not null);
        _game.Answer(yes: true);
        _game.Until(() => _game.ShowsFilm);
        Assert.Equal([7], File.ReadAllBytes(Copy));
    }

    [Fact]
    public void A_damaged_package_is_made_good_by_a_download()
    {
        _game.Service.Files["/package/" + Clip] = [1, 2, 3];
        // The package's copy is one byte short, while the service has the whole file.
        File.WriteAllBytes(Path.Combine(_game.Package, Clip), [1, 2]);
        _game.StartAndSettle();
        Assert.NotNull(_game.Question);
        // Nothing of the short file may have reached the data folder before the player agrees to
        // the download.
        Assert.Empty(Directory.EnumerateFiles(Path.Combine(_game.Data, "audio")));
        _game.Answer(yes: true);
        _game.Until(() => _game.ShowsFilm);
        Assert.Equal([1, 2, 3], File.ReadAllBytes(Copy));
    }

    [Fact]
    public void Without_the_service_the_player_can_try_again()
    {
        // A closed service cannot be reached, which must lead to a question and not to the end of
        // the game.
        _game.Service.Dispose();
        _game.StartAndSettle();
        Assert.Equal("无法连接到网络！", _game.Question);

        // The disk is full, so the server on this machine cannot start.
        var trial = Path.Combine(_game.Data, "trial.part");
        // A folder with the name of the trial file makes writing it fail, which the game has to
        // tell apart from a missing connection.
        Directory.CreateDirectory(trial);
        _game.Answer(yes: true);
        _game.Settle();
        Assert.Equal("资源文件无法写入，请检查磁盘空间！", _game.Question);
        Directory.Delete(trial);

        // The folder is gone by now and the service open again, so the same yes as before gets
        // through to the film.
        _game.Service.Open();
        _game.Answer(yes: true);
        _game.Settle();
        Assert.True(_game.ShowsFilm);
    }

    [Fact]
    public void Without_an_update_manifest_the_package_is_enough()
    {
        // A missing manifest means that nothing has been renewed. It must not be taken for a lost
        // connection, which would ask the player.
        _game.Service.Files.TryRemove("/package/" + Manifest.FileName, out _);
        _game.StartAndSettle();
        Assert.True(_game.ShowsFilm);
    }

    [Fact]
    public void A_manifest_that_reaches_outside_the_folder_is_refused()
    {
        // The first ".." leaves "audio" and the second one the data folder. The start goes on with
        // the package alone, and the refusal is only written to the log.
        _game.Renew("audio/../../stolen.mossbin", [7], kilobytes: 1);
        _game.StartAndSettle();
        Assert.True(_game.ShowsFilm);
        Assert.Contains(_game.Lines, line => line.StartsWith("Read Config Exception: ", StringComparison.Ordinal));
    }

    [Fact]
    public void Escape_asks_before_it_ends_the_game()
    {
        ReachLogin();
        _game.Stage.Tick(1 / 30.0); // in the frame in which the film ends, the key would still count for the film
        PressEscape();
        Assert.Equal("是否退出游戏？", _game.Question);
        // No closes the question and nothing else, so the key has to ask again the next time.
        _game.Answer(yes: false);
        Assert.Null(_game.Question);

        PressEscape();
        _game.Answer(yes: true);
        _game.Until(() => _game.Host.HasQuit);

        // Press and release come before the same tick, so a key that was down for less than a
        // frame must count, too.
        void PressEscape()
        {
            _game.Stage.Keyboard.Press(Key.Escape);
            _game.Stage.Keyboard.Release(Key.Escape);
            _game.Stage.Tick(1 / 30.0);
        }
    }

    [Fact]
    public void Music_comes_back_with_the_window()
    {
        ReachLogin();
        var song = new AudioClip("song", 8000, 1, 80_000, static _ => { });
        AudioHelper.Instance.Play(AudioType.BGM, System.Numerics.Vector2.Zero, song, isLoop: true);
        _game.Stage.TellFocus(false);
        // Music that stands still behind another window is not told as playing. The same clip has
        // to be back as soon as the focus is.
        Assert.Null(AudioHelper.Instance.PlayingMusic);
        _game.Stage.TellFocus(true);
        Assert.Same(song, AudioHelper.Instance.PlayingMusic?.clip);
    }

    /// <summary>
    /// Exact halves go to the even tenth: 12250 gives 12.2 and 12350 gives 12.4. A whole number has
    /// no decimal, so 2000 gives "2".
    /// </summary>
    [Theory]
    [InlineData(12345, "12.3")]
    [InlineData(1500, "1.5")]
    [InlineData(2000, "2")]
    [InlineData(12250, "12.2")]
    [InlineData(12350, "12.4")]
    public void Sizes_are_told_in_tenths(int kilobytes, string text) => Assert.Equal(text, StGame.Megabytes(kilobytes));

    public void Dispose() => _game.Dispose();

    /// <summary>Plays a first start until the login page is reached.</summary>
    private void ReachLogin()
    {
        _game.StartAndSettle();
        _game.Game.StopVideo();
        _game.Until(() => _game.Shows("FirstUIforGame"));
        // A later start reads the account from the disk, so the flag has to be written there and
        // not only set in memory.
        _game.Game.accountdata!.IsNewLogin = true;
        WriteJson.GetInstance().WriteDicToJson(_game.Game.accountdata, "Account");
    }
}
