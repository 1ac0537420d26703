using System.Reflection;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Templates;

namespace Mofeng.Client.Resources;

/// <summary>
/// Page templates and their pictures. They are read straight from the package, because the first dialogs are shown before any resource file
/// has been copied.
/// </summary>
public sealed class PageLibrary : IAssets
{
    /// <summary>Archives of the package in which pages look for their pictures, in this order.</summary>
    public static readonly string[] PictureArchives = ["interface.mossbin", Landscapes];

    private const string Landscapes = "landscape.mossbin";

    public const string TemplateArchive = "pages.mossbin";

    private readonly List<Archive> _archives = [];
    private readonly TemplateSet _templates;
    private readonly Archive? _landscapes;

    public PageLibrary(string packageFolder, IHost host)
    {
        _templates = new TemplateSet(new ComponentCatalog(Assembly.GetExecutingAssembly()), this);
        foreach (var name in PictureArchives)
        {
            if (Archive.Open(Path.Combine(packageFolder, name), host) is not { } archive)
                continue;
            _archives.Add(archive);
            if (name == Landscapes)
                _landscapes = archive;
        }

        if (Archive.Open(Path.Combine(packageFolder, TemplateArchive), host) is not { } templates)
            return;
        NameColours(templates.Text("colours") ?? "");
        foreach (var name in templates.TextNames)
            if (name is not ("colours" or "animations"))
                _templates.Add(name, templates.Text(name)!);
        Animations = templates.Text("animations") ?? "";
    }

    /// <summary>Reads lines of the form "ink #2B2622".</summary>
    public static void NameColours(string lines)
    {
        foreach (var line in lines.Split('\n'))
            if (line.Split(' ', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) is [var name, var value] && Rgba.TryParse(value, out var colour))
                Palette.Add(name, colour);
    }

    /// <summary>The text with all named movements, which the stage reads.</summary>
    public string Animations { get; } = "";

    public IEnumerable<string> Names => _templates.Names;

    public Sprite? Picture(string name)
    {
        foreach (var archive in _archives)
            if (archive.Sprite(name) is { } sprite)
                return sprite;
        return null;
    }

    /// <summary>
    /// Called when the story goes on without them: each picture of a film is as large as the screen. If one of them is still shown, it
    /// loads itself again.
    /// </summary>
    public void ReleaseLandscapes() => _landscapes?.ReleaseTextures();

    /// <summary>Makes a page and puts it in front of all other children of its parent.</summary>
    public Element Open(string name, Element parent, bool active = true) => _templates.Build(name, parent, active);

    /// <summary>
    /// Builds a page ahead of time, while nothing else is to be done, if it is large or has many kinds of parts.
    /// <see cref="Open(string, Element, bool)"/> then shows it at once.
    /// </summary>
    public void Prepare(string name) => _templates.Prepare(name);

    public T Open<T>(string name, Element parent) where T : Component => Open(name, parent).Get<T>();
}
