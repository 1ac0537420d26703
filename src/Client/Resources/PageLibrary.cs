using System.Reflection;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Templates;

namespace Mofeng.Client.Resources;

/// <summary>
/// Page templates and the pictures they are made of. They come straight from the package,
/// because the first dialogs must stand before any resource file has been copied.
/// </summary>
public sealed class PageLibrary : IAssets
{
    /// <summary>Archives of the package that pages take their pictures from, the first hit wins.</summary>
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

    /// <summary>Named movements, for the stage's set of them.</summary>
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
    /// To be called when the story goes on without them: each picture of a film is as large as the screen. One that is still
    /// shown loads itself again.
    /// </summary>
    public void ReleaseLandscapes() => _landscapes?.ReleaseTextures();

    /// <summary>Makes a page as the frontmost child of its parent.</summary>
    public Element Open(string name, Element parent, bool active = true) => _templates.Build(name, parent, active);

    /// <summary>Makes a page that is large or has many kinds of parts while there is time for it. It is shown when it is opened.</summary>
    public void Prepare(string name) => _templates.Prepare(name);

    public T Open<T>(string name, Element parent) where T : Component => Open(name, parent).Get<T>();
}
