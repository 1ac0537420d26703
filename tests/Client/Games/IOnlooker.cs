using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Tests.Client;

/// <summary>Looks over the player's shoulder, at a game that is drawn for him. He may let it play on.</summary>
internal interface IOnlooker
{
    IHost Host { get; }

    void See(PlayedGame game);

    /// <summary>The player has made up his mind, and has not pressed yet.</summary>
    void Before(PlayedGame game, Element press);
}
