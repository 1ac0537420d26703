using Mofeng.Client.Game;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

public sealed class FilmTests
{
    [Theory]
    [InlineData("opening")]
    [InlineData("newrole")]
    public void A_film_names_pictures_and_music_that_there_are(string name)
    {
        var content = Path.Combine(GameContent.Repository, "content");
        var film = Film.Parse(File.ReadAllText(Path.Combine(content, "reels", name + ".txt")));
        Assert.True(File.Exists(Path.Combine(content, "music", film.Music + ".txt")));
        Assert.All(film.Shots, shot => Assert.True(File.Exists(Path.Combine(content, "landscapes", shot.Picture + ".txt")), shot.Picture));
    }

    [Fact]
    public void A_line_that_cannot_be_shown_is_named()
    {
        var failure = Assert.Throws<FormatException>(() => Film.Parse("reel_1 | soon | in | 江水"));
        Assert.Contains("soon", failure.Message);
    }
}
