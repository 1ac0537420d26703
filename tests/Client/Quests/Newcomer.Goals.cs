using Mofeng.Client.Map;
using Mofeng.Engine.Widgets;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Quests;

/// <summary>
/// How he finds out where the story goes on: by the list of tasks, the log, the signs above people, and the strokes at the hero's feet.
/// </summary>
internal sealed partial class Newcomer
{
    private const string Landing = "传送阵", MapName = "MAIN/CityMap/User/TextNodeName";

    /// <summary>Signs above people: a task of the story can be handed in, one is on offer, and a side task can be handed in.</summary>
    private static readonly string
        Finished = $"im_{(int)SubScriptType.Zhuxianwanc}", Offered = $"im_{(int)SubScriptType.Zhuxian}", Settled = $"im_{(int)SubScriptType.Zhixianwanc}";

    /// <summary>People, ways and answers that he has tried since his goals last changed. He does not try them again.</summary>
    private readonly HashSet<string> _tried = [];

    /// <summary>The people whom he has met, and the place where he saw each of them last.</summary>
    private readonly Dictionary<string, string> _met = [];

    /// <summary>All places where he has met them.</summary>
    private readonly HashSet<(string Name, string Place)> _known = [];

    private string _place = "芦湾村", _title = "", _log = "", _map = "", _partner = "";
    private string[] _goals = [];

    /// <summary>The task that he follows: the first one in the list, or a side task while he does those.</summary>
    private Element Followed =>
        game.See("MAIN/CityMap/Tasks/Jingli/zhuxian/Tile") is not { } story ? throw Stuck("the tracker does not show")
        : _helps && Errand is { } errand ? errand
        : story;

    private static IEnumerable<Element> People => Land.Element.Find("People").Children.Where(static one => one.GetOrNull<MapPerson>() is not null && one.ActiveInTree);

    private void FollowStory()
    {
        // The strokes at the hero's feet, and people who want to speak to him, show only when he stands still.
        game.Wait(0.5);
        if (TrustsTheList)
            WaitUntilHeStands(); // after a journey he goes on by himself
        if (IsSomethingInFront)
            return;
        if (game.LastTip.Contains("背包空间不足", StringComparison.Ordinal) || game.LastTip.StartsWith("背包已满", StringComparison.Ordinal))
        {
            MakeRoom();
            _tried.Clear();
            return;
        }

        if (game.LastTip.StartsWith("采集需达到", StringComparison.Ordinal) && game.PickHerbs())
            _tried.Clear();
        if (ReadTracker())
            return;
        if (TrustsTheList)
        {
            _tried.ExceptWith(Actions.Select(action => _partner + action)); // but he remembers his answers
            Press(Followed);
            WaitUntilHeStands();
            return;
        }

        var goal = (_helps ? null : WhoIsMarked(Finished) ?? (_goals.Length == 0 ? WhoIsMarked(Offered) : null)) ?? WhereStrokesPoint() ??
            WhoIsBeside() ?? WhoIsMarked(Settled) ?? WhoIsNamed() ?? WayOn();
        GoTo(goal ?? throw Stuck("nothing shows where the story goes on"));
    }

    /// <returns>Whether the task is a new one, about which he has read in the log.</returns>
    private bool ReadTracker()
    {
        var title = PlayedGame.Read(Followed);
        string[] goals = [.. Followed.Parent!.Children.Where(static row => row is { Name: "Target", Active: true } && !row.Child(1).Active).Select(PlayedGame.Read)];
        var map = game.Read(MapName);
        // When he has taken another task on his way, the strokes lead to that one, and he has to change it in the log.
        var isNew = title != _title || (_helps && !Followed.Find("Image_curr").Active);
        if (isNew || !goals.SequenceEqual(_goals))
            _since = game.Time;
        else if (map == _map)
            return false;
        // If he is looking for a person on other maps, he need not come back to this one.
        if (isNew || goals.Length > 0)
            _tried.Clear();
        if (isNew || !goals.SequenceEqual(_goals))
            _searched.Clear();
        (_title, _goals, _map) = (title, goals, map);
        foreach (var one in People)
            _known.Add((Name(one), _met[Name(one)] = _place));
        if (isNew)
            ReadLog();
        return isNew;
    }

    /// <summary>Opens the log to read about the task. If a reward or a lesson comes up instead, he does that first and tries again.</summary>
    private void ReadLog()
    {
        const int MostTries = 5;
        // Between two tasks the list itself says whom to ask. A press on it would send the hero there.
        if (!Followed.Find("Image").Active)
        {
            _log = "";
            return;
        }

        Press(Followed);
        if (!game.WaitFor(() => game.See("MAIN/Task/Title/return") is not null))
        {
            _title = ++_unread < MostTries ? "" : throw Stuck("the log does not open");
            return;
        }

        _unread = 0;
        Tasks.Add(_title);
        Note(_title);
        game.Look();
        _log = game.Read("MAIN/Task/task/Story");
        // The strokes lead to one task only, so he chooses this one.
        if (_helps && game.See("MAIN/Task/task/Follow") is { } follow && !follow.Get<Toggle>().On)
            Press(follow);
    }

    private Element? WhoIsMarked(string mark) => People.Where(IsNew).FirstOrDefault(one => Mark(one) == mark);

    private Element? WhereStrokesPoint()
    {
        const float Aside = 2;
        if (Land.Element.Find("People/Player/Direction") is not { ActiveInTree: true, Rotation: var direction })
            return null;
        return People.Where(IsNew).Where(one => MathF.Abs(MathF.IEEERemainder(direction - DirectionOf(one), 360)) < Aside).MinBy(one => (!IsNamed(one), Steps(one)));

        float DirectionOf(Element one) => MathF.Atan2(CellOf(one).Y - Hero.Y, CellOf(one).X - Hero.X) * 180 / MathF.PI;
    }

    /// <summary>Next to the goal no strokes are shown, so he tries the people beside him.</summary>
    private Element? WhoIsBeside() => _goals.Length == 0 ? null : People.Where(IsNew).FirstOrDefault(one => Steps(one) <= 1);

    private Element? WhoIsNamed() => People.Where(IsNew).FirstOrDefault(IsNamed);

    private bool IsNamed(Element one) => Name(one) is { Length: > 0 } name && Array.Exists(_goals, goal => goal.Contains(name, StringComparison.Ordinal));

    /// <summary>Ways to the other maps of this place, and then the ferry landing, from where he can travel to another place.</summary>
    private Element? WayOn() => People.Where(IsNew).FirstOrDefault(one => Name(one) is ['回', ..] || (_helps ? Ways.Contains(Name(one)) : Name(one) is ['往', ..])) ??
        People.Where(IsNew).FirstOrDefault(static one => Name(one) == Landing);

    private bool IsNew(Element one) => !_tried.Contains(one.Name);

    private static string Name(Element one) => PlayedGame.Read(one.Find("Body/Name/Plate/Text"));

    private static string? Mark(Element one) => one.Find("Body/Right") is { Active: true } mark ? mark.Get<Image>().Picture?.Name : null;
}
