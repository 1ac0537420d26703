/*
 * Writes small archives to a temporary file, opens them again and checks what comes back and when
 * textures are loaded or released. Pack and Save take the path of most tests: an ArchiveWriter
 * collects pages, sprites and texts, its output goes to _file, and Archive.Open reads it with
 * _host, whose TextureCount shows what is loaded. Tests about drawing put the sprites on a
 * Playground and call DrawNext until a frame is drawn. The last test uses the same file to check
 * digests.
 */
using Mofeng.Engine.Archives;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Archives;

public sealed class ArchiveTests : IDisposable
{
    private readonly string _file = Path.GetTempFileName();
    private readonly SilentHost _host = new();

    public void Dispose() => File.Delete(_file);

    [Fact]
    public void Assets_come_back_as_they_were_packed()
    {
        using var archive = Pack();

        Assert.Equal("一行\n二行", archive.Text("table.csv"));
        var sprite = archive.Sprite("left")!;
        // The sprite covers the left half of a page of 8 by 2, so U1 is 4 / 8 = 0.5 and V1 is 2 /
        // 2 = 1.
        Assert.Equal((4f, 2f, 0.5f, 1f), (sprite.Size.X, sprite.Size.Y, sprite.U1, sprite.V1));
        Assert.Equal(new Border(1, 1, 1, 1), sprite.Border);
        // A name of the wrong kind gives null, just like a missing one.
        Assert.Null(archive.Sprite("table.csv"));
        Assert.Null(archive.Text("missing"));
    }

    [Fact]
    public void Textures_are_loaded_when_shown_and_given_back_on_release()
    {
        var archive = Pack();
        Sprite left = archive.Sprite("left")!, right = archive.Sprite("right")!;
        // Looking up sprites loads nothing. Reading Texture below does, and since both sprites lie
        // on one page, the second read adds no texture.
        Assert.Equal(0, _host.TextureCount);

        Assert.Equal(left.Texture, right.Texture);
        Assert.Equal(1, _host.TextureCount);

        archive.Release(withTextures: true);
        Assert.Equal(0, _host.TextureCount);
        // Release ends the use of the whole archive, texts included. ReleaseTextures, by contrast,
        // lets textures be loaded again.
        Assert.Null(archive.Text("table.csv"));
    }

    [Fact]
    public void Damaged_or_missing_file_is_no_archive()
    {
        File.WriteAllText(_file, "something else");

        Assert.Null(Archive.Open(_file, _host));
        Assert.Null(Archive.Open(_file + ".gone", _host));
    }

    [Fact]
    public void A_damaged_texture_keeps_nobody_from_seeing_the_others()
    {
        var writer = new ArchiveWriter();
        // Three bytes are no JPEG, but the writer takes them as they are. The damage comes to
        // light only when the page is loaded.
        var page = writer.AddJpegPage(8, 2, [1, 2, 3]);
        writer.AddSprite("left", page, 0, 0, 4, 2);
        writer.AddSprite("right", page, 4, 0, 4, 2);
        using var archive = Save(writer);
        var play = new Playground();
        foreach (var name in new[] { "left", "right" })
            Playground.Box(name, play.Canvas).Add(new Image { Picture = archive.Sprite(name) });

        // A frame must be drawn in the end although its pictures cannot be loaded. Otherwise one
        // bad page would hold up the stage for good.
        Assert.True(SpinWait.SpinUntil(() => DrawNext(play), TimeSpan.FromSeconds(30)));
        Assert.True(play.Stage.Failures >= 2); // there is a third one if the damage was found while the first picture was still being loaded
    }

    /// <summary>
    /// The smaller page has half the side, 32 of 64. Shown at 40 the picture needs more than that
    /// and takes the full page; at 32 the smaller one is just enough.
    /// </summary>
    [Theory]
    [InlineData(64, false, true)]
    [InlineData(40, false, true)]
    [InlineData(32, false, false)]
    [InlineData(9, false, false)]
    [InlineData(9, true, true)] // a picture with stretched borders is shown small, but its corners keep their full size
    public void A_picture_that_is_shown_small_comes_from_a_smaller_page(int shown, bool isFrame, bool needsAll)
    {
        var writer = new ArchiveWriter();
        var smaller = writer.AddPage(32, 32, new byte[32 * 32 * 4]);
        writer.AddSprite("face", writer.AddPage(64, 64, new byte[64 * 64 * 4], smaller), 0, 0, 64, 64, isFrame ? new Border(8, 8, 8, 8) : default);
        using var archive = Save(writer);
        var play = new Playground();
        var face = archive.Sprite("face")!;
        Playground.Box("face", play.Canvas, width: shown, height: shown).Add(new Image { Picture = face });

        Assert.True(SpinWait.SpinUntil(() => DrawNext(play), TimeSpan.FromSeconds(30)));
        // IsLoaded speaks of the full page, so false means that it was spared. The quad count then
        // proves that the picture is shown all the same.
        Assert.Equal(needsAll, face.IsLoaded);
        Assert.NotEqual(0, play.Stage.Compose().QuadCount);
    }

    [Fact]
    public void A_large_texture_goes_to_the_host_in_parts_and_can_come_again()
    {
        const int side = 2048;
        var writer = new ArchiveWriter();
        writer.AddSprite("map", writer.AddPage(side, side, new byte[side * side * 4]), 0, 0, side, side);
        var archive = Save(writer);
        var map = archive.Sprite("map")!;

        // Prepare is called again and again until it returns true; 2048 by 2048 pixels are 16 MiB.
        Assert.True(SpinWait.SpinUntil(map.Prepare, TimeSpan.FromSeconds(30)));
        _ = map.Texture;
        Assert.Equal(1, _host.TextureCount);
        archive.ReleaseTextures();
        Assert.Equal((0, false), (_host.TextureCount, map.IsLoaded));
        // Here Texture is read without Prepare, so it has to bring the page back within this one
        // call.
        _ = map.Texture;
        Assert.Equal(1, _host.TextureCount);
    }

    [Theory]
    [InlineData("", "d41d8cd98f0b24e980998ecf8427e")]
    [InlineData("a", "cc175b9c0f1b6a831c399e269772661")]
    public void Digest_leaves_out_leading_zeros(string text, string digest)
    {
        File.WriteAllText(_file, text);

        // The comparison heeds the case of the letters, and a missing file counts as no match
        // instead of throwing.
        Assert.True(Digest.Matches(_file, digest));
        Assert.False(Digest.Matches(_file, digest.ToUpperInvariant()));
        Assert.False(Digest.Matches(_file + ".gone", digest));
    }

    /// <summary>
    /// Draws the next frame. In each frame the stage loads textures only for a short time, so a slow one needs several of them.
    /// </summary>
    private static bool DrawNext(Playground play)
    {
        play.Tick();
        return play.Stage.Draw();
    }

    private Archive Pack()
    {
        var writer = new ArchiveWriter();
        var page = writer.AddPage(8, 2, new byte[8 * 2 * 4]);
        writer.AddSprite("left", page, 0, 0, 4, 2, new Border(1, 1, 1, 1));
        writer.AddSprite("right", page, 4, 0, 4, 2);
        writer.AddText("table.csv", "一行\n二行");
        return Save(writer);
    }

    private Archive Save(ArchiveWriter writer)
    {
        // The block closes the stream before Open reads the file. With a plain using declaration
        // it would stay open until the method returns, and File.Create shares the file with
        // nobody.
        using (var stream = File.Create(_file))
            writer.Write(stream);
        return Archive.Open(_file, _host)!;
    }
}
