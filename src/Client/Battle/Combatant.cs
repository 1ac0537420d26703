using System.Globalization;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>One side of a fight on the screen: name, health, states, and the figure on the ground.</summary>
public abstract partial class Combatant : Component
{
    [Part("Image_name/Image_name_bg/Image")] private readonly Image image_qixueFill = null!;
    [Part("Image_name/Text")] private readonly Text text_name = null!;
    [Part("Content")] private readonly Element _states = null!;

    private Fighter _side = null!;

    public BattleFigure Figure { get; private set; } = null!;

    public void Init(Fighter side, string name, string person, BattleFigure figure)
    {
        (_side, Figure) = (side, figure);
        text_name.Value = name;
        figure.Init(person);
        // One place for every state there is, in the order of the table; the first is the pattern.
        for (var i = 0; i < side.States.Count; i++)
            _states.Child(0).Copy(active: false);
        image_qixueFill.Amount = 1;
    }

    /// <summary>Shows which states lie on this side.</summary>
    public void ShowAllBuff()
    {
        for (var i = 0; i < _side.States.Count; i++)
        {
            var state = _side.States[i];
            var icon = _states.Child(i + 1);
            if (state.Layers == 0)
                icon.Active = false;
            if (state.Layers <= 0 || icon.Active)
                continue;
            icon.Find<Image>("Picture").Picture = StResource.GetInstance().GetBuffIcon(state.Icon.ToString(CultureInfo.InvariantCulture));
            icon.Active = true;
        }
    }

    /// <summary>The bar keeps to what has been shown, not to what is already settled.</summary>
    public void UpdateQixieUI() => image_qixueFill.Amount = (_side.Health + WaitingLoss) / MathF.Max(1, _side.FullHealth);
}
