namespace Mofeng.Client.Game;

/// <summary>Where the page of martial arts opens. The first three are its tabs, counted from 1.</summary>
internal static class ArtPages
{
    public const int Loadouts = 1, Practice = 2, Handbook = 3;

    /// <summary>The card of the art that should break through next.</summary>
    public const int Breakthrough = 4;
}
