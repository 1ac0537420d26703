using System.Diagnostics;
using Mofeng.Content.Check;
using Mofeng.Engine.Motion;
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
            var content = new ContentSources(source);
            CheckTemplates(content);
            new AnimationSet().Add(content.Animations, Path.Combine(source, "ui", "animations.txt"), Complain);
            CheckTables(content);
            if (_faults > 0)
                return false;

            Fonts.Copy(source, output);
            ServerTables.Write(content.Tables, output);
            var builder = new Builder(output);
            builder.Build(content.Products(), written => Console.Error.WriteLine($"Content: {written} archives to write"));
            Console.WriteLine($"Content: {builder.Written} archives written in {watch.Elapsed.TotalSeconds:0.0} s");
            return true;
        }
        catch (Exception fault) when (fault is FormatException or InvalidDataException or SourceException)
        {
            // A writer's slip in a source that could not even be read; its message names the place.
            Complain(fault.Message);
            return false;
        }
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

    private void CheckTables(ContentSources content)
    {
        foreach (var fault in ContentCheck.Run(content.AllTexts, new KnownAssets(content).Exists))
        {
            if (fault.Stops)
                Complain(fault.ToString());
            else
                Console.Error.WriteLine(fault);
        }
    }

    private void Complain(string fault)
    {
        Console.Error.WriteLine(fault);
        _faults++;
    }
}
