namespace Mofeng.Engine.Robot;

/// <summary>What a script asked for did not hold. The message is for its author.</summary>
public sealed class RobotFault(string message) : Exception(message);
