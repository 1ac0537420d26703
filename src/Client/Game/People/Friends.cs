using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Bag;
using Msg.Npc;

namespace Mofeng.Client.Game;

/// <summary>
/// A gift that the hero has given and the server has not confirmed yet. The server only takes the thing out of the bag; when its answer
/// comes, the game adds the favour from this record.
/// </summary>
/// <param name="Person">The number of the person's record.</param>
/// <param name="Joy">Points of favour for all given things together.</param>
/// <param name="Thanks">The person's words of thanks.</param>
public sealed record Present(int Person, int Joy, string Thanks);

/// <summary>How much people like the hero, what they give him, and who travels with him.</summary>
public sealed class Friends : Room
{
    /// <summary>In digits. People with a longer number in the column QUEST take gifts but never travel with the hero.</summary>
    private const int LongestPartner = 5;

    /// <summary>People who travel with the hero. Only the server knows them; null until it has told.</summary>
    private HashSet<int>? _companions;

    /// <summary>
    /// For each person the highest level of favour whose gift the hero had when the role was loaded. In a new life the favour begins anew,
    /// but each gift comes only once.
    /// </summary>
    private readonly Dictionary<int, int> _takenGifts = [];

    /// <summary>All people who can become the hero's companions, in the order of the page.</summary>
    public IEnumerable<DataNPC> Partners => Tables.data_npc.Values.Where(static person =>
        person.GetData(DataNPC.DataHeader.QUEST) is { Length: > 0 and <= LongestPartner } && person.GetInt(DataNPC.DataHeader.QUEST) != 0);

    public bool IsCompanion(BpNPC friend) => _companions?.Contains(friend.CfgId) == true;

    /// <summary>The hero's record of a person; null when they have not made friends.</summary>
    public BpNPC? Of(DataNPC person) => Game.GetNPCForTableid(person.GetData(DataNPC.DataHeader.SERIAL)) is { HaoganLV: > 0 } friend ? friend : null;

    /// <summary>The hero has had this person's gifts below this level of favour, in this life or in an earlier one.</summary>
    public int GiftsTakenBelow(BpNPC friend) =>
        Math.Max(friend.FavorLevelReward, _takenGifts.GetValueOrDefault(friend.CfgId) + 1);

    /// <summary>Whether the hero can get something from this person now: a gift, or at the end his company.</summary>
    public bool HasSomething(DataNPC person) => Of(person) is { } friend && (FriendOffer.Of(person, friend) is { } offer
        ? offer.Art.Length == 0 && offer.Level <= friend.HaoganLV && Game.Bag.HasRoomFor(offer.Bag)
        : friend.HaoganLV >= FavourLevels.Best && _companions?.Contains(friend.CfgId) == false);

    public void AskForCompanions() => Link.Send(new C2GS { NpcComployeeList = new() });

    /// <inheritdoc cref="FavourLevels.Raise"/>
    public void RaiseFavour(BpNPC friend) => (friend.HaoganLV, friend.Haogan) = FavourLevels.Raise(friend.HaoganLV, friend.Haogan, Tables);

    /// <summary>How many of a thing, given at once, raise the favour to its highest level. More would be lost.</summary>
    /// <param name="friend">The record of the person. It is not changed.</param>
    /// <param name="joy">Points of favour for each thing.</param>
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

    /// <summary>The server's answer when the hero fetches a friend's gift.</summary>
    public bool Apply(GetFavorLevelRewardRet gift)
    {
        if (!IsGranted(gift.Result, gift.Reason))
            return false;
        foreach (var person in Game.listNPC.Values.Where(person => person.CfgId == gift.Id))
            person.FavorLevelReward = gift.FavorLevel;
        foreach (var reward in gift.Item)
            Game.Income.Take(reward, Told.All);
        Game.Saving.Now();
        return true;
    }

    public bool Apply(NPCComployeeListRet company)
    {
        _companions = [.. company.NpcId];
        ShowAnew(Stale.People);
        return true;
    }

    /// <summary>The server's answer when a friend joins the hero, who gets attributes from him.</summary>
    public bool Apply(NPCComployeeRet company)
    {
        if (!IsGranted(company.Result, company.Reason))
            return false;
        _companions?.Add(Link.Asked?.NpcComployee?.NpcId ?? company.NpcId);
        Hero.Attributes.Apply(company.Attr);
        Tell("招募成功！");
        ShowAnew(Stale.Title);
        return true;
    }

    /// <summary>
    /// Finds out from a request which gift it was about. Needed when the game was closed before the answer came, since only the request was
    /// saved.
    /// </summary>
    public Present? GiftIn(ConsumeItem price) =>
        price is { Field: (int)StGame.RemoveItemType.zengsong, Item: [{ Item: [var thing] }] }
        && Game.GetNPC(KeyOf(price.TaskId)) is { } friend && Tables.GetDataNPC(KeyOf(friend.CfgId)) is { } person
        && Like.Of(person).FirstOrDefault(like => like.Thing == thing.Id) is { Thing: > 0 } like
            ? new Present(friend.Id, like.Joy * thing.NumBag, like.Thanks)
            : null;

    internal override void Clear()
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
    /// Called when the server has taken a gift out of the bag: adds the favour for it, and only then saves the role. If the role were saved
    /// before, and the game ended in between, the hero would have given the thing for nothing.
    /// </summary>
    internal void Please(Present gift)
    {
        if (Game.GetNPC(KeyOf(gift.Person)) is not { } person)
            return;
        Please(person, gift.Joy);
        Tell(gift.Thanks);
        Game.Saving.Now();
    }

    private static void Please(BpNPC person, int joy) =>
        (person.HaoganLV, person.Haogan) = FavourLevels.After(person.HaoganLV, Figures.Balance(person.Haogan, joy), Tables);
}
