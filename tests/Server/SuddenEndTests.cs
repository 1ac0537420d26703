using System.Net.Sockets;

namespace Mofeng.Tests.Server;

/// <summary>A server that is killed in the middle of play has lost nothing that it had answered.</summary>
public class SuddenEndTests
{
    // Several servers are killed at the same time, each again and again, because starting one takes longer than playing.
    [Fact]
    public async Task Killed_at_any_moment_it_keeps_each_answered_request_and_no_half_one() =>
        await Task.WhenAll(Enumerable.Range(1, 5).Select(seed => Task.Run(() => KillAgainAndAgain(seed, times: 11))));

    private static async Task KillAgainAndAgain(int seed, int times)
    {
        var random = new Random(seed);
        var data = Directory.CreateTempSubdirectory("mofeng-killed-").FullName;
        GameClient? last = null;
        var answered = 0;
        var sent = 0;

        for (var life = 0; life < times; life++)
        {
            using var server = await ServerProcess.Start(data);
            var client = await GameClient.Connect(server.Port);
            if (last is null)
            {
                await client.Register("player1");
                await client.CreateRole("阿青");
            }
            else
            {
                await client.Return(last);
                Assert.InRange(client.Role.User.BpUser.Guide, answered, sent);

                // Both parts of an upload are there, or neither.
                var whole = (await client.Ask(new() { AskForAllData = new() }, 1002)).ClientData;
                Assert.Equal(whole.User.BpUser.Guide, whole.Task.BpTask.Count == 0 ? 1 : whole.Task.BpTask[0].Reward);
            }

            answered = sent = client.Role.User.BpUser.Guide;
            var playing = Play(client);
            await Task.Delay(random.Next(60));
            server.Kill();
            await playing;
            last = client;
        }
        Directory.Delete(data, recursive: true);

        async Task Play(GameClient client)
        {
            try
            {
                while (true)
                {
                    var user = client.Role.User.BpUser.Clone();
                    user.Guide = ++sent;
                    BpTask task = new() { Id = 10005, Status = BpTaskStatus.Ing, Reward = sent, Desc = new('墨', random.Next(9000)) };
                    await client.Send(new() { ClientData = new() { User = new() { BpUser = user }, Task = new() { BpTask = { task } } } });
                    if (await client.Receive() is not { } reply)
                        return;

                    Assert.Equal(ResultType.Success, reply.SyncDataResult.Result);
                    answered = sent;
                }
            }
            catch (Exception e) when (e is IOException or SocketException)
            {
                // The server is gone, as it should be.
            }
            finally
            {
                client.Dispose();
            }
        }
    }
}
