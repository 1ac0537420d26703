/*
 * Checks how StResource finds pictures in archives, what it logs when one is missing, and how many
 * textures it keeps. Each test writes tiny archives into a temporary folder of its own. Log.Sink
 * is shared by the whole process, so it is replaced for the test and put back in Dispose.
 */
using Mofeng.Client;
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;

namespace Mofeng.Tests.Client.Resources;

[Collection(GameCollection.Name)]
public sealed class PictureTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-pictures-").FullName;
    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the sink from
    /// before the test.
    /// </summary>
    private readonly Action<string, bool> _sink = Log.Sink;
    private readonly List<string> _lines = [];
    private readonly SilentHost _host = new();
    private readonly StResource _resources;

    public PictureTests()
    {
        // What is logged while StResource is built is dropped, so that _lines holds only what the
        // test itself causes.
        Log.Sink = (_, _) => { };
        _resources = new StResource(new GameSettings { PackageFolder = _folder, DataFolder = _folder }, _host);
        Log.Sink = (line, _) => _lines.Add(line);
    }

    [Fact]
    public void The_first_archive_that_has_a_picture_gives_it()
    {
        Add(StResource.ResoureType.itemicon, "item_1");
        Add(StResource.ResoureType.itemicon, "item_2");
        // The third archive, and the second one with item_2. Archives are searched in the order in
        // which they were added.
        var second = Add(StResource.ResoureType.itemicon, "item_2");
        Assert.NotNull(_resources.GetItemIcon("2"));
        Assert.NotSame(second.Sprite("item_2"), _resources.GetItemIcon("2"));
        // Each of the two calls passes the first archive in vain and logs that once, even though
        // the picture is found afterwards.
        Assert.Equal(["Not Find ItemIcon 2", "Not Find ItemIcon 2"], _lines);
    }

    [Fact]
    public void A_missing_picture_is_told_as_the_log_readers_know_it()
    {
        // No archive of this kind is loaded yet, which gives a different line from a picture
        // missing in a loaded one.
        Assert.Null(_resources.GetNPCIcon("7"));
        Add(StResource.ResoureType.head, "img_npc_1");
        Add(StResource.ResoureType.city, "village_1");
        Assert.Null(_resources.GetNPCIcon("7"));
        Assert.Null(_resources.GetNPCIcon(7));
        Assert.Null(_resources.GetVillageIcon("7"));
        // Four misses leave three lines, as the village's is silent. The text and number forms of
        // GetNPCIcon differ by one space, and both wordings have to stay.
        Assert.Equal(["Exception: AssetBundle UnLoaded", "Can't no Get Resource img_npc_7", "Can't no Get Resourceimg_npc_7"], _lines);
    }

    /// <summary>
    /// The page of the world map keeps its picture while the hero visits many maps. Its memory may be freed meanwhile, and is filled again
    /// when the picture is drawn.
    /// </summary>
    [Fact]
    public void Large_pictures_do_not_pile_up_behind_what_is_shown_for_long()
    {
        const int Evening = 5, Maps = 20;
        Directory.CreateDirectory(Path.Combine(_folder, "background"));
        // Runs to Maps inclusive, as picture 0 belongs to the page and the maps begin at 1.
        for (var map = 0; map <= Maps; map++)
            Write($"{map}", Path.Combine(_folder, "background", $"{map}.mossbin"));
        var shown = new List<Sprite>();
        for (var hour = 0; hour < Evening; hour++)
        {
            shown.Add(_resources.GetBackgound("0")!);
            for (var map = 1; map <= Maps; map++)
                _ = _resources.GetBackgound($"{map}")!.Texture;
            // Reading Texture counts as drawing. Sprites kept from earlier rounds must still give
            // one after the maps have pushed it out.
            shown.ForEach(static picture => _ = picture.Texture);
        }

        // There are 21 pictures, each with its own page, so at most 17 textures means that some
        // were freed.
        Assert.InRange(_host.TextureCount, 1, 17);
    }

    public void Dispose()
    {
        Log.Sink = _sink;
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Adds an archive with one picture at the end of the list for its kind.
    /// </summary>
    private Archive Add(StResource.ResoureType kind, string picture)
    {
        var file = Path.Combine(_folder, Path.GetRandomFileName());
        Write(picture, file);
        // Opened with a host of its own, so its textures do not count in _host.
        var archive = Archive.Open(file, new SilentHost())!;
        _resources.list_ab[kind].Add(archive);
        return archive;
    }

    private static void Write(string picture, string file)
    {
        var writer = new ArchiveWriter();
        writer.AddSprite(picture, writer.AddPage(1, 1, [0, 0, 0, 0]), 0, 0, 1, 1);
        using var stream = File.Create(file);
        writer.Write(stream);
    }
}
