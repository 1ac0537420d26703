using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Character;

/// <summary>All about one piece of equipment, with buttons for what the hero can do with it.</summary>
public sealed class PieceCard : GamePart
{
    private const int MostMain = 2;

    [Part("panel/head/img")] private readonly Image _icon = null!;
    [Part("panel/head/qua")] private readonly Image _frame = null!;
    [Part("panel/head/name")] private readonly Text _name = null!;
    [Part("panel/head/part")] private readonly Text _kind = null!;
    [Part("panel/head/IsWear")] private readonly Element _isWorn = null!;
    [Part("panel/score/scorcenum")] private readonly Text _score = null!;
    [Part("panel/score/add")] private readonly Element _better = null!;
    [Part("panel/score/sub")] private readonly Element _worse = null!;
    [Part("panel/score/num")] private readonly Text _difference = null!;
    [Part("panel/title1")] private readonly Element _mainTitle = null!;
    [Part("panel/att1")] private readonly Text _first = null!;
    [Part("panel/att2")] private readonly Text _second = null!;
    [Part("panel/title2")] private readonly Element _randomTitle = null!;
    [Part("panel/random")] private readonly Element _random = null!;
    [Part("panel/Need")] private readonly Text _need = null!;
    [Part("panel/des")] private readonly Text _description = null!;
    [Part("panel/sell")] private readonly Element _price = null!;
    [Part("panel/sell/label")] private readonly Text _priceLabel = null!;
    [Part("panel/sell/coin")] private readonly Element _coin = null!;
    [Part("panel/sell/num")] private readonly Text _priceNumber = null!;
    [Part("panel/btnlist")] private readonly Element _buttons = null!;

    [field: Part("panel/btnlist/1")]
    public Button Wear { get; } = null!;

    [field: Part("panel/btnlist/2")]
    public Button TakeOff { get; } = null!;

    [field: Part("panel/btnlist/3")]
    public Button Sell { get; } = null!;

    [field: Part("panel/btnlist/4")]
    public Button TakeApart { get; } = null!;

    [field: Part("panel/btnlist/5")]
    public Button Strengthen { get; } = null!;

    [field: Part("panel/btnlist/6")]
    public Button Reroll { get; } = null!;

    /// <summary>Shows a piece from the bag.</summary>
    /// <param name="worn">What the hero wears on the same part of the body, if anything.</param>
    public void ShowInBag(BpBagData piece, BpBagData? worn)
    {
        if (Show(piece) is not { } row)
            return;
        ShowDifference(piece.EquipScore - (worn?.EquipScore ?? 0), isSame: worn?.EquipScore == piece.EquipScore);
        Write(_need, GearDemand.Of(row));
        _price.Active = _buttons.Active = true;
        Wear.Element.Active = true;
        Sell.Element.Active = !Catalogue.IsToBeKept(row);
        TakeApart.Element.Active = row.GetInt(DataEquipment.DataHeader.canfenjie) == 1;
    }

    /// <summary>Shows a piece that the hero wears and the player has pressed.</summary>
    public void ShowWorn(BpBagData piece)
    {
        if (Show(piece) is null)
            return;
        _isWorn.Active = _price.Active = _buttons.Active = TakeOff.Element.Active = true;
    }

    /// <summary>Shows a piece that the hero wears, beside one from the bag that could replace it.</summary>
    public void ShowRival(BpBagData piece)
    {
        if (Show(piece) is not null)
            _isWorn.Active = true;
    }

    /// <summary>Fills in what all cards have in common, and hides everything else.</summary>
    private DataEquipment? Show(BpBagData piece)
    {
        if (Tables.GetDataEquipment($"{piece.Id}") is not { } row)
            return null;
        Element.Active = true;
        _icon.Picture = Assets.GetItemIcon(piece.Icon);
        _frame.Picture = Labels.Frame((int)piece.Quality);
        _name.Value = piece.StrengthenCount == 0 ? piece.Name : $"{piece.Name}<color=orange>+{piece.StrengthenCount}</color>";
        _name.Colour = Shade(piece.Quality);
        _kind.Value = $"{Labels.Part((int)piece.Position)}  {Labels.Rank(row.GetInt(DataEquipment.DataHeader.RANK))}";
        _score.Value = $"装备评分：{piece.EquipScore}";
        ShowDifference(0, isSame: true);
        ShowMain(piece);
        ShowRandom(piece, row);
        Write(_need, "");
        Write(_description, row.GetData(DataEquipment.DataHeader.EXTRADESC));
        _priceNumber.Value = row.GetData(DataEquipment.DataHeader.SELLPRIC);
        _coin.Active = _priceNumber.Element.Active = !Catalogue.IsToBeKept(row);
        _priceLabel.Value = Catalogue.IsToBeKept(row) ? "往后还有人问起，不卖不拆。" : "出售价格";
        _isWorn.Active = _price.Active = _buttons.Active = false;
        Wear.Element.Active = TakeOff.Element.Active = Sell.Element.Active = TakeApart.Element.Active = false;
        Reroll.Element.Active = piece.Randomatt.Count > 0 && row.GetInt(DataEquipment.DataHeader.can_xilian) == 1;
        return row;
    }

    private void ShowDifference(int points, bool isSame)
    {
        _better.Active = !isSame && points >= 0;
        _worse.Active = !isSame && points < 0;
        Write(_difference, isSame ? "" : points >= 0 ? $"<color=green>(+{points})</color>" : $"<color=red>({points})</color>");
    }

    /// <summary>
    /// The main attributes, each with what strengthening has added. That can be less than one, and beside a whole number it would not be seen.
    /// </summary>
    private void ShowMain(BpBagData piece)
    {
        string[] lines =
        [
            .. piece.Attribute.Take(MostMain)
                .Select((main, place) => (main.Name, main.Value, Added: piece.StrengthenAttr.ElementAtOrDefault(place)?.Value ?? 0))
                .Select(static line => Figure.Gain((int)line.Name, line.Value + line.Added) + (line.Added > 0 ? $"<color=jade>（含强化{Figures.Shown(line.Added)}）</color>" : "")),
        ];
        _mainTitle.Active = lines.Length > 0;
        Write(_first, lines.ElementAtOrDefault(0) ?? "");
        Write(_second, lines.ElementAtOrDefault(1) ?? "");
    }

    private void ShowRandom(BpBagData piece, DataEquipment row)
    {
        string[] lines = [.. RandomAttribute.ReadAll(piece.Randomatt).Select(random => RandomLine(random, row))];
        _randomTitle.Active = _random.Active = lines.Length > 0;
        foreach (var (place, line) in _random.Children.Index())
            Write(line.Get<Text>(), lines.ElementAtOrDefault(place) ?? "");
    }

    /// <summary>A random attribute, with a mark when no roll could make it better.</summary>
    private static string RandomLine(RandomAttribute random, DataEquipment row)
    {
        if (Tables.GetDataAttribute($"{random.Attribute}") is not { } attribute)
            return "";
        var share = Figure.IsShare(attribute) ? "%" : "";
        var full = Affixes.IsFull(random, row, Tables) ? "<color=green> (满)</color>" : "";
        return $"{attribute.GetData(DataAttribute.DataHeader.NAME)} +{Figures.Shown(random.Value)}{share}{full}";
    }

    /// <summary>The plainest quality is written in ink: its own colour is made for frames and too pale to be read.</summary>
    internal static Rgba Shade(BpQuality quality) => Palette.Read(quality > BpQuality.White ? $"quality{(int)quality}" : "ink") ?? default;

    private static void Write(Text line, string text)
    {
        line.Value = text;
        line.Element.Active = text.Length > 0;
    }
}
