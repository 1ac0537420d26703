/*
 * Writes small sources and column lists to a temporary folder, opens them as a Book and compares
 * the text of its tables. xUnit makes a new instance for each test case, so each has its own
 * folder, which Dispose removes.
 */
using Mofeng.Content.Generate;

namespace Mofeng.Tests.Content.Generate;

public sealed class SourceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_source_fills_only_what_it_names()
    {
        // Cells come out in the order of the column list, not of the source. ICON copies SERIAL,
        // and HP takes the 100 given there.
        var table = Read("Npc - SERIAL NAME ICON={SERIAL} HP=100", "NAME,SERIAL\n# a remark\n彪子,10101\n");
        Assert.Equal(",SERIAL,NAME,ICON,HP\n,10101,彪子,10101,100", table.Text());
    }

    [Theory]
    [InlineData("SERIAL,NAME\n1\n", "Npc.csv:2")]
    [InlineData("SERIAL,NAEM\n1,彪子\n", "NAEM")]
    public void A_slip_in_a_source_is_named(string source, string told)
    {
        var fault = Assert.Throws<InvalidDataException>(() => Read("Npc - SERIAL NAME", source).Text());
        Assert.Contains(told, fault.Message);
    }

    [Fact]
    public void A_reward_is_written_as_people_say_it()
    {
        var book = OpenBook("itembag - SERIAL COIN=0 DROPITEM=0 DROPRND GONGXIAN=0 COMMENT\nDropGroup - SERIAL ITEM");
        // The item without a chance goes to group 110001. The pair with 8% gets a group of its
        // own, 1100011, which DROPRND names with 0.08.
        Bags.Add(book, "110001", "coin 50; 34001 2; merit 8|20; 31011/31012 1 8%", "");
        Bags.Write(book);
        Assert.Equal(",110001,50,110001,1100011|0.08,8|20,", book["itembag"].Text().Split('\n')[1]);
        Assert.Equal([",1100011,31011|1|1;31012|1|1", ",110001,34001|2|1"], book["DropGroup"].Text().Split('\n')[1..]);
    }

    private Table Read(string columns, string source)
    {
        File.WriteAllText(Path.Combine(_folder, "Npc.csv"), source);
        return OpenBook(columns)["Npc"];
    }

    private Book OpenBook(string columns)
    {
        File.WriteAllText(Path.Combine(_folder, "columns.txt"), columns);
        return new Book(_folder);
    }
}
