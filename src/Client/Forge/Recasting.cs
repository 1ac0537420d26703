/*
 * Casts the chosen piece of the bag anew and remembers what it was before. Show fills the panel
 * and gives the button its checks; a press that passes them leads to SendResertEquip, which asks
 * the player and then sends the request with a written summary of the piece. Read gets that
 * summary back from Link when the answer comes and keeps it in _done, and Show displays it as long
 * as the new piece is the one on the bench.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Equipment;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Client.Forge;

/// <summary>Melts a piece down and casts it anew, as the same kind or as another one for the same part of the body.</summary>
public sealed class Recasting : PieceBench
{
    [Part("choose/2")] private readonly Toggle _another = null!;
    [Part("about")] private readonly Text _about = null!;
    [Part("former")] private readonly Text _former = null!;
    [Part("seal")] private readonly Element _seal = null!;
    [Part("Button")] private readonly Button _recast = null!;

    /// <summary>The piece that was recast last, and a line on what it was before. Kept until the player looks at another piece.</summary>
    private (long Piece, string Former) _done;

    protected override int HelpText => 14;

    protected override string NoPiece => "背包里没有能重铸的装备。穿在身上的，先卸下来。";

    protected override bool TakesWorn => false;

    public override bool Read(GS2C message)
    {
        if (message.Field != GS2C.RecastEquipmentRetFieldNumber)
            return false;
        // After a failure _done stays as it was, though the message still counts as read.
        if (message.RecastEquipmentRet is { Result: ResultType.Success, NewItem: { } piece })
            _done = (piece.Onlyid, Link.About<string>() ?? "");
        return Done();
    }

    protected override bool Takes(BpBagData piece, DataEquipment kind) => kind.GetInt(can_remake) != 0;

    protected override void Fill(WorkRow row, BpBagData piece, DataEquipment kind)
    {
        row.Name = piece.FullName();
        row.RandomAttributes = piece.Randomatt.Count;
    }

    protected override void Show(BpBagData piece, DataEquipment kind)
    {
        if (_done.Piece != piece.Onlyid)
            _done = default;
        _seal.Active = _done.Piece != 0;
        // After a recast this line tells what the piece was, even if materials are short; the
        // press below still checks for that.
        _former.Value = _done.Piece == 0 ? Shortage.Of(kind.GetData(remake_cost)) ?? "" : "重铸前　" + _done.Former;
        var (main, random) = (Look.MainAttributes(piece), Look.RandomAttributes(piece));
        _about.Value = random.Length == 0 ? main : $"{main}　　<color=jade>附加　{random}</color>";
        Needlist.Show(kind.GetData(remake_cost));
        // Checked at the press, not at the drawing, because the toggle may have been switched in
        // between.
        _recast.SetClick(() =>
        {
            if (Shortage.Of(kind.GetData(remake_cost)) is { } missing)
                Game.Tips.Show(missing);
            else if (_another.On && !Recasts.Of(kind, isWorn: false, Game.GetUser().Attributes, Tables).Any())
                Game.Tips.Show("同一阶里，使得动的只有这一件！");
            else
                SendResertEquip(piece);
        });
    }

    private void SendResertEquip(BpBagData data)
    {
        var type = _another.On ? RecastType.RandomRecast : RecastType.AttrRecast;
        // The first two cases use up RandomRecast, so the third is AttrRecast. A piece
        // strengthened 3 times, with _another off, gets the third text, whose leading comma joins
        // it to the name.
        var loss = (type, data.StrengthenCount > 0) switch
        {
            (RecastType.RandomRecast, true) => "换成另一件，好坏看炉火。\n强化也从头来过。",
            (RecastType.RandomRecast, false) => "换成另一件，好坏看炉火。",
            (_, true) => "，强化也从头来过。",
            _ => "",
        };
        // The type is fixed before the question appears. The summary is made once the player
        // agrees and before the answer can come, so it describes the old piece.
        Game.AskForGood($"重铸会重置装备所有属性，是否继续？\n{data.FullName()}{loss}",
            () => Link.Ask(
                this, new C2GS { RecastEquipment = new() { Id = data.Id, OnlyId = data.Onlyid, Type = type } }, about: Sum(data), by: _recast));
    }

    private static string Sum(BpBagData piece) => string.Join('　', new[] { piece.Name, Look.MainAttributes(piece), Look.RandomAttributes(piece) }.Where(static part => part.Length > 0));
}
