using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>A page or a part of one: it has the role, the way to the server and the tables at hand.</summary>
public abstract class GamePart : Component
{
    protected static StGame Game => StGame.GetInstance();

    protected static StNetworkController Link => StNetworkController.GetInstance();

    protected static StResource Tables => StResource.GetInstance();
}
