/*
 * Builds pages from short XML templates and checks the elements that result, the faults with their
 * file and line, and when components wake. The class is its own source of pictures, and its
 * assembly is the component catalogue, so Wanting and Eager can be used as tags. The constructor
 * adds a style and the shared piece Knob; Build then adds a test's XML as "Page" and builds it on
 * the canvas. Faults are gathered in a list through Report.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Templates;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Templates;

public sealed class TemplateSetTests : IAssets
{
    private readonly Stage _stage = new(new SilentHost());
    private readonly List<Fault> _faults = [];
    private readonly TemplateSet _templates;

    public TemplateSetTests()
    {
        // Report is set before the first Add, so a fault in the two templates below would also
        // reach the list.
        _templates = new TemplateSet(new ComponentCatalog(typeof(TemplateSetTests).Assembly), this) { Report = _faults.Add };
        _templates.Add("styles", """<Styles><loud font="Brush 40"/></Styles>""");
        // The attributes of Template are parameters with their defaults, put in where the braces
        // stand: size is "100 50" unless the caller gives a width. The "also" attribute puts a
        // second component on the same element.
        _templates.Add("Knob", """
            <Template caption="press" width="100">
              <Image picture="strip" size="{width} 50" also="Button">
                <Text name="Text" value="{caption}"/>
              </Image>
            </Template>
            """);
    }

    /// <summary>
    /// Knows one name only; null for the others is what makes the "gone" case below a fault.
    /// </summary>
    public Sprite? Picture(string name) => name == "strip" ? new Sprite(name, new TexturePage(8, 8, () => 1), 0, 0, 8, 8) : null;

    [Fact]
    public void Shared_piece_takes_parameters_and_keeps_its_defaults()
    {
        var page = Build("""
            <Box size="400 300">
              <Knob name="ok" caption="&lt;b&gt;好&lt;/b&gt;" at="10 -20"/>
              <Knob name="wide" width="300"><In path="Text" style="loud"/></Knob>
            </Box>
            """);

        Assert.Empty(_faults);
        // XML turns the entities into angle brackets, and the caption must pass through the
        // parameter without being read as XML again.
        Assert.Equal("<b>好</b>", page.Find<Text>("ok/Text").Value);
        Assert.Equal(new Vector2(10, -20), page.Find("ok").Position);
        // The caller's width makes "{width} 50" into "300 50", while the caption it leaves out
        // stays "press". In reaches into the finished piece and styles its Text.
        Assert.Equal(new Vector2(300, 50), page.Find("wide").Size);
        Assert.Equal("press", page.Find<Text>("wide/Text").Value);
        Assert.Equal((Face.Brush, 40f), (page.Find<Text>("wide/Text").Face, page.Find<Text>("wide/Text").Size));
        Assert.NotNull(page.Find("ok").GetOrNull<Button>());
    }

    [Fact]
    public void A_page_made_ahead_is_shown_once()
    {
        _templates.Add("Page", "<Knob/>");
        _templates.Prepare("Page");
        Assert.Empty(_stage.Canvas.Children);
        // The prepared page can serve one Build only. Were it given out twice, the canvas would
        // not hold two children in this order.
        var pages = new[] { _templates.Build("Page", _stage.Canvas), _templates.Build("Page", _stage.Canvas, active: false) };
        Assert.Equal(pages, _stage.Canvas.Children);
        Assert.Equal([true, false], pages.Select(page => page.Active));
        Assert.All(pages, page => Assert.Equal("press", page.Find<Text>("Text").Value));
    }

    [Theory]
    [InlineData("<Image picture=\"gone\"/>", "no picture is called \"gone\"")]
    [InlineData("<Text colour=\"inkk\"/>", "no colour is called \"inkk\"")]
    [InlineData("<Text style=\"quiet\"/>", "no style is called \"quiet\"")]
    [InlineData("<Text sise=\"20\"/>", "nothing on this element has a setting \"sise\"")]
    [InlineData("<Text wrap=\"maybe\"/>", "\"maybe\" is no true or false")]
    [InlineData("<Image at=\"left\"/>", "at=\"left\" makes no sense")]
    [InlineData("<Txt/>", "there is neither a component nor a shared template called \"Txt\"")]
    [InlineData("<Wanting/>", "Wanting has no \"inner\", which Wanting needs")]
    [InlineData("<Wanting><Box name=\"inner\"><Box name=\"Text\"/></Box></Wanting>", "Text is no Text, which Wanting needs")]
    [InlineData("<Box><Box name=\"a\"/><Box name=\"a\"/></Box>", "Box has two children called \"a\"")]
    [InlineData("<Knob><In path=\"Txt\" value=\"x\"/></Knob>", "Knob has no element \"Txt\"")]
    public void Fault_is_named_with_file_and_line(string element, string message)
    {
        Build($"<Box>\n\n  {element}\n</Box>");

        var fault = Assert.Single(_faults);
        Assert.Equal(("Page", 3, message), (fault.File, fault.Line, fault.Message));
    }

    [Fact]
    public void Broken_xml_is_a_fault_and_no_exception()
    {
        _templates.Add("Half", "<Box>\n<Text></Box>");

        Assert.Equal(2, Assert.Single(_faults).Line);
    }

    [Fact]
    public void Pieces_that_use_each_other_in_a_circle_are_reported()
    {
        _templates.Add("Hen", "<Box><Egg/></Box>");
        _templates.Add("Egg", "<Box><Hen/></Box>");
        // Hen needs Egg and Egg needs Hen, so building must break off and report instead of going
        // ever deeper.
        _templates.Build("Hen", _stage.Canvas);

        Assert.Contains(_faults, fault => fault.Message == "shared templates use each other in a circle");
    }

    [Fact]
    public void Components_wake_when_the_whole_page_stands()
    {
        // Wanting is the outermost element, yet its Wake reads a text two levels below. Both the
        // child and its value must be there by then.
        Build("""<Wanting name="page"><Box name="inner"><Text name="Text" value="there"/></Box></Wanting>""");

        Assert.Equal("there", _stage.Canvas.Find<Wanting>("page").SeenAtWake);
    }

    [Fact]
    public void Page_may_use_its_widgets_while_it_wakes()
    {
        // Eager sets up the drop-down from its own Wake, so the inner widget must already work.
        // Choosing index 1 has to reach the label.
        Build("""<Eager><Image name="choice" also="DropDown"><Text name="Label"/><Box name="List"><Box name="Item" hidden="true"><Text name="Label"/></Box></Box></Image></Eager>""");

        Assert.Equal(0, _stage.Failures);
        Assert.Equal("华山", _stage.Canvas.Find<Text>("Page/choice/Label").Value);
    }

    private Element Build(string xml)
    {
        _templates.Add("Page", xml);
        return _templates.Build("Page", _stage.Canvas);
    }
}

public sealed class Wanting : Component
{
    /// <summary>
    /// Filled from the path, counted from this element, before Wake runs; the null only quiets the
    /// compiler.
    /// </summary>
    [Part("inner/Text")] private readonly Text _text = null!;

    /// <summary>
    /// Keeps the value as it was at that moment, so a text filled in later would not pass the test.
    /// </summary>
    public string? SeenAtWake { get; private set; }

    protected override void Wake() => SeenAtWake = _text.Value;
}

public sealed class Eager : Component
{
    [Part("choice")] private readonly DropDown _choice = null!;

    protected override void Wake()
    {
        // The options come first because Value is an index into them.
        _choice.SetOptions(["峨嵋", "华山"]);
        _choice.Value = 1;
    }
}
