using System.Runtime.InteropServices;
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
        _ = new WindowInput(stage, new NoWindow());
        box.Add<InputField>().Focus();

        Happen(TextEditing, "你hao"u8);
        stage.Tick(1 / 30.0);

        Assert.Equal("你hao", text.Value);
    }

    /// <summary>Through the window library, as its own events come.</summary>
    private static void Happen(uint type, ReadOnlySpan<byte> text)
    {
        var happened = stackalloc byte[56];
        *(uint*)happened = type;
        text.CopyTo(new Span<byte>(happened + 12, 32));
        var library = NativeLibrary.Load(Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "SDL2.dll" : "libSDL2-2.0.so.0"));
        ((delegate* unmanaged[Cdecl]<byte*, int>)NativeLibrary.GetExport(library, "SDL_PushEvent"))(happened);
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
