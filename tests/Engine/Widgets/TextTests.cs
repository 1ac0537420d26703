/*
 * Checks how a text is broken into lines, styled by its tags, fitted to its rectangle and drawn.
 * Make puts one text of size 20 on the canvas, and the tests read its Letters or the vertices that
 * the stage composes. As a Chinese character is then 20 wide, the line tests give their widths in
 * characters and multiply them by 20. Lines turns the placed letters back into a string with a bar
 * at each line break.
 */
using System.Numerics;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Typesetting;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Widgets;

/// <summary>In these tests a Chinese character is as wide as its size, and every other one half as wide.</summary>
public sealed class TextTests
{
    private readonly Playground _play = new();

    /// <summary>
    /// Two letters take the room of one character: 用Mofeng is 20 + 60 = 80 units and just fills a
    /// width of 4. A word too long for a line of its own is cut where the room ends, abcdefghij
    /// after 6 × 10 = 60 units.
    /// </summary>
    [Theory]
    [InlineData("江湖路远，山高水长", 4, "江湖路|远，山高|水长")] // a line must not begin with a comma, so the character before it moves down, too
    [InlineData("他说：“走！”便走", 4, "他说：|“走！”便|走")]
    [InlineData("用Mofeng走", 4, "用Mofeng|走")]
    [InlineData("a bc def", 2, "a bc|def")]
    [InlineData("abcdefghij", 3, "abcdef|ghij")] // a word that is longer than any line stays whole
    [InlineData("一二三   四", 3, "一二三|四")] // spaces at the end of a line need no room
    [InlineData("一\n\n二", 3, "一||二")]
    [InlineData("且慢……", 2, "且|慢……")]
    public void Lines_break_as_a_reader_expects(string value, int width, string expected)
    {
        var text = Make(value, width * 20, 200);

        Assert.Equal(expected, Lines(text));
    }

    /// <summary>
    /// A pause may move a break but not add a line. Behind 一。 stand 14 characters, which need two
    /// lines of eight, so a break there would make three lines where two will do. Behind 芦湾第一刀。 the
    /// rest fits into one line, and two are needed anyway.
    /// </summary>
    [Theory]
    [InlineData("芦湾第一刀。他自己说的。", 9, "芦湾第一刀。|他自己说的。")]
    [InlineData("结实。牛婶拿它捆柴，也捆过彪子。", 14, "结实。|牛婶拿它捆柴，也捆过彪子。")] // a sentence before a part of one
    [InlineData("师父教的棋，末一局没下完，输给她了。", 12, "师父教的棋，|末一局没下完，输给她了。")]
    [InlineData("他说：‘走吧。’便没回头。", 11, "他说：‘走吧。’|便没回头。")]
    [InlineData("一二，三四五六七八九十一二三四", 13, "一二，三四五六七八九十一二|三四")] // a few words of a sentence do not stand alone
    [InlineData("一。二三四五六七八九十一二三四五", 8, "一。二三四五六七|八九十一二三四五")] // with the first line so short, a third one would be needed
    [InlineData("一二三。四五六七八九十", 4, "一二三。|四五六七|八九十")]
    [InlineData("一二。三四五六七八九十一二三四五六七八九十一二三", 4, "一二。三|四五六七|八九十一|二三四五|六七八九|十一二三")] // a long text only flows
    public void A_line_ends_where_one_pauses_if_no_line_more_is_needed(string value, int width, string expected) =>
        Assert.Equal(expected, Lines(Make(value, width * 20, 400)));

    /// <summary>
    /// A character with just a full stop behind it counts as alone, so 一 moves down to join 遍。 as
    /// well. The rule also holds at the end of a paragraph: five characters at a width of 4 become
    /// 3 + 2, not 4 + 1.
    /// </summary>
    [Theory]
    [InlineData("他把城门律翻了一遍。", 8, "他把城门律翻了|一遍。")]
    [InlineData("一二三四五\n六七八九十", 4, "一二三|四五|六七八|九十")]
    [InlineData("一二三四", 4, "一二三四")]
    [InlineData("一二三", 2, "一二|三")] // in this text, the first line would be left with a single sign, too
    public void No_sign_stands_alone_on_a_last_line(string value, int width, string expected) => Assert.Equal(expected, Lines(Make(value, width * 20, 200)));

    [Fact]
    public void Tags_colour_and_size_what_they_hold()
    {
        // The tags cross instead of nesting: the colour closes while the size goes on to 四, and
        // the bold, which is not closed, holds to the end.
        var letters = Make("一<color=red>二<size=40>三</color>四</size>五<b>六").Letters.ToArray();

        Assert.Equal("一二三四五六", string.Concat(letters.Select(letter => (char)letter.Codepoint)));
        Assert.Equal([null, Palette.Read("red"), Palette.Read("red"), null, null, null], letters.Select(letter => letter.Colour));
        Assert.Equal([20, 20, 40, 40, 20, 20], letters.Select(letter => letter.Size));
        Assert.Equal(Face.SerifBold, letters[5].Face);
    }

    [Theory]
    [InlineData("叶青", Face.Brush)]
    [InlineData("叶·青", Face.Brush)] // this sign may come from another typeface
    [InlineData("叶珺", Face.SerifBold)]
    public void A_name_is_written_in_one_hand(string name, Face face)
    {
        // The brush face now lacks both signs. One missing character moves the whole name to the
        // bold serif, but a missing dot does not.
        _play.Host.Unknown.UnionWith([(Face.Brush, '珺'), (Face.Brush, '·')]);
        var text = Make(name);
        text.Face = Face.Brush;
        Assert.All(text.Letters.ToArray(), letter => Assert.Equal(face, letter.Face));
    }

    /// <summary>
    /// A known tag is taken out even if its value makes no sense or it closes nothing, while
    /// anything else in angle brackets stays as text.
    /// </summary>
    [Theory]
    [InlineData("气血<50", "气血<50")]
    [InlineData("<侠客>", "<侠客>")]
    [InlineData("</color>一</size></b>", "一")]
    [InlineData("<color=#12345>一", "一")]
    [InlineData("<size=abc>一<size=-3>二", "一二")]
    [InlineData("<color=#A63A2BFF>一", "一")]
    [InlineData("<", "<")]
    public void Odd_tags_do_no_harm(string value, string shown) => Assert.Equal(shown, RichText.Strip(value));

    [Fact]
    public void What_players_write_shows_as_it_is()
    {
        const string Name = "<color=red>侠<size=90>";

        var letters = Make("名为" + RichText.Escape(Name)).Letters.ToArray();

        Assert.Equal("名为" + Name, string.Concat(letters.Select(letter => (char)letter.Codepoint)));
        Assert.All(letters, letter => Assert.Equal((null, 20f), (letter.Colour, letter.Size)));
    }

    [Fact]
    public void A_text_may_shrink_to_its_rectangle()
    {
        var text = Make("一二三四五六七八九十", 100, 24);
        text.Wrap = false;
        text.MinSize = 8;
        // Ten characters of 20 need 200 units and have 100, so their size is halved.
        Assert.Equal(10, text.Letters[0].Size);
        Assert.Equal(200, text.PreferredSize.X); // the preferred size is for the full letters, or a layout would never make the text larger again

        // The limit wins over the rectangle: ten characters of 14 take 140 units and no longer fit
        // into 100.
        text.MinSize = 14;
        Assert.Equal(14, text.Letters[0].Size);

        text.Value = "一二";
        Assert.Equal(20, text.Letters[0].Size);
    }

    [Fact]
    public void Alignment_places_lines_in_the_rectangle()
    {
        var text = Make("一二", 100, 100);
        text.Align = TextAlign.Right;
        text.VerticalAlign = TextVerticalAlign.Bottom;

        // The line is 40 wide, so it begins at 100 − 40 = 60. Its upper edge lies one line height,
        // 24, above the bottom of the rectangle at −50.
        Assert.Equal(60, text.Letters[0].X);
        Assert.Equal(-50 + 24, text.Corner.Y, 2);
    }

    [Fact]
    public void Tabs_are_written_downward()
    {
        var text = Make("武学", 30, 200);
        text.Vertical = true;

        var letters = text.Letters;

        Assert.Equal(letters[0].X, letters[1].X);
        Assert.Equal(20, letters[1].Y - letters[0].Y);
    }

    [Fact]
    public void Text_is_drawn_at_its_final_size_on_whole_pixels()
    {
        // The window has half the size of the canvas, so a character of 20 units is 10 pixels
        // wide, and the odd position below would put its corner between pixels if nothing rounded
        // it.
        _play.Host.WindowSize = (960, 540);
        Make("一", 20, 24).Element.Position = new Vector2(0.3f, 0.7f);

        var corner = _play.Stage.Compose().Vertices[0];

        Assert.Equal((MathF.Round(corner.X), MathF.Round(corner.Y)), (corner.X, corner.Y));
        Assert.Equal(10, _play.Stage.Compose().Vertices[1].X - corner.X);
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.5f)]
    [InlineData(0.8f)]
    public void Letters_that_fade_are_not_outshone_by_their_rim(float alpha)
    {
        var text = Make("一");
        text.Outline = Rgba.White;
        text.Element.Alpha = alpha;

        // Four vertices make one print, and the top byte of the colour is its alpha. The letter
        // itself comes last, after its rim.
        var prints = _play.Stage.Compose().Vertices.ToArray().Chunk(4).Select(static corners => (corners[0].Colour >> 24) / 255.0).ToList();

        Assert.Equal((9, alpha), (prints.Count, MathF.Round((float)prints[^1], 2)));
        // Prints that overlap add up: four with an alpha of 0.5 would cover 1 − 0.5⁴ = 0.94, far
        // more than the letter's own 0.5. The rim must stay below the letter, yet not vanish.
        Assert.InRange(1 - prints.Take(4).Aggregate(1.0, static (seen, print) => seen * (1 - print)), 0.01, alpha * 0.9);
    }

    private Text Make(string value, float width = 1000, float height = 100) =>
        Playground.Box("Text", _play.Canvas, 0, 0, width, height).Add(new Text { Value = value, Size = 20 });

    /// <summary>
    /// A break shows either as a newline among the letters or as a change of Y. While y is not
    /// above 0 there is no letter to compare with, so the one after a newline adds no second bar:
    /// 一, two newlines and 二 give 一||二.
    /// </summary>
    private static string Lines(Text text)
    {
        float y = 0;
        var result = new System.Text.StringBuilder();
        foreach (var letter in text.Letters)
        {
            if (letter.Codepoint == '\n')
            {
                result.Append('|');
                y = -1;
                continue;
            }

            if (y > 0 && letter.Y != y)
                result.Append('|');
            y = letter.Y;
            result.Append((char)letter.Codepoint);
        }

        // Spaces at the end of a line can still be among the letters; they are cut off so that the
        // expected strings can leave them out.
        return string.Join('|', result.ToString().Split('|').Select(line => line.TrimEnd(' ')));
    }
}
