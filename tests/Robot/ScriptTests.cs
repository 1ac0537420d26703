/*
 * Checks how one line of a drive script becomes a command and how Script.Read joins scripts
 * through include. The parsing tests call RobotCommand.Parse directly and expect null where a line
 * holds no command. The others put real files into a temporary folder with Write, because an
 * include is looked up beside the script that names it.
 */
using Mofeng.Drive;
using Mofeng.Engine.Robot;

namespace Mofeng.Tests.Robot;

public sealed class ScriptTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so cases never share a folder, and Dispose removes
    /// it afterwards.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// A # inside quotes belongs to the text, one right after the target gives its number, and one
    /// after a space starts a remark. Without a number the target holds 0, which is why Row#0 is
    /// refused below.
    /// </summary>
    [Theory]
    [InlineData("tap Buttons/btn_char", "Buttons/btn_char", false, 0)]
    [InlineData("tap \"开始 游戏\"  # the red one", "开始 游戏", true, 0)]
    [InlineData("tap \"# 1\"#2", "# 1", true, 2)]
    [InlineData("tap Row#3", "Row", false, 3)]
    public void A_target_is_a_path_or_a_text_in_quotes(string line, string words, bool isText, int number) =>
        Assert.Equal(new Target(words, isText, number), RobotCommand.Parse(line)!.What);

    /// <summary>
    /// Quotes keep the outer spaces, and a # with no space before it stays in the text.
    /// </summary>
    [Theory]
    [InlineData("type Name 柳 三变 # a remark", "柳 三变")]
    [InlineData("type Name \" spaces \"", " spaces ")]
    [InlineData("expect Count 大侠#1", "大侠#1")]
    public void Text_goes_to_the_end_of_the_line(string line, string text) => Assert.Equal(text, RobotCommand.Parse(line)!.Text);

    [Theory]
    [InlineData("")]
    [InlineData("   # nothing but a remark")]
    public void Empty_lines_and_remarks_are_no_commands(string line) => Assert.Null(RobotCommand.Parse(line));

    [Theory]
    [InlineData("press Button")]
    [InlineData("tap")]
    [InlineData("tap \"开始")]
    [InlineData("tap A B")]
    [InlineData("hold A long")]
    [InlineData("cell 3")]
    [InlineData("cell 3 x")]
    [InlineData("net maybe")]
    [InlineData("tap Row#0")]
    [InlineData("tap @960")]
    [InlineData("tap @960,-1")]
    public void A_slip_is_reported_with_file_and_line_before_anything_is_played(string slip)
    {
        var inner = Write("inner.drive", $"stats\n{slip}\n");
        var outer = Write("outer.drive", "tap A\ninclude inner.drive\n");
        var fault = Assert.Throws<ScriptException>(() => Script.Read(outer));
        Assert.StartsWith($"{inner}:2: ", fault.Message);
    }

    [Fact]
    public void An_included_script_stands_in_its_place()
    {
        Write("inner.drive", "tap B\n");
        var lines = Script.Read(Write("outer.drive", "tap A\ninclude inner.drive\ninclude inner.drive\ntap C\n"));
        Assert.Equal(["A", "B", "B", "C"], lines.Select(line => line.Command.What!.Words));
    }

    [Fact]
    public void A_script_that_includes_itself_is_reported() =>
        Assert.Throws<ScriptException>(() => Script.Read(Write("self.drive", "include self.drive")));

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private string Write(string name, string text)
    {
        var file = Path.Combine(_folder, name);
        File.WriteAllText(file, text);
        return file;
    }
}
