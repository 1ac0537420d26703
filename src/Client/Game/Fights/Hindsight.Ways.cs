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

    /// <summary>
    /// After a defeat, takes the first of these hints that fits: put an art into the loadout that <see cref="Advise"/> asks for; take one
    /// out that it calls useless; put a better art in the place of another one; fill a free place; join a school; practise, while the best
    /// art is below level 5; take a lesson that the hero can pay; practise; save for a lesson that is too dear. A hero who fights by himself
    /// is not sent to a school: auto-fight plays its arts from left to right, and with those of most schools the hero wins less than with
    /// what he has. Only he is told of a better art: whoever chooses his cards may have a use for both.
    /// </summary>
    /// <param name="game">The hero as he is now.</param>
    /// <param name="gate">The nearest school to which the hero can go from here, if there is one.</param>
    /// <param name="teacher">A teacher to whom the hero can go.</param>
    public WayToArts WayToArts(StGame game, DataMapEvent? gate = null, Teacher? teacher = null)
    {
        var practice = game.PracticeSeats.HasResult ? new WayToArts("有一门练成了", ToPractice: true) : game.PracticeSeats.CanBegin ? new("静室空着", ToPractice: true) : null;
        var tables = StResource.GetInstance();
        var advice = Advise(tables);
        return game.Loadouts.LeftAtHome(advice?.Needs ?? Answer.None) is { } art ? new($"{NameOf(art)}没放进套路", Art: art.GetData(DataSkill.DataHeader.SERIAL))
            : advice is { Idle: > 0 } ? new($"换下{NameOf(advice.Idle, tables)}")
            : IsByHimself && game.Loadouts.Exchange is var (better, worse) ? new($"用{NameOf(better, tables)}换下{NameOf(worse, tables)}", Art: $"{better}")
            : IsByHimself && game.Loadouts.ForEmptyPlace is { } more ? new($"{NameOf(more, tables)}没放进套路", Art: $"{more}")
            : game.Loadouts.HasRoom(IsByHimself) ? new("有一门没放进套路")
            : game.CanJoinSchool && !IsByHimself && gate is not null ? new($"荐书能拜师{Nearest(gate, game)}", gate)
            : practice is not null && game.Loadouts.BestLevel < Seasoned ? practice
            : teacher is { IsTooDear: false } ? new($"{NameOf(teacher)}肯教{NameOf(teacher.Art)}", teacher.Place)
            : practice is not null ? practice
            : teacher is not null ? new($"{NameOf(teacher)}教{NameOf(teacher.Art)}，要{StGame.PriceOf(teacher.Art).Coin}铜币", teacher.Place)
            : new("", ToPractice: game.PracticeSeats.HasRoom);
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
