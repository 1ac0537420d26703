using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Map;

/// <summary>Passers in the streets. They have no name, but stop when the hero wants to talk.</summary>
public sealed partial class MyAStar
{
    /// <summary>In map units: how far from the passer the hero stops. Nearer, their feet would overlap.</summary>
    private const float Near = 0.9f, Far = Near + CellSize;

    private readonly List<MapPasser> _passers = [];

    /// <summary>The passer who waits for the hero or talks with him.</summary>
    private MapPasser? _hailed;

    private void ShowPassers()
    {
        _hailed = null;
        foreach (var passer in _passers)
            passer.Element.Destroy();
        _passers.Clear();
        foreach (var (x, y, cells) in _life.Passers)
        {
            var passer = Assets.Pages.Open<MapPasser>("MapPasser", _people);
            passer.Begin(currentMap!.GetInt(DataMap.DataHeader.SERIAL) + (_passers.Count * 3), Centre(x, y), (cells - 1) * CellSize, _passers.Count, IsFree);
            passer.Tapped = () => Hail(passer);
            HeroFigure.TakeRank(passer.Element);
            _passers.Add(passer);
        }
    }

    /// <summary>
    /// Draws passers on their way between two calm pictures. Only while the hero walks: each frame is drawn then anyway, and beside him they
    /// would be seen to jerk.
    /// </summary>
    private void GlidePassers()
    {
        var share = (float)(Stage.Clock.Time * Clock.CalmPictures % 1);
        foreach (var passer in _passers)
            if (passer != _hailed)
                passer.Glide(share);
    }

    private bool IsFree(Vector2 place) => CellAt(place) is { IsOpen: true, npc: false };

    /// <summary>The hero goes to the nearer side of the passer, not onto his cell.</summary>
    private void Hail(MapPasser passer)
    {
        if (CellAt(passer.Element.Position) is not { } cell)
            return;
        var side = (
            from x in Enumerable.Range(cell.x - 2, 5)
            let beside = CellAt(x, cell.y)
            where beside is { IsOpen: true, npc: false }
            let place = Centre(x, cell.y)
            where MathF.Abs(place.X - passer.Element.Position.X) is >= Near and < Far
            orderby Vector2.Distance(place, _place)
            select beside).FirstOrDefault(cell);
        MouseDown(side, penetrate: false, npc: false);
        if (b_mouseclick && tempElement is null)
            _hailed ??= passer; // unless the press was for somebody else, to whom the hero is still on his way
    }
}
