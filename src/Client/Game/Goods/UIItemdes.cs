using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// A card about an item or a piece of equipment. It closes at the next press, or when the thing that the player has pressed is no longer shown.
/// </summary>
public sealed class UIItemdes : GamePart
{
    private const int PlainValue = 1;

    [Part("panel/head/icon")] private readonly Image _icon = null!;
    [Part("panel/head/quality")] private readonly Image _quality = null!;
    [Part("panel/head/name")] private readonly Text _name = null!;
    [Part("panel/head/num")] private readonly Text _count = null!;
    [Part("panel/head/rank")] private readonly Text _rank = null!;
    [Part("panel/head/pos")] private readonly Text _part = null!;
    [Part("panel/basics")] private readonly Element _basics = null!;
    [Part("panel/better")] private readonly Text _comparison = null!;
    [Part("panel/att1")] private readonly Text _firstAttribute = null!;
    [Part("panel/att2")] private readonly Text _secondAttribute = null!;
    [Part("panel/rolled")] private readonly Element _rolled = null!;
    [Part("panel/random")] private readonly Text _random = null!;
    [Part("panel/randomatt")] private readonly Element _randomAttributes = null!;
    [Part("panel/need")] private readonly Text _need = null!;
    [Part("panel/des")] private readonly Text _description = null!;
    [Part("panel/source")] private readonly Text _source = null!;

    private Element? _asked;
    private bool _isOpen;

    /// <summary>Shows an item, and how many of it the hero has.</summary>
    public void ShowItem(BpBagData kind, DataItem row, int owned)
    {
        ShowHead(kind);
        Write(_count, $"已拥有：{owned}");
        Write(_firstAttribute, row.GetData(DataItem.DataHeader.use));
        Write(_description, kind.Desc);
        Write(_source, row.GetData(DataItem.DataHeader.address) is { Length: > 0 } source ? "出处：" + source : "");
    }

    /// <summary>Shows a kind of money that no table describes. Prestige has no common sum: each region counts its own.</summary>
    public void ShowMoney(Money money, int owned, string opening)
    {
        _icon.Picture = Assets.Pages.Picture(money.Icon());
        _quality.Picture = Labels.Frame((int)BpQuality.White);
        _name.Value = money.Name();
        Write(_count, money == Money.Shengwang ? "" : $"已拥有：{owned}");
        Write(_need, opening);
        var (use, source) = money.About();
        Write(_description, use);
        Write(_source, source.Length > 0 ? "出处：" + source : "");
    }

    /// <summary>Shows a kind of equipment, without the random attributes that a single piece may have.</summary>
    public void ShowKind(BpBagData kind, DataEquipment row)
    {
        ShowPiece(kind, row);
        ShowAttributes(kind.Attribute.Select(main => Line((int)main.Name, IsPercentage((int)main.Name) ? Decimals(main.Value, 1) : Figures.Shown(main.Value))));
        var most = row.GetData(DataEquipment.DataHeader.Affix_rc);
        _rolled.Active = row.GetInt(DataEquipment.DataHeader.Affix_rc) != 0;
        if (_rolled.Active)
            Write(_random, $"可随机出0-{most}条属性！");
    }

    /// <summary>Shows a piece that the hero has, with its strengthening and random attributes.</summary>
    public void ShowOwn(BpBagData piece, DataEquipment row)
    {
        ShowPiece(piece, row);
        var decimals = piece.Attribute.Count == 1 ? 2 : 1;
        ShowAttributes(piece.Attribute.Select((main, place) =>
            Line((int)main.Name, Decimals(main.Value + (piece.StrengthenAttr.ElementAtOrDefault(place)?.Value ?? 0), decimals))));

        _rolled.Active = _randomAttributes.Active = piece.Randomatt.Count > 0;
        for (var i = 0; i < _randomAttributes.Children.Count; i++)
            Write(_randomAttributes.Child(i).Get<Text>(), i < piece.Randomatt.Count ? RandomLine(piece.Randomatt[i], row) : "");
    }

    protected override void Wake()
    {
        foreach (var line in new[] { _count, _rank, _part, _comparison, _firstAttribute, _secondAttribute, _random, _need, _description, _source })
            Write(line, "");
        _basics.Active = _rolled.Active = _randomAttributes.Active = false;
        Element.Get<Shortcut>().Action = Element.Destroy;
        _asked = Stage.Pointer.LastPressed;
        Element.Alpha = 0;
        Element.FadeTo(1, 0.15f);
    }

    protected override void EachFrame()
    {
        // With a quick press, the player presses and releases within one frame. Then the press that has opened the card is still new in
        // this frame, and must not close it.
        if ((_isOpen && Stage.Pointer.JustPressed) || _asked is { IsDestroyed: true } or { ActiveInTree: false })
            Element.Destroy();
        _isOpen = true;
    }

    private void ShowPiece(BpBagData piece, DataEquipment row)
    {
        ShowHead(piece);
        Write(_part, Labels.Part(row.GetInt(DataEquipment.DataHeader.POSITION)));
        Write(_rank, Labels.Rank(row.GetInt(DataEquipment.DataHeader.RANK)));
        Write(_comparison, Comparison(piece));
        Write(_need, GearDemand.WithSource(row, '\n'));
        Write(_description, row.GetData(DataEquipment.DataHeader.EXTRADESC));
    }

    /// <summary>Whether a piece would be better than what the hero wears in its place, by the score with which the bag compares them.</summary>
    private static string Comparison(BpBagData piece)
    {
        if (Game.GetUser().Item.FirstOrDefault(worn => worn.Position == piece.Position) is not { } worn || worn.Onlyid == piece.Onlyid)
            return "";
        return (piece.EquipScore - worn.EquipScore) switch
        {
            > 0 and var more => $"<color=green>比身上的{worn.Name}好（评分+{more}）</color>",
            < 0 and var less => $"<color=red>不如身上的{worn.Name}（评分{less}）</color>",
            _ => $"和身上的{worn.Name}不相上下",
        };
    }

    private void ShowHead(BpBagData thing)
    {
        _icon.Picture = Assets.GetItemIcon(thing.Icon);
        _quality.Picture = Labels.Frame((int)thing.Quality);
        _name.Value = thing.Name;
        // Names of the lowest quality stay dark: its own colour is made for frames and too pale to be read.
        if (thing.Quality > BpQuality.White && Palette.Read($"quality{(int)thing.Quality}") is { } colour)
            _name.Colour = colour;
    }

    private void ShowAttributes(IEnumerable<string> lines)
    {
        string[] shown = [.. lines.Take(2)];
        _basics.Active = shown.Length > 0;
        Write(_firstAttribute, shown.ElementAtOrDefault(0) ?? "");
        Write(_secondAttribute, shown.ElementAtOrDefault(1) ?? "");
    }

    private static string RandomLine(string text, DataEquipment row)
    {
        if (RandomAttribute.Read(text) is not { } random)
            return "";
        var line = Line(random.Attribute, Figures.Shown(random.Value));
        return Affixes.IsFull(random, row, Tables) ? line + "<color=green> (满)</color>" : line;
    }

    /// <summary>An attribute with its value: "武力 +35".</summary>
    public static string Line(int attribute, string value) =>
        $"{Tables.GetDataAttribute(Id(attribute))?.GetData(DataAttribute.DataHeader.NAME)} +{value}{(IsPercentage(attribute) ? "%" : "")}";

    internal static bool IsPercentage(int attribute) =>
        Tables.GetDataAttribute(Id(attribute))?.GetInt(DataAttribute.DataHeader.valuetype) != PlainValue;

    private static string Decimals(float value, int count) => value.ToString("F" + count, CultureInfo.InvariantCulture);

    private static string Id(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void Write(Text line, string text)
    {
        line.Value = text;
        line.Element.Active = text.Length > 0;
    }
}
