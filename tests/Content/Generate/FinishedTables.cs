/*
 * Builds the tables at first use and keeps them, so tests that ask for Game or Server share the
 * same objects, and a change made by one test would reach the others.
 */
using Mofeng.Content.Generate;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>The game's tables, built from their sources.</summary>
internal static class FinishedTables
{
    private static readonly Lazy<(GameTables Game, ServerTables Server)> All = new(() =>
    {
        var texts = TableSources.Build(Path.Combine(TableSourcesTests.Content, "tables")).ToDictionary(table => table.Name, table => table.Text);
        var (game, server) = (new GameTables(), new ServerTables());
        game.Read(texts.GetValueOrDefault);
        // Among the built texts, server tables carry a prefix in their names.
        server.Read(name => texts.GetValueOrDefault($"server/{name}"));
        return (game, server);
    });

    public static GameTables Game => All.Value.Game;

    public static ServerTables Server => All.Value.Server;
}
