/*
 * Writes all the slips into one folder of table sources, then builds the tables from it and runs
 * the content check once. The slips are therefore present together, and each is looked for among
 * the faults that stop the build. A new slip must leave intact the text that later ones replace.
 */
using Mofeng.Content.Check;
using Mofeng.Content.Generate;
using Mofeng.Tests.Content.Generate;

namespace Mofeng.Tests.Content.Check;

/// <summary>
/// Faults that the story once had. Players did not find their way with them, or got stuck. The check has to find each of them.
/// </summary>
public class RoadTests
{
    /// <summary>
    /// Each of Rows needs a fault that contains Told: with "34001 5 5" written, row 100131 must
    /// report "sells in a day: 5".
    /// </summary>
    private static readonly (string File, string Written, string Slip, string[] Rows, string Told)[] Slips =
    [
        ("tasks/main-3.txt", "do finish 10025|10026 ", "# ", ["10025", "10026"], "none of its goals asks for it"),
        ("tasks/main-5.txt", "do finish 10082|10083 ", "# ", ["10082", "10083"], "none of its goals asks for it"),
        ("tasks/main-3.txt", "换上吧，", "", ["10061"], "铁钩手"),
        ("tasks/main-3.txt", "去打副拳套戴上", "去打副拳套", ["10063"], "a lesson lets him forge"),
        ("tasks/main-7.txt", "换上。", "", ["10105"], "断水残刀"),
        ("cfg_user.csv", ",100,10201", ",2,10201", ["10005"], "sells nothing"),
        ("tasks/side-4-joining.txt", "needs 1:10093:1;1:10093:2", "# ", ["10296"], "in the middle of a scene"),
        ("sell.csv", "34012 30 5;34015 55 3;34004 9", "34012 30 3;34015 55 3;34004 9", ["103241"], "柳掌柜 sells in a day: 3"),
        ("sell.csv", "34001 5 6", "34001 5 5", ["100131"], "钱串儿 sells in a day: 5"),
    ];

    [Fact]
    public void What_players_stumble_over_stops_the_build() => TableSourcesTests.InCopy(static folder =>
    {
        foreach (var (file, written, slip, _, _) in Slips)
        {
            // Replace does nothing when the text is missing, so its presence is asserted first.
            var path = Path.Combine(folder, file);
            Assert.Contains(written, File.ReadAllText(path));
            File.WriteAllText(path, File.ReadAllText(path).Replace(written, slip));
        }

        var faults = ContentCheck.Run(TableSources.Build(folder).ToDictionary(static table => table.Name, static table => table.Text)).Where(static fault => fault.Stops).ToList();
        // Row and wording must meet in the same fault.
        Assert.All(Slips, slip => Assert.All(slip.Rows, row => Assert.Contains(faults, fault => fault.Row == row && fault.What.Contains(slip.Told))));
    });
}
