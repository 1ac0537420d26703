/*
 * Turns XML templates into trees of elements. Add stores each parsed file, and Build or Prepare
 * makes a page from one: Make walks the nodes, gets component classes from the catalog, and passes
 * a node that names another stored file to MakeShared, which fills in parameters through a Scope.
 * Attributes are offered to Geometry first and then to the settings of the components. Meanwhile
 * _made records which node each element came from, and CheckParts uses it at the end to look for
 * the parts that components need. Templates and styles must therefore be added before a page that
 * uses them is made.
 */
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Templates;

/// <summary>
/// Builds pages from their templates. A tag is a component class, a shared template, or Box for a bare element.
/// A shared template starts with a <c>&lt;Template param="default"&gt;</c> element; <c>{param}</c> stands for its values.
/// Faults never stop a page; the content build collects them and stops there.
/// </summary>
public sealed partial class TemplateSet
{
    private const int DeepestNesting = 30;

    private readonly Dictionary<string, XElement> _files = [];
    private readonly Dictionary<string, XElement> _styles = [];
    private readonly ComponentCatalog _catalog;
    private readonly Values _values;
    /// <summary>
    /// Belongs to the page being made. An element from a shared piece is entered again for the node
    /// that uses the piece, after its entry for the node inside, so a search from the end finds the
    /// use.
    /// </summary>
    private readonly List<(Element Element, XElement Node)> _made = [];
    /// <summary>
    /// Pages from Prepare that have no parent yet, at most one for each name.
    /// </summary>
    private readonly Dictionary<string, Element> _ready = [];
    private int _depth;

    public TemplateSet(ComponentCatalog catalog, IAssets assets)
    {
        _catalog = catalog;
        _values = new Values(assets);
    }

    /// <summary>Called with each fault in a template, for instance a picture that does not exist.</summary>
    public Action<Fault> Report { get; set; } = static fault => Log.Error(fault.ToString());

    public IEnumerable<string> Names => _files.Keys;

    /// <summary>Adds a template under the name of its file; "styles" holds the named text styles.</summary>
    public void Add(string name, string xml)
    {
        XElement root;
        try
        {
            root = XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException failure)
        {
            Report(new Fault(name, failure.LineNumber, failure.Message));
            return;
        }

        if (root.Name == "Styles")
        {
            foreach (var style in root.Elements())
                _styles[style.Name.LocalName] = style;
            return;
        }

        // Complain climbs from any node to the root and reads the file name there. Adding the same
        // name again replaces the earlier template.
        root.SetAttributeValue(FileMark, name);
        _files[name] = root;
    }

    public bool Has(string name) => _files.ContainsKey(name);

    /// <summary>Makes the page and shows it on its parent. Its components wake when all of it stands.</summary>
    public Element Build(string name, Element parent, bool active = true)
    {
        // A prepared page is taken out of the store, so it is used once, and the next Build with
        // this name makes a new one.
        if (!_ready.Remove(name, out var element))
            element = Make(name);
        // Done before the page joins its parent, so that it arrives there inactive. When active is
        // true nothing is set, and a page whose template hides it stays hidden.
        if (!active)
            element.Active = false;
        parent.Add(element);
        return element;
    }

    /// <summary>Makes a page in advance. The next call of <see cref="Build"/> with this name shows it.</summary>
    public void Prepare(string name)
    {
        if (!_ready.ContainsKey(name))
            _ready.Add(name, Make(name));
    }

    private Element Make(string name)
    {
        // Unlike a fault inside a template, an unknown page name throws, since there is nothing to
        // build from.
        if (!_files.TryGetValue(name, out var root))
            throw new MissingPartException($"There is no template \"{name}\"");
        _made.Clear();
        // If the root cannot be made, a bare element takes its place, so the caller still gets a
        // page.
        var element = Make(root, Scope.Empty) ?? new Element(name);
        element.Name = root.Attribute("name")?.Value ?? name;
        CheckParts();
        return element;
    }

    private Element? Make(XElement node, Scope scope)
    {
        var tag = node.Name.LocalName;
        // Reached when a file with parameters is built as a page. The node is then both template
        // and use, so each parameter takes its default.
        if (tag == "Template")
            return MakeShared(node, node, Scope.Empty);
        // A page's template may begin with a tag of its own name: there it means the component class, elsewhere the shared template.
        if (_files.TryGetValue(tag, out var shared) && node.AncestorsAndSelf().Last() != shared)
            return MakeShared(shared, node, scope);

        var element = new Element(node.Attribute("name") is { } name ? scope.Fill(name.Value) : tag);
        _made.Add((element, node));
        // Components must be on the element before the style and the attributes are applied,
        // because ApplySetting only searches those already there.
        if (tag != "Box")
            AddComponent(element, node, tag);
        foreach (var also in Words(node.Attribute("also")?.Value))
            AddComponent(element, node, also);
        // The style goes first, so that the node's own attributes override it.
        ApplyStyle(element, node, scope);
        Apply(element, node, scope);
        MakeChildren(element, node, scope);
        return element;
    }

    private Element? MakeShared(XElement shared, XElement use, Scope outer)
    {
        // The check comes before the count goes up: 31 calls may be open inside each other, and
        // the next one is reported and returns null, which ends the circle.
        if (_depth > DeepestNesting)
        {
            Complain(use, "shared templates use each other in a circle");
            return null;
        }

        _depth++;
        var element = MakeFrom(shared, use, outer);
        _depth--;
        return element;
    }

    private Element? MakeFrom(XElement shared, XElement use, Scope outer)
    {
        var inner = shared;
        var scope = Scope.Empty;
        if (shared.Name == "Template")
        {
            inner = shared.Elements().FirstOrDefault();
            if (inner is null)
            {
                Complain(shared, "a Template needs one element inside");
                return null;
            }

            scope = new Scope(shared, use, outer);
        }

        var element = Make(inner, scope);
        // When the Template is its own use, no outer node exists whose name, attributes or
        // children could be laid over the element.
        if (element is null || ReferenceEquals(shared, use))
            return element;
        _made.Add((element, use));
        element.Name = use.Attribute("name") is { } name ? outer.Fill(name.Value) : use.Name.LocalName;
        foreach (var also in Words(use.Attribute("also")?.Value))
            AddComponent(element, use, also);
        ApplyStyle(element, use, outer);
        // The use is written in the surrounding template, so outer fills its placeholders. The
        // inner scope is passed only so that Apply skips the parameters, which are not settings of
        // the element.
        Apply(element, use, outer, scope);
        MakeChildren(element, use, outer);
        return element;
    }

    private void MakeChildren(Element element, XElement node, Scope scope)
    {
        HashSet<string>? names = null;
        foreach (var childNode in node.Elements())
        {
            // Nodes are handled in written order, so In reaches what a shared piece brought along
            // and siblings written before it, but not those written after it.
            if (childNode.Name == "In")
            {
                ApplyInside(element, childNode, scope);
                continue;
            }

            var child = Make(childNode, scope);
            if (child is null)
                continue;
            // Only a child with a name attribute is checked, against a set that starts with the
            // children already present, including those from a shared piece. A second child of the
            // same name is reported but still added.
            if (childNode.Attribute("name") is not null && !(names ??= [.. element.Children.Select(c => c.Name)]).Add(child.Name))
                Complain(childNode, $"{element.Name} has two children called \"{child.Name}\"");
            element.Add(child);
        }
    }

    /// <summary><c>&lt;In path="Text" size="30"/&gt;</c> changes something inside a shared piece.</summary>
    private void ApplyInside(Element element, XElement node, Scope scope)
    {
        var path = node.Attribute("path")?.Value ?? "";
        if (element.TryFind(path) is not { } inner)
        {
            Complain(node, $"{element.Name} has no element \"{path}\"");
            return;
        }

        foreach (var also in Words(node.Attribute("also")?.Value))
            AddComponent(inner, node, also);
        ApplyStyle(inner, node, scope);
        Apply(inner, node, scope);
        MakeChildren(inner, node, scope);
    }

    private void AddComponent(Element element, XElement node, string type)
    {
        // Only a single match adds a component. Otherwise the element stays without it, and
        // attributes meant for it may be reported as well, because no component has such a
        // setting. The catalog lists only classes with a public constructor without parameters,
        // which CreateInstance relies on.
        switch (_catalog.Find(type))
        {
            case [var known]:
                element.Add((Component)Activator.CreateInstance(known)!);
                break;
            case []:
                Complain(node, $"there is neither a component nor a shared template called \"{type}\"");
                break;
            case var several:
                Complain(node, $"\"{type}\" may be {string.Join(" or ", several.Select(known => known.FullName))}; write the folder before it");
                break;
        }
    }

    private void ApplyStyle(Element element, XElement node, Scope scope)
    {
        if (node.Attribute("style") is not { } attribute)
            return;
        var name = scope.Fill(attribute.Value);
        // The style's name may contain placeholders, but its attributes are applied with an empty
        // scope, so a {param} written inside a style stays as it is.
        if (_styles.TryGetValue(name, out var style))
            Apply(element, style, Scope.Empty);
        else
            Complain(node, $"no style is called \"{name}\"");
    }

    private void Apply(Element element, XElement node, Scope scope, Scope? parameters = null)
    {
        // Rank puts stretch before size and anchor before pivot, since stretch resets the size and
        // anchor also sets the pivot. The sort is stable, so attributes of equal rank keep their
        // written order.
        foreach (var attribute in node.Attributes().OrderBy(a => Geometry.Rank(a.Name.LocalName)))
        {
            var name = attribute.Name.LocalName;
            if (name is "name" or "also" or "style" or "path" || attribute.Name == FileMark || parameters?.Has(name) == true)
                continue;
            var text = scope.Fill(attribute.Value);
            if (!Geometry.Apply(element, name, text, out var problem))
                problem = ApplySetting(element, name, text);
            if (problem is not null)
                Complain(attribute, problem, node);
        }

        // The words between the tags are the element's main text.
        if (!node.HasElements && !string.IsNullOrWhiteSpace(node.Value) && ApplySetting(element, "value", scope.Fill(node.Value.Trim())) is { } fault)
            Complain(node, fault);
    }

    /// <summary>
    /// Returns null on success and otherwise the problem. "Brush 34" becomes face=Brush and then
    /// size=34, where size goes straight to the components and not to Geometry; the first word that
    /// fails stops the rest.
    /// </summary>
    private string? ApplySetting(Element element, string name, string text)
    {
        // font="Brush 34": the face, the size in canvas units, or both. The attribute "size" is already taken by the size of the element.
        if (name == "font")
            return Words(text).Select(word => ApplySetting(element, char.IsAsciiDigit(word[0]) ? "size" : "face", word)).FirstOrDefault(fault => fault is not null);

        // The first component with a property of this name takes the value, and later ones with
        // the same name are not reached. If the text cannot be read, the property keeps its value.
        foreach (var component in element.Components)
        {
            foreach (var property in Settings.Of(component.GetType()))
            {
                if (!property.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
                    continue;
                var value = _values.Read(property.PropertyType, text, out var problem);
                if (problem is null)
                    property.SetValue(component, value);
                return problem;
            }
        }

        return $"nothing on this element has a setting \"{name}\"";
    }

    /// <summary>
    /// Runs when the whole page stands, because a needed part may be a child or be added through
    /// In. A part of type Element only has to exist; for other types the element found must also
    /// carry that component.
    /// </summary>
    private void CheckParts()
    {
        foreach (var (element, node) in _made)
        {
            foreach (var component in element.Components)
            {
                foreach (var part in Parts.Of(component.GetType()))
                {
                    if (part.Optional)
                        continue;
                    if (element.TryFind(part.Path) is not { } found)
                        ComplainAboutPath(component, element, part.Path);
                    else if (part.Type != typeof(Element) && found.GetOrNull(part.Type) is null)
                        Complain(NodeOf(found) ?? node, $"{found.Name} is no {part.Type.Name}, which {component.GetType().Name} needs");
                }
            }
        }

        _made.Clear();
    }

    /// <summary>Names the last element of the path that is there, since that is where the missing one belongs.</summary>
    private void ComplainAboutPath(Component component, Element element, string path)
    {
        var names = path.Split('/');
        var known = 0;
        // Call this only when the whole path was not found: the loop does not check for the end of
        // names and relies on one step failing. For Row/Icon with only Row present, it stops at
        // Row and reports Icon.
        while (element.TryFind(names[known]) is { } next)
        {
            element = next;
            known++;
        }

        var has = element.Children.Count == 0 ? "" : $"; it has {string.Join(", ", element.Children.Select(child => child.Name).Distinct())}";
        Complain(NodeOf(element)!, $"{element.Name} has no \"{names[known]}\", which {component.GetType().Name} needs{has}");
    }

    /// <summary>Where the element is written; for a shared piece, where it is used.</summary>
    private XElement? NodeOf(Element element) => _made.FindLast(made => made.Element == element).Node;

    private void Complain(XObject place, string message, XElement? node = null)
    {
        // An attribute is no XElement, so its node has to be passed too; the line still comes from
        // the attribute itself. The root of the styles carries no file mark, hence the fallback
        // name.
        var root = (node ?? (XElement)place).AncestorsAndSelf().Last();
        Report(Fault.At(place, root.Attribute(FileMark)?.Value ?? "styles", message));
    }

    private static string[] Words(string? text) => text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];

    /// <summary>
    /// The namespace keeps this mark apart from an ordinary attribute called "file".
    /// </summary>
    private static readonly XName FileMark = XName.Get("file", "mofeng");

    /// <summary>The values that one use of a shared template gives to its parameters.</summary>
    private sealed partial class Scope
    {
        public static readonly Scope Empty = new();

        private readonly Dictionary<string, string> _values = [];

        private Scope()
        {
        }

        public Scope(XElement template, XElement use, Scope outer)
        {
            // The template's own attributes decide which parameters exist. Values are filled from
            // the outer scope right here, so a scope needs no link to the one around it:
            // title="{label}" is stored with the outer value of label.
            foreach (var parameter in template.Attributes().Where(a => a.Name != FileMark))
                _values[parameter.Name.LocalName] = outer.Fill(use.Attribute(parameter.Name)?.Value ?? parameter.Value);
        }

        public bool Has(string name) => _values.ContainsKey(name);

        /// <summary>
        /// A name that is not a parameter stays as written: with size=30, "{size} {other}" becomes
        /// "30 {other}". Values put in are not searched for further placeholders.
        /// </summary>
        public string Fill(string text) => _values.Count == 0 || !text.Contains('{')
            ? text
            : Placeholder().Replace(text, match => _values.GetValueOrDefault(match.Groups[1].Value, match.Value));

        [GeneratedRegex(@"\{(\w+)\}")]
        private static partial Regex Placeholder();
    }
}
