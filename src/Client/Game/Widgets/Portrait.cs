using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The face of a person in a round frame.</summary>
public sealed class Portrait : GamePart
{
    [Part("Head")] private readonly Image _head = null!;

    /// <summary>The number of a person in the tables, or of a player's face.</summary>
    public void Show(int person) => _head.Picture = Assets.GetNPCIcon(person);

    public void ShowHero() => Show(Game.GetUser().HeadIcon);
}
