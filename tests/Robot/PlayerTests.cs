/*
 * Drives a scene through the lines of a robot script, such as tap, type, walk, shot and net, and
 * checks what happens or which fault is reported. Do runs one line and throws if it fails, while
 * FaultOf hands back the message of the fault. Several messages are compared word for word, so a
 * change of their wording shows here. The nested components give the script a button to wait for,
 * a map to walk on and links to cut.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Robot;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Robot;

public class PlayerTests
{
    private readonly Playground _ground = new();

    [Theory]
    [InlineData("tap Start")]
    [InlineData("tap Menu/Start")]
    [InlineData("tap \"开始\"")]
    [InlineData("hold Start 1.5")]
    public void A_visible_button_is_pressed_by_path_or_caption(string line)
    {
        var presses = 0;
        var menu = _ground.Panel("Menu", Vector2.Zero, new Vector2(800, 600));
        // This caption begins with the one that is sought, and its button is made first, so a
        // search content with part of a caption would press the wrong one.
        _ground.Button("Other", "开始游戏", new Vector2(0, 200), menu);
        _ground.Button("Start", "开始", Vector2.Zero, menu).Clicked += () => presses++;
        _ground.Do(line);
        Assert.Equal(1, presses);
    }

    [Fact]
    public void A_covered_button_is_not_pressed_but_reported_with_what_covers_it()
    {
        _ground.Button("Start", "开始", Vector2.Zero).Clicked += () => Assert.Fail("pressed through the cover");
        _ground.Panel("Notice", Vector2.Zero, new Vector2(400, 400));
        foreach (var what in new[] { "Start", "\"开始\"" })
            Assert.EndsWith("is covered by Canvas/Notice", _ground.FaultOf($"tap {what}"));
    }

    [Fact]
    public void A_place_is_pressed_whatever_lies_there()
    {
        var pressed = new List<string>();
        _ground.Button("Start", "开始", new Vector2(300, 200)).Clicked += () => pressed.Add("Start");
        _ground.Button("Notice", "告示", new Vector2(300, 200)).Clicked += () => pressed.Add("Notice");
        // Places count from the upper left corner of the canvas. Its centre is 960,540, so 300 to
        // the right and 200 up is 1260,340, where the button made later lies on top.
        _ground.Do("tap @1260,340");
        // There is no button here, and unlike a name that is not found, that is no fault.
        _ground.Do("tap @10,10");
        Assert.Equal(["Notice"], pressed);
    }

    [Fact]
    public void A_button_that_is_off_is_reported()
    {
        var button = _ground.Button("Start", "开始", Vector2.Zero);
        button.Interactable = false;
        Assert.Equal("Canvas/Start is switched off", _ground.FaultOf("tap Start"));
    }

    [Fact]
    public void What_a_list_hides_cannot_be_pressed()
    {
        var list = _ground.Panel("List", Vector2.Zero, new Vector2(300, 100));
        list.Add<Clip>();
        // The row lies 300 below the middle of a list that reaches just 50 down, so the clip
        // leaves nothing of it.
        _ground.Button("Row", "第九行", new Vector2(0, -300), list);
        Assert.Equal("Row is not to be seen", _ground.FaultOf("tap Row"));
        Assert.Equal("\"第九行\" is not to be seen", _ground.FaultOf("wait \"第九行\" 1"));
    }

    [Fact]
    public void The_press_waits_for_a_button_that_is_on_its_way()
    {
        var presses = 0;
        var button = _ground.Button("Late", "来了", Vector2.Zero);
        button.Clicked += () => presses++;
        button.Element.Active = false;
        // The button appears once the clock has passed 1, so the line must keep looking for it
        // instead of failing at once.
        _ground.Stage.Canvas.Add(new Opener { What = button.Element });
        _ground.Do("tap Late");
        Assert.Equal(1, presses);
    }

    [Fact]
    public void One_of_several_is_chosen_by_its_number()
    {
        var pressed = new List<int>();
        for (var i = 1; i <= 3; i++)
        {
            // The loop variable is shared by the handlers, which would all add 4 once the loop is
            // done; the copy keeps the number of this round.
            var number = i;
            _ground.Button("Buy", "购买", new Vector2(0, -100 * i)).Clicked += () => pressed.Add(number);
        }

        // The numbers count from 1, and a name without one takes the first.
        _ground.Do("tap \"购买\"#3");
        _ground.Do("tap Buy#2");
        _ground.Do("tap Buy");
        Assert.Equal([3, 2, 1], pressed);
    }

    [Fact]
    public void Typing_replaces_what_a_field_holds()
    {
        var panel = _ground.Panel("Name", Vector2.Zero, new Vector2(300, 50));
        new Element("Text", panel) { Size = new Vector2(300, 50) }.Add(new Text());
        var field = panel.Add(new InputField { Value = "无名" });
        _ground.Do("type Name 柳三变");
        Assert.Equal("柳三变", field.Value);
        _ground.Do("expect Name 柳三变");
        // Part of the text is not enough for a match, and the message tells what the field really
        // shows.
        Assert.Equal("Name shows \"柳三变\"", _ground.FaultOf("expect Name 柳三"));
        _ground.Button("Start", "开始", new Vector2(0, 300));
        Assert.Equal("Start takes no text", _ground.FaultOf("type Start 柳"));
    }

    [Theory]
    [InlineData("20", 200, null)]
    [InlineData("20", 20, "there is no room for \"20\" in Canvas/Price")]
    [InlineData("铜币二十", 60, null)] // there is room for two lines
    [InlineData("二", 20, null)]
    public void A_picture_with_a_text_that_has_no_room_is_refused(string words, float width, string? fault)
    {
        var game = new Playground();
        new Element("Price", game.Stage.Canvas) { Size = new Vector2(width, 80) }.Add(new Text { Value = words });
        Assert.Equal(fault, Record.Exception(() => game.Do("shot price"))?.Message);
        // This holds for the refused case, too: the fault does not keep the picture from being
        // taken.
        Assert.Equal("price", game.Picture);
    }

    /// <summary>A sheet hides a text if it is drawn later, and if it is opaque at that place.</summary>
    [Theory]
    [InlineData("sheet", "\"学武也要用它\" in Canvas/Shop/Hint lies below Canvas/Shop/Paper")]
    [InlineData("sheet that is drawn first", null)]
    [InlineData("sheet that only touches it with its clear edge", null)]
    [InlineData("pale sheet", null)]
    [InlineData("sheet in a faded box", null)]
    [InlineData("sheet that a list has cut off", null)]
    [InlineData("card that Escape closes", null)]
    [InlineData("page over everything", null)]
    [InlineData("tip in front of all pages", null)]
    [InlineData("sheet that says the same", null)]
    public void A_picture_with_a_text_below_something_is_refused(string cover, string? fault)
    {
        var shop = new Element("Shop", _ground.Stage.Canvas) { Size = Stage.CanvasSize };
        new Element("Hint", shop) { Size = new Vector2(300, 40) }.Add(new Text { Value = "学武也要用它" });
        // The hint reaches from −20 to 20, and the paper, 500 high, lies over it unless a case
        // changes that. The box lifts the paper by 100, which still leaves it reaching down to
        // −150.
        var box = cover.Contains("box") || cover.Contains("list") ? new Element("Box", shop) { Size = new Vector2(900, 40), Position = new Vector2(0, 100) } : shop;
        var paper = new Element("Paper", box) { Size = new Vector2(900, 500) };
        var image = paper.Add(new Image { Picture = new Sprite("paper", new TexturePage(90, 50, () => 7), 0, 0, 90, 50) });
        switch (cover)
        {
            // Index 1 puts this text between the hint and the paper, so two texts are covered, but
            // the message names just the first.
            case "sheet": new Element("Next", shop) { Size = new Vector2(300, 40), Position = new Vector2(0, -60), Index = 1 }.Add(new Text { Value = "两个也一样" }); break;
            case "sheet that is drawn first": paper.Index = 0; break;
            // The paper now reaches from −480 to 20 and still overlaps the hint, but with no more
            // than its uppermost strip.
            case "sheet that only touches it with its clear edge": paper.Position = new Vector2(0, -230); break;
            case "pale sheet": image.Colour = image.Colour.WithAlpha(0.7f); break;
            // The box goes back to the middle, so that the paper lies squarely over the hint and
            // the fading to 0.6 alone makes the difference.
            case "sheet in a faded box": (box.Alpha, box.Position) = (0.6f, default); break;
            // The box is 40 high around 100, so the clip leaves of the paper the strip from 80 to
            // 120, well above the hint.
            case "sheet that a list has cut off": box.Add<Clip>(); break;
            case "card that Escape closes": paper.Add<Shortcut>(); break;
            // Hangs the paper on the canvas itself, beside the shop instead of within it.
            case "tip in front of all pages": _ground.Stage.Canvas.Add(paper); break;
            case "page over everything": paper.Size = Stage.CanvasSize; break;
            // The paper repeats the very words it hides, so they can still be read.
            case "sheet that says the same": new Element("Chosen", paper) { Size = new Vector2(300, 40) }.Add(new Text { Value = "学武也要用它" }); break;
        }

        Assert.Equal(fault, Record.Exception(() => _ground.Do("shot shop"))?.Message);
    }

    [Fact]
    public void A_failure_in_the_game_fails_the_script_once()
    {
        _ground.Button("Start", "开始", Vector2.Zero).Clicked += () => throw new InvalidOperationException("a broken page");
        Assert.Contains("failure", _ground.FaultOf("tap Start"));
        // The failure belongs to the tap alone; the next line must run as usual and not report it
        // again.
        Assert.Contains("Start", _ground.Do("tree"));
    }

    [Fact]
    public void Walking_ends_beside_the_cell_and_needs_a_map()
    {
        Assert.Equal("there is no map on the stage", _ground.FaultOf("walk 3 4"));
        var world = _ground.Stage.Map.Add(new SmallWorld());
        _ground.Do("walk 3 4");
        // The hero goes by 1 1 and 2 2 to 3 3, which touches 3 4. The line ends there, although
        // the map would take him one step further.
        Assert.Equal((3, 3), world.HeroCell);
        Assert.Equal("cell 90 4 is outside the view", _ground.FaultOf("cell 90 4"));
        var page = _ground.Panel("Page", Vector2.Zero, Stage.CanvasSize);
        Assert.Equal("cell 3 4 is covered by Canvas/Page", _ground.FaultOf("cell 3 4"));
        // The page takes its time to move off, so the next line must wait until the cell is free.
        page.MoveTo(Stage.CanvasSize, 1);
        _ground.Do("cell 3 4");
    }

    [Fact]
    public void Every_link_is_cut_and_mended()
    {
        Assert.Equal("there is no link to a server", _ground.FaultOf("net off"));
        // One link sits on the canvas and the other on an element below it, so the search must go
        // down the tree and not stop at the first.
        var links = new[] { _ground.Stage.Canvas.Add(new Cable()), new Element("Game", _ground.Stage.Canvas).Add(new Cable()) };
        _ground.Do("net off");
        Assert.All(links, link => Assert.False(link.IsWhole));
        _ground.Do("net on");
        Assert.All(links, link => Assert.True(link.IsWhole));
    }

    private sealed class Cable : Component, IRobotLink
    {
        public bool IsWhole { get; private set; } = true;

        public bool IsWaiting => false;

        public void Connect(bool connected) => IsWhole = connected;
    }

    private sealed class Opener : Component
    {
        public Element What { get; init; } = null!;

        protected override void EachFrame()
        {
            if (Stage.Clock.Time > 1)
                What.Active = true;
        }
    }

    /// <summary>In place of the game's map: the hero moves one step in each frame, towards the place that was pressed last.</summary>
    private sealed class SmallWorld : Component, IRobotWorld
    {
        private (int X, int Y) _goal;

        public (int X, int Y) HeroCell { get; private set; }

        /// <summary>
        /// The middle of the cell, so that the cast in EachFrame finds the same cell again: 3.5 and
        /// 4.5 give 3 and 4. A place on the border could slip into the neighbour by a rounding
        /// error.
        /// </summary>
        public Vector2 PlaceOf(int x, int y) => new(x + 0.5f, y + 0.5f);

        protected override void EachFrame()
        {
            // The goal is read before the step below, so the hero sets out in the same frame as
            // the press.
            if (Stage.Pointer.JustPressed)
            {
                var place = Stage.Camera.ToMap(Stage.Pointer.Position);
                _goal = ((int)place.X, (int)place.Y);
            }

            // Sign gives −1, 0 or 1, so a step can go along both axes at once, and at the goal the
            // hero stands still.
            HeroCell = (HeroCell.X + Math.Sign(_goal.X - HeroCell.X), HeroCell.Y + Math.Sign(_goal.Y - HeroCell.Y));
        }
    }
}
