using Mofeng.Rules.Sums;
using Msg.Reward;

namespace Mofeng.Client.Game;

/// <summary>What the server has paid for tasks: in the hero's earlier lives, today, and just now.</summary>
public sealed class PaidTasks : Room
{
    private readonly HashSet<int> _inEarlierLives = [];

    /// <summary>Rewards that the player has not seen yet.</summary>
    private readonly Queue<GetItemBagInfoRet> _unseen = [];

    /// <summary>
    /// Tasks of one day that the server has already paid on the date in <see cref="StGame.ADCount"/>. The server pays each of them only once
    /// a day, and goes by its own date, since the clock of this machine may have been wrong.
    /// </summary>
    internal HashSet<int> Today { get; } = [];

    /// <summary>Takes the next reward that the main scene has to show off the list; null after the last.</summary>
    public GetItemBagInfoRet? TakeNext() => _unseen.TryDequeue(out var paid) ? paid : null;

    /// <summary>The hero has done the task in an earlier life. Then it is paid again, except for the experience.</summary>
    public bool HasLivedThrough(int task) => _inEarlierLives.Contains(task);

    internal bool IsPaidToday(int task) =>
        Today.Contains(task) && GameDate.Read(Game.ADCount.ResetDay)?.Date == Game.GetDateTime(Game.Gametime).Date;

    /// <summary>The server has paid for a task.</summary>
    internal void Note(GetItemBagInfoRet grant)
    {
        _unseen.Enqueue(grant);
        if (grant.Reward.CalculateSize() > 0) // the answer is empty for a task that was paid before, perhaps on another day
            Today.Add(grant.TaskId);
        DailyTasks.KeepPaid();
    }

    /// <summary>Takes over which tasks were paid today.</summary>
    /// <param name="role">Null for a new day of which the server tells nothing else.</param>
    internal void TakeToday(ClientData? role)
    {
        Today.Clear();
        Today.UnionWith(role?.PaidToday ?? []);
    }

    internal void TakeEarlierLives(ClientData role)
    {
        _inEarlierLives.Clear();
        _inEarlierLives.UnionWith(role.LivedTask);
    }

    internal override void Clear()
    {
        _inEarlierLives.Clear();
        Today.Clear();
        _unseen.Clear();
    }
}
