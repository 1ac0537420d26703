/*
 * Runs the settings panel over the account record and the walker of the city scene. Wake ties the
 * buttons to their actions, while Init fills in the current state and starts listening to the two
 * sound toggles. Sound and walking choices take effect at once, whereas leaving a place, the role,
 * the account or the game asks first. Closing destroys the panel.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.World;

/// <summary>The settings: sounds, the way of walking, saving, and the ways out of the game.</summary>
public sealed class Shezhi : GamePart
{
    private const string Yes = "确认", No = "取消";

    [Part("content/Toggle_soundeffect")] private readonly Toggle toggle_soundeffect = null!;
    [Part("content/Toggle_bgMusic")] private readonly Toggle toggle_bgMusic = null!;
    [Part("content/Image_close")] private readonly Button transform_close = null!;
    [Part("content/Button_kasi")] private readonly Button _freeHero = null!;
    [Part("content/Button_tuoli")] private readonly Button btn_tuoli = null!;
    [Part("content/Button_tuoli/Text")] private readonly Text _walking = null!;
    [Part("content/Button_save")] private readonly Button btn_save = null!;
    [Part("content/Button_return")] private readonly Button btn_Return = null!;
    [Part("content/Button_returnLogin")] private readonly Button btn_Returnser = null!;
    [Part("content/Button_UserSetting")] private readonly Button btn_UserSetting = null!;
    [Part("content/Button_quit")] private readonly Button _quit = null!;
    [Part("content/Button_credits")] private readonly Button _credits = null!;
    [Part("credits")] private readonly Element _creditsPage = null!;
    [Part("credits/close")] private readonly Button _creditsClose = null!;

    public MainController mainController { get; set; } = null!;

    /// <summary>
    /// Looked up at each use, so the city scene must hold a walker whenever the panel is filled or
    /// the way of walking is switched.
    /// </summary>
    private static Map.MyAStar Walker => Game.Scenes.City.Get<Map.MyAStar>();

    public void Init()
    {
        btn_tuoli.Element.Active = true;
        // The label names the way a press would switch to, not the present one: with b_Joystick
        // true it offers walking by tapping the ground.
        _walking.Value = Walker.b_Joystick ? "点地行走" : "摇杆行走";
        if (Game.accountdata is not { } account)
            return;
        // Both values are set before the handlers are attached, so filling in the panel does not
        // count as a change by the player. A second Init would attach the handlers twice.
        toggle_soundeffect.On = account.SoundEffect;
        toggle_bgMusic.On = account.BgMusic;
        toggle_soundeffect.Changed += OnValueChange_soundeffect;
        toggle_bgMusic.Changed += OnValueChange_bgMusic;
    }

    protected override void Wake()
    {
        transform_close.SetClick(OnClickBG);
        btn_tuoli.SetClick(OnClickTuoli);
        _freeHero.SetClick(() => Game.Ask("本操作将会改变所处位置，是否继续？", Yes, No, () =>
        {
            mainController.tuolikasi();
            OnClickBG();
        }));
        btn_save.SetClick(OnClickSave);
        btn_Return.SetClick(() => Game.Ask("是否返回选择角色？", Yes, No, () => LogOut(toRoles: true)));
        btn_Returnser.SetClick(() => Game.Ask("是否返回选择账号？", Yes, No, () => LogOut(toRoles: false)));
        // GetSinagle runs here, once, and the button keeps the object it returned; only
        // ShowSDkMain waits for the press.
        btn_UserSetting.SetClick(AndroidSDK.GetSinagle().ShowSDkMain);
        _quit.SetClick(() => Game.Ask("是否退出游戏？", Yes, No, Stage.Host.Quit));
        _credits.SetClick(() => _creditsPage.Active = true);
        _creditsClose.SetClick(() => _creditsPage.Active = false);
    }

    private static void OnValueChange_soundeffect(bool on)
    {
        // The handler is attached only when Init has found an account, hence no null check.
        Game.accountdata!.SoundEffect = on;
        if (!on)
            AudioHelper.Instance.StopAudioEffect();
    }

    private static void OnValueChange_bgMusic(bool on)
    {
        Game.accountdata!.BgMusic = on;
        Game.FocussetMusic("");
    }

    private void OnClickBG() => Element.Destroy();

    private void OnClickTuoli()
    {
        Walker.b_Joystick = !Walker.b_Joystick;
        // Written before SaveAccount, so that the new choice is in the record by then. Without an
        // account the walker still switches.
        if (Game.accountdata is { } account)
            account.WalksByPad = Walker.b_Joystick;
        Game.SaveAccount();
        OnClickBG();
    }

    private void OnClickSave()
    {
        // Only the result of Now decides whether success is shown; the panel closes either way.
        Game.Saving.SendCopy();
        if (Game.Saving.Now())
            Game.Tips.Show("数据保存成功！"); // a failure has already been reported
        OnClickBG();
    }

    /// <summary>The scene takes the answer, also when this panel has been closed meanwhile.</summary>
    private static void LogOut(bool toRoles) => Link.Send(new C2GS { RoleLogout = new() { SwitchRole = toRoles } });
}
