using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What the way to the arts offers after a defeat. Without a person it leads to the page of arts.</summary>
/// <param name="Hint">Stands below the way; empty when it promises nothing.</param>
/// <param name="Art">He knows it, and it shall come into his set.</param>
public sealed record WayToArts(string Hint, DataMapEvent? Person = null, bool ToPractice = false, string Art = "");

public sealed partial class Hindsight
{
    /// <summary>An art of this level has been practised, or has won many fights.</summary>
    private const int Seasoned = 5;

    /// <summary>
    /// What he has already comes first, and what he would have to save for last. Whoever has never practised gains more by that than by
    /// another lesson.
    /// </summary>
    /// <param name="game">The hero as he is now.</param>
    /// <param name="landing">The way to the schools, if one begins here.</param>
    /// <param name="teacher">Somebody whom he can go to.</param>
    public WayToArts WayToArts(StGame game, DataMapEvent? landing = null, Teacher? teacher = null)
    {
        var practice = game.PracticeSeats.HasResult ? new WayToArts("有一门练成了", ToPractice: true) : game.PracticeSeats.CanBegin ? new("静室空着", ToPractice: true) : null;
        var advice = Advise(StResource.GetInstance());
        return game.Loadouts.LeftAtHome(advice?.Needs ?? Answer.None) is { } art ? new($"{NameOf(art)}没放进套路", Art: art.GetData(DataSkill.DataHeader.SERIAL))
            : advice is { Idle: > 0 } ? new($"换下{NameOf(advice.Idle, StResource.GetInstance())}")
            : game.Loadouts.HasRoom(IsByHimself) ? new("有一门没放进套路")
            : game.CanJoinSchool && landing is not null ? new("荐书能拜师", landing)
            : practice is not null && game.Loadouts.BestLevel < Seasoned ? practice
            : teacher is { IsTooDear: false } ? new($"{NameOf(teacher)}肯教{NameOf(teacher.Art)}", teacher.Place)
            : practice is not null ? practice
            : teacher is not null ? new($"{NameOf(teacher)}教{NameOf(teacher.Art)}，要{StGame.PriceOf(teacher.Art).Coin}铜币", teacher.Place)
            : new("", ToPractice: game.PracticeSeats.HasRoom);
    }

    private static string NameOf(DataSkill art) => art.GetData(DataSkill.DataHeader.NAME);

    private static string? NameOf(Teacher teacher) =>
        StResource.GetInstance().GetDataNPC(teacher.Place.GetData(DataMapEvent.DataHeader.NPCID))?.GetData(DataNPC.DataHeader.NAME);
}
