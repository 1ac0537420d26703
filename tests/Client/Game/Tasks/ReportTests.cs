/*
 * Takes one task through its start and its removal, and reads at the other end of the link which
 * requests arrived and in what order. The rows cover tasks that are finished and tasks that are
 * given up.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Tests.Client.Net;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>
/// The game reports the tasks of the story and its side tasks to the server. Of all others the server hears only when their rewards are
/// asked for.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class ReportTests
{
    [Theory]
    [InlineData("10001", false, "receipt_task get_reward_info finish_task")]
    [InlineData("10301", false, "receipt_task get_reward_info finish_task")]
    [InlineData("10301", true, "receipt_task finish_task")]
    [InlineData("10401", false, "get_reward_info")]
    [InlineData("10602", false, "get_reward_info")]
    [InlineData("10602", true, "")]
    public void It_hears_of_each_task_in_this_order(string id, bool givesUp, string expected)
    {
        using var game = new WaitingGame();
        using var server = new OtherEnd();
        StResource.GetInstance().ReadFolder(GameContent.Tables);
        game.Game.LoadTaskData();
        game.Game.LoadItemData();
        server.Join(game);

        var (rules, task) = (new StTask(), game.Game.GetTask(id)!);
        // From Non, UpdateTaskStatus starts the task. Whether it is Done when RemoveFromTask is
        // called decides between finishing and giving up.
        task.Status = BpTaskStatus.Non;
        rules.UpdateTaskStatus(task);
        if (!givesUp)
            task.Status = BpTaskStatus.Done;
        rules.RemoveFromTask(task);
        // The ping marks the end: Heard stops at it, so a task that sends nothing gives an empty
        // string.
        game.Link.Send(new C2GS { Ping = new() });
        Assert.Equal(expected, string.Join(' ', Heard(server)));
    }

    /// <summary>
    /// Names each request by the first field that is set in it, in the order of the protocol's
    /// declaration. The expected strings are therefore field names and change with the protocol.
    /// </summary>
    private static IEnumerable<string> Heard(OtherEnd server)
    {
        while (server.Receive() is { Ping: null } request)
            yield return C2GS.Descriptor.Fields.InDeclarationOrder().First(field => field.Accessor.GetValue(request) is not null).Name;
    }
}
