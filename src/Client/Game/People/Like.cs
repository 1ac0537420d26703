using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataGift.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>A thing that a person likes to get.</summary>
/// <param name="Thing">The thing's number in the tables.</param>
/// <param name="Joy">Points of favour for each.</param>
/// <param name="Thanks">The person's words of thanks.</param>
public readonly record struct Like(int Thing, int Joy, string Thanks)
{
    private static readonly (DataGift.DataHeader Thing, DataGift.DataHeader Answer)[] Places =
        [(ITEM1, REWARD1), (ITEM2, REWARD2), (ITEM3, REWARD3), (ITEM4, REWARD4), (ITEM5, REWARD5)];

    /// <summary>What this person likes, his favourite first; empty for people who take no gifts.</summary>
    public static IEnumerable<Like> Of(DataNPC person)
    {
        if (!StResource.GetInstance().data_gift.TryGetValue(person.GetData(DataNPC.DataHeader.QUEST), out var gifts))
            yield break;
        foreach (var (thing, answer) in Places)
            if (gifts.GetInt(thing) is > 0 and var id && ListCell.Single(gifts.GetData(answer), ';') is var words)
                yield return new(id, words.Int(0), words[1]);
    }
}
