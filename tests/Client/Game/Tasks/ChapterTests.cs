/*
 * Checks on the stage clock when the card of a new chapter gives way to a press: one made 2.3
 * seconds after it opened leaves it standing, one after 2.6 destroys it, by key or by click.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class ChapterTests
{
    [Theory]
    [InlineData(null)]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    public void The_card_of_a_chapter_goes_at_a_press_but_not_before_it_was_read(Key? key)
    {
        using var game = new WaitingGame();
        game.Game.ShowChapter(StGame.TitleOfChapter(12), "新鞋");
        var card = game.Game.Element.Find("Chapter");
        Assert.Equal("第十二章", card.Find<Text>("Image/main/title").Value);
        var opened = game.Stage.Clock.Time;

        // The first press must have no late effect either, so the card is looked at only 0.3
        // seconds after it.
        game.Until(() => game.Stage.Clock.Time > opened + 2.3);
        Press();
        game.Until(() => game.Stage.Clock.Time > opened + 2.6);
        Assert.False(card.IsDestroyed);
        Press();
        game.Until(() => card.IsDestroyed);

        void Press()
        {
            if (key is not { } pressed)
            {
                card.Get<Button>().Click();
                return;
            }

            game.Stage.Keyboard.Press(pressed);
            game.Stage.Keyboard.Release(pressed);
        }
    }
}
