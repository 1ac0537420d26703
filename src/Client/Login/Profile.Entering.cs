using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Role;

namespace Mofeng.Client.Login;

/// <summary>
/// The server sends its part of the role; the other part lies in this machine's files. Where they are missing, the whole
/// role can come from the server's copy.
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
                Game.ShowTips("还没有人可去。先点“新的故事”。");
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
        Link.ClearBufferReceive(); // what came for the role before would be booked to this one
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
    /// While a role is being entered the player can begin nothing else, since its question would still be open in the world. Nor can he turn
    /// back: the server may have let the hero in already, or have begun his next life.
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
        Game.ShowTips(reply.Reason);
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

    /// <summary>The hero was last played on another machine, as far as the server knows.</summary>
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

    /// <param name="isJoined">It is made of the server's part and this machine's, and the server has not seen the latter.</param>
    private void EnterWorld(ClientData role, bool isWhole, bool isJoined = false)
    {
        Game.tempClientData = role.Clone();
        if (!Game.SetUserData(isWhole))
            return; // no hero in it: the player is on his way back to the login
        if (isJoined)
            Game.SendAllcliendData(false);
        Game.SetScene(StGame.GameScene.MAIN);
    }
}
