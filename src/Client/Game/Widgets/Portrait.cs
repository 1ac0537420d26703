using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>Somebody's face in a round frame.</summary>
public sealed class Portrait : Component
{
    [Part("Head")] private readonly Image _head = null!;

    /// <summary>A person of the tables.</summary>
    public void Show(int person) => _head.Picture = StResource.GetInstance().GetNPCIcon(person);

    /// <summary>A face by the id that a player's record has.</summary>
    public void Show(string headIcon) => _head.Picture = StResource.GetInstance().GetNPCIcon(headIcon);

    public void ShowHero() => Show(StGame.GetInstance().GetUser().HeadIcon);
}
