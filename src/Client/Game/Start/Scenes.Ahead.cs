using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>What the next scene needs is read and made while the present one, or a film, leaves the game time to spare.</summary>
public sealed partial class Scenes
{
    /// <summary>In seconds: the pause before each page that is prepared for the next scene, so that the present one runs smoothly.</summary>
    private const float PauseBetweenPreparations = 0.2f;

    private Task? _resources;
    private Routine? _preparation;

    internal bool IsReadingResources => _resources is { IsCompleted: false };

    /// <summary>Reads pictures and tables on another thread while the first film is shown, which needs none of them.</summary>
    [MemberNotNull(nameof(_resources))]
    internal void ReadResourcesAhead()
    {
        var assets = Assets; // this game's own, even if a test begins another game meanwhile
        _resources ??= Task.Run(() =>
        {
            // The pictures of the activities are loaded when the player opens their page.
            foreach (var kind in assets.list_ab.Keys.Where(kind => kind != StResource.ResoureType.active))
                assets.LoadAssetBundle(kind);
            assets.LoadData();
        });
    }

    /// <summary>Makes the pages of the next scene: one page, then a short pause, then the next.</summary>
    internal void Prepare(StGame.GameScene next)
    {
        _preparation?.Stop();
        _preparation = StartRoutine(MakePagesOf(next));
    }

    private IEnumerator MakePagesOf(StGame.GameScene next)
    {
        while (IsReadingResources)
            yield return null;
        foreach (var page in (string[])[next.ToString(), "MapPerson", "MapThing", "MapWay"])
        {
            yield return Wait.Seconds(PauseBetweenPreparations);
            if (Assets.Pages.Names.Contains(page))
                Assets.Pages.Prepare(page);
        }

        yield return Wait.Seconds(PauseBetweenPreparations);
        _ = Game.FightTables;
    }
}
