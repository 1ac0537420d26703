using System.Collections;
using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>A fighter on the ground: his poses, his movements, and the words and numbers that rise over his head.</summary>
public sealed class BattleFigure : Component
{
    private const string Fall = "DEAD", PlainBlow = "quan", PlainHit = "hit", Gathered = "gathered", OfBeasts = "-beast";
    private const string Sinking = "sinking", Weary = "weary", Coming = "duel_come", Bowing = "duel_bow";

    /// <summary>Seconds for which a critical hit stops the movements of both fighters.</summary>
    private const float HitPause = 0.14f;

    /// <summary>In seconds: he waits no longer than this for the player to see the ground, so that he never stands still in a fight.</summary>
    private const float LongestWait = 1;

    /// <summary>In pixels from his place. Further away his numbers would cover those of his opponent.</summary>
    private const float TextReach = 520;

    private readonly Dictionary<string, Sprite?> _poses = [];

    [Part("Body")] private readonly Animator _body = null!;
    [Part("Body")] private readonly Image _picture = null!;

    private Animator anim_text_dmg = null!, anim_sprite_CRI = null!;
    private Dictionary<Animator, Vector2> _places = [];
    private string _person = "";

    public bool IsMoving { get; private set; }

    /// <summary>How far he stands in front of his place: a fighter who strikes goes up to his opponent.</summary>
    public float Advance => _body.Mirrored ? MathF.Min(0, _body.Element.Shift.X) : MathF.Max(0, _body.Element.Shift.X);

    /// <summary>The fighter prepares a great blow, and his pose shows it.</summary>
    public bool Gathers { get; set => ChangeStance(ref field, value); }

    /// <summary>He has little health left, and stands bent and out of breath.</summary>
    public bool IsWeary { get; set => ChangeStance(ref field, value); }

    /// <summary>Shows this person standing, also if the fighter before him has fallen here.</summary>
    public void Init(string person)
    {
        _person = person;
        _poses.Clear();
        Gathers = IsWeary = false;
        _body.Rest();
        _body.Speed = 1;
        _body.Mirrored = _picture.Mirrored;
        _body.Poses = Pose;
        _picture.Picture = Pose(StResource.Standing);
        // Loads all poses now: the first blow must not wait for its picture.
        foreach (var pose in StResource.Poses)
            Stage.Expect(Pose(pose));
        HideTexts();
        Stand();
    }

    /// <summary>Plays a movement of a timeline. If the movement does not exist, a plain blow or hit takes its place.</summary>
    public void Move(Cue cue)
    {
        if (!Stage.Animations.Has(cue.Cell))
        {
            Log.Error($"There is no movement \"{cue.Cell}\"");
            cue = cue.As(cue.Kind == CueKind.Hit ? PlainHit : PlainBlow);
        }

        Move(cue.Cell);
    }

    public void Die() => Move(Fall);

    /// <summary>He comes up to his place from the side of the screen, as soon as the player sees the ground.</summary>
    public void Come()
    {
        Move(Coming);
        StartRoutine(WaitToBeSeen());
    }

    /// <summary>He has won: he lowers his weapon, and bows to whoever lies before him.</summary>
    public void Bow() => Move(Bowing);

    /// <summary>Goes back to the pose of rest.</summary>
    public void Stand()
    {
        IsMoving = false;
        Play(Gathers ? Gathered : IsWeary ? Sinking : StResource.Standing);
    }

    public void HoldBreath() => StartRoutine(StopForABreath());

    public void ShowNumber(string text, string style, Rgba colour)
    {
        var number = anim_text_dmg.Element.Get<Text>();
        number.Value = text;
        number.Colour = colour;
        Start(anim_text_dmg, style);
    }

    public void ShowWord(string text, string movement)
    {
        anim_sprite_CRI.Element.Get<Text>().Value = text;
        Start(anim_sprite_CRI, movement);
    }

    protected override void Wake()
    {
        anim_text_dmg = Element.Child(2).Get<Animator>();
        anim_sprite_CRI = Element.Child(3).Get<Animator>();
        _places = new() { [anim_text_dmg] = anim_text_dmg.Element.Position, [anim_sprite_CRI] = anim_sprite_CRI.Element.Position };
        _body.Ended += name =>
        {
            if (name.StartsWith(Sinking, StringComparison.Ordinal))
                Play(Weary);
            else if (!name.StartsWith(Fall, StringComparison.Ordinal)) // a fighter who has fallen stays down
                Stand();
        };
        anim_text_dmg.Ended += _ => anim_text_dmg.Element.Active = false;
        anim_sprite_CRI.Ended += _ => anim_sprite_CRI.Element.Active = false;
    }

    protected override void Disabled() => HideTexts();

    private void ChangeStance(ref bool stance, bool value)
    {
        if (stance == value)
            return;
        stance = value;
        if (!IsMoving)
            Stand();
    }

    private void Move(string name)
    {
        IsMoving = true;
        Play(name);
    }

    private void Play(string name) => _body.Play(IsBeast && Stage.Animations.Has(name + OfBeasts) ? name + OfBeasts : name);

    /// <summary>Words and numbers rise over the place where he stands at that moment, and do not follow him.</summary>
    private void Start(Animator text, string movement)
    {
        text.Element.Position = _places[text] + new Vector2(Math.Clamp(Advance, -TextReach, TextReach), 0);
        text.Element.Active = true;
        text.Play(movement);
    }

    private void HideTexts() => anim_text_dmg.Element.Active = anim_sprite_CRI.Element.Active = false;

    private IEnumerator WaitToBeSeen()
    {
        var latest = Stage.Clock.Time + LongestWait;
        _body.Speed = 0;
        yield return Wait.Until(() => (!Stage.KeepsPicture && !Stage.IsWaiting) || Stage.Clock.Time >= latest);
        _body.Speed = 1;
    }

    private IEnumerator StopForABreath()
    {
        _body.Speed = 0;
        yield return Wait.Seconds(HitPause);
        _body.Speed = 1;
    }

    /// <summary>
    /// Only people have a picture of how they gather their strength. The wooden dummy has not even one of a blow, and tips over as people do.
    /// </summary>
    private bool IsBeast => Pose("gather") == Pose(StResource.Standing) && Pose("strike") != Pose(StResource.Standing);

    private Sprite? Pose(string name)
    {
        if (!_poses.TryGetValue(name, out var picture))
            _poses[name] = picture = StResource.GetInstance().GetFighter(_person, name);
        return picture;
    }
}
