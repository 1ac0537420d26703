/*
 * Raises the level of a piece and shows what the next level would bring. Show compares the piece
 * with the limit of its kind, writes each attribute before and after, and sets up the button;
 * StrengthenFirst does the same work as a press, for the piece at the top of the list. Both end in
 * Strengthen, which sends the request, and Read takes the answer.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Client.Forge;

/// <summary>Makes a piece stronger, one level at a time.</summary>
public sealed class Strengthening : PieceBench
{
    [Part("now")] private readonly Element _now = null!;
    [Part("later")] private readonly Element _later = null!;
    [Part("arrow")] private readonly Element _arrow = null!;
    [Part("tips")] private readonly Element _isFinished = null!;
    [Part("shortage")] private readonly Text _shortage = null!;
    [Part("Button")] private readonly Button _strengthen = null!;

    /// <summary>The list begins with what the hero wears, and he may have no weapon in his hand.</summary>
    public bool BeginsWithWeapon => PieceAt(0)?.Position == BpPosition.Wuqi;

    protected override int HelpText => 9;

    protected override string NoPiece => "身上和背包里都没有装备。";

    public void StrenthEnterOnclick(BpBagData data) => Strengthen(data, _strengthen);

    public void StrengthenFirst()
    {
        // With an empty list there is no first piece, and nothing is sent.
        if (PieceAt(0) is { } first)
            StrenthEnterOnclick(first);
    }

    public override bool Read(GS2C message) => message.Field == GS2C.StrengthenEquipmentRetFieldNumber && Done();

    /// <summary>
    /// The base class has already left out pieces whose kind is not in the tables.
    /// </summary>
    protected override bool Takes(BpBagData piece, DataEquipment kind) => true;

    protected override void Fill(WorkRow row, BpBagData piece, DataEquipment kind)
    {
        row.Note = $"{piece.StrengthenCount}/{kind.GetInt(growcnt)}";
        row.Mark = Game.Smithy.CanStrengthen(piece) ? "可强化" : "";
    }

    protected override void Show(BpBagData piece, DataEquipment kind)
    {
        var isFinished = IsFinished(piece, kind);
        var gains = Piece.Strengthening(kind);
        _now.Active = _later.Active = _arrow.Active = !isFinished && gains.Count > 0;
        _isFinished.Active = isFinished;
        // Runs over all lines of the page, also those without a gain, so that Write can hide them.
        // _later needs at least as many lines as _now.
        for (var line = 0; line < _now.Children.Count; line++)
            Write(line, piece, gains.ElementAtOrDefault(line));
        if (isFinished)
            Needlist.Hide();
        else
            Needlist.Show(kind.GetData(growcost));
        _shortage.Value = isFinished ? "" : Shortage.Of(kind.GetData(growcost)) ?? "";
        _strengthen.SetClick(() => StrenthEnterOnclick(piece));
        // One button serves every piece, so this must go back to null, or the refusal of a
        // finished piece would stay for the next one.
        _strengthen.Refused = isFinished ? () => Strengthen(piece, by: null) : null; // lets the server tell the player why
        _strengthen.Interactable = !isFinished;
    }

    private void Strengthen(BpBagData piece, Button? by) =>
        Link.Ask(this, new C2GS { StrengthenEquipment = new() { Id = piece.Id, OnlyId = piece.Onlyid } }, by: by);

    /// <summary>
    /// At a limit of 10, level 9 can still rise and level 10 is finished; a limit of 0 means
    /// finished from the start.
    /// </summary>
    private static bool IsFinished(BpBagData piece, DataEquipment kind) => piece.StrengthenCount >= kind.GetInt(growcnt);

    /// <summary>
    /// The line number is also the place in the piece's own attributes, in what strengthening has
    /// added and in the gains, so the three lists must keep the same order. Where the gain or the
    /// attribute is missing, both sides are hidden.
    /// </summary>
    private void Write(int line, BpBagData piece, BpAttribute? gain)
    {
        Text now = _now.Child(line).Get<Text>(), later = _later.Child(line).Get<Text>();
        var main = gain is null ? null : piece.Attribute.ElementAtOrDefault(line);
        now.Element.Active = later.Element.Active = main is not null;
        if (main is null)
            return;

        var attribute = (int)main.Name;
        var total = main.Value + (piece.StrengthenAttr.ElementAtOrDefault(line)?.Value ?? 0);
        now.Value = Look.Line(attribute, total);
        later.Value = Look.Line(attribute, total + gain!.Value);
        if (gain!.Value > 0)
            later.Value += $" <color=green>(+{(Look.IsFlat(attribute) ? Figures.Shown(gain.Value) : Look.Tenths(gain.Value) + "%")})</color>";
    }
}
