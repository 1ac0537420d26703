using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Skill;

namespace Mofeng.Server.Play.Arts;

/// <summary>Martial arts that grow by some hours of practice, also while the game is closed.</summary>
internal static class Practicing
{
    // Both clocks count whole seconds, and messages take time. So the game may see a practice end a little before the server does.
    private static readonly TimeSpan ClockSlack = TimeSpan.FromSeconds(5);

    public static LGListRet List(Player player, LGList request)
    {
        var reply = new LGListRet { SkillCollection = new() { CollectionLevel = Handbook.Level(player) } };
        foreach (var seat in PracticeSeat.All(player.User).Where(seat => seat.IsTaken))
        {
            Since(player, seat);
            reply.LgInfo.Add(seat.Info);
        }
        return reply;
    }

    public static StartLGRet Start(Player player, StartLG request)
    {
        var art = player.Art(request.SkillId);
        if (art is null || request.Hours is not (4 or 8 or 12) || request.ItemId.Count > 1)
            throw Refusal.Invalid;

        var seats = PracticeSeat.All(player.User);
        if (seats.FirstOrDefault(seat => seat.Location == request.Location) is not { IsOpen: true, IsTaken: false } free)
            throw new Refusal("当前没有空余练功栏位！");
        if (seats.Any(seat => seat.Held.Art == art.Serial))
            throw new Refusal("正在练功中！");
        if (art.Level >= Breakthrough.LevelCap(art.Tupo, player.Tables))
            throw new Refusal("等级已达到上限，请先去突破！");

        var food = request.ItemId.Select(item => new RewardItem { Id = item, NumBag = 1 }).ToList();
        var percent = food.Sum(item => Practice.FoodPercent(item.Id, player.Tables) ?? throw Refusal.Invalid);
        var price = PriceBag.Of(player.Tables.data_Liangong["1"].GetData(DataLiangong.DataHeader.COST), player.Tables);
        var paid = new RewardBundle { Coin = price.Coin * request.Hours, Item = { food } };
        player.Pay(paid);

        free.Held = new(art.Serial, request.Hours, percent, player.World.Clock.Date);
        return new() { LgInfo = free.Info, ReduceItem = paid };
    }

    public static LGChangeAttrRet Collect(Player player, int id)
    {
        var seat = SeatOf(player, id);
        var practised = seat.Held;
        if (!Practice.IsFinished(Since(player, seat) + ClockSlack, practised.Hours))
            throw new Refusal("功还没练完！");

        var art = player.Art(id) ?? throw Refusal.Invalid;
        var comprehension = player.User.Attributes.Of(BpAttributeName.Com);
        var gains = player.Train(art, Practice.Gain(practised.Hours, practised.FoodPercent, comprehension, player.Tables));
        End(player, seat);
        return new() { Id = id, NowLevel = art.Level, Exp = art.Exp, Attr = { gains }, Location = seat.Location, IsGetLgReward = true };
    }

    public static LGChangeAttrRet Cancel(Player player, int id)
    {
        var seat = SeatOf(player, id);
        End(player, seat);
        return new() { Id = id, Location = seat.Location };
    }

    public static UnlocakSkillSeatRet OpenSeat(Player player, UnlocakSkillSeat request)
    {
        var seat = PracticeSeat.All(player.User).FirstOrDefault(seat => seat.Location == request.Location);
        if (seat is not { IsOpen: false } || !player.Tables.date_liangongunlock.TryGetValue($"{request.Location}", out var row))
            throw Refusal.Invalid;

        // The player is asked for coins, and for gold only when it costs no coins.
        var price = PriceBag.Of(row.GetData(DataLiangongUnlock.DataHeader.cost), player.Tables);
        var paid = player.Pay(price.Coin > 0 ? new() { Coin = price.Coin } : new() { Gold = price.Gold });
        seat.Open();
        return new() { Location = seat.Location, ReduceItem = paid };
    }

    public static FastLearnSkillRet SpeedUp(Player player, FastLearnSkill request)
    {
        var seat = SeatOf(player, request.SkillId);
        var practised = seat.Held;
        player.PayGold(Practice.SpeedUpPrice(Since(player, seat), practised.Hours, player.Tables));
        seat.Held = practised with { Start = player.World.Clock.Date.AddHours(-practised.Hours) };

        // The game moves the start of every practice in this list. So the list contains only the one that was shortened.
        return new() { Gold = player.User.Gold, LgInfo = { seat.Info } };
    }

    /// <summary>An advert shortens a practice: moves its start back by so many seconds, and returns the new start in Unix seconds.</summary>
    public static int Advance(Player player, int art, int seconds)
    {
        var seat = SeatOf(player, art);
        seat.Held = seat.Held with { Start = seat.Held.Start.AddSeconds(-seconds) };
        return (int)seat.Info.StartTime;
    }

    /// <summary>
    /// The start of a practice is stored as a local date. When the player's time zone has changed, the start is shifted by the difference,
    /// so that the hours already practised still count.
    /// </summary>
    public static void BringBack(Player player)
    {
        var zone = (int)(GameDate.Of(0) - DateTime.UnixEpoch).TotalSeconds;
        var travelled = player.Play.HasZone ? zone - player.Play.Zone : 0;
        player.Play.Zone = zone;
        foreach (var seat in PracticeSeat.All(player.User).Where(seat => seat.IsTaken))
        {
            // MaxValue stands for a date that could not be read. For that, Since lets the hours count from now.
            if (seat.Held.Start is var start && start != DateTime.MaxValue)
                seat.Held = seat.Held with { Start = start.AddSeconds(travelled) };
            Since(player, seat);
        }
    }

    private static PracticeSeat SeatOf(Player player, int art) =>
        PracticeSeat.All(player.User).FirstOrDefault(seat => seat.IsTaken && seat.Held.Art == art) ?? throw Refusal.Invalid;

    /// <summary>How long a practice has run. If the clock was set back to before its start, it starts now.</summary>
    private static TimeSpan Since(Player player, PracticeSeat seat)
    {
        var now = player.World.Clock.Date;
        if (seat.Held.Start > now)
            seat.Held = seat.Held with { Start = now };
        return now - seat.Held.Start;
    }

    private static void End(Player player, PracticeSeat seat)
    {
        player.Play.LastPractice = new() { Skill = seat.Held.Art, Location = seat.Location };
        seat.Held = default;
    }
}
