using System.Globalization;
using System.Xml.Linq;
using Mofeng.Desktop.Drawing;
using Mofeng.Engine.Host;
using Mofeng.Engine.Typesetting;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Desktop;

/// <summary>
/// What a card tells is often a joke in two halves, and a line that ends inside of one of them costs it. These tests set every text with the
/// real typefaces, as wide as its page does. What they name is mended by a word more or less.
/// </summary>
public sealed class LineTests
{
    private const string Pauses = "。！？…，；：—、’”）》";

    private static readonly string Pages = Path.Combine(GameContent.Repository, "content", "ui");

    // It only measures here, so it needs nothing to draw with.
    private static readonly IFonts Fonts = new GlyphShelf(null!, null!, Path.Combine(GameContent.Repository, "build", "content", "fonts"));

    [Theory]
    [InlineData("item.csv", "DESC", "Character/ThingCard", "des")]
    [InlineData("item.csv", "use", "Character/ThingCard", "use")]
    [InlineData("item.csv", "DESC", "Game/Itemdes", "des")]
    [InlineData("item.csv", "DESC", "People/GiftDetail", "des")]
    [InlineData("Equipment.csv", "EXTRADESC", "People/GiftDetail", "des")]
    [InlineData("Equipment.csv", "EXTRADESC", "Character/PieceCard", "des")]
    [InlineData("Equipment.csv", "EXTRADESC", "Game/Itemdes", "des")]
    [InlineData("Npc.csv", "DESC", "World/NPCController", "Desc")]
    [InlineData("Npc.csv", "DESC", "People/PersonFigure", "Desc")]
    [InlineData("Npc.csv", "TEXT2", "People/File", "Text")]
    [InlineData("quest.csv", "DESC", "Quests/TaskDetail", "Story")]
    [InlineData("Skill.csv", "desc", "shared/skillInfo", "use")]
    [InlineData("Skill.csv", "extradesc", "shared/skillInfo", "desc")]
    [InlineData("systemword.csv", "world", "Game/textshuoming", "Text")]
    [InlineData("server/Mail.csv", "text", "Activities/LetterRow", "text")]
    public void Lines_end_where_one_pauses(string table, string column, string page, string name)
    {
        var style = StyleOf(page, name);
        var lines = File.ReadAllLines(Path.Combine(GameContent.Tables, table));
        var cell = Array.IndexOf(lines[0].Split(','), column);
        var texts = lines.Skip(1).Select(line => line.Split(',')[cell].Trim().Replace("\\n", "\n")).Distinct().ToList();
        Assert.NotEmpty(texts);
        string[] torn = [.. texts.Select(text => Rows(text, style)).Where(IsTorn)];
        Assert.Empty(torn);
    }

    private static bool IsTorn(string rows) => rows.Split('|').SkipLast(1).Any(static row => !Pauses.Contains(row[^1]));

    private static TextStyle StyleOf(string page, string name)
    {
        var text = XDocument.Load(Path.Combine(Pages, page + ".xml")).Descendants()
            .Last(element => (string?)element.Attribute("name") == name && element.Attribute("size") is not null);
        var font = text.Attribute("font")
            ?? XDocument.Load(Path.Combine(Pages, "styles.xml")).Root!.Element(text.Attribute("style")!.Value)!.Attribute("font")!;
        var (face, size) = (font.Value.Split(' ')[0], font.Value.Split(' ')[1]);
        var width = float.Parse(text.Attribute("size")!.Value.Split(' ')[0], CultureInfo.InvariantCulture);
        return new(Enum.Parse<Face>(face), float.Parse(size, CultureInfo.InvariantCulture), IsRich: true, IsVertical: false, LineSpacing: 1, width, width, Align: 0);
    }

    /// <summary>The text with a stroke where a line is broken. Where the writer ended one himself, there is none.</summary>
    private static string Rows(string text, TextStyle style)
    {
        var (block, rows) = (new TextBlock(), new System.Text.StringBuilder());
        block.Set(Fonts, text, style);
        var before = 0f;
        foreach (var letter in block.Letters)
        {
            if (letter.X == 0 && before > 0)
                rows.Append('|');
            before = letter.Codepoint == '\n' ? 0 : letter.X + letter.Advance;
            rows.Append((char)letter.Codepoint);
        }

        return rows.ToString();
    }
}
