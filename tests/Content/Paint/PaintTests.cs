/*
 * Paints landscapes, icons and pieces of the interface, and checks that the same input gives the
 * same pixels, that sizes and borders are right, and that faulty landscape texts are refused with
 * a useful message. Landscapes are read from the content folder and shrunk by Small before they
 * are painted. Pictures are compared by the hash that Bytes makes of their pixels.
 */
using Mofeng.Paint.Icons;
using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;
using Mofeng.Paint.Landscape;
using SkiaSharp;

namespace Mofeng.Tests.Content.Paint;

public class PaintTests
{
    private static readonly string Landscapes = Path.Combine(Packages.Content(), "landscapes");

    /// <summary>If an archive changed without a reason, every player would have to download it again.</summary>
    [Fact]
    public void A_picture_is_the_same_however_often_and_beside_whatever_it_is_painted()
    {
        var scene = Small(Scene.Read(Path.Combine(Landscapes, "login.txt"))[0]);
        Func<SKBitmap>[] painters =
        [
            () => LandscapePainter.Paint(scene),
            () => IconPainter.Paint("broadsword", 96, Palette.Ink),
            .. InterfacePictures.All.Where(piece => piece.Name is "button_red" or "seal_wulin" or "banner").Select(piece => piece.Paint),
        ];
        // Painted one after another first, as the measure for the crowded run below.
        var first = painters.Select(Bytes).ToArray();
        // Each painter runs twice among the others, so state shared between threads would show.
        // AsOrdered keeps the results in the painters' order, without which they could not be
        // compared with the first list.
        var again = painters.Concat(painters).AsParallel().AsOrdered().Select(Bytes).ToArray();
        Assert.Equal(first.Concat(first), again);
    }

    [Fact]
    public void Every_piece_keeps_its_promised_size_and_has_a_middle_to_stretch()
    {
        Assert.Distinct(InterfacePictures.All.Select(piece => piece.Name));
        Assert.All(InterfacePictures.All, piece =>
        {
            using var picture = piece.Paint();
            Assert.Equal((piece.Width, piece.Height), (picture.Width, picture.Height));
            // At least one pixel must remain between the borders: at a width of 10, borders of 4
            // and 5 pass, but 5 and 5 do not.
            Assert.InRange(piece.Border.Left + piece.Border.Right, 0, piece.Width - 1);
            Assert.InRange(piece.Border.Top + piece.Border.Bottom, 0, piece.Height - 1);
            Assert.True(picture.Bytes.Any(value => value != 0), $"{piece.Name} is empty");
        });
    }

    [Fact]
    public void Every_landscape_can_be_painted()
    {
        var scenes = Scene.All(Landscapes).ToArray();
        Assert.Distinct(scenes.Select(scene => scene.Name));
        Parallel.ForEach(scenes, scene =>
        {
            // The middle pixel speaks for the whole picture, and the check works both ways: a
            // clear scene must let something through there, any other must not.
            using var picture = LandscapePainter.Paint(Small(scene));
            // Only pictures that are laid over others may be transparent.
            Assert.Equal(scene.Clear, picture.GetPixel(picture.Width / 2, picture.Height / 2).Alpha < 255);
        });
    }

    [Theory]
    [InlineData("volcano 10 10", "volcano")]
    [InlineData("mood grumpy", "grumpy")]
    [InlineData("far 60 10:x", "10:x")]
    public void A_fault_in_a_landscape_is_told_with_its_line(string line, string culprit)
    {
        var fault = Assert.Throws<FormatException>(() => Scene.Parse("valley", ["seed 1", line]));
        Assert.Contains("valley, line 2", fault.Message);
        Assert.Contains(culprit, fault.Message);
    }

    /// <summary>
    /// Makes a changed copy with a tenth of each side, so about a hundredth of the pixels has to be
    /// painted.
    /// </summary>
    private static Scene Small(Scene scene) => scene with { Width = scene.Width / 10, Height = scene.Height / 10 };

    /// <summary>
    /// Frees each picture at once and keeps only a short text of it, which xunit can compare and
    /// print.
    /// </summary>
    private static string Bytes(Func<SKBitmap> paint)
    {
        using var picture = paint();
        return Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(picture.GetPixelSpan()));
    }
}
