using Xunit.Abstractions;

namespace Mofeng.Tests.Client.Quests;

/// <summary>
/// The main story, played like a player does, from the film at the start to the last line, with a walk through some places afterwards.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class MainLineTests(Endings endings, ITestOutputHelper output) : IClassFixture<Endings>
{
    [Theory]
    [InlineData(Endings.Carved)]
    [InlineData(Endings.Spared)]
    public async Task The_story_leads_a_newcomer_to_its_end(string answer) => output.WriteLine((await endings.Of(answer)).Summary);

    /// <summary>He need not look for anybody, nor say a second time that he wants to talk, or where he wants to go.</summary>
    [Fact]
    public async Task The_list_of_tasks_alone_leads_through_the_story()
    {
        await using var game = await PlayedGame.Start();
        var newcomer = new Newcomer(game, Endings.Carved, isTaught: false) { TrustsTheList = true };
        newcomer.PlayTo();
        Assert.Equal(0, newcomer.TalksAskedFor);
    }

    /// <summary>
    /// The player keeps everything that he gets and wears hardly any of it. Even so, his bag must never be too full for the story.
    /// </summary>
    [Theory]
    [InlineData(Endings.Carved)]
    [InlineData(Endings.Spared)]
    public async Task The_story_never_waits_for_the_bag(string answer) => Assert.Equal(0, (await endings.Of(answer)).Clearances);

    [Fact]
    public async Task Whoever_asks_for_help_can_be_helped()
    {
        var faults = (await endings.Of(Endings.Carved)).Faults;
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>After the end, people in each place say something new. Some of it depends on how the player has decided.</summary>
    [Fact]
    public async Task The_world_knows_how_it_has_ended()
    {
        var (carved, spared) = (await endings.Of(Endings.Carved), await endings.Of(Endings.Spared));
        foreach (var place in Endings.Places)
        {
            Assert.True(carved.News(place).Intersect(spared.News(place)).Count() >= 2, $"{place} has not noticed that it has ended.");
            Assert.True(carved.News(place).Except(spared.News(place)).Any(), $"{place} does not know that the name was carved.");
            Assert.True(spared.News(place).Except(carved.News(place)).Any(), $"{place} does not know that the name was not carved.");
        }
    }

    /// <summary>The ferryman's son stands on a map himself, or people speak of a man with a pole and a straw hat.</summary>
    [Theory]
    [InlineData(Endings.Carved)]
    [InlineData(Endings.Spared)]
    public async Task Word_of_the_ferryman_s_son_can_be_had(string answer)
    {
        var news = Endings.Places.SelectMany((await endings.Of(answer)).News).ToList();
        Assert.Contains(news, static line => line.StartsWith("闻人渡", StringComparison.Ordinal) || line.Contains("撑篙") || line.Contains("斗笠"));
    }
}
