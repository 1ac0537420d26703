using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Workshop;

/// <summary>
/// A page for developers to try out effects: ten steps of a timeline are written into fields and played on two figures, without a fight
/// around them. No page of the game leads here.
/// </summary>
public sealed partial class BattleController : GamePart
{
    private const string UsualFrames = "60", Hero = "100", Opponent = "10101";

    [Part("Stage/Units/camera/user")] private readonly Animator user = null!;
    [Part("Stage/Units/camera/enemy")] private readonly Animator enemy = null!;
    [Part("Stage/Units/camera")] private readonly Animator camera = null!;
    [Part("Stage/Units/camera/bg")] private readonly Animator bg = null!;
    [Part("controls/serial")] private readonly Text _serial = null!;
    [Part("controls/serial/Dropdown")] private readonly DropDown dropdown_skill = null!;
    [Part("controls/Toggle_CRI")] private readonly Toggle toggle_CRI = null!;
    [Part("controls/Toggle_EVA")] private readonly Toggle toggle_EVA = null!;
    [Part("controls/Toggle_PAR")] private readonly Toggle toggle_PAR = null!;
    [Part("controls/Button_play")] private readonly Button btn_play = null!;
    [Part("biaoge")] private readonly Element transform_biaoge = null!;
    [Part("anim_list")] private readonly Element transform_anim_list = null!;

    private readonly List<BpSkill> skills = [];

    /// <summary>The art that was chosen last in the list. It does not change what is played.</summary>
    public BpSkill? currentSkill { get; private set; }

    protected override void Wake()
    {
        btn_play.Clicked += OnClickPlay;
        dropdown_skill.Changed += OnValueChange_item;
    }

    protected override void FirstFrame()
    {
        for (var step = 0; step < Cue.Steps; step++)
            Field(step, 1).Value = Field(step, 2).Value = UsualFrames;
        Dress(user, Hero);
        Dress(enemy, Opponent);
        enemy.Mirrored = true;
        Rest();
        AddItems();
    }

    protected override void Destroyed()
    {
        // Closes only what this page has opened: other pages may still need the rest.
        foreach (var cue in _loaded)
            Assets.ForgetInk(cue);
    }

    private void AddItems()
    {
        foreach (var row in Tables.data_skill.Values)
            skills.Add(new BpSkill { Serial = row.GetInt(DataSkill.DataHeader.SERIAL), Name = row.GetData(DataSkill.DataHeader.NAME) });
        dropdown_skill.SetOptions(skills.Select(skill => skill.Name));
        dropdown_skill.Caption = "选择技能";
    }

    private void OnValueChange_item(int option)
    {
        currentSkill = skills.ElementAtOrDefault(option);
        _serial.Value = currentSkill?.Serial.ToString(CultureInfo.InvariantCulture) ?? "";
    }

    private static void Dress(Animator figure, string person)
    {
        figure.Poses = pose => Assets.GetFighter(person, pose);
        figure.Element.Get<Image>().Picture = figure.Poses(StResource.Standing);
    }

    private InputField Field(int step, int place) => transform_anim_list.Child(step).Child(place).Get<InputField>();

    private void Rest()
    {
        user.Play(StResource.Standing);
        enemy.Play(StResource.Standing);
    }
}
