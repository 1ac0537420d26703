using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

public sealed partial class Hindsight
{
    /// <summary>
    /// After a defeat: a few words on what the hero gains most by on the page of his arts, beginning with what costs him nothing. Empty when
    /// there is nothing special to say. They stand below the button that leads to his practice, beside which the loadouts have a tab.
    /// </summary>
    public string AdviseOnArts(StGame game) =>
        OnLoadout(game) is { } change ? $"翻到“套路”\n{change}"
        : game.PracticeSeats.HasResult ? "有一门练成了"
        : game.PracticeSeats.CanBegin ? "静室空着" : "";

    /// <summary>
    /// After a defeat: who can teach the hero something new. Empty when there is nobody. No page leads to these people, so this stands beside the
    /// way back to the map.
    /// </summary>
    /// <param name="game">The hero as he is now.</param>
    /// <param name="gate">The nearest school to which the hero can go from here, if there is one.</param>
    /// <param name="teacher">A teacher to whom the hero can go.</param>
    public string NameTeacher(StGame game, DataMapEvent? gate, Teacher? teacher) => OnSchool(game, gate) ?? teacher switch
    {
        null => "",
        { IsTooDear: false } => $"{StTask.WhoIsAt(teacher.Place)}肯教{NameOf(teacher.Art)}。",
        _ => $"{StTask.WhoIsAt(teacher.Place)}教{NameOf(teacher.Art)}，要{StGame.PriceOf(teacher.Art).Coin}铜币。",
    };

    /// <summary>
    /// What the hero can change in his loadout with the arts that he knows: put in an art that <see cref="Advise"/> asks for, take one out that it
    /// calls useless, or fill an empty place. Only a hero in auto-fight is told to exchange an art for a better one: a player who chooses the cards
    /// himself may have a use for both.
    /// </summary>
    private string? OnLoadout(StGame game)
    {
        var (tables, loadouts) = (StResource.GetInstance(), game.Loadouts);
        var advice = Advise(tables);
        if (loadouts.LeftAtHome(advice?.Needs ?? Answer.None) is { } art)
            return $"放上{NameOf(art)}";
        if (advice is { Idle: > 0 })
            return $"换下{NameOf(advice.Idle, tables)}";
        if (IsByHimself && loadouts.Exchange is var (better, worse))
            return $"用{NameOf(better, tables)}换下{NameOf(worse, tables)}";
        if (IsByHimself && loadouts.ForEmptyPlace is { } more)
            return $"放上{NameOf(more, tables)}";
        return loadouts.HasRoom(IsByHimself) ? "还能放上一门" : null;
    }

    /// <summary>
    /// A hero in auto-fight is not sent to a school. Its arts would be played from left to right, and with those of most schools he wins less than
    /// with what he has.
    /// </summary>
    private string? OnSchool(StGame game, DataMapEvent? gate) =>
        game.CanJoinSchool && !IsByHimself && gate is not null ? $"荐书能拜师{Nearest(gate, game)}。" : null;

    /// <summary>The world map marks this school, and the player is to know that he may go to any other as well.</summary>
    private static string Nearest(DataMapEvent gate, StGame game) =>
        StResource.GetInstance().GetDataMap(gate.GetData(DataMapEvent.DataHeader.MAPID)) is { } map && game.KindOfPlace(map.GetInt(DataMap.DataHeader.MAPGROUP)) == NodeType.School
            ? $"，{map.GetData(DataMap.DataHeader.NAME)}最近"
            : "";

    private static string NameOf(DataSkill art) => art.GetData(DataSkill.DataHeader.NAME);
}
