using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Role;

namespace Mofeng.Client.Login;

/// <summary>
/// The player enters the world with the chosen role. The server sends its part of it, and the other part lies in files on this machine. If
/// they are missing, the player can have the whole role from the copy that the server keeps.
/// </summary>
public sealed partial class Profile
{
    [Part("Jinru")] private readonly Button btn_jinru = null!;

    private Reply _reply = null!;
    private bool _isEntering;

    private void BindEntering()
    {
        _reply = new Reply(this, missed: StopEntering);
        btn_jinru.SetClick(OnClickJinru);
        btn_jinru.Refused = () =>
        {
            if (Game.Loginroleinfo.Count == 0)
                Game.Tips.Show("还没有人可去。先点“新的故事”。");
        };
    }

    private void OnClickJinru()
    {
        if (currentIndex != None)
            Enter(reborn: false);
    }

    private void AskForRebirth() => Game.AskForGood("转生后将重置所有任务状态！\n前世得过的历练，来世不会再给。\n交情、功能从头来过，学过的、穿着的、包里兜里的都还在。", YesReborn);

    private void YesReborn() => Enter(reborn: true);

    private void Enter(bool reborn)
    {
        var role = Game.Loginroleinfo[currentIndex].Clone();
        role.UniqueMathineCode = Installation.Id;
        role.Reborn = reborn;
        Link.ClearBufferReceive(); // messages for the role that was played before would change this one
        Request(new C2GS { LoginRoleInfo = role });
    }

    private void YesGetAlldata() => Request(new C2GS { AskForAllData = new AskForAllData() });

    private void Request(C2GS request)
    {
        if (LostLink.LeadsToLogin())
            return;
        _isEntering = true;
        SwitchEntering();
        _reply.Ask(request);
    }

    private void StopEntering()
    {
        _isEntering = false;
        SwitchEntering();
    }

    /// <summary>
    /// Switches the buttons. While the role is being loaded the player can press none of them: a question of this page would still be open on
    /// the map. He cannot go back either, as the server may have let the hero in already, or have begun his next life.
    /// </summary>
    private void SwitchEntering()
    {
        btn_jinru.Interactable = Game.Loginroleinfo.Count > 0 && !_isEntering && !delete;
        foreach (var place in list_rofile)
            place.MayBeDeleted = delete && !_isEntering;
        foreach (var button in (IEnumerable<Button>)[.. _create, .. _rebirth.Children.Select(child => child.Get<Button>()), btn_delete, _back])
            button.Interactable = !_isEntering;
    }

    private void TakeRefusal(LoginRoleRet reply)
    {
        if (reply.Result == ResultType.Success)
            return;
        _reply.Came();
        StopEntering();
        Game.Tips.Show(reply.Reason);
        Game.notice.HideSlider();
    }

    private bool TakeRole(ClientData role)
    {
        if (role.Field is not (SyncDataField.Part or SyncDataField.All or SyncDataField.ResetTask))
            return false;
        _reply.Came();
        switch (role.Field)
        {
            case SyncDataField.Part: Join(role); break;
            case SyncDataField.All: TakeCopy(role); break;
            default: BeginAnew(role); break;
        }

        return true;
    }

    private void Join(ClientData role)
    {
        if (!Game.JudgeRoleFile(role.User.BpUser.Id.ToString(CultureInfo.InvariantCulture)))
            Game.Ask("未读到本地档案，是否从服务器读取？", "确认", "取消", YesGetAlldata, StopEntering);
        else if (Game.IsOutdatedBy(role))
            YesGetAlldata();
        else
            EnterWorld(role, isWhole: false, isJoined: true);
    }

    /// <summary>
    /// The server has sent its copy of the whole role, because the files are missing or the copy seemed later. If the files turn out to be
    /// later, they are used after all.
    /// </summary>
    private void TakeCopy(ClientData role)
    {
        if (!Game.HasLaterFiles(role))
        {
            EnterWorld(role, isWhole: true);
            return;
        }

        role = role.Clone();
        role.Field = SyncDataField.Part;
        EnterWorld(role, isWhole: false, isJoined: true);
    }

    private void BeginAnew(ClientData role)
    {
        role = role.Clone();
        Game.BeginAnew(role.User.BpUser);
        EnterWorld(role, isWhole: false);
    }

    /// <param name="isWhole">The server has sent the whole role; otherwise the rest comes from the files.</param>
    /// <param name="isJoined">The rest comes from the files, so the server gets a new copy of it.</param>
    private void EnterWorld(ClientData role, bool isWhole, bool isJoined = false)
    {
        Game.tempClientData = role.Clone();
        if (!Game.SetUserData(isWhole))
            return; // there was no hero in it, and the player is being sent back to the login page
        if (isJoined)
            Game.Saving.SendCopy();
        Game.Scenes.GoTo(StGame.GameScene.MAIN);
    }
}
