using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Battle;

/// <summary>
/// The moment in which a great blow lands: time stands still while a stroke of the brush runs behind the two fighters. If the blow ends the
/// fight, all but the fighters turns to bare paper until the loser lies on the ground.
/// </summary>
public sealed class GreatStroke : Component
{
    /// <summary>So many seconds the fight stands still: for a great blow, and for one that ends the fight.</summary>
    private const double Stop = 0.2, LastStop = 0.55;

    [Part("Paper")] private readonly Animator _paper = null!;
    [Part("Pale")] private readonly Animator _stroke = null!;
    [Part("Red")] private readonly Animator _lastStroke = null!;

    private FigureLight[] _sides = [];
    private double _stillUntil;

    public bool IsStill => Stage.Clock.RealTime < _stillUntil;

    /// <summary>How much of the picture is covered by bare paper, from 0 to 1.</summary>
    public float Bareness => _paper.Element.Active ? _paper.Element.Tint.A / 255f : 0;

    /// <summary>Takes away all that the last fight may have left.</summary>
    public void Init(FigureLight[] sides)
    {
        _sides = sides;
        _stillUntil = 0;
        foreach (var part in new[] { _paper, _stroke, _lastStroke })
        {
            part.Rest();
            part.Element.Active = false;
        }
    }

    /// <param name="fells">The blow takes the last health of the fighter who is struck.</param>
    public void Land(bool byHero, bool fells)
    {
        _stillUntil = Stage.Clock.RealTime + (fells ? LastStop : Stop);
        if (fells)
            Start(_paper, "great_paper");
        var stroke = fells ? _lastStroke : _stroke;
        stroke.Mirrored = stroke.Element.Get<Image>().Mirrored = !byHero;
        Start(stroke, fells ? "great_fall" : "great_stroke");
    }

    /// <summary>The loser goes down, and the picture comes back.</summary>
    public void End()
    {
        if (!_paper.Element.Active)
            return;
        Start(_paper, "great_end");
        Start(_lastStroke, "great_end");
    }

    protected override void Wake()
    {
        foreach (var part in new[] { _paper, _stroke, _lastStroke })
            part.Ended += _ => part.Element.Active = false;
    }

    protected override void LateFrame()
    {
        foreach (var side in _sides)
            side.Ink = Bareness;
    }

    private static void Start(Animator part, string movement)
    {
        part.Element.Active = true;
        part.Play(movement);
    }
}
