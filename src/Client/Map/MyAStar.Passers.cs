using System.Numerics;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Map;

/// <summary>Those who only pass by have no name, but they stop for a hero who wants a word with them.</summary>
public sealed partial class MyAStar
{
    /// <summary>How near one stands to talk, without standing on each other's feet.</summary>
    private const float Near = 0.9f, Far = Near + CellSize;

    private readonly List<MapPasser> _passers = [];

    /// <summary>Waits for the hero, or is talking with him.</summary>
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

    private bool IsFree(Vector2 place) => CellAt(place) is { IsOpen: true, npc: false };

    /// <summary>The hero goes to the nearer side of somebody: one does not walk into people.</summary>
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
        if (b_mouseclick)
            _hailed = passer;
    }
}
