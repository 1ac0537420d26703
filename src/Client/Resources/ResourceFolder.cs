using System.Collections.Concurrent;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Rules.Files;

namespace Mofeng.Client.Resources;

/// <summary>
/// The resource files in the player's data folder. They are read and written while the game goes on. A file takes its place only when its
/// digest is right, so a file that was half written never counts as there.
/// </summary>
/// <remarks>
/// Every start reads all files through: damage on the disk changes neither size nor time of a file, and one wrong bit in the tables can
/// make the game unplayable.
/// </remarks>
internal sealed class ResourceFolder(StResource resources)
{
    private const int AtOnce = 4;

    /// <summary>Whether a file is the right one, noted for each file that was read or written since the start.</summary>
    private readonly ConcurrentDictionary<(string Url, string Digest), bool> _read = [];

    private Task _reading = Task.CompletedTask;

    /// <param name="Failed">Files that are still missing or wrong.</param>
    /// <param name="CouldNotWrite">The disk is full, or the game may not write into the folder.</param>
    public sealed record Outcome(IReadOnlyList<ConfigFile> Failed, bool CouldNotWrite);

    /// <param name="Outdated">Files that must be downloaded.</param>
    /// <param name="Damaged">Damaged files that can be copied from the package.</param>
    public sealed record Differences(IReadOnlyList<ConfigFile> Outdated, IReadOnlyList<ConfigFile> Damaged);

    private enum State
    {
        Current,
        Outdated,
        Damaged,
    }

    /// <summary>Whether the disk still takes a small file.</summary>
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

    /// <summary>Begins to read files through while the game goes on. <see cref="Compare"/> then waits only for the rest.</summary>
    public void Read(IReadOnlyList<ConfigFile> files) => _reading = Task.Run(() =>
        Parallel.ForEach(files, new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, file => IsRight(file)));

    /// <summary>Compares the folder with the wanted files. Deletes those that only a download can renew.</summary>
    public Task<Differences> Compare(OrderedDictionary<string, ConfigFile> wanted, OrderedDictionary<string, ConfigFile>? packaged) => Task.Run(async () =>
    {
        await _reading.ConfigureAwait(false);
        var files = wanted.ToLookup(entry => StateOf(entry.Value, packaged?.GetValueOrDefault(entry.Key)), entry => entry.Value);
        foreach (var file in files[State.Outdated])
            Delete(PathOf(file));
        return new Differences([.. files[State.Outdated]], [.. files[State.Damaged]]);
    });

    private string PathOf(ConfigFile file) => resources.GetPersistentDataPath(file.url);

    // If the file cannot be deleted, the download replaces it later.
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

    private bool IsRight(ConfigFile file) => _read.GetOrAdd((file.url, file.md5), _ => resources.CheckMD5(PathOf(file), file.md5));

    private State StateOf(ConfigFile wanted, ConfigFile? packaged) =>
        IsRight(wanted) ? State.Current :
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
            _read[(file.url, file.md5)] = true;
        }
        finally
        {
            HeldFile.Delete(aside);
        }
    }
}
