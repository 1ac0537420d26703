using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Client.Game;

/// <summary>
/// The one game state: the role in memory, the login, the scenes, and the hooks through which screens learn of changes.
/// Each duty has a file of its own.
/// </summary>
public sealed partial class StGame : Component
{
    /// <summary>How long a closing window waits for the last answers of the server.</summary>
    private static readonly TimeSpan LastWords = TimeSpan.FromSeconds(1);

    private static StGame? _instance;

    /// <summary>The app's version text, which the server list compares.</summary>
    public static string version = "";

    /// <summary>Channel of this build; the statistics service counts by it.</summary>
    public int Channel = 1;

    private AudioSource? _interruptedMusic;

    public static StGame GetInstance() => _instance.Alive() ?? throw new InvalidOperationException("The game has not been started");

    protected override void Wake()
    {
        _instance = this;
        version = Assets.Settings.AppVersion;
        notice = Element.Find<Notice>("Notice");
        MakeWorldRoots();
        Stage.Keyboard.Pressed += AskToQuit;
    }

    protected override void FirstFrame()
    {
        if (Assets.Settings.Page is not null)
            return;
        _scene = Assets.Pages.Open("Backdrop", Element.Parent!);
        Element.ToFront();
        BeginStartUp();
    }

    protected override void Paused(bool paused) => KeepProgress();

    protected override void FocusChanged(bool focused)
    {
        if (focused)
        {
            // What was playing may have been a fight's music or a film's, not the map's.
            if (AudioHelper.Instance.PlayingMusic is null)
                _interruptedMusic?.GoOn();
            else if (_interruptedMusic is { isPlaying: false })
                _interruptedMusic.Stop();
            _interruptedMusic = null;
            return;
        }

        _interruptedMusic = AudioHelper.Instance.PauseMusic() ?? _interruptedMusic;
        KeepProgress();
    }

    /// <summary>The server gets its copy, too: should a file be spoilt meanwhile, nothing is missing from it.</summary>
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

    /// <summary>Saves everything. Called wherever a role is left or the program may be about to end.</summary>
    private void KeepProgress()
    {
        if (bp_user.Name.Length == 0)
            return;
        SaveAccount();
        Save();
        Loadouts.Send();
    }

    /// <summary>The back key comes here only when no window was open that it could close.</summary>
    private void AskToQuit(Key key)
    {
        if (key != Key.Escape || notice.IsAsking || IsPassing)
            return;
        var wasLoading = notice.Element.Active;
        Ask("是否退出游戏？", "确认", "取消", QuitGame, () =>
        {
            if (wasLoading && first)
                notice.ShowSlider();
        });
    }

    private void QuitGame() => StartRoutine(QuitSoon());

    private IEnumerator QuitSoon()
    {
        yield return Wait.RealSeconds(0.2); // the button's sound
        Stage.Host.Quit();
    }
}
