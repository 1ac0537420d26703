using System.Numerics;
using Mofeng.Client.World;

namespace Mofeng.Tests.Client.Quests;

/// <summary>From place to place by the world map.</summary>
internal sealed partial class Newcomer
{
    private void Depart()
    {
        game.Wait(0.3);
        _place = game.Read("MAIN/Confirm/Text_name");
        Note("travels to " + _place);
        Press("MAIN/Confirm/Button_tanshuo");
    }

    /// <summary>The place that task or log speak of, or where he has met whom they name; else one that is new.</summary>
    private void ChoosePlace()
    {
        game.Wait(0.5);
        if (game.See("StGame/Guide") is not null)
            return;
        if (_visited == _place)
        {
            Press("MAIN/Confirm/Return");
            return;
        }

        var texts = $"{_title} {string.Join(" ", _goals)} {_log}";
        var place = game.See("MAIN/WorldMap/ScrollRect/Content")!.Children.Select(static child => child.GetOrNull<Node>()).OfType<Node>()
            .Where(node => node is { interactable: true, Element.Active: true } && Plate(node) != _place && !_tried.Contains(Plate(node)))
            .MaxBy(Promise);
        if (place is null || Promise(place) <= 0)
            throw Stuck("neither task nor log nor map tell where to travel");
        _tried.Add(Plate(place));
        for (var i = 0; i < 6 && game.Obstacle(place.Element.Find("name"), out _) is not null; i++)
        {
            game.Drag(Vector2.Zero, Vector2.Clamp(-place.Element.WorldPosition, new(-700, -400), new(700, 400)));
            game.Wait(0.5);
        }

        Press(place.Element.Find("name"));
        if (game.WaitFor(() => game.See("MAIN/Confirm/Button_tanshuo") is not null || game.LastTip == "你就在这里。") && game.See("MAIN/Confirm/Button_tanshuo") is null)
        {
            // The story has brought him here by itself.
            _place = Plate(place);
            Press("MAIN/Confirm/Return");
        }

        int Promise(Node node)
        {
            const int Named = 2;
            if (_visited.Length > 0)
                return _visited == Plate(node) ? 1 : 0;
            if (Common(Plate(node), texts) is >= Named and var signs)
                return signs * 10;
            var isRemembered = _met.Any(one => one.Value == Plate(node) && texts.Contains(one.Key, StringComparison.Ordinal));
            return isRemembered ? 2 : node.Element.Find("new").Active ? 1 : 0;
        }

        // It is painted.
        static string Plate(Node node) => node.dataNode.GetData(Rules.Tables.DataNode.DataHeader.NAME);
    }
}
