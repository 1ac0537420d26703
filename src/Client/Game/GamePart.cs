using System.Collections;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// A page, a part of a page, or a room of the game. It has the role, the link to the server, the tables and the pictures at hand.
/// </summary>
public abstract class GamePart : Component
{
    protected static StGame Game => StGame.GetInstance();

    protected static StNetworkController Link => StNetworkController.GetInstance();

    protected static GameTables Tables => Assets;

    /// <summary>Pictures, sounds, figures and pages.</summary>
    protected static StResource Assets => StResource.GetInstance();

    /// <summary>An id as text, which is the key in the tables and in the collections of the role.</summary>
    protected static string KeyOf(long id) => StGame.KeyOf(id);

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    /// <summary>
    /// Waits for so many seconds in which the window is in front. For what is shown only once and must not pass behind another window.
    /// </summary>
    protected IEnumerator SecondsInFront(double seconds)
    {
        for (var left = seconds; left > 0; left -= Stage.IsInFront ? Stage.Clock.Delta : 0)
            yield return null;
    }

    /// <summary>
    /// Registers for events with <see cref="Hook.Set"/>, passing on the given value: true when this part is shown, false when it is hidden
    /// or destroyed.
    /// </summary>
    protected virtual void Listen(bool listens) { }
}
