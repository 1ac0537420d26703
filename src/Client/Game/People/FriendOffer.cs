using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>The next thing that somebody has for the hero: a gift, or a martial art that he would teach him.</summary>
/// <param name="Level">The favour that it takes.</param>
/// <param name="Bag">What the gift holds; empty for a lesson.</param>
/// <param name="Art">What the lesson is in; empty for a gift.</param>
public readonly record struct FriendOffer(int Level, string Bag, string Art)
{
    /// <summary>Null when the friend has nothing left to offer but his company.</summary>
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
    /// One after the other, as friendship grows. A lesson is told of only as long as it is out of reach: after that the
    /// teacher himself offers it, and it must keep nobody from his gifts.
    /// </summary>
    /// <param name="gifts">All of them, by the favour that they take.</param>
    /// <param name="lessons">Those that the hero has not learned.</param>
    /// <param name="claimed">Gifts below this level have been taken.</param>
    /// <param name="favour">The level that the hero has reached.</param>
    public static FriendOffer? Next(IReadOnlyList<FriendOffer> gifts, IReadOnlyList<FriendOffer> lessons, int claimed, int favour)
    {
        var open = gifts.Where(gift => gift.Level >= Math.Max(1, claimed)).Concat(lessons.Where(lesson => lesson.Level > favour))
            .OrderBy(static offer => offer.Level).ToList(); // of equals the gift, which came first
        return open.Count == 0 ? null : open[0];
    }
}
