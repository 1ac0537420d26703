using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Client;

namespace Mofeng.Tests.Desktop.Story;

/// <summary>Saves a picture of each line of talk, each new goal and each new place, as soon as people have stopped moving.</summary>
/// <param name="host">Draws the game for these pictures.</param>
/// <param name="album">Where the pictures go.</param>
/// <param name="tasks">The first and the last task of which pictures are wanted, by parts of their names.</param>
internal sealed class Spectator(IHost host, Album album, string[] tasks) : IOnlooker
{
    private const string Story = "MAIN/CityMap/Tasks/Jingli/zhuxian", Line = "MAIN/CityMap/TalkAndTask/Talk";

    /// <summary>
    /// In seconds: how long a line is shown before its picture is taken, and how long the film plays before its picture. By then people
    /// have come or gone.
    /// </summary>
    private const double Reading = 1.6, Film = 2.5;

    private bool _isInterested = tasks[0].Length == 0;
    private bool _hasSeenLast;
    private bool _isLooking;
    private string _task = "", _scene = "";
    private double _nextOfFilm;

    public IHost Host => host;

    public void TakeInterest(bool isInterested) => _isInterested = isInterested;

    public void See(PlayedGame game) => Look(() =>
    {
        if (game.See("StGame/video/pass") is not null)
        {
            if (game.Time < _nextOfFilm)
                return;
            _nextOfFilm = game.Time + Film;
            Keep(game, "");
        }
        else if (game.See(Story) is { } story && game.See("StGame/Sheet") is null && game.See(Line) is null)
        {
            Follow(game.Read(Story + "/Tile"));
            var scene = $"{game.Read("MAIN/CityMap/User/TextNodeName")} · {string.Join(" ", Words(story))}";
            if (scene == _scene)
                return;
            _scene = scene;
            Keep(game, scene);
        }
    });

    public void Before(PlayedGame game, Element press) => Look(() =>
    {
        if (press.Path.Contains(Line, StringComparison.Ordinal))
            Keep(game, $"{game.Read(Line + "/Name/Text")}｜{game.Read(Line + "/Image/Text")}");
        else if (press.Path.Contains("TalkAndTask/Task", StringComparison.Ordinal))
            Keep(game, "→ " + string.Join(" ", Words(press)));
        else if (press.Path.Contains("StGame/Chapter", StringComparison.Ordinal) || press.Path.Contains("Guide/target", StringComparison.Ordinal))
            Keep(game, "");
    });

    /// <summary>While this waits for people to stop, the game calls it again. Those calls are ignored.</summary>
    private void Look(Action look)
    {
        if (_isLooking)
            return;
        _isLooking = true;
        try
        {
            look();
        }
        finally
        {
            _isLooking = false;
        }
    }

    private void Follow(string task)
    {
        if (task == _task)
            return;
        _task = task;
        if (_hasSeenLast)
            throw new OperationCanceledException();
        _isInterested |= task.Contains(tasks[0], StringComparison.Ordinal);
        _hasSeenLast = _isInterested && tasks[^1].Length > 0 && task.Contains(tasks[^1], StringComparison.Ordinal);
    }

    private void Keep(PlayedGame game, string words)
    {
        if (!_isInterested)
            return;
        if (words.Length > 0)
            game.Wait(Reading);
        game.Stage.Curtain = null; // so that all pictures in view are loaded now
        album.Add(game.Stage.Compose(), $"[{_task}] {words}");
    }

    private static IEnumerable<string> Words(Element element) =>
        !element.ActiveInTree ? [] : (element.GetOrNull<Text>() is null ? [] : new[] { PlayedGame.Read(element) }).Concat(element.Children.SelectMany(Words)).Where(static words => words.Length > 0);
}
