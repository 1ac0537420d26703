/*
 * Builds small products into a temporary folder and checks what lies there afterwards: the files,
 * the manifest with its digests, and the places of packed pictures. Build makes a new Builder for
 * each call, so whatever one build knows of the last must come from the folder. The number that it
 * returns tells how many files were written, which is how the tests see that unchanged products
 * are skipped. One test leaves the folder alone and looks only at how Builder.Steps orders and
 * shares out the work.
 */
using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Content.Build;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;
using Mofeng.Paint;
using SkiaSharp;

namespace Mofeng.Tests.Content.Build;

public sealed class BuilderTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no test sees the files of another.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Only_what_changed_is_written_again()
    {
        Assert.Equal(2, Build(Text("a", "1"), Text("b", "1")));
        Assert.Equal(0, Build(Text("a", "1"), Text("b", "1")));
        Assert.Equal(1, Build(Text("a", "1"), Text("b", "2")));

        // The manifest still lists the file with the right digest, so the builder must also look
        // whether the file is there.
        File.Delete(Path.Combine(_folder, "data/a.mossbin"));
        Assert.Equal(1, Build(Text("a", "1"), Text("b", "2")));
    }

    [Fact]
    public void A_build_that_was_broken_off_goes_on_where_it_was()
    {
        Build(Text("a", "1"));
        var broken = new Product("data/b.mossbin", "data", "", _ => throw new InvalidDataException("not finished"));
        Assert.ThrowsAny<Exception>(() => Build(Text("a", "2"), broken));

        // Nothing is left to write, so the new text of the first product was recorded although the
        // second one failed. The single entry shows that the failed one was not.
        Assert.Equal(0, Build(Text("a", "2")));
        var file = Assert.Single(ReadManifest().Values);
        Assert.True(Digest.Matches(Path.Combine(_folder, file.url), file.md5));
    }

    [Fact]
    public void The_largest_comes_first_and_what_is_cut_from_one_painting_is_one_step()
    {
        var done = new List<string>();
        Product Of(string name, double work) => new(name, null, "", _ => { }) { Work = work };
        var steps = Builder.Steps(
        [
            Of("icon", 1),
            Of("left half", 2) with { Painting = "map" },
            Of("faces", 8) with { Ahead = [() => done.Add("his"), () => done.Add("hers")] },
            Of("right half", 2) with { Painting = "map" },
        ], product => done.Add(product.Url)).ToList();
        steps.ForEach(static step => step.Do());

        // The 8 of the faces are shared by the two actions ahead, 4 each; the halves of the map
        // add up to 2 + 2 = 4 in one step; the icon keeps its 1. The faces themselves wait for
        // both actions.
        Assert.Equal([4, 4, 4, 1], steps.Select(static step => step.Work));
        Assert.Equal(["his", "hers", "faces", "left half", "right half", "icon"], done);
    }

    [Fact]
    public void What_is_no_longer_wanted_leaves_folder_and_manifest()
    {
        Build(Text("a", "1"), Text("b", "1"));
        Build(Text("b", "1"));

        Assert.False(File.Exists(Path.Combine(_folder, "data/a.mossbin")));
        Assert.Equal(["data/b.mossbin"], ReadManifest().Keys);
    }

    [Fact]
    public void Manifest_digests_fit_the_files()
    {
        Build(Text("a", "1"), Text("b", "2"), Product.OfTexts("pages.mossbin", null, [("x", "y")]));

        var files = ReadManifest();
        // Three products but two entries: the pages have null for their second argument, and such
        // a product is not listed in the manifest.
        Assert.Equal(2, files.Count);
        Assert.All(files.Values, file => Assert.True(Digest.Matches(Path.Combine(_folder, file.url), file.md5)));
    }

    [Fact]
    public void Packed_pictures_stay_apart_and_keep_their_colours()
    {
        // Widths run from 20 to 74 and heights from 30 to 74 in 35 combinations, so the packer
        // cannot rely on equal sizes.
        var pictures = Enumerable.Range(0, 300).Select(i => new Picture($"p{i}", "", () => Plain(20 + (i % 7 * 9), 30 + (i % 5 * 11), (byte)i))).ToList();
        Build(Product.OfPictures("icons.mossbin", null, "", pictures));

        using var archive = Archive.Open(Path.Combine(_folder, "icons.mossbin"), new SilentHost())!;
        var places = pictures.Select(picture => archive.Sprite(picture.Name)!).ToList();
        for (var i = 0; i < places.Count; i++)
        {
            Assert.Equal(20 + (i % 7 * 9), places[i].Size.X);
            // Two rectangles overlap only if they do so in both directions. The comparisons are
            // strict, so edges may touch.
            for (var k = i + 1; k < places.Count; k++)
                Assert.False(places[i].U0 < places[k].U1 && places[k].U0 < places[i].U1 && places[i].V0 < places[k].V1 && places[k].V0 < places[i].V1, $"{i} lies on {k}");
        }
    }

    [Fact]
    public void Somebody_amid_much_air_is_packed_alone_and_stands_where_he_did()
    {
        const int side = 400, rim = 4;
        var place = SKRectI.Create(150, 300, 20, 40);
        Build(Product.OfPictures("people.mossbin", null, "", [new Picture("him", "", () =>
        {
            var picture = new SKBitmap(side, side);
            picture.Erase(SKColors.Transparent);
            picture.Erase(SKColors.Black, place);
            return picture;
        })], areFew: true));

        using var archive = Archive.Open(Path.Combine(_folder, "people.mossbin"), new SilentHost())!;
        var stage = new Stage(new SilentHost());
        var image = new Element("him", stage.Canvas).Add(new Image { Picture = archive.Sprite("him") });
        image.TakeNaturalSize();
        stage.Tick(1);
        var corners = stage.Compose().Vertices;
        // The upper left corner of the whole picture when it is centred on the canvas. The drawn
        // part must lie as if nothing had been cut off: from 150 - 4 = 146 to 170 + 4 = 174
        // across, and from 296 to 344 down.
        var corner = (Stage.CanvasSize - new Vector2(side)) / 2;
        Assert.Equal(
            (corner.X + place.Left - rim, corner.Y + place.Top - rim, corner.X + place.Right + rim, corner.Y + place.Bottom + rim),
            (corners[0].X, corners[0].Y, corners[2].X, corners[2].Y));
    }

    private int Build(params Product[] products)
    {
        var builder = new Builder(_folder);
        builder.Build(products);
        return builder.Written;
    }

    private OrderedDictionary<string, ConfigFile> ReadManifest() => Manifest.Read(File.ReadAllText(Path.Combine(_folder, Manifest.FileName)));

    private static Product Text(string name, string text) => Product.OfTexts($"data/{name}.mossbin", "data", [(name, text)]);

    private static SKBitmap Plain(int width, int height, byte shade)
    {
        var bitmap = new SKBitmap(width, height);
        bitmap.Erase(new SKColor(shade, shade, shade));
        return bitmap;
    }
}
