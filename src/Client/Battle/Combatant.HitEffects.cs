using System.Collections;
using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Battle;

/// <summary>
/// Numbers and words over a figure. They are settled all at once and shown one after the other: each once, in order, and the
/// fall after all others.
/// </summary>
public abstract partial class Combatant
{
    private const float Half = 0.6f, Whole = 1.2f, FallSeconds = 2;

    private readonly Queue<Texiaobiaoxian> list_texiao = [];

    private Texiaobiaoxian? _shown, _latest;
    private bool _isShowing;

    /// <summary>The fall has been seen.</summary>
    public event Action? event_DeadAnimOver;

    /// <summary>A blow of this kind is being shown.</summary>
    public event Action<Combatant, Texiaotype>? Struck;

    public bool HasWaiting => list_texiao.Count > 0;

    /// <summary>Health that is lost already, though nobody has seen it yet.</summary>
    private float WaitingLoss => list_texiao.Sum(effect => effect.Loss) + (_shown?.Loss ?? 0);

    /// <summary>Whether this is among what waits to be shown.</summary>
    public bool Awaits(Texiaotype type)
    {
        foreach (var effect in list_texiao)
            if (effect.texiaotype == type)
                return true;
        return false;
    }

    public void Add(Texiaotype type, float value)
    {
        if (type == Texiaotype.xishou)
            _latest?.Loss -= value; // the blow is told whole, but the shield has taken this much of it
        list_texiao.Enqueue(_latest = new Texiaobiaoxian(type, value));
    }

    /// <summary>Shows what waits. While that goes on, whatever comes joins it.</summary>
    public void ShowWaiting()
    {
        if (!_isShowing && list_texiao.Count > 0)
            StartRoutine(EffectTexiaoBiaoxian());
    }

    private IEnumerator EffectTexiaoBiaoxian()
    {
        _isShowing = true;
        while (list_texiao.TryDequeue(out var effect))
        {
            _shown = effect;
            if (effect.texiaotype == Texiaotype.shiwang)
            {
                _shown = null;
                yield return Fall();
                continue;
            }

            Struck?.Invoke(this, effect.texiaotype);
            Show(effect);
            if (!effect.ChangesHealth)
            {
                yield return Wait.Seconds(Whole);
                continue;
            }

            yield return Wait.Seconds(Half);
            _shown = null;
            UpdateQixieUI();
            yield return Wait.Seconds(Half);
        }

        _shown = null;
        _isShowing = false;
    }

    private IEnumerator Fall()
    {
        Figure.Die();
        yield return Wait.Seconds(FallSeconds);
        event_DeadAnimOver?.Invoke();
    }

    private void Show(Texiaobiaoxian effect)
    {
        if (WordOf(effect.texiaotype) is { } word)
            Figure.ShowWord(word, "text_" + effect.texiaotype);
        var number = Figures.Cut(effect.value).ToString(CultureInfo.InvariantCulture);
        switch (effect.texiaotype)
        {
            case Texiaotype.cqixueadd: Number("+" + number, "huifu", "jade"); break;
            case Texiaotype.xixue: Number("+" + number, "putong", "jade"); break;
            case Texiaotype.xishou: Number(number, "putong", "wash"); break;
            case Texiaotype.baoji: Number("-" + number, "baoji", "cinnabar"); break;
            case Texiaotype.wudi or Texiaotype.duoshan: break;
            default: Number("-" + number, "putong", "ink"); break;
        }
    }

    private void Number(string text, string style, string colour) => Figure.ShowNumber(text, style, Palette.Read(colour) ?? Rgba.White);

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

    private sealed record Texiaobiaoxian(Texiaotype texiaotype, float value)
    {
        /// <summary>Words and what a shield takes leave the bar alone.</summary>
        public bool ChangesHealth => texiaotype is not (Texiaotype.xishou or Texiaotype.wudi or Texiaotype.duoshan);

        public float Loss { get; set; } = texiaotype switch
        {
            Texiaotype.cqixueadd or Texiaotype.xixue => -value,
            Texiaotype.cqixuedec or Texiaotype.baoji or Texiaotype.zhaojia or Texiaotype.putong => value,
            _ => 0,
        };
    }
}
