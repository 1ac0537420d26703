using Mofeng.Rules.Sums;
using Mofeng.Server.Activities;
using Mofeng.Server.Recharge;
using Mofeng.Server.Slots;
using Msg.Role;

namespace Mofeng.Server.Roles;

/// <summary>
/// What a game is told when it loads a role. A part that is left out means empty or nothing. The catalogue of items is
/// never sent: every game builds it from its tables, and it would be too long for one message.
/// </summary>
internal static class Bundles
{
    private const int Large = 50_000;

    /// <summary>The data of a role that was just created.</summary>
    public static ClientData New(Player player) => new()
    {
        Field = SyncDataField.BpUser,
        User = new() { BpUser = player.User },
        Skill = new() { BpSkill = { player.Skills } },
        Activity = { ActivityList.Of(player) },
    };

    /// <summary>What the server decides; the rest lies in the files of the player's own machine.</summary>
    public static ClientData Part(Player player) => With(player, SyncDataField.Part);

    /// <summary>Sent to a game that has lost its connection and still runs: it has the player's own files in memory.</summary>
    public static ClientData Returned(Player player) => Owned(player, SyncDataField.Part);

    public static ClientData Reborn(Player player) => With(player, SyncDataField.ResetTask);

    public static ClientData Whole(Player player)
    {
        var bundle = With(player, SyncDataField.All);
        var uploaded = player.Uploaded;
        bundle.User.BpUser = bundle.User.BpUser.Clone();
        var famous = bundle.User.BpUser.Mingwangceng;
        while (famous.Count < player.Tables.data_BiwuNpc.Count)
            famous.Add(0);

        bundle.Task = uploaded.Tasks.Value;
        bundle.Node = uploaded.Nodes.Value;
        bundle.Npc = uploaded.People.Value;
        bundle.UnlockTool.AddRange(uploaded.Unlocks.Value.UnlockTool);
        if (uploaded.Schools.Value.BpSchool.Count > 0)
            bundle.School = uploaded.Schools.Value;

        if (bundle.CalculateSize() is > Large and var size)
            player.World.Log.LogWarning("The bundle of role {Role} has {Size} bytes", player.Id, size);
        return bundle;
    }

    private static ClientData With(Player player, SyncDataField kind)
    {
        var bundle = Owned(player, kind);
        bundle.Activity.AddRange(ActivityList.Of(player));
        return bundle;
    }

    private static ClientData Owned(Player player, SyncDataField kind)
    {
        var bundle = Today(player);
        bundle.Field = kind;
        bundle.Version = player.Record.Story;
        bundle.User = new() { BpUser = player.User };
        bundle.Skill = new() { BpSkill = { player.Skills } };
        bundle.Bag = new() { BpBagData = { player.Bag } };
        bundle.LivedTask.AddRange(player.Play.LivedTask);
        bundle.TakenGift.AddRange(player.Play.Favour.Select(static favour => new TakenGift { NpcId = favour.Person, FavorLevel = favour.Level }));
        bundle.WorkSkill.AddRange(player.Record.LifeSkill);
        bundle.Reward = new() { RewardCount = Mails.Waiting(player).Count };
        bundle.PlayerDataInfo = new() { Popularity = new() { PopularityInfo = { player.Record.Prestige } } };

        // The game gets the number of all waiting mails here, so it needs no message about the new ones.
        player.Exchange.NewMails = 0;
        return bundle;
    }

    /// <summary>The data that is different on each day.</summary>
    public static ClientData Today(Player player)
    {
        var today = player.Today;
        return new()
        {
            ChargeInfo = MonthCards.Running(player) is { } card ? new() { ChargeCard = card } : null,
            PlayerDataDailyChange = new()
            {
                ResetDay = GameDate.Text(player.World.Clock.Date.Date),
                GoldCtCoinCount = today.CoinExchanges,
                HuoliCount = today.VitalityAdverts,
                LiangongCount = today.PracticeAdverts,
                JingmaiCount = today.TrueQiAdverts,
                XuanshangCount = today.BountyAdverts,
                GoldCount = today.GoldAdverts,
            },
            PaidToday = { today.PaidTask },
        };
    }
}
