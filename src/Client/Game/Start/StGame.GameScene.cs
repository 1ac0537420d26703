namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>Each scene is a page of the same name. <see cref="Scenes"/> changes from one to the next.</summary>
    public enum GameScene
    {
        MAIN = 0,
        Profile = 1,
        Battle = 2,
        FirstUIforGame = 3,

        /// <summary>No page: the value of <see cref="lastGameScene"/> when no battle was fought.</summary>
        StoryUIPanel = 4,

        Entergame = 5,
        STTINGE = 6,
    }
}
