using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>Where the button for arts leads after a defeat: to a person, or without one to the page of arts.</summary>
/// <param name="Hint">The words below the button; empty when there is nothing special to say.</param>
/// <param name="Art">An art that the hero knows and that the page puts into his loadout.</param>
public sealed record WayToArts(string Hint, DataMapEvent? Person = null, bool ToPractice = false, string Art = "");

public sealed partial class Hindsight
{
    /// <summary>From this level on an art counts as practised.</summary>
    private const int Seasoned = 5;

    /// <summary>After a defeat: what the hero gains most by, beginning with what costs him nothing.</summary>
    /// <param name="game">The hero as he is now.</param>
    /// <param name="gate">The nearest school to which the hero can go from here, if there is one.</param>
    /// <param name="teacher">A teacher to whom the hero can go.</param>
    public WayToArts WayToArts(StGame game, DataMapEvent? gate = null, Teacher? teacher = null) =>
        InLoadout(game) ?? ToSchool(game, gate) ?? ToPracticeOr(teacher, game);

    /// <summary>
    /// What the hero can change in his loadout with the arts that he knows: put in an art that <see cref="Advise"/> asks for, take one out that it
    /// calls useless, or fill an empty place. Only a hero in auto-fight is told to exchange an art for a better one: a player who chooses the cards
    /// himself may have a use for both.
    /// </summary>
    private WayToArts? InLoadout(StGame game)
    {
        var (tables, loadouts) = (StResource.GetInstance(), game.Loadouts);
        var advice = Advise(tables);
        if (loadouts.LeftAtHome(advice?.Needs ?? Answer.None) is { } art)
            return new($"{NameOf(art)}没放进套路", Art: art.GetData(DataSkill.DataHeader.SERIAL));
        if (advice is { Idle: > 0 })
            return new($"换下{NameOf(advice.Idle, tables)}");
        if (IsByHimself && loadouts.Exchange is var (better, worse))
            return new($"用{NameOf(better, tables)}换下{NameOf(worse, tables)}", Art: $"{better}");
        if (IsByHimself && loadouts.ForEmptyPlace is { } more)
            return new($"{NameOf(more, tables)}没放进套路", Art: $"{more}");
        return loadouts.HasRoom(IsByHimself) ? new("有一门没放进套路") : null;
    }

    /// <summary>
    /// A hero in auto-fight is not sent to a school. Its arts would be played from left to right, and with those of most schools he wins less than
    /// with what he has.
    /// </summary>
    private WayToArts? ToSchool(StGame game, DataMapEvent? gate) =>
        game.CanJoinSchool && !IsByHimself && gate is not null ? new($"荐书能拜师{Nearest(gate, game)}", gate) : null;

    /// <summary>A lesson comes before practice if the hero can pay it and has an art that is practised already.</summary>
    private static WayToArts ToPracticeOr(Teacher? teacher, StGame game)
    {
        var seats = game.PracticeSeats;
        if ((seats.HasResult || seats.CanBegin) && (game.Loadouts.BestLevel < Seasoned || teacher is not { IsTooDear: false }))
            return new(seats.HasResult ? "有一门练成了" : "静室空着", ToPractice: true);
        return teacher switch
        {
            null => new("", ToPractice: seats.HasRoom),
            { IsTooDear: false } => new($"{NameOf(teacher)}肯教{NameOf(teacher.Art)}", teacher.Place),
            _ => new($"{NameOf(teacher)}教{NameOf(teacher.Art)}，要{StGame.PriceOf(teacher.Art).Coin}铜币", teacher.Place),
        };
    }

    /// <summary>The world map marks this school, and the player is to know that he may go to any other as well.</summary>
    private static string Nearest(DataMapEvent gate, StGame game) =>
        StResource.GetInstance().GetDataMap(gate.GetData(DataMapEvent.DataHeader.MAPID)) is { } map && game.KindOfPlace(map.GetInt(DataMap.DataHeader.MAPGROUP)) == NodeType.School
            ? $"\n{map.GetData(DataMap.DataHeader.NAME)}最近"
            : "";

    private static string NameOf(DataSkill art) => art.GetData(DataSkill.DataHeader.NAME);

    private static string? NameOf(Teacher teacher) =>
        StResource.GetInstance().GetDataNPC(teacher.Place.GetData(DataMapEvent.DataHeader.NPCID))?.GetData(DataNPC.DataHeader.NAME);
}
