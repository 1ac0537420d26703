/*
 * Creates accounts with a password, either from what the player typed or with a name and password
 * made up here. Both ways hash the password, let the insert decide whether the name is free, and
 * answer with the credentials. No session is started, so a login has to follow.
 */
using System.Security.Cryptography;
using Mofeng.Server.Slots;
using Msg.Login;

namespace Mofeng.Server.Accounts;

internal static class Registration
{
    private const int Shortest = 6;
    private const int Longest = 12;

    /// <summary>
    /// The characters of names and passwords that the server makes up. Characters that look alike are left out, since the player may have
    /// to copy them by hand.
    /// </summary>
    private const string Letters = "abcdefghjkmnpqrstuvwxyz23456789";

    public static RegistRet Register(Caller caller, Regist request)
    {
        if (request.Account.Length is < Shortest or > Longest)
            throw new Refusal("请输入6-12位的用户名！");
        if (request.Password.Length is < Shortest or > Longest)
            throw new Refusal("请输入6-12位的密码！");

        var hash = Passwords.Hash(request.Password, caller.World.Options.PasswordRounds);
        // The insert itself tells whether the name was free, so two requests for one name cannot
        // both succeed.
        if (!AccountList.Add(caller.World.Database, request.Account, hash, request.ChannelId, request.MathineUid))
            throw new Refusal("账号已存在！");

        return Reply(request.Account, request.Password, request.ServerId);
    }

    /// <summary>
    /// Name ("mo" and 6 characters) and password both have 8 characters, within the 6 to 12 that
    /// Register demands.
    /// </summary>
    public static RegistRet RegisterWithOneKey(Caller caller, HotkeyRegist request)
    {
        var password = RandomNumberGenerator.GetString(Letters, 8);
        var hash = Passwords.Hash(password, caller.World.Options.PasswordRounds);

        // Draws names until one is free. The slow hash does not depend on the name, so it is
        // calculated once, before the loop.
        string name;
        do
            name = "mo" + RandomNumberGenerator.GetString(Letters, 6);
        while (!AccountList.Add(caller.World.Database, name, hash, request.ChannelId, request.MathineUid));

        var reply = Reply(name, password, request.ServerId);
        reply.HotKeyRegist = true;
        return reply;
    }

    private static RegistRet Reply(string account, string password, string server) =>
        new() { Regist = new() { Account = account, Password = password, ServerId = server } };
}
