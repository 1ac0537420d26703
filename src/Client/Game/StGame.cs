using Mofeng.Client.Config;
using Mofeng.Client.Game.Sound;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// The one game state: the role in memory, the login, the scenes, and the hooks through which screens learn of changes.
/// Each duty has a file of its own.
/// </summary>
public sealed partial class StGame : Component
{
    private static StGame? _instance;

    /// <summary>The app's version text, which the server list compares.</summary>
    public static string version = "";

    /// <summary>Channel of this build; the statistics service counts by it.</summary>
    public int Channel = 1;

    public static StGame GetInstance() => _instance.Alive() ?? throw new InvalidOperationException("The game has not been started");

    public BpUser bp_user = new();

    public BpUser GetUser() => bp_user;

    protected override void Wake()
    {
        _instance = this;
        version = StResource.GetInstance().Settings.AppVersion;
        notice = Element.Find<Notice>("Notice");
    }

    protected override void FocusChanged(bool focused)
    {
        if (focused) FocussetMusic("");
        else AudioHelper.Instance.StopBGM();
    }
}
