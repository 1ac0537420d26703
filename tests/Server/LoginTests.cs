/*
 * Checks registration, login, role creation, reconnection and logout against a server that each
 * test starts for itself. Requests travel through GameClient, whose Ask takes the very next
 * message as the answer, so a message too many or in the wrong order fails a test. The client
 * keeps the Session of its last login and the Role that it entered, and Return sends values from
 * both to take up an old login on a new connection. Reasons of refusals are compared literally, so
 * a changed text in the server needs a change here.
 */
using Mofeng.Server.Accounts;
using Msg.Login;

namespace Mofeng.Tests.Server;

public class LoginTests
{
    [Fact]
    public async Task A_player_registers_creates_a_role_and_finds_it_again()
    {
        await using var server = await RunningServer.Start();
        using var first = await server.Connect();
        Assert.Equal("127.0.0.1", (await first.Ask(new() { Address = new() })).AddressRet.Ip);

        // When a player registers with one press, the game also sends an empty login. The server answers only the registration.
        var made = (await first.Ask(new() { Login = new(), HotkeyRegist = new() { ServerId = "1" } }, GS2C.RegistretFieldNumber)).Registret;
        Assert.True(made.HotKeyRegist);

        // The registration named no account, so its answer is the only place from which the name
        // and the password can be taken.
        await first.LogIn(made.Regist.Account, made.Regist.Password);
        Assert.Empty(first.Session.LoginRoleInfo);
        await first.CreateRole("阿青");
        Assert.Equal(SyncDataField.BpUser, first.Role.Field);

        // What the second connection finds must have outlived the restart, which shows that the
        // role was stored and not only held in memory.
        await server.Restart();
        using var second = await server.Connect();
        var role = Assert.Single((await second.LogIn(made.Regist.Account, made.Regist.Password)).LoginRoleInfo);
        Assert.Equal(("阿青", "101", 10f), (role.Name, role.HeadId, role.Sta));

        var bundle = await second.Enter(role.Uid);
        // A new role arrives marked as BpUser, but one that is entered again as Part. The hero
        // inside must still equal the one from the creation.
        Assert.Equal(SyncDataField.Part, bundle.Field);
        Assert.Equal(1, bundle.Reward.RewardCount);
        Assert.Equal(first.Role.User.BpUser, bundle.User.BpUser);
        Assert.NotNull((await second.Ask(new() { Ping = new() }, GS2C.PongFieldNumber)).Pong);
    }

    [Fact]
    public async Task A_wrong_name_and_a_wrong_password_are_told_alike()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Connect();
        await client.Register("player1", "secret1");

        // Both refusals need the same text. Otherwise the answer would tell which accounts exist.
        Assert.Equal("账号或密码错误！", (await client.LogIn("player1", "secret2")).Reason);
        Assert.Equal("账号或密码错误！", (await client.LogIn("nobody1", "secret1")).Reason);
        Assert.Equal("账号已存在！", (await client.Ask(new() { Regist = new() { Account = "player1", Password = "other12" } }, GS2C.RegistretFieldNumber)).Registret.Reason);
        Assert.Equal("请输入6-12位的密码！", (await client.Ask(new() { Regist = new() { Account = "player2", Password = "1" } }, GS2C.RegistretFieldNumber)).Registret.Reason);
    }

    [Fact]
    public async Task The_channel_is_believed_only_with_its_signature()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Connect();
        // Reads the key from the server's own data folder, so that the test can sign as the
        // channel does.
        var key = ChannelKey.ReadOrMake(server.Data);
        var now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();

        Assert.Equal(ResultType.Success, (await LogIn("u1", now, key.Sign("u1", now))).Result);
        // The signature covers the account, so the one made for u1 does not fit u2. The next one
        // fits its account and time, but is an hour old.
        Assert.Equal("令牌非法", (await LogIn("u2", now, key.Sign("u1", now))).Reason);
        Assert.Equal("令牌非法", (await LogIn("u1", now - 3600, key.Sign("u1", now - 3600))).Reason);
        Assert.Equal("令牌非法", (await LogIn("u1", now, "")).Reason);

        async Task<LoginRet> LogIn(string account, long time, string sign) => (await client.Ask(
            new() { Login = new() { Login_ = new() { Account = account, Timestamp = time, Sign = sign, ServerId = "1" } } }, GS2C.LoginretFieldNumber)).Loginret;
    }

    [Fact]
    public async Task A_second_login_ends_the_first_and_its_secret()
    {
        await using var server = await RunningServer.Start();
        using var first = await server.Connect();
        await first.Register("player1");
        await first.CreateRole("阿青");

        using var second = await server.Connect();
        await second.LogIn("player1");
        // The first connection must be told of the other login before it is closed; Receive gives
        // null only after the close.
        await first.Expect(GS2C.DuplicateEnterFieldNumber);
        Assert.Null(await first.Receive());

        using var third = await server.Connect();
        Assert.Equal("已在其他地方登录", (await third.Return(first)).Reason);
        first.Session.LoginUid = second.Session.LoginUid; // the number of the login is no secret, so it must not be enough
        // Now the number is that of the current login and the secret that of the ended one.
        Assert.Equal("已在其他地方登录", (await third.Return(first)).Reason);
        Assert.NotNull((await second.Ask(new() { Ping = new() }, GS2C.PongFieldNumber)).Pong);
    }

    [Fact]
    public async Task Whoever_has_not_logged_in_is_refused_in_the_slot_that_he_waits_for()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Connect();

        // Ask checks the field of the answer, so this also proves that the refusal comes in the
        // field where the game waits for it.
        Assert.Equal("请先登录！", (await client.Ask(new() { LoginRoleInfo = new() { Name = "阿青" } }, GS2C.LoginRoleRetFieldNumber)).LoginRoleRet.Reason);
        Assert.Equal("请先登录！", (await client.Ask(new() { ClientData = new() }, GS2C.SyncDataResultFieldNumber)).SyncDataResult.Reason);

        await client.Register("player1");
        // The account is logged in here but plays no role. A request about the hero fails, while
        // leaving the role succeeds, even twice.
        Assert.Equal(ResultType.Failed, (await client.Ask(new() { SyncAttr = new() })).Result);
        Assert.Equal(ResultType.Success, (await client.Ask(new() { RoleLogout = new() })).RoleLogoutRet.Result);
        Assert.Equal(ResultType.Success, (await client.Ask(new() { RoleLogout = new() })).RoleLogoutRet.Result);
    }
}
