using Mofeng.Engine.Robot;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Quests;

/// <summary>Side tasks. He does one after the other, as the list of tasks shows them.</summary>
internal sealed partial class Newcomer
{
    /// <summary>Names of the ways from the first map of a place to its second one. Other ways, which lead to contests, are left out.</summary>
    private static readonly string[] Ways = ["往芦湾渡", "往药谷", "往码头", "往后街", "往沉乡", "往灯塔下"];

    private static readonly string Asking = $"im_{(int)SubScriptType.Zhixian}";

    /// <summary>Offers that he has accepted, with the person who has made them. He accepts each only once.</summary>
    private readonly HashSet<string> _promised = [];

    /// <summary>He is doing a side task, and does not follow the main story meanwhile.</summary>
    private bool _helps;

    /// <summary>Whether he is looking for a task to accept, and whether he has chosen an offer that he still has to confirm.</summary>
    private bool _isHelpful, _hasPromised;

    /// <summary>Whether he also accepts tasks that let him join a school.</summary>
    public bool WantsSchool { get; init; }

    /// <summary>Of several offers he accepts the last one. Some tasks exclude others, so this plays different ones.</summary>
    public bool TakesLatest { get; init; }

    private Element? Errand => game.See("MAIN/CityMap/Tasks/Jingli/other/Image")?.Children.FirstOrDefault(static row => row is { Name: "Tile", Active: true });

    /// <summary>Does all side tasks that people offer, in all places that the world map lets him visit.</summary>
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

    /// <returns>Whether he has found a person whom he had not asked yet.</returns>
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
            _promised.IntersectWith(before); // his bag was too full, so he has to accept the same offers again
        }
        else if (Errand is null)
            asked.Add(name); // this person has no more for him
        return true;
    }

    /// <summary>Goes to another map of the same place, if a way leads there.</summary>
    private void Take(Func<string, bool> isMeant)
    {
        while (IsSomethingInFront || People.Any(one => isMeant(Name(one))))
            GoOn(() =>
            {
                _tried.Clear(); // a person may have spoken to him before he got away, so he tries the same way again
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
