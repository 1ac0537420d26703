/*
 * Plays the life of a role against a running server: making, entering, uploading, deleting and
 * rebirth, and the news that a player gets without asking. Each test starts its own RunningServer,
 * with a new folder and a clock that it can move, and talks to it through GameClient. A reply
 * shows only what the server says, so what it keeps is checked by logging in or entering again, or
 * by reading its records. Where a test needs a certain state, server.Change writes it into the
 * role under the database lock. This works only while the role is being played, and the game's
 * copy in client.Role does not follow.
 */
using Mofeng.Rules.Sums;
using Mofeng.Server.Roles;
using Msg.Aim;
using Msg.Bag;
using Msg.Skill;

namespace Mofeng.Tests.Server;

public class RoleTests
{
    /// <summary>
    /// Each row breaks one rule. Two blanks are refused like a name that is too short. 16+8+8+8 and
    /// 10.5+9.5+10+10 both make 40, the sum of a valid role, so one value too high or a fraction is
    /// refused even when the sum is right; the row with 11 makes 41. NaN has its own row because
    /// comparisons such as &lt; and &gt; with it are false, so a plain range check could let it
    /// through.
    /// </summary>
    [Theory]
    [InlineData("青", 10, 10, 10, 10, "请输入2-6位字符！")]
    [InlineData("  ", 10, 10, 10, 10, "请输入2-6位字符！")]
    [InlineData("阿<b", 10, 10, 10, 10, "名字包含违法字符，请重新输入")]
    [InlineData("大坏人", 10, 10, 10, 10, "名字包含违法字符，请重新输入")]
    [InlineData("阿红", 10, 10, 10, 10, "名字已被使用！")]
    [InlineData("阿青", 16, 8, 8, 8, "请求无效！")]
    [InlineData("阿青", 10.5, 9.5, 10, 10, "请求无效！")]
    [InlineData("阿青", 10, 10, 10, 11, "请求无效！")]
    [InlineData("阿青", float.NaN, 10, 10, 10, "请求无效！")]
    public async Task A_role_is_refused(string name, float sta, float mus, float com, float luc, string reason)
    {
        await using var server = await RunningServer.Start();
        // The list is split at commas. 大坏人 only contains the second word, so a banned word counts
        // inside a longer name, too.
        server.World.BannedWords = "毒药,坏人";
        // This role belongs to another account, so the row with 阿红 shows that names are unique
        // across accounts.
        using var other = await server.Play("阿红");
        using var client = await server.Connect();
        await client.Register("player1");

        var reply = await client.Ask(new() { LoginRoleInfo = new() { Name = name, Sta = sta, Mus = mus, Com = com, Luc = luc } }, GS2C.LoginRoleRetFieldNumber);
        Assert.Equal(reason, reply.LoginRoleRet.Reason);
        // The refusal must leave nothing behind: a new login to the account still lists no role.
        Assert.Empty((await client.LogIn("player1")).LoginRoleInfo);
    }

    [Fact]
    public async Task An_account_has_three_roles_and_a_deleted_one_makes_room()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Connect();
        await client.Register("player1");
        foreach (var name in (string[])["阿青", "阿红", "阿白"])
        {
            // The roles are listed by when they were last played. Without a gap between them they
            // could share a second, and the order checked below would be left to chance.
            server.Clock.Move(TimeSpan.FromSeconds(2));
            await client.CreateRole(name);
        }

        // Name and values are valid here, so the full account is the only reason left to refuse.
        var full = await client.Ask(new() { LoginRoleInfo = new() { Name = "阿黑", Sta = 10, Mus = 10, Com = 10, Luc = 10 } }, GS2C.LoginRoleRetFieldNumber);
        Assert.Equal("角色已满！", full.LoginRoleRet.Reason);

        // The client plays the role that it made last, 阿白, so that one is deleted and the two
        // older ones stay.
        var deleted = client.Role.User.BpUser.Id;
        var left = (await client.Ask(new() { DelRole = new() { Uid = deleted } })).DelRoleRet.LoginRoleInfo;
        Assert.Equal(["阿红", "阿青"], left.Select(role => role.Name)); // the role that was played last comes first

        await client.CreateRole("阿白");
        // The room is free again, but the number is not: the new role gets a higher one than the
        // deleted role had.
        Assert.True(client.Role.User.BpUser.Id > deleted);
    }

    /// <summary>
    /// The game keeps its half of a hero in files named by his number. Another hero with that number would begin with the tasks of the old one.
    /// </summary>
    [Fact]
    public async Task No_hero_gets_the_number_of_an_older_one_even_when_the_database_was_deleted()
    {
        await using var server = await RunningServer.Start();
        var heroes = new List<int>();
        // Two rounds with two heroes each give four numbers, two from each database.
        for (var database = 0; database < 2; database++)
        {
            foreach (var name in (string[])["阿青", "阿红"]) // in the same second
                using (var client = await server.Play(name))
                    heroes.Add(client.Role.User.BpUser.Id);
            // Restart runs this after the old server has closed its files and before the new one
            // opens them. The pattern also matches the spare copy, from which the server would
            // otherwise bring the old database back.
            await server.Restart(() =>
            {
                foreach (var file in Directory.GetFiles(server.Data, "mofeng.db*"))
                    File.Delete(file);
            });
            server.Clock.Move(TimeSpan.FromMinutes(1));
        }

        // Distinct keeps the first of equal numbers, so both lists are the same only if no number
        // came twice.
        Assert.Equal(heroes.Distinct(), heroes);
    }

    [Fact]
    public async Task Nobody_touches_the_role_of_another()
    {
        await using var server = await RunningServer.Start();
        using var owner = await server.Play("阿红");
        var role = owner.Role.User.BpUser;
        using var thief = await server.Play("阿黑");

        // The thief tries to enter, delete and overwrite the role, in that order. His account is a
        // different one, as Play derives it from the role's name.
        Assert.Equal("请求无效！", (await thief.Ask(new() { LoginRoleInfo = new() { Uid = role.Id } }, GS2C.LoginRoleRetFieldNumber)).LoginRoleRet.Reason);
        Assert.Equal("请求无效！", (await thief.Ask(new() { DelRole = new() { Uid = role.Id } })).DelRoleRet.Reason);
        Assert.Equal("请求无效！", (await thief.Ask(new() { ClientData = new() { User = new() { BpUser = role } } }, GS2C.SyncDataResultFieldNumber)).SyncDataResult.Reason);
        // Messages are compared by their contents, so this shows that the role still exists and
        // that none of its fields has changed.
        Assert.Equal(role, (await owner.Enter(role.Id)).User.BpUser);
    }

    [Fact]
    public async Task An_upload_changes_only_what_the_player_decides()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        // A copy, because client.Role is needed unchanged below to compare the stored values with.
        var upload = client.Role.User.BpUser.Clone();
        upload.Gold = upload.Coin = 1_000_000;
        upload.Attributes[(int)BpAttributeName.Atk].Value = 9999;
        upload.Bagcount = 500;
        upload.Guide = 12;
        upload.Chushimenpai.Add(3);
        // Only the task that is under way is expected back; the one with status Non is not stored.
        BpTask taken = new() { Id = 10005, Type = BpTaskType.Zhuxian, Status = BpTaskStatus.Ing };
        BpTask fresh = new() { Id = 10010, Type = BpTaskType.Zhuxian, Status = BpTaskStatus.Non };
        // The upload names a school in Chushimenpai that he has left. With 50 set here first, the
        // 0 at the end must come from that and not from a new role's default.
        server.Change(client, player => player.User.Gongxian = 50);

        await client.Ask(new() { ClientData = new() { User = new() { BpUser = upload }, Task = new() { BpTask = { taken, fresh } } } }, GS2C.SyncDataResultFieldNumber);

        // On another machine the files may be older or missing, so the server sends the whole role.
        var bundle = await client.Enter(upload.Id, "another pc");
        var stored = bundle.User.BpUser;
        Assert.Equal(SyncDataField.All, bundle.Field);
        Assert.Equal([taken], bundle.Task.BpTask);
        Assert.Equal(12, stored.Guide);
        Assert.Equal((client.Role.User.BpUser.Gold, 0, client.Role.User.BpUser.Bagcount), (stored.Gold, stored.Coin, stored.Bagcount));
        Assert.NotEqual(9999, stored.Attributes.Of(BpAttributeName.Atk));

        // The hero has left his school, and lost what he had earned there.
        Assert.Equal(0, stored.Gongxian);
    }

    [Fact]
    public async Task Who_set_out_with_a_smaller_bag_gets_the_cells_of_today_once_beside_those_that_he_has_bought()
    {
        const int Once = 40, Bought = 20;
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        var (id, today) = (client.Role.User.BpUser.Id, client.Role.User.BpUser.Bagcount);
        // The role now looks like one that began with 40 cells and bought 20, which makes 60. On
        // entry the 40 are to be replaced by today's number and the 20 kept.
        server.Change(client, static player => (player.User.MaxBag, player.User.Bagcount) = (Once, Once + Bought));

        Assert.Equal(today + Bought, (await client.Enter(id)).User.BpUser.Bagcount);
        // The second entry must not add the difference again.
        Assert.Equal(today + Bought, (await client.Enter(id)).User.BpUser.Bagcount);
    }

    [Fact]
    public async Task A_rebirth_begins_the_story_anew_and_keeps_what_the_role_owns()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        var before = client.Role.User.BpUser.Clone();
        before.Guide = 30;
        before.Guanka = 2005;
        before.Menpai = 2;
        await client.Ask(new() { ClientData = new() { User = new() { BpUser = before }, Task = new() { BpTask = { new BpTask { Id = 10005, Status = BpTaskStatus.Ing } } } } }, GS2C.SyncDataResultFieldNumber);
        // Coins in an upload are ignored, so they are set on the server.
        server.Change(client, player => player.User.Coin = 500);

        var bundle = await client.Enter(before.Id, reborn: true);
        var user = bundle.User.BpUser;
        Assert.Equal(SyncDataField.ResetTask, bundle.Field);
        // Guide falls from 30 to 1 and Guanka from 2005 to 2001, while Menpai and the coins stay.
        Assert.Equal((1, 2001, 2, 500), (user.Guide, user.Guanka, user.Menpai, user.Coin));

        // Asking for all data does not prove that the game has saved it, so the next entry must
        // still bring the whole role.
        await client.Ask(new() { AskForAllData = new() }, GS2C.ClientDataFieldNumber);

        // The server sends the whole role until the game has sent the new story. Otherwise a game that was closed too early would still
        // have files with the old one.
        Assert.Equal(SyncDataField.All, (await client.Enter(before.Id)).Field);
        await client.Ask(new() { ClientData = new() { User = new() { BpUser = user } } }, GS2C.SyncDataResultFieldNumber);
        Assert.Equal(SyncDataField.Part, (await client.Enter(before.Id)).Field);
    }

    [Fact]
    public async Task Of_two_copies_of_a_story_the_later_one_stays()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        var id = client.Role.User.BpUser.Id;
        await Upload(edition: 7, BpTaskStatus.Done);
        // Edition 6 arrives after 7 and must be dropped: version and task status both stay those
        // of edition 7.
        await Upload(edition: 6, BpTaskStatus.Ing);
        Assert.Equal(7, (await client.Enter(id)).Version);
        Assert.Equal(BpTaskStatus.Done, Assert.Single(server.Stored<TaskPart>("task").Single().BpTask).Status);

        // After a rebirth the story is shorter, but it still counts as later than all that the game has saved before.
        Assert.True((await client.Enter(id, reborn: true)).Version > 1000);
        // The version is above 1000 since the rebirth, so this upload is the older one, and the
        // task list stays empty.
        await Upload(edition: 1000, BpTaskStatus.Done);
        Assert.Empty(server.Stored<TaskPart>("task").Single().BpTask);

        // The highest possible edition leaves no room to count up. Plain adding would wrap round
        // to a negative number, and then each later upload would seem newer than the story.
        await Upload(edition: int.MaxValue, BpTaskStatus.Done);
        Assert.True((await client.Enter(id, reborn: true)).Version > 1000);

        // Does not look at the reply; whether the upload was taken is seen from the next entry or
        // from the stored record.
        async Task Upload(int edition, BpTaskStatus status)
        {
            var task = new BpTask { Id = 10005, Status = status };
            await client.Send(new() { ClientData = new() { Version = edition, User = new() { BpUser = client.Role.User.BpUser }, Task = new() { BpTask = { task } } } });
            await client.Drain();
        }
    }

    /// <summary>
    /// The server writes the news of a new day while it holds its lock. A time that it has read before must not reach the game after them,
    /// or the game would go back to yesterday.
    /// </summary>
    [Fact]
    public async Task Who_asks_for_the_time_during_other_news_hears_the_time_after_it()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        var now = server.Clock.Now;
        var asked = Task.CompletedTask;
        server.Change(client, _ =>
        {
            // Change holds the lock while this runs, so the request reaches the server during the
            // other work. The action cannot await, so the task is kept and awaited after the lock
            // is free.
            asked = client.Send(new() { Time = new() });
            Thread.Sleep(200); // long enough for an answer that does not wait for the lock
            server.Clock.Move(TimeSpan.FromMinutes(5));
        });
        await asked;
        // Five minutes are 300 seconds. A time read before the lock was free would be close to now
        // and fall below the range. The upper end is read only after the answer has come.
        Assert.InRange((await client.Expect(GS2C.ServerDateFieldNumber)).ServerDate, now + 300, server.Clock.Now);
    }

    /// <summary>Whatever the request has caused first: the game books what came with it, then the activities, and at last it counts the letters.</summary>
    [Fact]
    public async Task After_a_reply_come_other_news_then_the_activities_then_the_letters()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        // The news are pushed in a mixed order, with the letter first and the activities second.
        // The two other replies must move to the front and keep their order, and the letter, which
        // shows up as NewReward, must go last.
        server.Change(client, player =>
        {
            Mails.Send(player, Mails.Welcome);
            player.Push(new SyncActivity());
            player.Push(new ConsumeItemRet());
            player.Push(new SkillCollectRet());
            Assert.Equal(
                [GS2C.ConsumeItemRetFieldNumber, GS2C.SkillCollectRetFieldNumber, GS2C.SyncActivityFieldNumber, GS2C.NewRewardFieldNumber],
                player.Exchange.AllPushes().Select(push => push.Field));
        });
    }

    [Fact]
    public async Task A_new_day_is_told_to_those_who_play()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        // A count that differs from zero, so that the reset at midnight can be seen.
        server.Change(client, player => player.Today.Contests = 3);

        var now = server.Clock.Now;
        // Move only changes the clock and, unlike Pass, does not make the server look at it. No
        // request follows either, so the server has to notice the new day by itself.
        server.Clock.Move(TimeSpan.FromDays(1));
        var date = await client.Expect(GS2C.ServerDateFieldNumber);
        await client.Expect(GS2C.OnDayChangeFieldNumber);
        var counts = (await client.Expect(GS2C.DailyCompleteDataRetFieldNumber)).DailyCompleteDataRet.DailyCompleteData;
        var activities = (await client.Expect(GS2C.SyncActivityFieldNumber)).SyncActivity;

        Assert.InRange(date.ServerDate, now + 86_400, server.Clock.Now);
        Assert.Equal([0, 0, 0], counts.Select(count => count.ResetCount));
        Assert.True(activities.IsAll);

        // The player can get the reward for his second day now.
        var days = activities.Activity.Single(one => one.ActivityType == ActivityConditionType.SevenDaySign).ActivityDetail;
        Assert.Equal([DetailStatus.Completed, DetailStatus.Completed, DetailStatus.NotCompelete], days.Take(3).Select(day => day.DetailStatus));
    }
}
