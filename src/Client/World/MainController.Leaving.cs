using Mofeng.Client.Game;
using Msg.Login;

namespace Mofeng.Client.World;

/// <summary>Out of the world: to the account's other roles, or to the login.</summary>
public sealed partial class MainController
{
    /// <summary>The server has let the role go and will send the account's roles.</summary>
    private bool _isSwitchingRole;

    private bool TakeFarewell(RoleLogoutRet farewell)
    {
        if (!Told(farewell.Result, farewell.Reason))
            return true;
        if (farewell.SwitchRole)
            _isSwitchingRole = true;
        else
            LeaveFor(StGame.GameScene.FirstUIforGame);
        return true;
    }

    /// <summary>At any other time the roles come with a lost link that was mended, and are not for this scene.</summary>
    private bool TakeRoles(LoginRet login)
    {
        if (!_isSwitchingRole)
            return false;
        _isSwitchingRole = false;
        if (!Told(login.Result, login.Reason))
        {
            LeaveFor(StGame.GameScene.FirstUIforGame);
            return true;
        }

        Game.KeepLogin(login, Game.playerdata.serverid, Game.playerdata.serverName);
        LeaveFor(StGame.GameScene.Profile);
        return true;
    }

    private void LeaveFor(StGame.GameScene scene)
    {
        Game.Save();
        Game.Thegameopen = true;
        StopRoutines();
        if (scene == StGame.GameScene.FirstUIforGame)
            Link.CloseNetwork();
        Game.ClearRoleDAta();
        // What still waits for a screen belongs to the role that goes.
        Link.ClearBufferSend();
        Link.ClearBufferReceive();
        Game.SetScene(scene);
    }
}
