/*
 * Builds one archive in memory from the table files, the drawn maps and a list taken from
 * people.csv. Packed does this on first use and hands the same array to all later callers, so
 * nobody may change it. Load writes it into the package folder of a stage's game and has the
 * tables read from it.
 */
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Paint.Maps;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client;

/// <summary>The game's tables and the grids of all its maps, packed as in the real game.</summary>
internal static class MapContent
{
    public static readonly Lazy<byte[]> Packed = new(Pack);

    public static void Load(Stage stage)
    {
        var tables = StResource.GetInstance();
        var file = Path.Combine(tables.Settings.PackageFolder, "data.mossbin");
        File.WriteAllBytes(file, Packed.Value);
        // The archive must be in the list before LoadData reads the tables.
        tables.list_ab[StResource.ResoureType.data].Add(Archive.Open(file, stage.Host)!);
        tables.LoadData();
    }

    private static byte[] Pack()
    {
        var archive = new ArchiveWriter();
        foreach (var table in Directory.EnumerateFiles(GameContent.Tables))
            archive.AddText(Path.GetFileName(table), File.ReadAllText(table));
        var drawings = Path.Combine(GameContent.Repository, "content", "maps");
        foreach (var map in Directory.EnumerateFiles(drawings, "*.txt"))
            archive.AddText($"Map_{Path.GetFileNameWithoutExtension(map)}.csv", MapGrid.Csv(MapSource.Read(map)));
        var people = File.ReadLines(Path.Combine(GameContent.Repository, "content", "people.csv")).Select(static line => line.Split(','));
        // The last cell holds marks parted by spaces: a row "7,tall shadowless" adds 7 to the
        // list.
        archive.AddText(StResource.Shadowless, string.Join(' ', people.Where(static cells => cells[^1].Split(' ').Contains("shadowless")).Select(static cells => cells[0])));
        var memory = new MemoryStream();
        archive.Write(memory);
        return memory.ToArray();
    }
}
