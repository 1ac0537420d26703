namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>A record for every task there is, taken or not.</summary>
    public OrderedDictionary<string, BpTask> GetTask() => bptask;

    public BpTask? GetTask(string id) => bptask.GetValueOrDefault(id);
}
