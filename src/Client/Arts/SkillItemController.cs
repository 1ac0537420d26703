/*
 * Fills one row of an art list with icon, name, level and a note on the art's state. Init can run
 * again for another art: it sets all of these anew and clears the focus mark, so IsChosen has to
 * be set after it.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>A martial art in a list.</summary>
public sealed class SkillItemController : GamePart
{
    [Part("icon")] private readonly Thing _icon = null!;
    [Part("name")] private readonly Text text_name = null!;
    [Part("level")] private readonly Text text_level = null!;
    [Part("note")] private readonly Text _note = null!;
    [Part("change")] private readonly Element _ready = null!;
    [Part("focus")] private readonly Element _focus = null!;

    public BpSkill skill { get; private set; } = new();

    public bool IsChosen { set => _focus.Active = value; }

    public void Init(BpSkill skill, bool isHave, Action open)
    {
        this.skill = skill;
        // For an art without a table row, skill is already replaced, but looks and clicks stay as
        // they were.
        if (Tables.GetDataSkill($"{skill.Serial}") is not { } row)
            return;
        _icon.Show(row);
        _icon.IsFaded = !isHave;
        _icon.SetClick(open);
        text_name.Value = ArtWords.Name(row);
        text_level.Value = isHave ? $"{skill.Level}级" : "未学";
        _ready.Active = isHave && Game.JudgeTupoIconIsHave(skill);
        // A ready art has its mark and needs no note. An unlearned art, or one with no
        // breakthrough due, shows its school.
        _note.Value = _ready.Active ? "" : !isHave || !Game.Breakthroughs.IsDue(skill) ? SchoolOf(row) : Game.Breakthroughs.IsRecovering(skill) ? "恢复中" : "待突破";
        IsChosen = false;
        Element.Get<Button>().SetClick(open);
    }

    private static string SchoolOf(DataSkill row) => row.GetData(DataSkill.DataHeader.SCHOOL) is not "0" and var school
        ? Tables.GetDataSchool(school)?.GetData(DataSchool.DataHeader.NAME) ?? ""
        : "";
}
