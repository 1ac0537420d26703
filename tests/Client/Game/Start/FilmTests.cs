/*
 * Parses the real film scripts for both heroes and checks that each piece of music and each
 * picture they name has its source in the content folder. A script with a wrong line must fail
 * with a message that helps to find it.
 */
using Mofeng.Client.Game;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

public sealed class FilmTests
{
    [Theory]
    [InlineData("opening", "reel_8", "reel_8")]
    [InlineData("newrole", "reel_9", "reel_10")]
    public void A_film_names_pictures_and_music_that_there_are(string name, string lastOfHero, string lastOfHeroine)
    {
        var content = Path.Combine(GameContent.Repository, "content");
        // The last picture shows that the choice by sex has worked: "newrole" ends with reel_9 for
        // him and with reel_10 for her.
        foreach (var (isWoman, last) in new[] { (false, lastOfHero), (true, lastOfHeroine) })
        {
            var film = Film.Parse(File.ReadAllText(Path.Combine(content, "reels", name + ".txt")), isWoman);
            Assert.True(File.Exists(Path.Combine(content, "music", film.Music + ".txt")));
            Assert.All(film.Shots, shot => Assert.True(File.Exists(Path.Combine(content, "landscapes", shot.Picture + ".txt")), shot.Picture));
            Assert.Equal(last, film.Shots[^1].Picture);
        }
    }

    [Fact]
    public void A_line_that_cannot_be_shown_is_named()
    {
        // The second column does not take "soon". The message must repeat the word, or the author
        // would have to search the whole script.
        var failure = Assert.Throws<FormatException>(() => Film.Parse("reel_1 | soon | in | 江水"));
        Assert.Contains("soon", failure.Message);
    }
}
