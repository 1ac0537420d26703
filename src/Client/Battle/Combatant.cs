using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>One side of a fight on the screen: name, health, states, and the figure on the ground.</summary>
public abstract partial class Combatant : Component
{
    private const double TellingSeconds = 5;

    /// <summary>A fighter with less than this share of his health shows that he is tired.</summary>
    private const float WearyBelow = 0.25f;

    /// <summary>In seconds: what a blow has taken stays on the bar for a moment, pale, and then runs down.</summary>
    private const float LostStays = 0.13f, LostRuns = 0.43f;

    [Part("Image_name/Image_name_bg/Image")] private readonly Image image_qixueFill = null!;
    [Part("Image_name/Image_name_bg/Lost")] private readonly Image _lost = null!;
    [Part("Image_name/Text")] private readonly Text text_name = null!;
    [Part("Image_name/Cloud")] private readonly Element _cloud = null!;
    [Part("Content")] private readonly Element _states = null!;

    [Part("Sign")] private readonly Element _sign = null!;
    [Part("Sign/Text")] private readonly Text _signed = null!;
    [Part("Told")] private readonly Element _told = null!;
    [Part("Told/Text")] private readonly Text _saying = null!;

    private Duel _duel = null!;
    private State? _asked;
    private double _toldUntil;

    /// <summary>The player has tapped a state of this side. The other side then closes its text, since both use the same place.</summary>
    public event Action? Asked;

    public BattleFigure Figure { get; private set; } = null!;

    /// <summary>One of the two has no health left, though his fall may not have been shown yet.</summary>
    protected bool IsOver => _duel.IsOver;

    /// <summary>The fighter of this side, as the rules know him.</summary>
    public Fighter Side { get; private set; } = null!;

    public void Init(Duel duel, Fighter side, string name, string person, BattleFigure figure)
    {
        (_duel, Side, Figure) = (duel, side, figure);
        text_name.Value = name;
        figure.Init(person);
        // Makes an icon for each state of the table, in the order of the table. Child 0 is the sample that is copied.
        for (var i = 0; i < side.States.Count; i++)
            _states.Child(0).Copy(active: false).Get<StateIcon>().SetClick(Asker(side.States[i]));
        image_qixueFill.Amount = 1;
    }

    /// <summary>On a dark ground the name is written in light colour, without the pale cloud behind it.</summary>
    public void WriteOnNight()
    {
        _cloud.Active = false;
        (text_name.Colour, text_name.Outline) = (text_name.Outline, text_name.Colour);
    }

    /// <summary>Shows which states lie on this side. Those that an art brings appear when its blow lands.</summary>
    public void ShowAllBuff()
    {
        for (var i = 0; i < Side.States.Count && !AwaitsBlow; i++)
            _states.Child(i + 1).Get<StateIcon>().Show(Side.States[i]);
        _told.Active = _asked is { Layers: > 0 } && Stage.Clock.Time < _toldUntil;
        if (_told.Active && !AwaitsBlow)
            Say(_asked!);
    }

    /// <summary>
    /// Shows a sign over the fighter's head that tells what he is about to do. Numbers rise in the same place, so the sign is hidden while
    /// an art plays or a number is shown.
    /// </summary>
    /// <returns>Whether the sign can be read now.</returns>
    protected bool ShowSign(string? text)
    {
        _sign.Active = text is not null && !_duel.IsPlaying && !_isShowing;
        if (text is not null)
            _signed.Value = text;
        return _sign.Active;
    }

    public void StopTelling() => _asked = null;

    /// <summary>A tap on the icon of a state tells what it does; a second tap closes that text.</summary>
    private Action Asker(State state) => () =>
    {
        (_asked, _toldUntil) = _told.Active && _asked == state ? (null, 0) : (state, Stage.Clock.Time + TellingSeconds);
        Say(state);
        Asked?.Invoke();
    };

    private void Say(State state) => _saying.Value = FightTexts.Of(state, _duel, StResource.GetInstance());

    /// <summary>How full a bar of health is. The slanted end of its frame hides the lowest part, so with any health left it is filled at least that far.</summary>
    public static float Filled(float health, float fullHealth)
    {
        const float leastSeen = 0.05f;
        return health <= 0 ? 0 : MathF.Max(leastSeen, health / MathF.Max(1, fullHealth));
    }

    private void UpdateQixieUI(float health)
    {
        var (before, now) = (image_qixueFill.Amount, Filled(health, Side.FullHealth));
        image_qixueFill.Amount = now;
        Figure.IsWeary = Side.Acts && health < Side.FullHealth * WearyBelow; // a dummy of wood is never out of breath
        if (now >= before)
            return;
        _lost.Amount = before;
        _lost.Element.Active = true;
        _lost.Element.Count(before, now, LostRuns, amount => _lost.Amount = amount).Delay(LostStays).Then(() => _lost.Element.Active = false);
    }
}
