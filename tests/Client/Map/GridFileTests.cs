using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Map;

[Collection(GameCollection.Name)]
public sealed class GridFileTests
{
    /// <summary>
    /// Files and the cells that they describe, written as "x y: open sides" with T, B, L and R for top, bottom, left and right.
    /// </summary>
    public static TheoryData<string, string, int, int> Files => new()
    {
        { "h,1,2\r\nr,1111,1111\r\nr,1,1000\r\n", "1 3: TBLR; 2 3: TBLR; 1 2: ; 2 2: T", 0, 3 },
        { "h,1,2\nr,11110,1x1y", "1 1: TBLR; 2 1: TL", 2, 1 },
        { "", "", 0, 0 },
    };

    [Theory]
    [MemberData(nameof(Files))]
    public void An_odd_grid_file_is_read_cell_by_cell(string text, string cells, int width, int height)
    {
        using var role = new RoleGame(("Map_1003.csv", text));
        var map = new BpMap { Id = 1003 };
        role.Game.listnode.Add("1", new BpNode { Maps = { map } });
        role.Game.LoadGridData();
        var grid = role.Game.listMyMap["1003"];
        Assert.Equal(cells, string.Join("; ", grid.Values.Select(cell => $"{cell.x} {cell.y}: {Sides(cell.cross)}")));
        Assert.Equal((width, height), (map.Width, map.Height));

        role.Game.LoadGridData();
        Assert.Same(grid, role.Game.listMyMap["1003"]);
    }

    private static string Sides(GridCross cross) =>
        (cross.top ? "T" : "") + (cross.botton ? "B" : "") + (cross.left ? "L" : "") + (cross.right ? "R" : "");
}
