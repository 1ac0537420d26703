/*
 * Fills a card with a bag thing's picture, name, kind and description, and gives its button the
 * caller's action. Show switches the card on and words it as equipment or as an item, while
 * EachFrame switches it off after a press elsewhere. Describe yields the lines for equipment, and
 * Show leaves out the empty ones as it joins them.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.People;

/// <summary>A card about a thing from the bag, before the hero gives it away. A press beside the card closes it.</summary>
public sealed class GiftDetail : GamePart
{
    [Part("qua")] private readonly Image _quality = null!;
    [Part("qua/img")] private readonly Image _icon = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("Type")] private readonly Text _kind = null!;
    [Part("des")] private readonly Text _about = null!;
    [Part("verdict")] private readonly Text _verdict = null!;
    [Part("btnlist/1")] private readonly Button _give = null!;

    /// <param name="isWelcome">Whether the person likes the thing; null when the hero does not know.</param>
    public void Show(BpBagData thing, Action give, bool? isWelcome)
    {
        _verdict.Value = isWelcome switch { true => "<color=jade>喜欢</color>", false => "<color=cinnabar>不喜欢</color>", null => "" };
        // Only a known dislike blocks the button. With null, when nothing is known, the gift can
        // still be tried.
        _give.Interactable = isWelcome != false;
        Element.Active = true;
        _quality.Picture = Labels.Frame((int)thing.Quality);
        _icon.Picture = Assets.GetItemIcon(thing.Icon);
        _name.Value = thing.StrengthenCount > 0 ? $"{thing.Name}<color=quality5>+{thing.StrengthenCount}</color>" : thing.Name;
        // Both the type and a row in the equipment table are needed here; anything else is looked
        // up as an item.
        if (thing.Type == BpItemType.Equipment && Tables.GetDataEquipment($"{thing.Id}") is { } piece)
        {
            _kind.Value = $"{Labels.Part((int)thing.Position)} · {Labels.Rank(piece.GetInt(DataEquipment.DataHeader.RANK))}";
            _about.Value = string.Join('\n', Describe(thing, piece).Where(static line => line.Length > 0));
        }
        else if (Tables.GetDataItem($"{thing.Id}") is { } item)
        {
            _kind.Value = $"{Labels.Kind(item.GetInt(DataItem.DataHeader.TYPE))} · 数量：{thing.NumBag}";
            // Trim takes away the two leading line breaks when the item has no text about its use.
            _about.Value = $"{item.GetData(DataItem.DataHeader.use)}\n\n<color=wash>{thing.Desc}</color>".Trim();
        }

        _give.SetClick(give);
    }

    protected override void EachFrame()
    {
        // A press that hit no element leaves LastPressed null, and null is not true, so that
        // closes the card as well. While a lesson points at something the card stays, whatever is
        // pressed. It is only hidden, so Show can use it again.
        if (Stage.Pointer.JustPressed && !Lesson.IsPointing && Stage.Pointer.LastPressed?.IsBelow(Element) != true)
            Element.Active = false;
    }

    private static IEnumerable<string> Describe(BpBagData piece, DataEquipment row)
    {
        yield return $"装备评分：{piece.EquipScore}";
        // An entry needs an attribute and a value; shorter ones are dropped so that need[1]
        // exists.
        var needs = ListCell.Entries(row.GetData(DataEquipment.DataHeader.REQATTR)).Where(static need => need.Count > 1)
            .Select(static need => $"{Tables.GetDataAttribute(need[0])?.GetData(DataAttribute.DataHeader.NAME)}{need[1]}");
        yield return string.Join(' ', needs.Prepend("需要："));
        // The strengthening at the same position is added to each of the first two main
        // attributes, and a missing one counts as 0: 12 with 3 shows as 15.00.
        foreach (var (place, main) in piece.Attribute.Take(2).Index())
            yield return UIItemdes.Line((int)main.Name, $"{main.Value + (piece.StrengthenAttr.ElementAtOrDefault(place)?.Value ?? 0):F2}");
        foreach (var random in RandomAttribute.ReadAll(piece.Randomatt))
            yield return $"<color=indigo>{UIItemdes.Line(random.Attribute, Figures.Shown(random.Value))}</color>";
        yield return $"<color=wash>{row.GetData(DataEquipment.DataHeader.EXTRADESC)}</color>";
    }
}
