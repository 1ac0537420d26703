using System.Collections;
using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Resources;

/// <summary>What the package and the configuration service say about resource files and game servers.</summary>
public sealed partial class StResource
{
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(20);

    private Task<Answer?>? _answer;

    /// <summary>The manifest of the package.</summary>
    public OrderedDictionary<string, ConfigFile>? configfile_copy { get; private set; }

    /// <summary>The manifest of the download address, or that of the package if there is none.</summary>
    public OrderedDictionary<string, ConfigFile>? configfile_update { get => field ?? configfile_copy; private set; }

    /// <summary>The document of the configuration service: "serverlist", "announcement", "active_mathine", "download".</summary>
    public JsonNode jsonData { get; private set; } = new JsonObject();

    public void ReadConfig_local()
    {
        try
        {
            configfile_copy = Manifest.Read(File.ReadAllText(GetPath(Manifest.FileName)));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Error("Read Config Exception: " + failure.Message);
        }
    }

    /// <summary>Begins to ask the configuration service, and then the download address that it names, while the start goes on.</summary>
    public void AskService() => _answer ??= Ask();

    /// <summary>Waits for the service and takes over what it says.</summary>
    /// <param name="done">Called with whether the answer was usable.</param>
    public IEnumerator CoReadConfig(Action<bool> done)
    {
        AskService();
        var answer = _answer!;
        while (!answer.IsCompleted)
            yield return null;
        _answer = null; // a second try asks the service again
        if (answer.Result is not { } usable)
        {
            done(false);
            yield break;
        }

        jsonData = usable.Document;
        SetDownPath(usable.Download);
        if (usable.Manifest is { } manifest)
            configfile_update = manifest;
        done(true);
    }

    /// <summary>
    /// Reads the news. The game's own server may have been replaced since the start and listen on another port, so its address is looked up
    /// again.
    /// </summary>
    public async Task<string> ReadAnnouncement()
    {
        var address = jsonData["announcement"]?.ToString() ?? "";
        if (Settings.OwnServer is not null && Uri.TryCreate(address, UriKind.Absolute, out var known))
            address = $"http://{await FindService().ConfigureAwait(false)}{known.PathAndQuery}";
        return await Web.Get(address).ConfigureAwait(false);
    }

    private async Task<Answer?> Ask()
    {
        JsonNode document;
        string download;
        try
        {
            var text = await Web.Get($"http://{await FindService().ConfigureAwait(false)}/serverlist/", Settings.ServerPatience).ConfigureAwait(false);
            Log.Info(text);
            document = JsonNode.Parse(text) ?? throw new JsonException("An empty document");
            download = document["download"]?.ToString() ?? throw new JsonException("No download address");
        }
        catch (Exception failure) when (Web.IsFailure(failure) || failure is JsonException)
        {
            Log.Error(failure.Message);
            return null;
        }

        try
        {
            return new Answer(document, download, Manifest.Read(await Web.Get(download + "/" + Manifest.FileName).ConfigureAwait(false)));
        }
        catch (Exception failure) when (Web.IsFailure(failure) || failure is JsonException)
        {
            Log.Error("Read Config Exception: " + failure.Message);
            return new Answer(document, download, null);
        }
    }

    private async Task<string> FindService()
    {
        if (Settings.OwnServer is not { } own)
            return Settings.ConfigurationHost;
        var watch = Stopwatch.StartNew();
        while (true)
        {
            if (own() is { } ports)
                return $"127.0.0.1:{ports.Web}";
            if (watch.Elapsed >= (Settings.ServerTrouble() is null ? Settings.LongestStart : Settings.ServerPatience))
                throw new HttpRequestException("The server of this game is not ready");
            await Task.Delay(Pause).ConfigureAwait(false);
        }
    }

    private sealed record Answer(JsonNode Document, string Download, OrderedDictionary<string, ConfigFile>? Manifest);
}
