using Mofeng.Content.Generate;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>The game's tables as their sources make them.</summary>
internal static class FinishedTables
{
    private static readonly Lazy<GameTables> All = new(() =>
    {
        var texts = TableSources.Build(Path.Combine(TableSourcesTests.Content, "tables")).ToDictionary(table => table.Name, table => table.Text);
        var tables = new GameTables();
        tables.Read(texts.GetValueOrDefault);
        return tables;
    });

    public static GameTables Game => All.Value;
}
