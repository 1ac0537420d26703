using Mofeng.Engine.Robot;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Quests;

/// <summary>What people ask of him beside the story. He does one thing after the other, as the tracker shows it.</summary>
internal sealed partial class Newcomer
{
    private static readonly string Asking = $"im_{(int)SubScriptType.Zhixian}";

    /// <summary>What he has promised once, with whom.</summary>
    private readonly HashSet<string> _promised = [];

    /// <summary>What he may have to look for in vain.</summary>
    private readonly List<string> _sold = [];

    /// <summary>He looks for somebody to help, and has said what he will do but not yet that he means it.</summary>
    private bool _isHelpful, _hasPromised;

    private Element? Errand => game.See("MAIN/CityMap/Tasks/Jingli/other/Image")?.Children.FirstOrDefault(static row => row is { Name: "Tile", Active: true });

    /// <summary>For whatever reason that is his own affair: he has sold what is asked for, or must learn more first.</summary>
    private bool IsBeyondHim => game.LastTip.StartsWith("采集需达到", StringComparison.Ordinal) || _sold.Exists(thing => Array.Exists(_goals, goal => goal.Contains(thing, StringComparison.Ordinal)));

    /// <summary>Helps everybody on the first map of each place who asks for it.</summary>
    /// <returns>Where he got stuck.</returns>
    public List<string> Help(IEnumerable<string> places)
    {
        var faults = new List<string>();
        foreach (var place in places)
        {
            Travel(place);
            var (map, asked) = (game.Read(MapName), new HashSet<string>());
            while (Ask(place, map, asked))
            {
                try
                {
                    while ((Errand is not null && !IsBeyondHim) || IsSomethingInFront)
                        GoOn(FollowStory);
                }
                catch (RobotFault fault)
                {
                    faults.Add(fault.Message);
                }

                GiveUp();
            }
        }

        _visited = "";
        return faults;
    }

    /// <returns>Whether somebody was left whom he had not asked.</returns>
    private bool Ask(string place, string map, HashSet<string> asked)
    {
        Travel(place);
        while (game.Read(MapName) != map || IsSomethingInFront)
            GoOn(() => GoToNext(static one => Name(one) is ['回', ..]));
        if (People.FirstOrDefault(one => Mark(one) == Asking && !asked.Contains(one.Name)) is not { } asker)
            return false;
        var name = asker.Name;
        _isHelpful = true;
        GoTo(asker);
        while (IsSomethingInFront)
            GoOn(static () => { });
        (_isHelpful, _visited, _since, game.LastTip) = (false, "", game.Time, "");
        if (Errand is null)
            asked.Add(name); // all that he wanted
        return true;
    }

    private Element? Promise(Element[] answers)
    {
        var promise = _hasPromised ? answers[0] : Array.Find(answers[..^1], row => !Words(row).Contains('拜') && _promised.Add(_partner + Words(row)));
        _hasPromised = !_hasPromised && promise is not null;
        return promise;
    }

    private void GiveUp()
    {
        (_visited, _since) = (_place, game.Time);
        while (Errand is not null || IsSomethingInFront)
            GoOn(() => Press(Errand!));
    }
}
