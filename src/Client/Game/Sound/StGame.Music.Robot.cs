/*
 * Reports the playing music's name, or empty text when none plays.
 */
using Mofeng.Engine.Robot;

namespace Mofeng.Client.Game;

public sealed partial class StGame : IRobotBand
{
    string IRobotBand.Music => AudioHelper.Instance.PlayingMusic?.clip?.Name ?? "";
}
