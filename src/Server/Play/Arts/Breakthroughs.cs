/*
 * Raises an art to its next stage for a price and by a roll, once its level stands at the cap of
 * the present stage. Try and Tell share one weakness record per art, kept in the player's
 * Play.Weakness: it holds the bonus gathered by failures and the time until which no new try is
 * accepted. Cure buys off the wait for the art that Tell was last asked about, so Tell has to come
 * first. BringBack shortens waits that a clock set back would stretch.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;
using Msg.Shop;
using Msg.Skill;

namespace Mofeng.Server.Play.Arts;

/// <summary>The step of an art to a higher stage. A failure leaves it weak for a while and helps the next try.</summary>
internal static class Breakthroughs
{
    public static SkillTuPoRet Try(Player player, SkillTuPo request)
    {
        var art = player.Art(request.Id) ?? throw Refusal.Invalid;
        var row = player.Tables.data_skill[$"{art.Serial}"];
        if (art.Level < 2 || art.Level != Breakthrough.LevelCap(art.Tupo, player.Tables) || art.Tupo >= row.GetInt(DataSkill.DataHeader.MAXTUPO))
            throw new Refusal("武学还没有练到头，不能突破！");
        var weakness = Of(player, art.Serial);
        if (SecondsLeft(player, weakness) > 0)
            throw new Refusal("这门武学还虚着，过一会儿再突破！");

        var comprehension = player.User.Attributes.Of(BpAttributeName.Com);
        var chance = Breakthrough.BaseChance(row, art.Tupo, comprehension, player.Tables) + weakness.Bonus;

        // The price may hold only things: when the game books it, it takes no money out of the purse.
        var price = new RewardBundle { Item = { Payment.Asked(PriceBag.Of(Breakthrough.CostBag(row, art.Tupo, player.Tables), player.Tables)).Item } };
        if (price.Item.Any(item => player.Held(item.Id) < item.NumBag))
            throw new Refusal("突破的材料不足！");
        if (request.Item is { Id: not 0 } pill)
        {
            chance += Breakthrough.PillBonus(pill.Id, art.Tupo, player.Tables) ?? throw Refusal.Invalid;
            // The pill joins the price, so it is paid and reported with the materials, whether the
            // try succeeds or fails.
            price.Item.Add(new RewardItem { Id = pill.Id, NumBag = 1 });
        }
        player.Pay(price);

        // The roll is 1 to 100: a chance of 30 wins on 1 to 30, and one of 100 or more cannot
        // fail.
        var isSuccess = player.Random.Next(1, 101) <= chance;
        if (isSuccess)
        {
            art.Tupo++;
            // Removing the record drops the gathered bonus too, so tries at the new stage start
            // again from zero.
            player.Play.Weakness.Remove(weakness);
        }
        else
        {
            var stage = player.Tables.date_skillTupo[$"{art.Tupo}"];
            // The bonus adds up over failures: with a failadd of 5, the third try has 10 more than
            // the base chance.
            weakness.Bonus += stage.GetInt(DataSkillTupo.DataHeader.failadd);
            weakness.Until = player.Now + stage.GetInt(DataSkillTupo.DataHeader.failtime);
        }
        return new()
        {
            Id = art.Serial,
            IsSuccess = isSuccess,
            TuPoLevel = art.Tupo,
            Item = { price },
            WeekRestTime = isSuccess ? 0 : SecondsLeft(player, weakness),
        };
    }

    public static SkillTuPoWeekRet Tell(Player player, SkillTuPoWeek request)
    {
        var art = player.Art(request.SkillId) ?? throw Refusal.Invalid;
        player.Play.AskedSkill = art.Serial;
        var weakness = Of(player, art.Serial);
        return new() { WeekRestTime = SecondsLeft(player, weakness), FailedCountRate = weakness.Bonus };
    }

    /// <summary>The request does not name the art: it is the one whose page the player has open.</summary>
    public static RestoreSkillTupoWeekRet Cure(Player player, RestoreSkillTupoWeek request)
    {
        // Without a record for the noted art, the reply is empty and no gold is taken.
        if (player.Play.Weakness.FirstOrDefault(one => one.Skill == player.Play.AskedSkill) is not { } weakness)
            return new();

        var price = GoldPrices.Weakness(SecondsLeft(player, weakness), player.Tables);
        player.PayGold(price);
        // Only the wait ends; the bonus stays for the next try. The price has to be worked out
        // before this, as it depends on the seconds left.
        weakness.Until = 0;
        return new() { ReduceGold = (int)price };
    }

    /// <summary>After the clock has been set back: no weakness lasts longer than one that begins now.</summary>
    public static void BringBack(Player player)
    {
        // With the clock back at 1000 and a failtime of 600, an end at 5000 becomes 1600, while
        // one at 1200 stays.
        foreach (var weakness in player.Play.Weakness)
            if (player.Art(weakness.Skill) is { } art && player.Tables.date_skillTupo.TryGetValue($"{art.Tupo}", out var stage))
                weakness.Until = Math.Min(weakness.Until, player.Now + stage.GetInt(DataSkillTupo.DataHeader.failtime));
    }

    private static Weakness Of(Player player, int art)
    {
        if (player.Play.Weakness.FirstOrDefault(one => one.Skill == art) is not { } weakness)
            player.Play.Weakness.Add(weakness = new() { Skill = art });
        return weakness;
    }

    private static int SecondsLeft(Player player, Weakness weakness) => (int)Math.Max(0, weakness.Until - player.Now);
}
