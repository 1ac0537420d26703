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

    protected override void FocusChanged(bool focused)
    {
        if (focused)
        {
            _interruptedMusic?.GoOn();
            _interruptedMusic = null;
            return;
        }

        _interruptedMusic = AudioHelper.Instance.PauseMusic() ?? _interruptedMusic;
    }

    /// <summary>The window is closing. The link hears of that after this class, and before its rooms: now it is still open.</summary>
    protected override void Closing() => Saving.Finish();

    protected override void Destroyed() => Stage.Keyboard.Pressed -= AskToQuit;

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
