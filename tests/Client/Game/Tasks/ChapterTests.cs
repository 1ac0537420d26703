using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class ChapterTests
{
    [Fact]
    public void The_card_of_a_chapter_goes_at_a_tap_but_not_before_it_was_read()
    {
        using var game = new WaitingGame();
        game.Game.ShowChapter(StGame.TitleOfChapter(12), "新鞋");
        var card = game.Game.Element.Find("Chapter");
        Assert.Equal("第十二章", card.Find<Text>("Image/main/title").Value);
        var opened = game.Stage.Clock.Time;

        game.Until(() => game.Stage.Clock.Time > opened + 2.3);
        card.Get<Button>().Click();
        game.Until(() => game.Stage.Clock.Time > opened + 2.6);
        Assert.False(card.IsDestroyed);
        card.Get<Button>().Click();
        game.Until(() => card.IsDestroyed);
    }
}
