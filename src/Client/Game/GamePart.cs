using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>A page, a part of one, or a room of the game: it has the role, the way to the server, the tables and the pictures at hand.</summary>
public abstract class GamePart : Component
{
    protected static StGame Game => StGame.GetInstance();

    protected static StNetworkController Link => StNetworkController.GetInstance();

    protected static GameTables Tables => Assets;

    /// <summary>Pictures, sounds, figures and pages.</summary>
    protected static StResource Assets => StResource.GetInstance();

    /// <summary>An id as the tables and the collections of the role have it.</summary>
    protected static string KeyOf(long id) => StGame.KeyOf(id);

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    /// <summary>
    /// What this part wants to hear of, with <see cref="Hook.Set"/> and the given answer. It hears while it is to be seen, and
    /// never after its end.
    /// </summary>
    protected virtual void Listen(bool listens) { }
}
