using System.Diagnostics;
using Mofeng.Content;
using Mofeng.Content.Build;
using Mofeng.Content.Check;
using Mofeng.Engine.Motion;

return args switch
{
    ["build", .. var options] => Build(Option(options, "--out", "build/content"), Option(options, "--from", "content")),
    ["paint", .. var options] => Paint(options),
    _ => Usage(),
};

static int Build(string output, string source)
{
    var watch = Stopwatch.StartNew();
    var content = new ContentSources(source);
    var templateFaults = TemplateCheck.Run(content.Templates, content.Colours, content.PagePictures.Concat(content.Landscapes).Select(picture => picture.Name));
    int movementFaults = 0;
    new AnimationSet().Add(content.Animations, "ui/animations.txt", fault =>
    {
        Console.Error.WriteLine(fault);
        movementFaults++;
    });
    foreach (var fault in templateFaults) Console.Error.WriteLine($"ui/{fault.File}.xml:{fault.Line}: {fault.Message}");
    var tableFaults = ContentCheck.Run(content.AllTexts, new KnownAssets(content).Exists);
    foreach (var fault in tableFaults) Console.Error.WriteLine(fault);
    if (movementFaults + templateFaults.Count > 0 || tableFaults.Any(fault => fault.Stops)) return 1;

    Fonts.Copy(source, output);
    ServerTables.Write(content.Tables, output);
    var builder = new Builder(output);
    builder.Build(content.Products());
    Console.WriteLine($"Content: {builder.Written} archives written in {watch.Elapsed.TotalSeconds:0.0} s");
    return 0;
}

static int Paint(string[] options)
{
    Preview.Run(options);
    return 0;
}

static string Option(string[] options, string name, string otherwise) =>
    Array.IndexOf(options, name) is >= 0 and var index && index + 1 < options.Length ? options[index + 1] : otherwise;

static int Usage()
{
    Console.Error.WriteLine("""
        build [--from content] [--out build/content]   writes what has changed
        paint [FOLDER]                                 saves pictures to look at
        """);
    return 2;
}
