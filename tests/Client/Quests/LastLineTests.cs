using Mofeng.Client.Quests;

namespace Mofeng.Tests.Client.Quests;

[Collection(GameCollection.Name)]
public sealed class LastLineTests : IDisposable
{
    /// <summary>Until the last note of the song has rung out, so many seconds pass.</summary>
    private const double Song = 20.5;

    private readonly MapGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>It is sung once in the whole game: no jingle may fall into it, and it may not end unheard.</summary>
    [Fact]
    public void The_song_is_heard_to_its_last_note_before_the_task_ends()
    {
        var hasEnded = false;
        _game.Enter(17, 9);
        MapGame.Assets.Pages.Open<LastLine>(nameof(LastLine), MapGame.Game.Stage.Canvas).Init(() => hasEnded = true);
        _game.Play(5);
        MapGame.Game.Stage.TellFocus(false);
        _game.Play(30);
        MapGame.Game.Stage.TellFocus(true);
        _game.Play(Song - 5);
        Assert.False(hasEnded);
        _game.Play(0.5);
        Assert.True(hasEnded);
    }
}
