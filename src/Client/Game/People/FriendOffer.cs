using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>What a person offers the hero next: a gift, or a lesson in a martial art.</summary>
/// <param name="Level">The level of favour that it needs.</param>
/// <param name="Bag">The id of the gift; empty for a lesson.</param>
/// <param name="Art">The art that he teaches; empty for a gift.</param>
public readonly record struct FriendOffer(int Level, string Bag, string Art)
{
    /// <summary>Null when the person has nothing left to offer but to travel with the hero.</summary>
    public static FriendOffer? Of(DataNPC person, BpNPC friend)
    {
        var tables = StResource.GetInstance();
        var gifts = ListCell.Entries(person.GetData(DataNPC.DataHeader.LIKEREWARD)).Where(static gift => gift.Count > 1)
            .Select(static gift => new FriendOffer(gift.Int(0), gift[1], ""));
        var lessons =
            from id in person.GetData(DataNPC.DataHeader.TEACH).Split(';', ':')
            let lesson = tables.data_teach.GetValueOrDefault(id)
            let art = lesson?.GetData(DataTeach.DataHeader.SKILL1) ?? ""
            where StGame.GetInstance().listSkill.GetValueOrDefault(art) is { Level: < 1 }
            select new FriendOffer(lesson.GetInt(DataTeach.DataHeader.LIMIT_HAOGAN), "", art);
        return Next([.. gifts], [.. lessons], StGame.GetInstance().Friends.GiftsTakenBelow(friend), friend.HaoganLV);
    }

    /// <summary>
    /// Gifts and lessons in the order of the favour that they need. A lesson is listed only while the hero cannot have it yet: later the
    /// teacher offers it himself, and it must not hide the next gift.
    /// </summary>
    /// <param name="gifts">All gifts of this person, in the order of the favour that they need.</param>
    /// <param name="lessons">The lessons in arts that the hero has not learned.</param>
    /// <param name="claimed">The hero has had all gifts below this level.</param>
    /// <param name="favour">The level of favour that the hero has reached.</param>
    public static FriendOffer? Next(IReadOnlyList<FriendOffer> gifts, IReadOnlyList<FriendOffer> lessons, int claimed, int favour)
    {
        var open = gifts.Where(gift => gift.Level >= Math.Max(1, claimed)).Concat(lessons.Where(lesson => lesson.Level > favour))
            .OrderBy(static offer => offer.Level).ToList(); // if both need the same level, the gift comes first
        return open.Count == 0 ? null : open[0];
    }
}
