/*
 * Checks the lesson steps that Lesson.Point shows on top of the guide and its hint. Lesson.Value
 * holds the last step learned; it is static, so tests that read it set it first. Pointing takes
 * effect only after some frames, which Pass lets go by, and a press on the spot then moves the
 * value on and runs the handler.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class LessonTests : IDisposable
{
    private readonly WaitingGame _game = new();
    private int _pressed;

    public void Dispose() => _game.Dispose();

    private bool IsPointing => _game.Game.Element.Find("Guide").Active;

    [Fact]
    public void Press_on_the_spot_is_the_step_and_takes_the_words_away()
    {
        Lesson.Value = 8;
        // The handler stores Lesson.Value rather than a count, which proves that the value is
        // already 9 when the handler runs. Until the press it must stay at 8.
        Lesson.Point(9, Button(), "点击[学习]，就能够学习成功啦。", () => _pressed = Lesson.Value, at: (300, -200));
        Assert.False(IsPointing); // when a page has just opened, its elements have no places yet
        Pass(0.1);

        var hint = Assert.Single(_game.Game.nowyindaotext);
        Assert.Equal("点击<color=#E82E2EFF>学习</color>，就能够学习成功啦。", hint.Find<Text>("text").Value);
        Assert.Equal((new Vector2(300, -200), 8), (hint.Position, Lesson.Value));

        Tap(new Vector2(-300, 100));
        Assert.Equal((9, 9, false), (_pressed, Lesson.Value, IsPointing));
        Assert.Empty(_game.Game.nowyindaotext);
    }

    [Fact]
    public void Who_leaves_a_step_has_not_learned_it_and_can_go_on()
    {
        Lesson.Value = 8;
        Lesson.Point(9, Button(), "点击[学习]", () => _pressed++);
        Pass(0.1);
        _game.Press(Key.Escape);
        Assert.Equal((0, 8, false), (_pressed, Lesson.Value, IsPointing));
    }

    [Fact]
    public void Who_closes_with_Escape_what_he_is_told_to_close_goes_on_as_with_the_press()
    {
        Lesson.Value = 9;
        // With isWayOut, Escape does the same as a press on the spot: the handler runs and the
        // value becomes 10, where an ordinary step would keep the old value.
        Lesson.Point(10, Button(), "关闭学习页面。", () => _pressed++, isWayOut: true);
        Pass(0.1);
        _game.Press(Key.Escape);
        Assert.Equal((1, 10, false), (_pressed, Lesson.Value, IsPointing));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_cannot_be_seen_locks_nobody(bool isGone)
    {
        var button = Button();
        Lesson.Point(9, button, "点击[学习]");
        // The button vanishes after Point but before the guide comes up, so its state has to be
        // looked at when the step is shown.
        if (isGone)
            button.Destroy();
        else
            button.Active = false;
        Pass(0.1);
        Assert.False(IsPointing);
        Lesson.Point(5, "10101", "快看，彪子在这呢！"); // a person on a map, while no map is shown
        Pass(0.1);
        Assert.False(IsPointing);
    }

    /// <summary>Between two steps the dark overlay is away for a frame, which nobody may see.</summary>
    [Fact]
    public void Page_does_not_flash_up_in_full_light_between_two_steps()
    {
        var button = Button();
        Lesson.Point(9, button, "点击[学习]", () => Lesson.Point(10, button, "关闭学习页面。"));
        Pass(0.1);
        // Pressed by hand instead of with Tap, whose last tick would pass unchecked: the frame
        // right after the release is the one that could flash.
        _game.Stage.Pointer.Press(button.Position);
        _game.Tick();
        _game.Stage.Pointer.Release(button.Position);
        for (var frame = 0; frame < 5; frame++)
        {
            _game.Tick();
            // In each frame exactly one of the two must hold: the guide is up, or the stage keeps
            // its picture.
            Assert.NotEqual(IsPointing, _game.Stage.KeepsPicture);
        }

        Assert.True(IsPointing);
    }

    private Element Button() => new("Button", _game.Stage.Canvas) { Size = new Vector2(200, 60), Position = new Vector2(-300, 100) };

    /// <summary>
    /// Ticks in steps of a sixtieth of a second, so 0.1 comes to about six frames.
    /// </summary>
    private void Pass(double seconds)
    {
        for (var left = seconds; left > 0; left -= 1 / 60.0)
            _game.Tick();
    }

    private void Tap(Vector2 canvas)
    {
        _game.Stage.Pointer.Press(canvas);
        _game.Tick();
        _game.Stage.Pointer.Release(canvas);
        _game.Tick();
    }
}
