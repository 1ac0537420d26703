using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>Somebody's face in a round frame.</summary>
public sealed class Portrait : GamePart
{
    [Part("Head")] private readonly Image _head = null!;

    /// <summary>A person of the tables, or a player by the number of his face.</summary>
    public void Show(int person) => _head.Picture = Assets.GetNPCIcon(person);

    public void ShowHero() => Show(Game.GetUser().HeadIcon);
}
