using Mofeng.Client;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Templates;

namespace Mofeng.Content.Build;

/// <summary>
/// Builds every page once, without a device, and collects the parts, pictures and colours that its template names but that do not exist.
/// </summary>
public static class TemplateCheck
{
    public static IReadOnlyList<Fault> Run(IReadOnlyList<(string Name, string Text)> templates, string colours, IEnumerable<string> pictures)
    {
        PageLibrary.NameColours(colours);
        var faults = new List<Fault>();
        var set = new TemplateSet(new ComponentCatalog(typeof(GameStart).Assembly), new KnownPictures(pictures)) { Report = faults.Add };
        foreach (var (name, text) in templates)
            set.Add(name, text);

        // The pages are on no stage, so their classes do not run: only the templates are checked.
        foreach (var name in set.Names)
            set.Build(name, new Element("Check"));
        return [.. faults.Distinct()];
    }

    private sealed class KnownPictures(IEnumerable<string> names) : IAssets
    {
        private static readonly TexturePage Nothing = new(1, 1, () => 0);

        private readonly HashSet<string> _names = [.. names];

        public Sprite? Picture(string name) => _names.Contains(name) ? new Sprite(name, Nothing, 0, 0, 1, 1) : null;
    }
}
