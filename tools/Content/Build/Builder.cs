using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;

namespace Mofeng.Content.Build;

/// <summary>Writes the archives whose recipes have changed, and the manifest of them all.</summary>
public sealed class Builder(string output)
{
    private const string StateFile = "built.json";

    /// <summary>To be changed when archives are packed in another way: then all of them are written anew.</summary>
    private const string Packing = "2 ";

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(4);

    private readonly Dictionary<string, Built> _built = Load(Path.Combine(output, StateFile));
    private int _written;
    private double _done;

    public int Written => _written;

    /// <param name="tell">Hears every few seconds how many archives are written, how many there are to write, and when it will be over.</param>
    /// <param name="stop">Stops the build.</param>
    public void Build(IReadOnlyList<Product> products, Action<int, int, TimeSpan?>? tell = null, CancellationToken stop = default)
    {
        Directory.CreateDirectory(output);
        var stale = products.Where(IsStale).ToList();
        if (stale.Count > 0)
            Write(stale, tell, stop);

        var gone = _built.Keys.Except(products.Select(product => product.Url)).ToList();
        foreach (var url in gone)
            File.Delete(Path.Combine(output, url));

        if (stale.Count == 0 && gone.Count == 0 && File.Exists(Path.Combine(output, Manifest.FileName)))
            return;
        Save(gone);
        WriteManifest(products);
    }

    /// <summary>
    /// Writes the archives that are out of date. What is done is noted meanwhile, so a build that was stopped goes on there the next time.
    /// </summary>
    private void Write(List<Product> stale, Action<int, int, TimeSpan?>? tell, CancellationToken stop)
    {
        File.Delete(Path.Combine(output, Manifest.FileName)); // the manifest lists archives that are about to change
        tell?.Invoke(0, stale.Count, null);
        var watch = Stopwatch.StartNew();
        var work = stale.Sum(static product => product.Work);
        using var isOver = new ManualResetEventSlim();
        // The progress is reported by a thread of its own. A timer would have to wait for one of the painters.
        var reporter = new Thread(() =>
        {
            while (!isOver.Wait(Pause))
            {
                tell?.Invoke(_written, stale.Count, Left(watch.Elapsed, _done / work));
                Save([]);
            }
        });
        reporter.Start();
        // More workers than cores would save no time, and each needs much memory for a large map.
        var allCores = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount, CancellationToken = stop };
        try
        {
            Parallel.ForEach(Partitioner.Create(Steps(stale, Write), EnumerablePartitionerOptions.NoBuffering), allCores, step =>
            {
                step.Do();
                lock (_built)
                    _done += step.Work;
            });
        }
        finally
        {
            isOver.Set();
            reporter.Join();
            Save([]);
        }
    }

    /// <summary>
    /// The steps of the build. What is painted together is one step, and each free worker takes the next one. The largest come first, so
    /// that all workers end at nearly the same time.
    /// </summary>
    public static IEnumerable<(double Work, Action Do)> Steps(IEnumerable<Product> stale, Action<Product> write)
    {
        foreach (var piece in stale.GroupBy(static product => product.Painting).OrderByDescending(static piece => piece.Sum(static product => product.Work)))
        {
            var ahead = piece.SelectMany(static product => product.Ahead).DefaultIfEmpty(static () => { }).ToList();
            var (open, work) = (ahead.Count, piece.Sum(static product => product.Work) / ahead.Count);
            foreach (var part in ahead)
            {
                yield return (work, Do);

                void Do()
                {
                    part();
                    if (Interlocked.Decrement(ref open) > 0)
                        return;
                    foreach (var product in piece)
                        write(product);
                }
            }
        }
    }

    /// <param name="done">The share of the work that is done.</param>
    /// <returns>Null at the beginning, when it would only be a guess.</returns>
    private static TimeSpan? Left(TimeSpan taken, double done) => done > .03 ? taken * ((1 - done) / done) : null;

    private void Save(IEnumerable<string> gone)
    {
        lock (_built)
        {
            foreach (var url in gone)
                _built.Remove(url);
            File.WriteAllText(Path.Combine(output, StateFile), JsonSerializer.Serialize(_built));
        }
    }

    private static string Recipe(Product product) => Packing + product.Recipe;

    private bool IsStale(Product product) =>
        !_built.TryGetValue(product.Url, out var built) || built.Recipe != Recipe(product) || !File.Exists(Path.Combine(output, product.Url));

    private void Write(Product product)
    {
        var archive = new ArchiveWriter();
        product.Fill(archive);
        var file = Path.Combine(output, product.Url);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // A build that is broken off must not leave half an archive that looks finished.
        var unfinished = file + ".part";
        using (var stream = File.Create(unfinished))
            archive.Write(stream);
        File.Move(unfinished, file, overwrite: true);

        using var content = File.OpenRead(file);
        var built = new Built(Recipe(product), Digest.Of(content), (int)((content.Length + 999) / 1000));
        lock (_built)
        {
            _built[product.Url] = built;
            _written++;
        }
    }

    private void WriteManifest(IReadOnlyList<Product> products)
    {
        var files = new OrderedDictionary<string, ConfigFile>();
        foreach (var product in products)
        {
            if (product.Tag is null)
                continue;
            var built = _built[product.Url];
            files.Add(product.Url, new ConfigFile(product.Url, product.Tag, built.Digest, product.Url, built.Kilobytes));
        }

        File.WriteAllText(Path.Combine(output, Manifest.FileName), Manifest.Write(files));
    }

    private static Dictionary<string, Built> Load(string file)
    {
        try
        {
            return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, Built>>(File.ReadAllText(file)) ?? [] : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public sealed record Built(string Recipe, string Digest, int Kilobytes);
}
