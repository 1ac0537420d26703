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
    /// Tries these hints in turn and takes the first that fits: an art that the hero knows but has not in his loadout; an art that he
    /// should take out; a free place in the loadout; a school; practice, while his best art is below level 5; a lesson that he can pay;
    /// practice; a lesson that is still too dear.
    /// </summary>
    /// <param name="game">The hero as he is now.</param>
    /// <param name="landing">The landing from which the hero can travel to a school, if there is one on this map.</param>
    /// <param name="teacher">A teacher to whom the hero can go.</param>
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
