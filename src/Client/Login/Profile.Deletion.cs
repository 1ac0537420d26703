using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Login;

namespace Mofeng.Client.Login;

/// <summary>Deletes a role. The player has to press the button for it, then the cross at the role, and then say yes to a question.</summary>
public sealed partial class Profile
{
    [Part("Delete")] private readonly Button btn_delete = null!;
    [Part("Delete/on")] private readonly Element _deleteMark = null!;

    private bool delete;
    private long deluid;

    private void OnClickDelete() => SetDeleting(!delete);

    private void SetDeleting(bool on)
    {
        delete = on;
        _deleteMark.Active = on;
        SwitchEntering();
    }

    private void OnClickDeleteUser(int index)
    {
        list_rofile[index].Choose(); // its golden frame shows the player which role the question is about
        var role = Game.Loginroleinfo[index];
        Game.AskForGood($"是否删除当前角色？\n{role.Name}", () => delRoledata(role.Uid));
    }

    private void delRoledata(long role)
    {
        if (LostLink.LeadsToLogin())
            return;
        deluid = role;
        _reply.Ask(new C2GS { DelRole = new DelRole { Uid = role } });
    }

    private void TakeDeletion(DelRoleRet reply)
    {
        _reply.Came();
        if (reply.Result != ResultType.Success)
        {
            Game.Tips.Show(reply.Reason);
            return;
        }

        Game.Tips.Show("删除角色成功！");
        Game.Loginroleinfo = [.. reply.LoginRoleInfo];
        if (deluid > 0)
            Game.delRolefile($"{deluid}");
        deluid = 0;
        Init();
    }
}
