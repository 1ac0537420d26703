using System.Diagnostics;
using Mofeng.Client.Resources;
using Mofeng.Content.Check;
using Mofeng.Engine.Motion;
using Mofeng.Paint.Maps;
using Mofeng.Sound;

namespace Mofeng.Content.Build;

/// <summary>Checks everything, then builds what has changed. A fault is told in a line that names its place, and stops the build.</summary>
public sealed class ContentBuild(string source, string output)
{
    private int _faults;

    public bool Run()
    {
        var watch = Stopwatch.StartNew();
        try
        {
            if (Check(CheckWhatIsSeen) is not { } content)
                return false;

            // The tables are checked while the painters already work. Only if there is finished content from an earlier build, the check
            // comes first: a mistake in a table must not destroy it.
            var stop = new CancellationTokenSource();
            var checking = CheckTables(content, stop);
            if (File.Exists(Path.Combine(output, Manifest.FileName)) && !checking.GetAwaiter().GetResult())
                return false;

            Fonts.Copy(source, output);
            ServerTables.Write(content.Tables, output);
            var builder = new Builder(output);
            builder.Build(content.Products(), (written, all, left) => Console.Error.WriteLine("Content: " + Progress(written, all, left)), stop.Token);
            if (!checking.GetAwaiter().GetResult())
                return false;
            Console.WriteLine($"Content: {builder.Written} archives written in {watch.Elapsed.TotalSeconds:0.0} s");
            return true;
        }
        catch (OperationCanceledException)
        {
            return false; // the check has told why
        }
        catch (Exception fault) when (fault is FormatException or InvalidDataException or SourceException)
        {
            Complain(fault.Message); // in a recipe that is read only when it is painted or played
            return false;
        }
    }

    /// <summary>Checks everything without building, which takes a second.</summary>
    public ContentSources? Check() => Check(content =>
    {
        CheckWhatIsSeen(content);
        CheckTables(content, new()).GetAwaiter().GetResult();
    });

    /// <summary>
    /// Checks only whether the client's code finds the parts of its pages and its sounds. Used when nothing but that code has changed.
    /// </summary>
    public bool CheckPages() => Check(CheckClient) is not null;

    /// <summary>The first build takes minutes, and the developer wants to see that it gets on.</summary>
    private static string Progress(int written, int all, TimeSpan? left) =>
        left is null ? $"{all} archives of pictures, pages and music to make"
        : left > TimeSpan.FromMinutes(2) ? $"{written} of {all}, about {left.Value.TotalMinutes:0} min left"
        : $"{written} of {all}, about {Math.Ceiling(left.Value.TotalSeconds)} s left";

    private ContentSources? Check(Action<ContentSources> check)
    {
        try
        {
            var content = new ContentSources(source);
            check(content);
            return _faults == 0 ? content : null;
        }
        catch (Exception fault) when (fault is FormatException or InvalidDataException or SourceException)
        {
            // A source has a mistake because of which it could not even be read. The message names the place.
            Complain(fault.Message);
            return null;
        }
    }

    private void CheckWhatIsSeen(ContentSources content)
    {
        CheckClient(content);
        new AnimationSet().Add(content.Animations, Path.Combine(source, "ui", "animations.txt"), Complain);
        foreach (var fault in GroundCheck.Run(content.Grounds))
            Complain(fault);
        // A map and its other hours have the same drawing, and so the same faults, which are reported once.
        foreach (var fault in content.Maps.SelectMany(static map => MapCheck.Faults(map.Source)).Distinct())
            Complain($"{Path.Combine(source, "maps", fault.File)}:{fault.Row}:{fault.Column}: {fault.Text}");
    }

    private void CheckClient(ContentSources content)
    {
        CheckTemplates(content);
        foreach (var fault in SoundCheck.Run(source, content.Recordings.Select(static recording => recording.Name)))
            Complain(fault);
    }

    private void CheckTemplates(ContentSources content)
    {
        var files = new Dictionary<string, string>();
        foreach (var file in content.TemplateFiles)
            if (!files.TryAdd(Path.GetFileNameWithoutExtension(file), file))
                Complain($"{file}: there is a template of this name already: {files[Path.GetFileNameWithoutExtension(file)]}");
        var pictures = content.PagePictures.Concat(content.Landscapes).Select(picture => picture.Name);
        foreach (var fault in TemplateCheck.Run(content.Templates, content.Colours, pictures))
            Complain($"{files[fault.File]}:{fault.Line}: {fault.Message}");
    }

    /// <returns>Whether the tables have no faults. If they have, <paramref name="stop"/> ends the build.</returns>
    private Task<bool> CheckTables(ContentSources content, CancellationTokenSource stop)
    {
        var (texts, assets) = (content.AllTexts, new KnownAssets(content)); // read before the check starts, since two threads must not read the sources at once
        return Task.Run(() =>
        {
            foreach (var fault in ContentCheck.Run(texts, assets.Exists))
            {
                // The fault is in a finished table. Its writer needs the file and line of the source from which the row was made.
                var told = content.OriginOf(fault.File, fault.Row) is { } origin ? $"{origin}: {fault}" : $"{fault}";
                if (fault.Stops)
                    Complain(told);
                else
                    Console.Error.WriteLine(told);
            }

            if (_faults > 0)
                stop.Cancel();
            return _faults == 0;
        });
    }

    private void Complain(string fault)
    {
        Console.Error.WriteLine(fault);
        _faults++;
    }
}
