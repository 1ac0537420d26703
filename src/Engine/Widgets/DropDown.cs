using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// Shows the chosen option in the child "Label", and all of them in the child "List" when it is tapped. The list holds a hidden
/// row "Item" with a text on it or in its own "Label". While it is open it stands in front of every page, and a tap beside it closes it.
/// </summary>
public sealed class DropDown : Control, IPointerDown, IPointerUp, IPointerClick
{
    private readonly List<string> _options = [];
    private int _value = -1;
    private Element? _shade;
    private Vector2 _listPlace;

    [Part("Label")]
    private Text _label = null!;

    [Part("List")]
    private Element _list = null!;

    private Element _row = null!;

    public event Action<int>? Changed;

    public IReadOnlyList<string> Options => _options;

    /// <summary>A list with more options scrolls, if it holds a <see cref="ScrollList"/>.</summary>
    [Setting]
    public float Tallest { get; set; } = 480;

    public bool IsOpen => _shade is not null;

    /// <summary>Index of the chosen option, -1 for none. Listeners are also called when code changes it.</summary>
    public int Value
    {
        get => _value;
        set
        {
            value = value < 0 || value >= _options.Count ? -1 : value;
            if (_value == value)
                return;
            _value = value;
            Caption = value < 0 ? "" : _options[value];
            Changed?.Invoke(value);
        }
    }

    /// <summary>What stands on the closed control. The next choice replaces it.</summary>
    public string Caption
    {
        get => _label.Value;
        set => _label.Value = value;
    }

    /// <summary>Replaces the options. Nothing is chosen then, and no listener is called.</summary>
    public void SetOptions(IEnumerable<string> options)
    {
        Close();
        _options.Clear();
        _options.AddRange(options);
        _value = -1;
        Caption = "";
    }

    public void PointerDown(PointerEvent at) => Sink(true);

    public void PointerUp(PointerEvent at) => Sink(false);

    public void PointerClick(PointerEvent at)
    {
        if (Interactable)
            Open();
    }

    public void Open()
    {
        if (IsOpen || _options.Count == 0)
            return;
        _row.Parent!.DestroyChildren(keep: _row.Index + 1);
        for (var i = 0; i < _options.Count; i++)
            AddRow(i);

        _shade = new Element("Shade", Stage.Canvas) { Size = Stage.CanvasSize };
        _shade.Add(new Plain { Colour = Rgba.Clear });
        _shade.Add<Button>().Clicked += Close;
        _shade.Add<Shortcut>();
        MoveList(_shade);
        _list.Active = true;
        FitList();
    }

    public void Close()
    {
        if (_shade is null)
            return;
        if (Element.IsDestroyed)
        {
            _list.Destroy();
        }
        else
        {
            _list.Active = false;
            MoveList(Element);
            _list.Position = _listPlace;
        }

        _shade.Destroy();
        _shade = null;
    }

    protected override void Wake()
    {
        base.Wake();
        _list.Active = false;
        _listPlace = _list.Position;
        _row = _list.Search("Item") ?? throw new MissingPartException($"{_list.Path} has no element \"Item\"");
        _row.Active = false;
    }

    protected override void Disabled()
    {
        Close();
        base.Disabled();
    }

    private void AddRow(int index)
    {
        var row = _row.Copy();
        var text = row.GetOrNull<Text>() ?? row.Find<Text>("Label");
        text.Value = _options[index];
        var button = row.GetOrNull<Button>() ?? row.Add<Button>();
        button.SetClick(() =>
        {
            Close();
            Value = index;
        });
    }

    /// <summary>A list that scrolls is as tall as its options want it, up to its limit, and stays on the screen.</summary>
    private void FitList()
    {
        if (_list.GetOrNull<ScrollList>() is not { } scroll)
            return;
        var content = _row.Parent!;
        _list.LayoutNow();
        var frame = _list.ActualSize.Y - content.Parent!.ActualSize.Y;
        _list.Size = _list.Size with { Y = Math.Min(content.ActualSize.Y + frame, Tallest) };
        var below = -(Stage.CanvasSize.Y / 2) - _list.ToWorld(_list.LocalMin).Y;
        if (below > 0)
            _list.Position += new Vector2(0, below);
        if (_value >= 0)
            scroll.ScrollTo(content.Children[_row.Index + 1 + _value]);
    }

    private void MoveList(Element parent)
    {
        Vector2 place = _list.WorldPosition, anchor = _list.Anchor;
        parent.Add(_list);
        _list.Anchor = anchor;
        _list.WorldPosition = place;
    }
}
