namespace Mofeng.Client.Game;

/// <summary>What short messages tell the player of something that the hero gets. He sees the rest on a page.</summary>
[Flags]
internal enum Told
{
    Nothing = 0,
    Money = 1,
    Things = 2,
    All = Money | Things,
}
