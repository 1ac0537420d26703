using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Arts;

/// <summary>
/// All about one martial art: what it does, what its next level brings, and the buttons for what the hero can do with it here.
/// </summary>
public sealed class ArtCard : GamePart
{
    private const int StagesInAColour = 5;

    private static readonly string[] StageColours = ["dot_jade", "dot_gold", "dot", "dot_pale"];

    [Part("panel/head/img")] private readonly Thing _icon = null!;
    [Part("panel/head/return")] private readonly Button _back = null!;
    [Part("panel/head/name")] private readonly Text _name = null!;
    [Part("panel/head/part")] private readonly Text _origin = null!;
    [Part("panel/desc")] private readonly Text _saying = null!;
    [Part("panel/level/Text")] private readonly Text _level = null!;
    [Part("panel/level/exp")] private readonly Bar _exp = null!;
    [Part("panel/tupo/Text")] private readonly Text _stage = null!;
    [Part("panel/tupo/imglist")] private readonly Element _stageMarks = null!;
    [Part("panel/tupo/cost")] private readonly Text _cost = null!;
    [Part("panel/use")] private readonly Text _use = null!;
    [Part("panel/wuli")] private readonly Text _force = null!;
    [Part("panel/neili")] private readonly Text _inner = null!;
    [Part("panel/fujia")] private readonly Text _added = null!;
    [Part("panel/blow")] private readonly Text _blow = null!;
    [Part("panel/att")] private readonly Text _passive = null!;
    [Part("panel/source")] private readonly Text _source = null!;
    [Part("panel/buttons")] private readonly Element _buttons = null!;
    [Part("panel/buttons/btnlist/1")] private readonly Button _breakThrough = null!;
    [Part("panel/buttons/btnlist/3")] private readonly Button _quit = null!;

    private SkillScr _page = null!;
    private (int Art, bool IsInLoadout, int Loadout, int Place, bool IsInHandbook)? _shown;

    /// <summary>The button that puts the art into a loadout.</summary>
    [Part("panel/buttons/btnlist/2")]
    public Button Join { get; private set; } = null!;

    [Part("panel/buttons/btnlist/4")]
    public Button Practise { get; private set; } = null!;

    /// <summary>Raised when the card has closed.</summary>
    public event Action? Closed;

    /// <summary>Opens the card.</summary>
    /// <param name="skill">The hero's record of the art, learned or not.</param>
    /// <param name="IsTaolu">The player has tapped it in a loadout: the next two say where.</param>
    /// <param name="indexi">The loadout, from 0.</param>
    /// <param name="indexj">The place in it, from 0.</param>
    /// <param name="isHandBook">The player has tapped it in the handbook, where he only reads: the card has no buttons then.</param>
    public void UpdateRightBySkill(BpSkill skill, bool IsTaolu = false, int indexi = 0, int indexj = 0, bool isHandBook = false)
    {
        _shown = (skill.Serial, IsTaolu, indexi, indexj, isHandBook);
        Element.Active = true;
        Element.ToFront();
        Show();
    }

    public void Hide()
    {
        if (!Element.Active)
            return;
        Element.Active = false;
        Closed?.Invoke();
    }

    protected override void Wake()
    {
        _page = Element.GetInParents<SkillScr>()!;
        _back.SetClick(Hide);
        _breakThrough.SetClick(() => _page.OnClickTupo(Skill));
        Join.SetClick(() => _page.JoinTaoluOnclick(Skill));
        _quit.SetClick(() => _page.QuitTaoluOnclick(_shown!.Value.Loadout, _shown.Value.Place));
        Practise.SetClick(() => _page.ChooseLiangongSkill($"{Skill.Serial}"));
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.ArtsMoved, Show, listens);

    /// <summary>Looked up anew each time: after a lost link the game has new records.</summary>
    private BpSkill Skill => Game.GetSkill($"{_shown!.Value.Art}") ?? new BpSkill { Serial = _shown.Value.Art };

    private void Show()
    {
        if (_shown is not { } shown || Tables.GetDataSkill($"{shown.Art}") is not { } row)
            return;
        var skill = Skill;
        var cap = Game.LevelToMaxLevel(skill.Tupo);
        var isFull = skill.Level == cap;
        var isKnown = skill.Level > 0;
        _icon.Show(row);
        _icon.IsFaded = !isKnown;
        _name.Value = ArtWords.Name(row);
        _origin.Value = ArtWords.Origin(row);
        _saying.Value = row.GetData(DataSkill.DataHeader.extradesc);
        _level.Value = $"等级:{skill.Level}/{cap}";
        _exp.Element.Active = isKnown;
        if (isFull)
            _exp.Show(1, 1, skill.Tupo < row.GetInt(DataSkill.DataHeader.MAXTUPO) ? "已达到上限，突破后再练" : "已练到顶");
        else
            _exp.Show(skill.Exp, LevelToExp(skill.Level));
        _stage.Value = $"突破:{skill.Tupo}/{row.GetData(DataSkill.DataHeader.MAXTUPO)}";
        FillTupoIcon(skill.Tupo);
        _cost.Value = CostOf(row);
        _use.Value = row.GetData(DataSkill.DataHeader.desc);
        ShowPower(row, skill.Level, isFull, shown.IsInHandbook);
        _blow.Value = isKnown ? Game.Prowess.InWords(shown.Art, skill.Level) : "";
        _blow.Element.Active = _blow.Value.Length > 0;
        _passive.Value = ArtWords.Passive(row, Math.Max(1, skill.Level))
            + (!isKnown ? "" : isFull ? "  已达到上限" : $"<color=jade>  (下一等级：{ArtWords.Passive(row, skill.Level + 1)})</color>");
        ShowButtons(row, shown.IsInLoadout, shown.IsInHandbook);
        Emphasise(Join.Element.Active && !Game.Loadouts.IsInUse(skill) ? Join : isFull && _breakThrough.Element.Active ? _breakThrough : Practise);
        _source.Value = "习得：" + row.GetData(DataSkill.DataHeader.source);
        _source.Element.Active = shown.IsInHandbook && !isKnown;
    }

    /// <summary>Only outer arts do damage, so only they show these numbers.</summary>
    private void ShowPower(DataSkill row, int level, bool isFull, bool isInHandbook)
    {
        var now = BlowOf(row, Math.Max(1, level), isInHandbook);
        var next = isFull || isInHandbook ? null : BlowOf(row, level + 1, isInHandbook);
        Write(_force, "武力系数： ", ArtWords.Factor(now?.Force ?? 0), next is { } a ? ArtWords.Factor(a.Force) : null);
        Write(_inner, "内力系数： ", ArtWords.Factor(now?.Inner ?? 0), next is { } b ? ArtWords.Factor(b.Inner) : null);
        Write(_added, "附加伤害： ", Figures.Shown(now?.Added ?? 0), next is { } c ? Figures.Shown(c.Added) : null);

        void Write(Text line, string what, string figure, string? grown)
        {
            line.Element.Active = now is not null;
            line.Value = what + figure + (grown is null ? "" : $"<color=jade>  (下一等级： {grown})</color>");
        }
    }

    /// <summary>If an art has several blows, its card shows the first, and the handbook, where the player compares arts, the last.</summary>
    private static ArtPower? BlowOf(DataSkill row, int level, bool isInHandbook)
    {
        if (!row.IsOuter)
            return null;
        ArtPower[] blows = [.. ArtPower.Of(row, level, Tables)];
        return blows.Length == 0 ? null : blows[isInHandbook ? ^1 : 0];
    }

    private void ShowButtons(DataSkill row, bool isInLoadout, bool isInHandbook)
    {
        _breakThrough.Element.Active = !isInLoadout && !isInHandbook;
        Join.Element.Active = !isInLoadout && !isInHandbook && _page.IsAtLoadouts && SkillLearning.IsForBattle(row);
        _quit.Element.Active = isInLoadout;
        Practise.Element.Active = !isInHandbook;
        _buttons.Active = !isInHandbook;
    }

    /// <summary>Colours the button red that is the next thing to do with the art.</summary>
    private void Emphasise(Button main)
    {
        foreach (var button in new[] { _breakThrough, Join, _quit, Practise })
            button.Element.Get<Image>().Picture = Assets.Pages.Picture(button == main ? "button_red" : "button_ink");
    }

    private static string CostOf(DataSkill row)
    {
        var cost = ListCell.Single(row.GetData(DataSkill.DataHeader.COST));
        if (cost.Int(0) == -1)
            return "无消耗";
        var pool = Tables.GetDataSkillQi(cost[0])?.GetData(DataSkillQi.DataHeader.COMMENT);
        return $"<color=green>{(cost.Int(1) == 0 ? "所有" : cost[1])}</color> {pool}";
    }

    /// <summary>Shows the stage with five marks. After each five stages they begin again in another colour.</summary>
    private void FillTupoIcon(int index)
    {
        var marks = index == 0 ? 0 : (index - 1) % StagesInAColour + 1;
        var colour = (index - 1) / StagesInAColour;
        for (var i = 0; i < StagesInAColour; i++)
        {
            var mark = _stageMarks.Child(i);
            mark.Active = i < marks;
            mark.Get<Image>().Picture = Assets.Pages.Picture(StageColours[Math.Clamp(colour, 0, StageColours.Length - 1)]);
        }
    }

    private static int LevelToExp(int level) =>
        Tables.date_skillLv.TryGetValue($"{level}", out var row) ? row.GetInt(DataSkillLv.DataHeader.EXP) : 1;
}
