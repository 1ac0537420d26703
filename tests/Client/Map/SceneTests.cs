/*
 * Drives a running map through MapGame and checks what the player would see and hear as the hour,
 * the music, the speaker or the frame around the map changes. Tests that need special content
 * write it into archives first and call Enter only afterwards; then they alter a task, a setting
 * or a page and let time pass with Play or Until. A talk is an Element that MapGate knows of, and
 * destroying it ends the talk. Game and Walker are static members of MapGame, so the tests share
 * them and rely on the collection to keep them from running side by side.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Host;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.Map;

/// <summary>The map follows the story: the hour of the day, and who speaks.</summary>
[Collection(GameCollection.Name)]
public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so each case has its own game,
    /// which Dispose ends.
    /// </summary>
    private readonly MapGame _game = new();

    [Fact]
    public void Night_falls_while_a_task_wants_it_and_ends_with_it()
    {
        var day = MapGame.Tables.GetDataMap(MapGame.Village)!.GetData(DataMap.DataHeader.MUSIC);
        Game.SoundTests.Pack("Night");
        Game.SoundTests.Pack(day);
        MapGame.Game.accountdata!.BgMusic = true;
        // Both halves of the condition name task 10012, the one whose status the loop changes: Ing
        // must bring the night, Done the day again.
        BringNight("1:10012:3;1:10012:4", "Night");
        _game.Enter(13, 8);
        Assert.False(IsChanging());

        foreach (var (status, music) in new[] { (BpTaskStatus.Ing, "Night"), (BpTaskStatus.Done, day) })
        {
            MapGame.SetTask(10012, status);
            MapGame.Walker.UpdateNPCShow(refresh: true);
            Assert.True(IsChanging());
            _game.Play(2);
            Assert.False(IsChanging());
            // A second refresh with the same status must not start the change of pictures again.
            MapGame.Walker.UpdateNPCShow(refresh: true);
            Assert.False(IsChanging());
            _game.Until(() => AudioHelper.Instance.PlayingMusic?.clip?.Name == music);
        }
    }

    /// <summary>
    /// The music of the night begins again after other music, and after the player has switched it off and on in the settings.
    /// </summary>
    [Fact]
    public void What_interrupts_the_music_of_the_night_is_followed_by_it()
    {
        Game.SoundTests.Pack("Night");
        MapGame.Game.accountdata!.BgMusic = true;
        BringNight("1:10012:1", "Night");
        _game.Enter(13, 8);
        _game.Until(IsNight);

        AudioHelper.Instance.StopBGM();
        // The music comes back only after the delay, so the night must still be silent on the next
        // line and is then waited for.
        MapGame.Game.ReturnMusic(after: 0.2);
        Assert.False(IsNight());
        _game.Until(IsNight);

        // Switching off must silence the night at once, while switching on may take some frames,
        // hence the plain assertion here and Until below.
        MapGame.Game.accountdata.BgMusic = false;
        MapGame.Game.FocussetMusic("");
        Assert.False(IsNight());
        MapGame.Game.accountdata.BgMusic = true;
        MapGame.Game.FocussetMusic("");
        _game.Until(IsNight);

        static bool IsNight() => AudioHelper.Instance.PlayingMusic?.clip?.Name == "Night";
    }

    /// <summary>
    /// The pictures of the ground for two hours do not fit into memory together. Each piece must be drawn with its own texture, not with
    /// one that another piece has got since.
    /// </summary>
    [Fact]
    public void The_ground_of_no_hour_is_drawn_from_what_has_been_given_back()
    {
        // 8 x 8 pieces for two hours make 128 pictures, named from 1_1 to 8_8 behind the name of
        // the map and, for the night, "-night".
        const int Columns = 8, Rows = 8, Tile = 300;
        var row = MapGame.Tables.GetDataMap(MapGame.Village)!;
        string[] cut = [.. from x in Enumerable.Range(1, Columns) from y in Enumerable.Range(1, Rows) select $"{x}_{y}"];
        row.data[(int)DataMap.DataHeader.CUT] = string.Join(';', cut);
        row.data[(int)DataMap.DataHeader.X] = row.data[(int)DataMap.DataHeader.Y] = $"{Tile}";
        foreach (var picture in from hour in new[] { "", "-night" } from part in cut select $"{MapGame.Village}{hour}_{part}")
            PackGround(picture);
        BringNight("1:10012:3");
        _game.Enter(13, 8);
        var host = (SilentHost)MapGame.Game.Stage.Host;
        for (var hour = 0; hour < 20; hour++)
        {
            // Even rounds bring the night and odd ones the day, so each round starts a change and
            // pieces have to be loaded again and again.
            MapGame.SetTask(10012, hour % 2 == 0 ? BpTaskStatus.Ing : BpTaskStatus.Done);
            MapGame.Walker.UpdateNPCShow(refresh: true);
            Assert.True(IsChanging());
            MapGame.Game.Stage.Tick(0.02);
            // One short tick after the start of the change, the frame is taken apart into the
            // distinct textures it draws; commands with texture 0 are left out.
            int[] shown = [.. MapGame.Game.Stage.Compose().Commands.ToArray().Select(static command => command.Texture).Where(static texture => texture != 0).Distinct()];
            // More than 32 textures must be in the frame, or the check that the host still holds
            // them would prove little.
            Assert.True(shown.Length > 2 * 16, $"{shown.Length}");
            Assert.All(shown, texture => Assert.True(host.Holds(texture)));
            _game.Play(2);
        }
    }

    [Fact]
    public void What_is_told_is_seen_from_that_line_on_until_the_talk_is_over()
    {
        BringNight("@1001233");
        _game.Enter(13, 8);
        var talk = Talk();
        // The line before the awaited one changes nothing, the line itself brings the night, and
        // the line after it must not start another change.
        MapGame.Walker.Hear("1001232");
        Assert.False(IsChanging());
        MapGame.Walker.Hear("1001233");
        Assert.True(IsChanging());
        _game.Play(2);
        MapGame.Walker.Hear("1001234");
        Assert.False(IsChanging());

        talk.Destroy();
        // The end of the talk is noticed only as time passes; the change that then begins leads
        // back to the hour before the talk.
        _game.Play(0.1);
        Assert.True(IsChanging());
    }

    [Fact]
    public void Who_speaks_out_of_view_comes_near_until_the_talk_is_over()
    {
        const string cook = "10106", ferrywoman = "10104";
        // Hearing "1" makes the cook unseen and hearing "2" shows him again, so he has to arrive
        // although he was hidden on the way.
        PackLife(MapLife.Looks, $"{cook} shown @2\n{cook} {MapLife.Unseen} @1");
        _game.Enter(17, 9);
        var talk = Talk();
        // The cook is named twice on purpose: a repeated speaker must not upset the places that
        // are given out.
        MapGame.Walker.Call([cook, ferrywoman, cook]);
        MapGame.Walker.Hear("1"); // hides the cook while he is on his way
        _game.Play(1);
        MapGame.Walker.Hear("2");
        _game.Play(1);
        // The place counted in cells from the centre of cell (1, 1). Whole numbers mean that he
        // stands in the middle of a cell and has not stopped between two.
        var cell = (Place(cook) - MyAStar.Centre(1, 1)) / MyAStar.CellSize;
        Assert.InRange(Vector2.Distance(cell, Vector2.Round(cell)), 0, 0.01);
        // A diagonal neighbour is about 1.41 cells away, so 1.5 keeps the cook off the eight cells
        // around the hero, and 5 keeps him near.
        Assert.InRange(Vector2.Distance(Place(cook), MapGame.Walker.HeroPlace) / MyAStar.CellSize, 1.5, 5);
        Assert.True(Vector2.Distance(Place(cook), Place(ferrywoman)) >= MyAStar.CellSize * 0.99f);

        talk.Destroy();
        _game.Play(1);
        Assert.Equal((MyAStar.Centre(16, 15), MyAStar.Centre(25, 7)), (Place(cook), Place(ferrywoman)));

        static Vector2 Place(string person) => MapGame.Walker.CellOf(person)!.Person!.Element.Position;
    }

    [Fact]
    public void Who_looks_at_the_river_turns_round_for_a_talk()
    {
        const string ferrywoman = "10104", own = "map_10104", away = "map_at_the-river_gazes";
        var people = new ArchiveWriter();
        // Both sprites are the same single pixel; the test tells them apart by name alone.
        foreach (var picture in new[] { own, away })
            people.AddSprite(picture, people.AddPage(1, 1, [0, 0, 0, 255]), 0, 0, 1, 1);
        var file = Path.Combine(StResource.GetInstance().Settings.PackageFolder, "people.mossbin");
        // The block closes the file before Archive.Open reads it.
        using (var stream = File.Create(file))
            people.Write(stream);
        StResource.GetInstance().list_ab[StResource.ResoureType.head].Add(Archive.Open(file, MapGame.Game.Stage.Host)!);
        PackLife(MapLife.Looks, $"{ferrywoman} {away} 0");
        _game.Enter(24, 7);
        var person = MapGame.Walker.CellOf(ferrywoman)!.Person!;
        Assert.Equal(away, Shown());

        // She is turned to the hero before the talk begins, but her picture is checked only once a
        // line has been heard.
        person.Face(MapGame.Walker.HeroPlace);
        var talk = Talk();
        MapGame.Walker.Hear("1");
        Assert.Equal(own, Shown());

        talk.Destroy();
        _game.Play(0.1);
        Assert.Equal(away, Shown());

        string? Shown() => person.Element.Find<Mofeng.Engine.Widgets.Image>("Body").Picture?.Name;
    }

    [Theory]
    [InlineData("TalkAndTask", false)]
    [InlineData("LastLine", false)]
    [InlineData("Shop", true)]
    public void Names_and_the_arrow_step_back_while_somebody_speaks_or_sings(string page, bool isNamed)
    {
        _game.Enter(17, 9);
        // An empty element is enough, as the three cases differ in nothing but its name: two names
        // hide the labels and the arrow, "Shop" leaves them.
        var shown = new Mofeng.Engine.Core.Element(page, MapGame.Game.Stage.Canvas);
        MapGate.CloseWhileShown(shown);
        _game.Play(1);
        var arrow = MapGame.Game.Scenes.City.Find("Strokes");
        Assert.Equal((isNamed, isNamed), (NameOf("10106").Alpha > 0, arrow.Alpha > 0));
        shown.Destroy();
        _game.Play(1);
        Assert.Equal((1f, 1f), (NameOf("10106").Alpha, arrow.Alpha));
    }

    [Fact]
    public void A_name_keeps_clear_of_the_frame_around_the_map()
    {
        _game.Enter(17, 9);
        _game.Play(1);
        var name = NameOf("10106");
        var usual = Height();

        // The frame now reaches down to where the name usually stands, so the name must move lower
        // and stay fully visible.
        _game.Frame = usual;
        _game.Play(1);
        Assert.True(Height() < usual);
        Assert.Equal(1, name.Alpha);

        // No height is left below such a frame, so the name disappears instead of moving on
        // without end.
        _game.Frame = float.NegativeInfinity;
        _game.Play(1);
        Assert.Equal(0, name.Alpha);

        _game.Frame = float.PositiveInfinity;
        _game.Play(1);
        Assert.Equal((usual, 1f), (Height(), name.Alpha));

        float Height() => MapGame.Game.Stage.Camera.ToCanvas(name.ToWorld(default)).Y;
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The element "Before" is active just while one hour gives way to another, so it serves as the
    /// sign of a running change.
    /// </summary>
    private static bool IsChanging() => MapGame.Game.Scenes.City.Find("Before").Active;

    private static void BringNight(string when, string music = "-") =>
        PackLife(MapGame.Village, $"FFFFFF fair\nhour 20011-night {when} {music} -\n");

    /// <summary>
    /// File.Create empties an existing file, so a second call replaces what the first one packed.
    /// Put everything a test needs into one text.
    /// </summary>
    private static void PackLife(string name, string text)
    {
        var life = new ArchiveWriter();
        life.AddText(name, text);
        using var file = File.Create(StResource.GetInstance().GetPath(MapLife.Pictures));
        life.Write(file);
    }

    /// <summary>
    /// Each piece of ground gets an archive of its own, in a folder that may not exist yet.
    /// </summary>
    private static void PackGround(string picture)
    {
        var writer = new ArchiveWriter();
        writer.AddSprite(picture, writer.AddPage(1, 1, [0, 0, 0, 255]), 0, 0, 1, 1);
        var file = StResource.GetInstance().GetPersistentDataPath($"background/{picture}.mossbin");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var stream = File.Create(file);
        writer.Write(stream);
    }

    /// <summary>
    /// The short play lets the map take notice of the page before the caller goes on. The caller
    /// ends the talk by destroying the element.
    /// </summary>
    private Mofeng.Engine.Core.Element Talk()
    {
        var talk = new Mofeng.Engine.Core.Element("TalkAndTask", MapGame.Game.Stage.Canvas);
        MapGate.CloseWhileShown(talk);
        _game.Play(0.1);
        return talk;
    }

    /// <summary>
    /// The person must stand on the map with a figure; otherwise the lookup fails with a null
    /// reference.
    /// </summary>
    private static Mofeng.Engine.Core.Element NameOf(string person) => MapGame.Walker.CellOf(person)!.Person!.Element.Find("Body/Name");
}
