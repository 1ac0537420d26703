using System.Collections;
using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Battle;

/// <summary>
/// Numbers and words over a figure. The rules settle all that an art does at once; here it is held back until the blow lands, and then
/// shown one after the other, the fall last. The health bar follows what has been shown. What comes without a blow is shown at once.
/// </summary>
public abstract partial class Combatant
{
    private const float Half = 0.6f, FallSeconds = 2;

    private readonly Queue<Texiaobiaoxian> _toShow = [];

    /// <summary>What the running art does, held back until its blow lands. Numbers of the art before it may still be shown meanwhile.</summary>
    private readonly Queue<Texiaobiaoxian> _held = [];

    private bool _isShowing, _isMet;

    private string? _name, _taken;

    /// <summary>An art has begun, and its blow has not landed yet.</summary>
    public bool AwaitsBlow { get; private set; }

    /// <summary>Raised when the player has seen this fighter fall.</summary>
    public event Action? event_DeadAnimOver;

    /// <summary>Raised when a number or word of this kind begins to be shown, or the fall.</summary>
    public event Action<Combatant, Texiaotype>? Struck;

    /// <summary>The number or word that is shown last belongs to a blow that was heard before it, when it met this fighter.</summary>
    public bool IsHeard { get; private set; }

    /// <summary>By the rules this side has no health left, though its fall may not have been shown yet.</summary>
    public bool IsBeaten => Side.Health <= 0;

    /// <summary>Whether the blow that lands next, or has just landed, brings a number or word of this kind.</summary>
    public bool Awaits(Texiaotype type) => Landing.Any(effect => effect.texiaotype == type);

    /// <summary>Whether the blow that lands next, or has just landed, costs this fighter health: a shield may absorb all of it.</summary>
    public bool AwaitsWound => Landing.Sum(static effect => effect.texiaotype switch
    {
        Texiaotype.putong or Texiaotype.baoji => effect.value,
        Texiaotype.xishou => -effect.value,
        _ => 0,
    }) >= 1;

    /// <summary>The blow does him no harm at all, because he is too strong for it.</summary>
    public bool IsUnmoved => Awaits(Texiaotype.zhaojia) && Landing.All(static effect => effect.value < 1);

    /// <summary>A shield takes all of the blow that lands next.</summary>
    public bool IsShielded => Awaits(Texiaotype.wudi) || (Awaits(Texiaotype.xishou) && !AwaitsWound);

    /// <summary>What is shown now belongs to a blow that a shield has held. The shield was seen when the blow came, and is not shown again.</summary>
    public bool ShowsShielded { get; private set; }

    private Queue<Texiaobiaoxian> Landing => AwaitsBlow ? _held : _toShow;

    /// <param name="left">The health that this side has left when the number is shown.</param>
    public void Add(Texiaotype type, float value, float left)
    {
        if (value < 1 && !IsBlow(type))
            return; // a loss of 0, or a shield that took 0, would look as if something had failed
        if (value < 1 && type is Texiaotype.putong or Texiaotype.baoji)
            type = Texiaotype.zhaojia; // a blow without harm is shown as a parry, so that the figure does not look hurt
        (AwaitsBlow ? _held : _toShow).Enqueue(new(type, value, left, AwaitsBlow && _duel.IsGreat, _name));
        _name = null;
        if (!AwaitsBlow)
            ShowWaiting();
    }

    /// <summary>
    /// The next number over this fighter comes from a state that strikes when it runs out, long after its art was played. So this name is
    /// shown with it.
    /// </summary>
    public void Name(string blow) => _name = blow;

    /// <summary>The art takes this fighter's shield away. The words that say so are shown with the next number over him.</summary>
    public void Take(string what) => _taken = what;

    /// <summary>An art has begun: its numbers and words wait until its blow lands.</summary>
    public void Hold()
    {
        AwaitsBlow = true;
        _sign.Active = false;
    }

    /// <summary>The blow meets this fighter, a moment before it lands.</summary>
    /// <returns>What the number or word will be that it brings first; null if it brings none.</returns>
    public Texiaotype? Meet()
    {
        _isMet = _held.TryPeek(out var first);
        return _isMet ? first.texiaotype : null;
    }

    public void Release()
    {
        var isShielded = IsShielded;
        AwaitsBlow = false;
        var landing = _held.ToArray();
        _held.Clear();
        if (_taken is not null && landing.Length > 0)
        {
            var held = Array.FindIndex(landing, static effect => effect.texiaotype == Texiaotype.xishou);
            landing[Math.Max(0, held)] = landing[Math.Max(0, held)] with { taken = _taken };
            _taken = null;
        }

        foreach (var effect in landing)
        {
            _toShow.Enqueue(effect with { isHeard = _isMet, isShielded = isShielded });
            _isMet = false;
        }

        ShowWaiting();
    }

    /// <summary>Begins to show what waits. If a number is being shown already, the new ones follow it.</summary>
    private void ShowWaiting()
    {
        if (!_isShowing && _toShow.Count > 0)
            StartRoutine(ShowOneByOne());
    }

    private IEnumerator ShowOneByOne()
    {
        _isShowing = true;
        while (_toShow.TryDequeue(out var effect))
        {
            (IsHeard, ShowsShielded) = (effect.isHeard, effect.isShielded);
            if (effect.texiaotype == Texiaotype.shiwang)
            {
                Struck?.Invoke(this, effect.texiaotype);
                yield return Fall();
                continue;
            }

            Struck?.Invoke(this, effect.texiaotype);
            Show(effect, isHeld: _toShow.TryPeek(out var next) && next.texiaotype == Texiaotype.xishou && next.value >= effect.value);
            yield return Wait.Seconds(Half);
            // After the last number the bar shows the real health, since some changes come without a number.
            UpdateQixieUI(_toShow.Count + _held.Count > 0 ? effect.left : Side.Health);
            yield return Wait.Seconds(Half);
        }

        _isShowing = false;
    }

    private IEnumerator Fall()
    {
        Figure.Die();
        yield return Wait.Seconds(FallSeconds);
        event_DeadAnimOver?.Invoke();
    }

    /// <param name="isHeld">A shield has held all of this damage. The number is pale, and the words after it say that it was absorbed.</param>
    private void Show(Texiaobiaoxian effect, bool isHeld)
    {
        if (effect.taken is { } taken)
            Figure.ShowWord(taken, "text_" + Texiaotype.xishou);
        // Invincible and dodging fighters (wudi, duoshan) get no number, so they keep the word that tells why.
        else if (effect.name is { } name && effect.texiaotype is not (Texiaotype.wudi or Texiaotype.duoshan))
            Figure.ShowWord(name, "text_" + Texiaotype.fanshang);
        else if (effect is { texiaotype: Texiaotype.zhaojia, value: < 1 })
            Figure.ShowWord(FightTexts.Unmoved, "text_" + effect.texiaotype);
        else if (WordOf(effect.texiaotype) is { } word)
            Figure.ShowWord(word, "text_" + effect.texiaotype);
        var number = Figures.Cut(effect.value).ToString(CultureInfo.InvariantCulture);
        switch (effect.texiaotype)
        {
            case Texiaotype.cqixueadd: Number("+" + number, "huifu", "jade"); break;
            case Texiaotype.xixue: Number("+" + number, "putong", "jade"); break;
            case Texiaotype.xishou: Number(number, "putong", "wash"); break;
            case Texiaotype.baoji or Texiaotype.putong when isHeld: Number("-" + number, "putong", "wash"); break;
            case Texiaotype.baoji: Number("-" + number, "baoji", "cinnabar"); break;
            case Texiaotype.wudi or Texiaotype.duoshan: break;
            case Texiaotype.zhaojia when effect.value < 1: break;
            case Texiaotype.putong when effect.isGreat: Number("-" + number, "zhong", "cinnabar"); break;
            default: Number("-" + number, "putong", "ink"); break;
        }
    }

    private void Number(string text, string style, string colour) => Figure.ShowNumber(text, style, Palette.Read(colour) ?? Rgba.White);

    /// <summary>Kinds that are shown even if they do no harm.</summary>
    private static bool IsBlow(Texiaotype type) =>
        type is Texiaotype.putong or Texiaotype.baoji or Texiaotype.zhaojia or Texiaotype.duoshan or Texiaotype.wudi or Texiaotype.shiwang;

    private static string? WordOf(Texiaotype type) => type switch
    {
        Texiaotype.xishou => "化解",
        Texiaotype.wudi => "无敌",
        Texiaotype.fanshang => "反伤",
        Texiaotype.xixue => "吸血",
        Texiaotype.baoji => "爆击",
        Texiaotype.zhaojia => "招架",
        Texiaotype.duoshan => "闪避",
        _ => null,
    };

    private readonly record struct Texiaobiaoxian(
        Texiaotype texiaotype, float value, float left, bool isGreat, string? name, string? taken = null, bool isHeard = false, bool isShielded = false);
}
