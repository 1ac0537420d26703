namespace Mofeng.Engine.Robot;

/// <summary>Thrown when something that a script has asked for did not happen. The message is for the author of the script.</summary>
public sealed class RobotFault(string message) : Exception(message);
