/*
 * Binds the game tables to the settings and the host: the constructor stores both and publishes
 * the object through _instance, from which GetInstance serves callers that hold no reference.
 */
using Mofeng.Engine.Host;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Resources;

/// <summary>Owns the configuration tables and every loaded archive for the life of the program.</summary>
public sealed partial class StResource : GameTables
{
    private static StResource? _instance;

    private readonly IHost _host;

    public StResource(GameSettings settings, IHost host) : base(new TableLog())
    {
        Settings = settings;
        _host = host;
        _instance = this;
    }

    public GameSettings Settings { get; }

    /// <summary>
    /// Built on first access and then kept, from the package folder in Settings and from _host.
    /// </summary>
    public PageLibrary Pages => field ??= new PageLibrary(Settings.PackageFolder, _host);

    public static StResource GetInstance() => _instance ?? throw new InvalidOperationException("The game has not been started");

    private sealed class TableLog : ILog
    {
        public void Info(string text) => Engine.Core.Log.Info(text);

        public void Warning(string text) => Engine.Core.Log.Info(text);
    }
}
