namespace Mofeng.Client.Game;

/// <summary>A step of an activity for which a page asks the reward.</summary>
public sealed record Claim(ActivityRecord Activity, ActivityDetail Step);
