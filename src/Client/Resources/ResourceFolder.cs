using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Rules.Files;

namespace Mofeng.Client.Resources;

/// <summary>
/// The resource files in the player's data folder. The work runs beside the game. A file takes its place only when its
/// digest is right, so one that was half written never counts as there.
/// </summary>
internal sealed class ResourceFolder(StResource resources)
{
    private const int AtOnce = 4;

    private readonly VerifiedFiles _verified = new(resources);

    /// <param name="Failed">What is still missing or wrong.</param>
    /// <param name="CouldNotWrite">The disk is full, or the folder is closed to us.</param>
    public sealed record Outcome(IReadOnlyList<ConfigFile> Failed, bool CouldNotWrite);

    /// <param name="Outdated">Must be downloaded.</param>
    /// <param name="Damaged">The package holds the right file.</param>
    public sealed record Differences(IReadOnlyList<ConfigFile> Outdated, IReadOnlyList<ConfigFile> Damaged);

    private enum State
    {
        Current,
        Outdated,
        Damaged,
    }

    /// <summary>Whether a small file finds its place.</summary>
    public bool HasRoom
    {
        get
        {
            try
            {
                using var trial = new FileStream(resources.GetPersistentDataPath("trial.part"), FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
                trial.Write(new byte[1 << 16]);
                return true;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                return false;
            }
        }
    }

    public bool Has(ConfigFile file) => File.Exists(PathOf(file));

    /// <param name="ended">Called once for each file, whether it went well or not, from any thread.</param>
    public Task<Outcome> Copy(IReadOnlyList<ConfigFile> files, Action ended) => Place(files, ended, async (file, target) =>
    {
        await using var source = File.OpenRead(resources.GetPath(file.url));
        await source.CopyToAsync(target).ConfigureAwait(false);
    });

    /// <inheritdoc cref="Copy"/>
    public Task<Outcome> Download(IReadOnlyList<ConfigFile> files, Action ended) =>
        Place(files, ended, (file, target) => Web.Download(resources.GetDownPath(file.url), target));

    /// <summary>True when a glance tells that nothing has changed since the last start.</summary>
    public bool IsKnownToBe(OrderedDictionary<string, ConfigFile> wanted) => wanted.Values.All(file => _verified.Knows(PathOf(file), file.md5));

    /// <summary>Compares with the wanted files, and takes away those that only a download can renew.</summary>
    public Task<Differences> Compare(OrderedDictionary<string, ConfigFile> wanted, OrderedDictionary<string, ConfigFile>? packaged) => Task.Run(() =>
    {
        var files = wanted.AsParallel().AsOrdered()
            .Select(entry => (File: entry.Value, State: StateOf(entry.Value, packaged?.GetValueOrDefault(entry.Key))))
            .ToLookup(entry => entry.State, entry => entry.File);
        _verified.Save();
        foreach (var file in files[State.Outdated])
            Delete(PathOf(file));
        return new Differences([.. files[State.Outdated]], [.. files[State.Damaged]]);
    });

    private string PathOf(ConfigFile file) => resources.GetPersistentDataPath(file.url);

    // The download replaces a file that could not go.
    private static void Delete(string path)
    {
        try
        {
            HeldFile.Delete(path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error(failure.Message);
        }
    }

    private State StateOf(ConfigFile wanted, ConfigFile? packaged) =>
        _verified.Matches(PathOf(wanted), wanted.md5) ? State.Current :
        Has(wanted) && packaged?.md5 == wanted.md5 ? State.Damaged : State.Outdated;

    private async Task<Outcome> Place(IReadOnlyList<ConfigFile> files, Action ended, Func<ConfigFile, Stream, Task> fill)
    {
        if (files.Count == 0)
            return new Outcome([], false);
        var failed = new List<ConfigFile>();
        var couldNotWrite = false;
        await Parallel.ForEachAsync(files, new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, async (file, _) =>
        {
            try
            {
                await Place(file, fill).ConfigureAwait(false);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException || Web.IsFailure(failure))
            {
                Log.Error($"{file.url}: {failure.Message}");
                lock (failed)
                {
                    failed.Add(file);
                    couldNotWrite |= failure is not (FileNotFoundException or DirectoryNotFoundException or InvalidDataException) && !Web.IsFailure(failure);
                }
            }

            ended();
        }).ConfigureAwait(false);
        _verified.Save();
        return new Outcome(failed, couldNotWrite);
    }

    private async Task Place(ConfigFile file, Func<ConfigFile, Stream, Task> fill)
    {
        string path = PathOf(file), aside = path + ".part";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        try
        {
            await using (var target = HeldFile.Create(aside))
            {
                await fill(file, target).ConfigureAwait(false);
                target.Position = 0;
                if (Digest.Of(target) != file.md5)
                    throw new InvalidDataException("What arrived is not the wanted file");
            }

            HeldFile.Move(aside, path);
            _verified.Remember(path, file.md5);
        }
        finally
        {
            HeldFile.Delete(aside);
        }
    }
}
