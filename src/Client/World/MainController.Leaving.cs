using Mofeng.Client.Game;
using Msg.Login;

namespace Mofeng.Client.World;

/// <summary>The way out of the world: to the choice of roles, or to the login.</summary>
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

    /// <summary>The list of roles also comes after a lost connection was mended. Then this scene must not take it.</summary>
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
        Game.Saving.Now();
        Game.IsRoleReady = false; // it has just been saved, and need not be again
        if (scene == StGame.GameScene.FirstUIforGame)
            Link.CloseNetwork();
        Game.ClearRoleDAta();
        // Messages that still wait belong to the role that is left.
        Link.ClearBufferSend();
        Link.ClearBufferReceive();
        Game.Scenes.GoTo(scene);
    }
}
