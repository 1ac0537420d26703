using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Bag;
using Msg.Npc;

namespace Mofeng.Client.Game;

/// <summary>
/// A gift that the hero has given and the server has not confirmed yet. The server only takes the thing out of the bag; when its answer
/// comes, the game adds the favour from this record.
/// </summary>
/// <param name="Person">The number of his record.</param>
/// <param name="Joy">Points of favour for all of it.</param>
/// <param name="Thanks">What he says to it.</param>
public sealed record Present(int Person, int Joy, string Thanks);

/// <summary>How people come to like the hero, and what becomes of it.</summary>
public sealed class Friends : GamePart
{
    /// <summary>Longer numbers are those of friends who never travel along.</summary>
    private const int LongestPartner = 5;

    /// <summary>Those who travel with the hero. The server alone knows them; null until it has told.</summary>
    private HashSet<int>? _companions;

    /// <summary>By person the highest favour whose gift the hero had when he came into the game. A new life forgets friends, but nobody gives twice.</summary>
    private readonly Dictionary<int, int> _takenGifts = [];

    /// <summary>Everybody who can become the hero's companion, in the order in which they are shown.</summary>
    public IEnumerable<DataNPC> Partners => Tables.data_npc.Values.Where(static person =>
        person.GetData(DataNPC.DataHeader.QUEST) is { Length: > 0 and <= LongestPartner } && person.GetInt(DataNPC.DataHeader.QUEST) != 0);

    public bool IsCompanion(BpNPC friend) => _companions?.Contains(friend.CfgId) == true;

    /// <summary>How somebody stands to the hero; null when they have not made friends.</summary>
    public BpNPC? Of(DataNPC person) => Game.GetNPCForTableid(person.GetData(DataNPC.DataHeader.SERIAL)) is { HaoganLV: > 0 } friend ? friend : null;

    /// <summary>The gifts below this level of favour have been taken, in this life or in an earlier one.</summary>
    public int GiftsTakenBelow(BpNPC friend) =>
        Math.Max(friend.FavorLevelReward, _takenGifts.GetValueOrDefault(friend.CfgId) + 1);

    /// <summary>Whether somebody has something for the hero that he can have now: a gift, or in the end his company.</summary>
    public bool HasSomething(DataNPC person) => Of(person) is { } friend && (FriendOffer.Of(person, friend) is { } offer
        ? offer.Art.Length == 0 && offer.Level <= friend.HaoganLV && Game.HasRoomFor(offer.Bag)
        : friend.HaoganLV >= FavourLevels.Best && _companions?.Contains(friend.CfgId) == false);

    public void AskForCompanions() => Link.Send(new C2GS { NpcComployeeList = new() });

    /// <inheritdoc cref="FavourLevels.Raise"/>
    public void RaiseFavour(BpNPC friend) => (friend.HaoganLV, friend.Haogan) = FavourLevels.Raise(friend.HaoganLV, friend.Haogan, Tables);

    /// <summary>How many of a gift, given at once, make somebody like the hero as much as he can. Whatever came after that would be lost.</summary>
    /// <param name="friend">Who gets it; he stays as he is.</param>
    /// <param name="joy">Points of favour for each.</param>
    public int MostWelcome(BpNPC friend, int joy)
    {
        const int Most = 9999;
        for (var count = 1; count < Most; count++)
        {
            var trial = friend.Clone();
            Please(trial, joy * count);
            if (trial.HaoganLV >= FavourLevels.Best)
                return count;
        }

        return Most;
    }

    /// <summary>What a friend gives back at some level of favour.</summary>
    public bool Apply(GetFavorLevelRewardRet gift)
    {
        if (!Game.IsGranted(gift.Result, gift.Reason))
            return false;
        foreach (var person in Game.listNPC.Values.Where(person => person.CfgId == gift.Id))
            person.FavorLevelReward = gift.FavorLevel;
        foreach (var reward in gift.Item)
            Game.GetRewardItem(reward);
        Game.RefreshMoney();
        Game.Save();
        return true;
    }

    public bool Apply(NPCComployeeListRet company)
    {
        _companions = [.. company.NpcId];
        Game.ShowAnew(Stale.People);
        return true;
    }

    /// <summary>A friend comes along, and the hero profits by what that friend is good at.</summary>
    public bool Apply(NPCComployeeRet company)
    {
        if (!Game.IsGranted(company.Result, company.Reason))
            return false;
        _companions?.Add(Link.Asked?.NpcComployee?.NpcId ?? company.NpcId);
        Game.bp_user.Attributes.Apply(company.Attr);
        Game.ShowTips("招募成功！");
        Game.RefreshTitlename();
        return true;
    }

    /// <summary>The gift that a request tells of. When the game has ended in between, nothing else is left of it.</summary>
    public Present? GiftIn(ConsumeItem price) =>
        price is { Field: (int)StGame.RemoveItemType.zengsong, Item: [{ Item: [var thing] }] }
        && Game.GetNPC(KeyOf(price.TaskId)) is { } friend && Tables.GetDataNPC(KeyOf(friend.CfgId)) is { } person
        && Like.Of(person).FirstOrDefault(like => like.Thing == thing.Id) is { Thing: > 0 } like
            ? new Present(friend.Id, like.Joy * thing.NumBag, like.Thanks)
            : null;

    internal void Clear()
    {
        _companions = null;
        _takenGifts.Clear();
    }

    internal void TakeGifts(ClientData role)
    {
        _takenGifts.Clear();
        foreach (var gift in role.TakenGift)
            _takenGifts[gift.NpcId] = gift.FavorLevel;
    }

    /// <summary>
    /// The role is saved after the favour has been added, not when the thing leaves the bag. Otherwise a game that ends in between would
    /// have taken the gift for nothing.
    /// </summary>
    internal void Please(Present gift)
    {
        if (Game.GetNPC(KeyOf(gift.Person)) is not { } person)
            return;
        Please(person, gift.Joy);
        Game.ShowTips(gift.Thanks);
        Game.Save();
    }

    private static void Please(BpNPC person, int joy) =>
        (person.HaoganLV, person.Haogan) = FavourLevels.After(person.HaoganLV, Figures.Balance(person.Haogan, joy), Tables);
}
