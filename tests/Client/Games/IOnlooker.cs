using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Tests.Client;

/// <summary>Watches a played game, for which it may have the pictures drawn. It may also let time pass in it.</summary>
internal interface IOnlooker
{
    IHost Host { get; }

    void See(PlayedGame game);

    /// <summary>Called when the player has chosen what to press, just before he presses it.</summary>
    void Before(PlayedGame game, Element press);
}
