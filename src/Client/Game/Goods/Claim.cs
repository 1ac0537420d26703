namespace Mofeng.Client.Game;

/// <summary>What a request for the reward of an activity is about.</summary>
public sealed record Claim(ActivityRecord Activity, ActivityDetail Step);
