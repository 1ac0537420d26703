using System.Numerics;
using Mofeng.Client.World;

namespace Mofeng.Tests.Client.Quests;

/// <summary>How he travels to other places by the world map.</summary>
internal sealed partial class Newcomer
{
    /// <summary>The places that were open when he last saw the world map.</summary>
    private readonly HashSet<string> _open = [];

    /// <summary>The places where he has looked since his goals last changed.</summary>
    private readonly HashSet<string> _searched = [];

    /// <summary>
    /// For a side task he travels to each place only once, since it may ask for a person whom he met long ago. In the story he may come
    /// back.
    /// </summary>
    private HashSet<string> Seen => _helps ? _searched : _tried;

    /// <summary>The place where he was when each task of the story appeared.</summary>
    private readonly Dictionary<string, string> _begun = [];

    private void Depart()
    {
        game.Wait(0.3);
        _place = game.Read("MAIN/Confirm/Text_name");
        Note("travels to " + _place);
        Press("MAIN/Confirm/Button_tanshuo");
    }

    /// <summary>Travels to the place that task or log name, else to one where he has met a person whom they name, else to a new one.</summary>
    private void ChoosePlace()
    {
        game.Wait(0.5);
        if (game.See("StGame/Guide") is not null)
            return;
        if (TrustsTheList)
            throw Stuck("the world map does not show the place to which he sends the hero");
        if (_visited == _place)
        {
            Press("MAIN/Confirm/Return");
            return;
        }

        var texts = $"{_title} {string.Join(" ", _goals)} {_log}";
        var places = game.See("MAIN/WorldMap/ScrollRect/Content")!.Children.Select(static child => child.GetOrNull<Node>()).OfType<Node>()
            .Where(static node => node is { interactable: true, Element.Active: true }).ToList();
        _open.UnionWith(places.Select(Plate));
        var place = places.Where(node => Plate(node) != _place && (_visited.Length > 0 || !Seen.Contains(Plate(node)))).MaxBy(Promise);
        if (place is null || Promise(place) <= 0)
            throw Stuck("neither task nor log nor map tell where to travel");
        Seen.Add(Plate(place));
        for (var i = 0; i < 6 && game.Obstacle(place.Element.Find("name"), out _) is not null; i++)
        {
            game.Drag(Vector2.Zero, Vector2.Clamp(-place.Element.WorldPosition, new(-700, -400), new(700, 400)));
            game.Wait(0.5);
        }

        Press(place.Element.Find("name"));
        if (game.WaitFor(() => game.See("MAIN/Confirm/Button_tanshuo") is not null || game.LastTip == "你就在这里。") && game.See("MAIN/Confirm/Button_tanshuo") is null)
        {
            // The story has brought the hero here without the world map.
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
            if (_met.Any(one => one.Value == Plate(node) && texts.Contains(one.Key, StringComparison.Ordinal)))
                return 3;
            var isRemembered = _helps
                ? _known.Any(one => one.Place == Plate(node) && texts.Contains(one.Name, StringComparison.Ordinal))
                : _goals.Length > 0 && _begun.GetValueOrDefault(_title) == Plate(node);
            return isRemembered ? 2 : node.Element.Find("new").Active ? 1 : 0;
        }

        // On the world map the name is part of the picture, so it is read from the table.
        static string Plate(Node node) => node.dataNode.GetData(Rules.Tables.DataNode.DataHeader.NAME);
    }
}
