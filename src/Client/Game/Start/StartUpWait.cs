using Mofeng.Engine.Core;
using Mofeng.Engine.Robot;

namespace Mofeng.Client.Game;

/// <summary>
/// Part of the stage until the first scene is there. Tells the test robot, whose clock runs fast, to wait while files and answers of the
/// start are on their way.
/// </summary>
public sealed class StartUpWait : Component, IRobotLink
{
    public bool IsWaiting => StGame.GetInstance().IsStartingUp;

    // There is no link to the server yet.
    public void Connect(bool connected) { }
}
