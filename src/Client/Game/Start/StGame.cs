using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Client.Game;

/// <summary>
/// The state of the game: the role in memory, the login, and the events that tell pages of changes. Each matter has a file of its own, or a
/// room beside this class.
/// </summary>
public sealed partial class StGame : Component
{
    /// <summary>How long the closing window waits for the last answers of the server.</summary>
    private static readonly TimeSpan LastWords = TimeSpan.FromSeconds(1);

    private static StGame? _instance;

    /// <summary>The game's version. It is compared with the server list.</summary>
    public static string version = "";

    /// <summary>The number of the distributor for this build, used by the statistics service.</summary>
    public int Channel = 1;

    private AudioSource? _interruptedMusic;

    public static StGame GetInstance() => _instance.Alive() ?? throw new InvalidOperationException("The game has not been started");

    protected override void Wake()
    {
        _instance = this;
        version = Assets.Settings.AppVersion;
        notice = Element.Find<Notice>("Notice");
        Stage.Keyboard.Pressed += AskToQuit;
    }

    protected override void FirstFrame()
    {
        if (Assets.Settings.Page is not null)
            return;
        Scenes.ShowBackdrop();
        BeginStartUp();
    }

    protected override void Paused(bool paused) => KeepProgress();

    protected override void FocusChanged(bool focused)
    {
        if (focused)
        {
            _interruptedMusic?.GoOn();
            _interruptedMusic = null;
            return;
        }

        _interruptedMusic = AudioHelper.Instance.PauseMusic() ?? _interruptedMusic;
        KeepProgress();
    }

    /// <summary>The window is closing: saves the role, and sends the server a copy in case the files get damaged.</summary>
    protected override void Closing()
    {
        KeepProgress();
        if (!IsInPlay || !Link.IsConnected)
            return;
        SendAllcliendData(true);
        Link.AwaitAnswers(LastWords);
    }

    protected override void Destroyed()
    {
        Stage.Keyboard.Pressed -= AskToQuit;
        AwaitFiles();
    }

    /// <summary>Saves everything. Called when the player leaves a role, and when the program may end soon.</summary>
    private void KeepProgress()
    {
        if (bp_user.Name.Length == 0)
            return;
        SaveAccount();
        Save();
        Loadouts.Send();
    }

    /// <summary>The Escape key. It comes here only when there was no window that it could close.</summary>
    private void AskToQuit(Key key)
    {
        if (key != Key.Escape || notice.IsAsking || Scenes.IsPassing)
            return;
        var wasLoading = notice.Element.Active;
        Ask("是否退出游戏？", "确认", "取消", QuitGame, () =>
        {
            if (wasLoading && Scenes.IsFirst)
                notice.ShowSlider();
        });
    }

    private void QuitGame() => StartRoutine(QuitSoon());

    private IEnumerator QuitSoon()
    {
        yield return Wait.RealSeconds(0.2); // so that the button's sound is heard
        Stage.Host.Quit();
    }
}
