/*
 * Lets the player reroll the random attributes of a piece and then keep or replace the result. The
 * new attributes are not held here: Show asks Game.Smithy for the proposal each time, sets it line
 * by line against the present attributes, and decides from the worth of both lists which button is
 * red and which one asks first. The buttons send their requests through Link, and Read answers to
 * the replies to both.
 */
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Equipment;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Client.Forge;

/// <summary>Rolls new random attributes for a piece. They are shown beside the old ones until the player saves them.</summary>
public sealed class Rerolling : PieceBench
{
    private const string Full = "<color=green> (满)</color>";

    [Part("now")] private readonly Element _now = null!;
    [Part("later")] private readonly Element _later = null!;
    [Part("hint")] private readonly Element _hint = null!;
    [Part("choose/1")] private readonly Toggle _byStone = null!;
    [Part("choose/2")] private readonly Toggle _byGold = null!;
    [Part("btnlist/xilian")] private readonly Button _reroll = null!;
    [Part("btnlist/save")] private readonly Button _save = null!;

    protected override int HelpText => 10;

    protected override string NoPiece => "没有带附加属性的装备可以洗练。";

    /// <summary>
    /// The pattern is tested as a whole before &amp;&amp;, so Done runs for these two answers only.
    /// </summary>
    public override bool Read(GS2C message) =>
        message.Field is GS2C.RerandomEquipmentAttrRetFieldNumber or GS2C.ConfirmRandamAttrRetFieldNumber && Done();

    protected override bool Takes(BpBagData piece, DataEquipment kind) => kind.GetInt(can_xilian) == 1 && piece.Randomatt.Count > 0;

    protected override void Fill(WorkRow row, BpBagData piece, DataEquipment kind)
    {
        row.RandomAttributes = piece.Randomatt.Count;
        row.Mark = Game.Smithy.ProposalFor(piece) is not null ? "待保存" : "";
    }

    protected override void Show(BpBagData piece, DataEquipment kind)
    {
        Needlist.Hide();
        ShowPrices(kind);
        var proposal = Game.Smithy.ProposalFor(piece);
        // An attribute that cannot be read becomes an empty line instead of being left out, so
        // that those after it keep their places beside the new ones.
        Write(_now, piece.Randomatt.Select(text => RandomAttribute.Read(text) is { } now ? Line(now, kind) : ""));
        // Old and new are paired by place. Without a proposal there are no pairs, and the lines
        // are blanked.
        Write(_later, (proposal ?? []).Zip(piece.Randomatt, (next, now) => Change(next, now, kind)));
        _later.Active = _save.Element.Active = proposal is not null;
        _hint.Active = proposal is null;
        _reroll.Element.Find<Text>("Text").Value = proposal is null ? "洗练" : "再次洗练";

        // Only one of the two buttons is red: the one that makes the piece better. The other one asks the player before it does anything.
        var gain = proposal is null ? 0 : Worth(proposal) - Worth(piece.Randomatt);
        // If the new attributes are worth 120 and the old 100, gain is 20: saving is red and
        // rerolling asks first. At 80 against 100 it is the other way round. With equal worth, or
        // no proposal, gain is 0: rerolling is red and neither button asks.
        _reroll.Element.Get<Image>().Picture = Assets.Pages.Picture(gain > 0 ? "button_ink" : "button_red");
        _save.Element.Get<Image>().Picture = Assets.Pages.Picture(gain > 0 ? "button_red" : "button_ink");
        _reroll.SetClick(() => AskIf(gain > 0, "新的比现在的好，再洗就没了。\n不要它，接着洗？", () => XiLianEnterOnClick(piece)));
        _save.SetClick(() => AskIf(gain < 0, "新的不如现在的，换上就换不回来。\n还是换上？", () => Save(piece)));
    }

    private static int Worth(IEnumerable<string> attributes) =>
        RandomAttribute.ReadAll(attributes).Sum(static random => Scores.Of(random.Attribute, random.Value, Tables));

    private static void AskIf(bool isLoss, string question, Action work)
    {
        if (isLoss)
            Game.AskForGood(question, work);
        else
            work();
    }

    private void Save(BpBagData piece) => Link.Ask(this, new C2GS { ConfirmRandamAttr = new() { Id = piece.Id, OnlyId = piece.Onlyid } }, by: _save);

    /// <summary>
    /// The toggle is read when the request is made, so after a question it is the choice at that
    /// moment that counts.
    /// </summary>
    private void XiLianEnterOnClick(BpBagData data) => Link.Ask(this, new C2GS
    {
        RerandomEquipmentAttr = new() { Id = data.Id, OnlyId = data.Onlyid, RerandomType = _byGold.On ? ReRandomType.Gold : ReRandomType.Stone },
    }, by: _reroll);

    private void ShowPrices(DataEquipment kind)
    {
        // A kind without a stone price hides that choice and switches to gold, so that a hidden
        // toggle does not decide the payment. Otherwise the last item of the price is the one
        // shown.
        var stones = PriceBag.Of(kind.GetData(xilian_cost1), Tables).Item;
        _byStone.Element.Active = stones.Count > 0;
        if (stones.Count == 0)
            _byGold.On = true;
        else
            Write(_byStone, stones[^1].Name, stones[^1].NumBag, Game.Bag.Count(stones[^1].Id));
        Write(_byGold, "元宝", PriceBag.Of(kind.GetData(xilian_cost2), Tables).Gold, Game.GetUser().Gold);
    }

    /// <summary>
    /// Having exactly enough is not red: with a need of 5, holding 5 is plain and holding 4 is red.
    /// </summary>
    private static void Write(Toggle choice, string name, int need, int have)
    {
        choice.Element.Find<Text>("Label").Value = $"{name}X{need}";
        choice.Element.Find<Text>("have").Value = have < need ? $"<color=red>已有{Game.Gethuobistr(have)}</color>" : $"已有{Game.Gethuobistr(have)}";
    }

    private static void Write(Element lines, IEnumerable<string> texts)
    {
        var shown = texts.ToList();
        for (var line = 0; line < lines.Children.Count; line++)
            lines.Find<Text>($"{line + 1}").Value = shown.ElementAtOrDefault(line) ?? "";
    }

    private static string Line(RandomAttribute now, DataEquipment kind)
    {
        var isFlat = Look.IsFlat(now.Attribute);
        return $"{Look.Name(now.Attribute)} +{(isFlat ? Figures.Shown(now.Value) : Look.Tenths(now.Value) + "%")}{(Affixes.IsFull(now, kind, Tables) ? Full : "")}";
    }

    /// <summary>The new value, with its difference from the old one.</summary>
    private static string Change(string next, string now, DataEquipment kind)
    {
        if (RandomAttribute.Read(now) is not { } old || RandomAttribute.Read(next) is not { } fresh)
            return "";
        var difference = fresh.Value - old.Value;
        var text = Look.IsFlat(old.Attribute) ? Figures.Shown(difference) : Look.Tenths(difference) + "%";
        // The first case that fits wins. A fall from 55 to 40 is red; a rise to a full value shows
        // the mark for full and not the difference; a rise from 40 to 55 that is not full shows
        // +15; an unchanged value shows nothing more. The name, the format and the affix come from
        // the old attribute, so both texts must be about the same one.
        return Look.Line(old.Attribute, fresh.Value) + (difference < 0 ? $"<color=red>({text})</color>"
            : Affixes.IsFull(fresh with { Affix = old.Affix }, kind, Tables) ? Full
            : difference > 0 ? $"<color=green>(+{text})</color>" : "");
    }
}
