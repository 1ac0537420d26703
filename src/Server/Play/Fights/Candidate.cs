namespace Mofeng.Server.Play.Fights;

/// <summary>Somebody whom a hero may meet in his next contest.</summary>
/// <param name="Describe">What the game needs for the fight. Asked for only when he has been chosen.</param>
internal sealed record Candidate(int Id, int Score, Func<RoleInfo> Describe);
