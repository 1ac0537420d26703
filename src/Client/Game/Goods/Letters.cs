using Msg.Reward;

namespace Mofeng.Client.Game;

/// <summary>Letters with goods that wait for the player. The server keeps them; the game knows how many there are, and what is in the newest.</summary>
public sealed class Letters : Room
{
    /// <summary>The server sends no more letters than this in one answer.</summary>
    private const int MostSent = 50;

    private readonly List<RewardMail> _sent = [];

    /// <summary>How many letters are waiting.</summary>
    public int Waiting { get; internal set; }

    /// <summary>Whether there is a letter whose goods fit into the bag. Letters that the server has not sent count as fitting.</summary>
    public bool HasOneToClaim => Waiting > _sent.Count || _sent.Exists(static letter =>
        Game.Bag.HasRoomFor(letter.Reward.SelectMany(static goods => goods.Item).Select(static thing => (thing.Id, thing.NumBag))));

    /// <summary>The server has told of new letters.</summary>
    public void Expect(int count)
    {
        Waiting += count;
        Game.Action_RefreshRewardBtn?.Invoke();
        AskForThem(); // the red point depends on the goods of each letter: it only shows if they fit into the bag
    }

    /// <summary>The server has sent the waiting letters, or the newest of them. Old letters may have been deleted since they were counted.</summary>
    public bool Apply(RewardCenterRet letters)
    {
        var sent = letters.RewardCenter.Count;
        Waiting = sent < MostSent ? sent : Math.Max(Waiting, sent);
        _sent.Clear();
        _sent.AddRange(letters.RewardCenter);
        Game.Action_RefreshRewardBtn?.Invoke();
        return true;
    }

    /// <summary>The player has claimed the goods of some letters.</summary>
    public bool Apply(GetRewardCenterRewardRet claim)
    {
        if (!IsGranted(claim.Result, claim.Reason))
            return false;
        foreach (var reward in claim.Reward)
            Game.Income.Take(reward, Told.Things);
        Waiting = Math.Max(0, Waiting - claim.TagId.Count);
        _sent.RemoveAll(letter => claim.TagId.Contains(letter.TagId));
        Game.Action_RefreshRewardBtn?.Invoke();
        return true;
    }

    /// <summary>A role is being loaded, for which so many letters are waiting.</summary>
    internal void Begin(int waiting)
    {
        Clear();
        Waiting = waiting;
        if (waiting > 0)
            AskForThem();
    }

    internal override void Clear()
    {
        Waiting = 0;
        _sent.Clear();
    }

    private static void AskForThem() => Link.Send(new C2GS { RewardCenter = new() });
}
