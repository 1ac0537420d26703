namespace Mofeng.Client.Game;

/// <summary>Kept with a request for the reward of an activity, so that the answer finds the activity and its step.</summary>
public sealed record Claim(ActivityRecord Activity, ActivityDetail Step);
