using Mofeng.Engine.Core;
using Mofeng.Engine.Robot;

namespace Mofeng.Client.Game;

/// <summary>Stands on the stage until the first scene does. A robot on a fast clock must not overtake the files and answers of the start.</summary>
public sealed class StartUpWait : Component, IRobotLink
{
    public bool IsWaiting => StGame.GetInstance().IsStartingUp;

    // There is no link yet.
    public void Connect(bool connected) { }
}
