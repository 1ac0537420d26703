/*
 * Hands a hand-made text event to WindowInput and checks that its letters reach the focused input
 * field. The test builds a stage on a silent host, puts a Text inside a box and focuses an
 * InputField on that box. It then passes the event's bytes to Take and ticks the stage before it
 * reads the text. NoWindow merely satisfies the constructor of WindowInput.
 */
using Microsoft.Xna.Framework;
using Mofeng.Desktop.Devices;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Desktop;

[Collection(HiddenDevices.Shared)]
public sealed unsafe class WindowInputTests
{
    private const uint TextEditing = 0x302;

    [Fact]
    public void A_field_shows_the_letters_that_the_input_method_leaves_to_the_game()
    {
        var stage = new Stage(new SilentHost());
        var box = new Element("Name", stage.Canvas) { Size = new(200, 40) };
        box.Add<Plain>();
        var text = new Element("Text", box) { Size = new(200, 40) }.Add(new Text());
        var input = new WindowInput(stage, new NoWindow());
        box.Add<InputField>().Focus();

        // The type goes into the first four bytes and the text starts at byte 12. The two Chinese
        // characters take three UTF-8 bytes each, six of the 32 there.
        var happened = stackalloc byte[56];
        *(uint*)happened = TextEditing;
        "你hao"u8.CopyTo(new Span<byte>(happened + 12, 32));
        input.Take(happened);
        stage.Tick(1 / 30.0);

        Assert.Equal("你hao", text.Value);
    }

    private sealed class NoWindow : GameWindow
    {
        public override bool AllowUserResizing { get; set; }

        public override Rectangle ClientBounds => default;

        public override Point Position { get; set; }

        public override DisplayOrientation CurrentOrientation => default;

        public override IntPtr Handle => 0;

        public override string ScreenDeviceName => "";

        public override void BeginScreenDeviceChange(bool willBeFullScreen)
        {
        }

        public override void EndScreenDeviceChange(string screenDeviceName, int clientWidth, int clientHeight)
        {
        }

        protected override void SetSupportedOrientations(DisplayOrientation orientations)
        {
        }

        protected override void SetTitle(string title)
        {
        }
    }
}
