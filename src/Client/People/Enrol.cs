using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.People;

/// <summary>
/// The page of a teacher with up to five martial arts: what he demands, what they cost, and how likely the hero is to grasp them.
/// </summary>
public sealed partial class Enrol : GamePart, IMessageObserver, IPageAbout<DataNPC>
{
    [Part("Image")] private readonly PageTitle _title = null!;
    [Part("Teacher")] private readonly PersonFigure _teacher = null!;
    [Part("Skills")] private readonly Rows _skills = null!;
    [Part("Detail")] private readonly Element transform_right = null!;
    [Part("Detail/Stroke")] private readonly Image _stroke = null!;
    [Part("Detail/Skill")] private readonly SkillFace _face = null!;
    [Part("Detail/Need/Line3")] private readonly Element line3 = null!;
    [Part("Detail/Need/Text")] private readonly Text text_attr_need = null!;
    [Part("Detail/Need/Price")] private readonly Price _price = null!;
    [Part("Detail/Need/Chance")] private readonly Text _chance = null!;
    [Part("Detail/Need/Enrol")] private readonly Button btn_enrol = null!;
    [Part("Detail/Need/nonetext")] private readonly Element _known = null!;
    [Part("Detail/Need/Where")] private readonly Text _where = null!;

    /// <summary>In seconds: the moment within a blow's movement whose pose the teacher shows.</summary>
    private const float Landing = 0.32f;

    private int _chosen;
    private string _person = "";

    /// <summary>Looked up anew each time: after a lost link the game has new records.</summary>
    private BpSkill? currentSkill => Game.GetSkill(KeyOf(_chosen));

    public void Init(DataNPC datanpc)
    {
        _person = datanpc.GetData(DataNPC.DataHeader.imgbody);
        _teacher.Show(datanpc);
        var lessons = Tables.GetDataTeach(ListCell.Single(datanpc.GetData(DataNPC.DataHeader.TEACH), ':')[0]);
        var arts = lessons is null ? [] : SkillLearning.Taught(lessons).Select(art => Game.listSkill.GetValueOrDefault(art)).OfType<BpSkill>();
        _skills.Show(arts, (SkillItem row, BpSkill art) =>
        {
            row.Init(art, RowOf(art)!);
            row.btn_item.SetClick(() => InitUI(row.skill));
        });
        if (_skills.Count > 0)
            InitUI(_skills[0].Get<SkillItem>().skill);
        if (Lesson.Value == Lesson.AtFirstArt && _skills.Count > 0)
            Xuexiyindao_1();
    }

    /// <summary>Shows all about one of the arts.</summary>
    public void InitUI(BpSkill skill)
    {
        _chosen = skill.Serial;
        for (var i = 0; i < _skills.Count; i++)
            _skills[i].Get<SkillItem>().IsChosen = _skills[i].Get<SkillItem>().skill.Serial == _chosen;
        var art = RowOf(skill)!;
        _face.Show(art, BlowOf(skill));
        _stroke.Picture = PoseOf(art);
        _stroke.Element.Active = _stroke.Picture is not null;
        text_attr_need.Value = Demands.Of(art);
        _price.Show(art.GetData(DataSkill.DataHeader.BUY_NEED));
        line3.Active = text_attr_need.Value.Length > 0 || Tables.data_itembag.ContainsKey(art.GetData(DataSkill.DataHeader.BUY_NEED));
        var chance = SkillLearning.Chance(art, Game.GetUser().Attributes.Of(BpAttributeName.Com), Tables);
        _chance.Value = $"领悟概率：{chance}%" + (chance < 100 && Tables.data_itembag.ContainsKey(art.GetData(DataSkill.DataHeader.BUY_NEED)) ? "\n没学会，学费不退。" : "");
        transform_right.Active = true;
        ShowProgress();
    }

    public void OnClickEnrol()
    {
        if (currentSkill is not { } skill || RowOf(skill) is not { } art)
            return;
        if (skill.Level >= 1)
            Game.Tips.Show("您已学会此技能！");
        else if (!Requirement.IsMet(art.GetData(DataSkill.DataHeader.LEARN_NEED), Game))
            Game.Tips.Show("学习条件不满足！");
        else
            Game.TakeLesson(art);
        ShowProgress();
    }

    /// <summary>
    /// A lesson has two answers, one when the price is paid and one with the result. After each of them the page is drawn anew.
    /// </summary>
    public bool Read(GS2C message)
    {
        if (message.Field is GS2C.ConsumeItemRetFieldNumber or GS2C.LgChangeAttrRetFieldNumber)
            ShowProgress();
        return false;
    }

    protected override void Wake()
    {
        _title.SetBackAction(Element.Destroy);
        btn_enrol.SetClick(OnClickEnrol);
        Link.AddObserverReceive(this);
    }

    /// <summary>When the role comes back after a lost link, the hero may know more arts.</summary>
    protected override void Listen(bool listens) => Hook.Set(ref Game.ArtsMoved, ShowProgress, listens);

    private void ShowProgress()
    {
        for (var i = 0; i < _skills.Count; i++)
            _skills[i].Get<SkillItem>().ShowKnown();
        var isKnown = currentSkill?.Level >= 1;
        _known.Active = isKnown;
        _where.Value = Game.Loadouts.WhereItFights(KeyOf(_chosen)) ?? "";
        if (isKnown)
            _price.Clear();
        _chance.Element.Active = btn_enrol.Element.Active = !isKnown;
        btn_enrol.Interactable = !Game.IsStudying;
    }

    /// <summary>
    /// The teacher's pose at the moment when the blow of this art lands. An art without a blow shows him gathering his breath.
    /// </summary>
    private Sprite? PoseOf(DataSkill art)
    {
        var timeline = Tables.data_skillTexiao.GetValueOrDefault(art.GetData(DataSkill.DataHeader.SERIAL));
        var blow = Cue.Read(timeline).FirstOrDefault(static cue => cue.Kind == CueKind.Move);
        return Assets.GetFighter(_person, blow is null ? "gather" : Stage.Animations.Find(blow.Cell)?.PictureAt(Landing) ?? "gather");
    }

    /// <summary>
    /// What the art would do to an opponent whom the hero knows. His present best stands beside it only where it is less: a light art that saves
    /// strength would look like a bad bargain.
    /// </summary>
    private static string BlowOf(BpSkill art)
    {
        var (level, best) = (Math.Max(1, art.Level), Game.Prowess.Best);
        return Game.Prowess.InWords(art.Serial, level) + (best > 0 && Game.Prowess.Of(art.Serial, level) > best ? $"（如今最重{best}）" : "");
    }

    private static DataSkill? RowOf(BpSkill skill) => Tables.GetDataSkill($"{skill.Serial}");
}
