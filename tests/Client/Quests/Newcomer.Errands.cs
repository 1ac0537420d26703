using Mofeng.Engine.Robot;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Quests;

/// <summary>What people ask of him beside the story. He does one thing after the other, as the tracker shows it.</summary>
internal sealed partial class Newcomer
{
    /// <summary>From the first map of a place to its other one. Some ways lead to where one fights for a prize.</summary>
    private static readonly string[] Ways = ["往芦湾渡", "往药谷", "往码头", "往后街", "往沉乡", "往灯塔下"];

    private static readonly string Asking = $"im_{(int)SubScriptType.Zhixian}";

    /// <summary>What he has promised once, with whom.</summary>
    private readonly HashSet<string> _promised = [];

    /// <summary>What he does is for somebody who has asked him, and not for the story.</summary>
    private bool _helps;

    /// <summary>He looks for somebody to help, and has said what he will do but not yet that he means it.</summary>
    private bool _isHelpful, _hasPromised;

    /// <summary>He enters any school that takes him.</summary>
    public bool WantsSchool { get; init; }

    /// <summary>Of several offers he takes the last. Some close the others.</summary>
    public bool TakesLatest { get; init; }

    private Element? Errand => game.See("MAIN/CityMap/Tasks/Jingli/other/Image")?.Children.FirstOrDefault(static row => row is { Name: "Tile", Active: true });

    /// <summary>Helps everybody who asks for it, wherever the world map lets him go.</summary>
    /// <returns>Where he got stuck.</returns>
    public List<string> HelpEverywhere()
    {
        var faults = Help([_place]);
        for (var seen = new HashSet<string> { _place }; _open.FirstOrDefault(seen.Add) is { } place;)
            faults.AddRange(Help([place]));
        return faults;
    }

    /// <inheritdoc cref="HelpEverywhere"/>
    public List<string> Help(IEnumerable<string> places)
    {
        var (home, faults) = (_place, new List<string>());
        _helps = true;
        foreach (var place in places)
        {
            Travel(place);
            string?[] ways = [null, .. People.Select(Name).Intersect(Ways)];
            foreach (var way in ways)
                HelpOn(place, way, faults);
        }

        Travel(home);
        (_visited, _helps) = ("", false);
        return faults;
    }

    private void HelpOn(string place, string? way, List<string> faults)
    {
        for (var asked = new HashSet<string>(); Ask(place, way, asked);)
        {
            try
            {
                while (Errand is not null || IsSomethingInFront)
                    GoOn(FollowStory);
            }
            catch (RobotFault fault)
            {
                faults.Add(fault.Message);
            }

            GiveUp();
        }
    }

    /// <returns>Whether somebody was left whom he had not asked.</returns>
    private bool Ask(string place, string? way, HashSet<string> asked)
    {
        Travel(place);
        Take(static name => name is ['回', ..]);
        Take(name => name == way);
        if (People.FirstOrDefault(one => Mark(one) == Asking && !asked.Contains(one.Name)) is not { } asker)
            return false;
        var name = asker.Name;
        (_isHelpful, _hasPromised, game.LastTip) = (true, false, "");
        var before = _promised.ToHashSet();
        GoTo(asker);
        while (IsSomethingInFront)
            GoOn(static () => { });
        (_isHelpful, _visited, _since) = (false, "", game.Time);
        if (game.LastTip.Contains("背包空间不足", StringComparison.Ordinal))
        {
            MakeRoom();
            _promised.IntersectWith(before); // he means the same when he comes back
        }
        else if (Errand is null)
            asked.Add(name); // all that he wanted
        return true;
    }

    /// <summary>Goes to another map of the same place, if there is such a way.</summary>
    private void Take(Func<string, bool> isMeant)
    {
        while (IsSomethingInFront || People.Any(one => isMeant(Name(one))))
            GoOn(() =>
            {
                _tried.Clear(); // somebody may have spoken to him as he set out
                GoToNext(one => isMeant(Name(one)));
            });
    }

    private Element? Promise(Element[] answers)
    {
        var promise = _hasPromised ? answers[0]
            : Array.Find(TakesLatest ? [.. answers[..^1].Reverse()] : answers[..^1], row => (WantsSchool || !Words(row).Contains('拜')) && _promised.Add(_partner + Words(row)));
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
