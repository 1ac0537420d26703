using System.Collections;
using System.Globalization;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>The start of the game up to the first scene: resource files, configuration, account.</summary>
public sealed partial class StGame
{
    private const string NoNetwork = "无法连接到网络！", NoRoom = "资源文件无法写入，请检查磁盘空间！";

    private const string LostAccount = "本机的设置文件读不出来，已重新建立。账号、音乐和音效要重新设定，江湖里的角色都还在。";

    /// <summary>How many files the present step copies or downloads, and how many of them are done.</summary>
    public int count, num_copy_update_done;

    /// <summary>The address of the statistics host, with or without a port.</summary>
    public string active_mathine = "";

    private ResourceFolder _folder = null!;
    private Routine? _startUp;

    /// <summary>Files or answers of the start are still on their way, or are being read.</summary>
    public bool IsStartingUp => _startUp is { Ended: false } || Scenes.IsReadingResources;

    /// <summary>The whole start. If the player tries again after a failure, it begins from its first step.</summary>
    public IEnumerator CopyOrUpdate()
    {
        Assets.ReadConfig_local();
        Assets.LoadTips();
        notice.ShowSlider();
        notice.ShowSlider("正在读取本地资源");
        _folder = new ResourceFolder(Assets);
        ConfigFile[] packaged = Assets.configfile_copy?.Values.ToArray() ?? [], missing = [.. packaged.Where(file => !_folder.Has(file))];
        _folder.Read([.. packaged.Except(missing)]); // reads the files while the service is still starting
        ResourceFolder.Outcome copied = null!;
        yield return Follow(missing.Length, ended => _folder.Copy(missing, ended), outcome => copied = outcome);
        if (copied.CouldNotWrite)
        {
            AskToRetry(NoRoom);
            yield break;
        }

        notice.ShowSlider(1);
        notice.ShowSlider();
        notice.ShowSlider("正在读取资源配置");
        var answered = false;
        yield return Assets.CoReadConfig(usable => answered = usable);
        if (!answered || Assets.configfile_update is null)
        {
            // The server on this machine needs room on the disk, too, and may be missing because of that.
            AskToRetry(!_folder.HasRoom ? NoRoom : Assets.Settings.ServerTrouble() ?? NoNetwork);
            yield break;
        }

        LoadAccount();
        IReadOnlyList<ConfigFile> outdated = [];
        yield return GetUpdateResource(files => outdated = files);
        if (outdated.Count == 0)
        {
            EnterGame();
            yield break;
        }

        Ask("当前版本有更新，需要下载" + Megabytes(outdated.Sum(file => file.KB)) + "MB的资源文件，是否下载", "确认", "取消",
            () => OnClickConfirm(outdated), OnClickCancel);
    }

    /// <summary>Megabytes of 1000 kilobytes each, with one decimal place if needed.</summary>
    public static string Megabytes(int kilobytes) =>
        Math.Round(kilobytes / 1000m, 1, MidpointRounding.ToEven).ToString("0.#", CultureInfo.InvariantCulture);

    private void BeginStartUp() => _startUp = StartRoutine(CopyOrUpdate());

    private void OnClickConfirm(IReadOnlyList<ConfigFile> outdated) => _startUp = StartRoutine(CoUpdateResource(outdated));

    private void OnClickCancel() => Stage.Host.Quit();

    private void YesReconnect() => BeginStartUp();

    private void NoReconnect() => Stage.Host.Quit();

    private void AskToRetry(string trouble) => Ask(trouble, "重试", "退出", YesReconnect, NoReconnect);

    /// <summary>Finds out which files must be downloaded. Damaged files are copied again from the package without asking the player.</summary>
    private IEnumerator GetUpdateResource(Action<IReadOnlyList<ConfigFile>> done)
    {
        if (Assets.configfile_update is not { } wanted)
            yield break;
        var comparison = _folder.Compare(wanted, Assets.configfile_copy);
        while (!comparison.IsCompleted)
            yield return null;
        var (outdated, damaged) = comparison.GetAwaiter().GetResult();
        if (damaged.Count > 0)
            yield return Follow(damaged.Count, ended => _folder.Copy(damaged, ended), outcome => outdated = [.. outdated, .. outcome.Failed]);
        foreach (var file in outdated)
            Log.Info(file.url);
        done(outdated);
    }

    private IEnumerator CoUpdateResource(IReadOnlyList<ConfigFile> outdated)
    {
        notice.ShowSlider();
        ResourceFolder.Outcome outcome = null!;
        yield return Follow(outdated.Count, ended => _folder.Download(outdated, ended), result => outcome = result);
        if (outcome.Failed.Count == 0)
            EnterGame();
        else
            AskToRetry(outcome.CouldNotWrite ? NoRoom : NoNetwork);
    }

    /// <summary>Shows the progress of a step until all its files are done.</summary>
    private IEnumerator Follow(int files, Func<Action, Task<ResourceFolder.Outcome>> start, Action<ResourceFolder.Outcome> done)
    {
        count = files;
        num_copy_update_done = 0;
        var work = start(() => Interlocked.Increment(ref num_copy_update_done));
        while (!work.IsCompleted)
        {
            notice.ShowSlider((float)num_copy_update_done / count);
            yield return null;
        }

        done(work.GetAwaiter().GetResult());
    }

    private void EnterGame()
    {
        if (_lostAccount)
        {
            _lostAccount = false;
            Ask(LostAccount, "知道了", null, EnterGame);
            return;
        }

        Scenes.ReadResourcesAhead();
        if (accountdata is { IsNewLogin: true })
            Scenes.GoTo(GameScene.FirstUIforGame);
        else
            PlayFirstVideo();
    }
}
