using System.Collections;
using System.Text.Json;
using System.Text.Json.Nodes;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Config;

/// <summary>What the package and the configuration service say about resource files and game servers.</summary>
public sealed partial class StResource
{
    /// <summary>The manifest of the package.</summary>
    public OrderedDictionary<string, ConfigFile>? configfile_copy { get; private set; }

    /// <summary>The manifest of the download address. Without one the package's own holds.</summary>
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

    /// <summary>Asks the configuration service, then the download address that it names.</summary>
    /// <param name="answered">Hears whether the service gave a usable answer.</param>
    public IEnumerator CoReadConfig(Action<bool> answered)
    {
        var document = Web.Get($"http://{Settings.ConfigurationHost}/serverlist/", Settings.ServerPatience);
        yield return Wait.Until(() => document.IsCompleted);
        bool understood = Understand(document);
        answered(understood);
        if (!understood) yield break;

        var manifest = Web.Get(GetDownPath(Manifest.FileName));
        yield return Wait.Until(() => manifest.IsCompleted);
        try
        {
            configfile_update = Manifest.Read(manifest.GetAwaiter().GetResult());
        }
        catch (Exception failure) when (Web.IsFailure(failure) || failure is JsonException)
        {
            Log.Error("Read Config Exception: " + failure.Message);
        }
    }

    private bool Understand(Task<string> document)
    {
        try
        {
            string text = document.GetAwaiter().GetResult();
            Log.Info(text);
            var data = JsonNode.Parse(text);
            SetDownPath(data?["download"]?.ToString() ?? throw new JsonException("No download address"));
            jsonData = data;
            return true;
        }
        catch (Exception failure) when (Web.IsFailure(failure) || failure is JsonException or InvalidOperationException)
        {
            Log.Error(failure.Message);
            return false;
        }
    }
}
