using System.Net.Sockets;
using Mofeng.Client;
using Mofeng.Desktop;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Desktop;

public sealed class LocalServerTests : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly string _data = Directory.CreateTempSubdirectory("mofeng-own-").FullName;

    [Fact]
    public void The_next_server_says_where_it_listens()
    {
        using var server = new LocalServer(new Options { Data = _data, Content = Path.Combine(GameContent.Repository, "build", "content") });
        Reach();
        server.Replace();
        Assert.True(SpinWait.SpinUntil(() => server.Ports is null, Patience), "nobody listens there any more");
        Reach();

        void Reach()
        {
            ServerPorts? ports = null;
            Assert.True(SpinWait.SpinUntil(() => (ports = server.Ports) is not null, Patience), server.Trouble);
            using var game = new TcpClient("127.0.0.1", ports!.Games);
            using var web = new TcpClient("127.0.0.1", ports.Web);
        }
    }

    /// <summary>A virus scanner may remove the server's program, or parts of it, before the game starts or while it runs.</summary>
    [Fact]
    public void Why_a_server_does_not_run_is_told_until_it_does()
    {
        var place = Path.Combine(_data, "programs", "server");
        var code = Path.Combine(Directory.CreateDirectory(place).FullName, "Mofeng.Server.dll");
        File.WriteAllText(code, "");
        using var server = new LocalServer(new Options { Data = _data, Content = Path.Combine(GameContent.Repository, "build", "content") }, Path.GetDirectoryName(place));
        Await(() => server.Trouble is not null);

        Directory.Delete(place, recursive: true);
        var back = Directory.CreateSymbolicLink(place, AppContext.BaseDirectory);
        Await(() => server is { Ports: not null, Trouble: null });

        back.Delete();
        server.Replace();
        Await(() => server.Ports is null && server.Trouble?.Contains("Mofeng.Server") == true);
        Directory.CreateSymbolicLink(place, AppContext.BaseDirectory);
        Await(() => server is { Ports: not null, Trouble: null });

        void Await(Func<bool> reached) => Assert.True(SpinWait.SpinUntil(reached, Patience), $"{server.Ports} {server.Trouble}");
    }

    /// <summary>The server needs some libraries only when a player connects. It has to find out before that.</summary>
    [Theory]
    [InlineData("Google.Protobuf.dll")]
    [InlineData("Mofeng.Protocol.dll")]
    public void A_server_without_one_of_its_libraries_is_not_ready_and_names_it(string library)
    {
        var place = Directory.CreateDirectory(Path.Combine(_data, "programs", "server")).FullName;
        foreach (var file in Directory.GetFiles(AppContext.BaseDirectory).Select(Path.GetFileName).Where(file => file != library))
            // The server looks for its own parts in the folder where this program really is.
            if (file!.StartsWith("Mofeng.Server.", StringComparison.Ordinal))
                File.Copy(Path.Combine(AppContext.BaseDirectory, file), Path.Combine(place, file));
            else
                File.CreateSymbolicLink(Path.Combine(place, file), Path.Combine(AppContext.BaseDirectory, file));
        using var server = new LocalServer(new Options { Data = _data, Content = Path.Combine(GameContent.Repository, "build", "content") }, Path.GetDirectoryName(place));
        Assert.True(SpinWait.SpinUntil(() => server.Trouble is not null || server.Ports is not null, Patience));
        Assert.Contains(library, server.Trouble);
    }

    /// <summary>
    /// When the server itself says why it ends, the player reads that. The game alone could only tell him that it has ended.
    /// </summary>
    [Fact]
    public void What_a_server_says_itself_is_told()
    {
        File.WriteAllText(Path.Combine(_data, "server"), "");
        using var server = new LocalServer(new Options { Data = _data, Content = Path.Combine(GameContent.Repository, "build", "content") });
        Assert.True(SpinWait.SpinUntil(() => server.Trouble is not null, Patience));
        for (var end = DateTime.Now.AddSeconds(1); DateTime.Now < end; Thread.Sleep(20))
            Assert.DoesNotContain("杀毒", server.Trouble);
    }

    /// <summary>
    /// On a busy machine the game may read the message late, and a server may run for a while before it fails. If a server fails at once,
    /// the game waits before it starts the next one, which would only fail in the same way.
    /// </summary>
    [Theory]
    [InlineData("(sleep 2; echo 无法启动服务器：盘满了 >&2) & exit 1", "盘满了", false)]
    [InlineData("read -t 5.5; exit 1", "杀毒", true)]
    public void A_server_that_never_was_ready_is_told_of(string life, string told, bool isFollowedAtOnce)
    {
        if (OperatingSystem.IsWindows())
            return;
        File.WriteAllText(Path.Combine(_data, "Mofeng.Server.dll"), "");
        var program = Path.Combine(_data, "Mofeng.Server");
        File.WriteAllText(program, $"#!/usr/bin/env bash\necho >>'{program}.starts'\n{life}\n");
        File.SetUnixFileMode(program, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        using var server = new LocalServer(new Options { Data = _data, Content = "" }, _data);
        Assert.True(SpinWait.SpinUntil(() => server.Trouble is not null, Patience));
        Assert.Contains(told, server.Trouble);
        Assert.Equal(isFollowedAtOnce, SpinWait.SpinUntil(() => new FileInfo(program + ".starts").Length > 1, TimeSpan.FromSeconds(2)));
    }

    public void Dispose() => Directory.Delete(_data, recursive: true);
}
