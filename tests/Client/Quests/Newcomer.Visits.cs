using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Quests;

/// <summary>How he visits places only to hear what people say.</summary>
internal sealed partial class Newcomer
{
    /// <summary>The place to which he travels without a task; empty while he follows the story.</summary>
    private string _visited = "";

    /// <summary>Speaks once to all people on the first map of each place, and goes back to where he was.</summary>
    /// <returns>For each place what was said, each line with the name of its speaker.</returns>
    public Dictionary<string, HashSet<string>> GoRound(params string[] places)
    {
        var home = _place;
        var news = places.ToDictionary(static place => place, Visit);
        Travel(home);
        _visited = "";
        _tried.Clear();
        return news;
    }

    private HashSet<string> Visit(string place)
    {
        Travel(place);
        _heard.Clear();
        while (IsSomethingInFront || People.Any(one => IsAlive(one) && IsNew(one)))
            GoOn(() => GoToNext(IsAlive));
        return [.. _heard];
    }

    private void Travel(string place)
    {
        (_visited, _since) = (place, game.Time);
        _tried.Clear();
        while (_place != place || IsSomethingInFront)
            GoOn(() => GoToNext(static one => Name(one) == Landing));
        _tried.Clear();
    }

    private static bool IsAlive(Element one) => one.TryFind("Shadow") is not null;

    private void GoToNext(Func<Element, bool> isMeant)
    {
        game.Wait(0.3);
        if (!IsSomethingInFront && game.See("MAIN/CityMap/btn_canel") is { } way)
            Press(way);
        else if (!IsSomethingInFront && People.Where(IsNew).FirstOrDefault(isMeant) is { } one)
            GoTo(one);
    }
}
