using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Skill;

namespace Mofeng.Client.Game;

/// <summary>
/// The three seats where the hero practises martial arts, as the server tells of them. The answers to lessons come here as well.
/// </summary>
public sealed class PracticeSeats : Room
{
    /// <summary>
    /// In seconds. When the player ends a practice for gold, the game sets its start back by so much more than the server does, so that it
    /// surely counts as finished.
    /// </summary>
    private const int Hurried = 6000;

    public IReadOnlyList<PracticeSeat> All => PracticeSeat.All(Hero);

    /// <summary>Whether a practice has ended whose result the player has not collected.</summary>
    public bool HasResult => All.Any(IsOver);

    /// <summary>Whether a practice could begin now, perhaps after collecting the result of another.</summary>
    private bool HasRoom => All.Any(seat => seat.IsOpen && (!seat.IsTaken || IsOver(seat)));

    /// <summary>
    /// Whether an art of the chosen loadout could be practised at once: a seat is free, and the hero can pay the shortest practice.
    /// </summary>
    public bool CanBegin => All.Any(static seat => seat is { IsOpen: true, IsTaken: false }) && Hero.Coin >= PriceOf(Practice.ShortestHours)
        && Game.Loadouts.ArtsInSet.Any(art => art.Level < Game.LevelToMaxLevel(art.Tupo) && !All.Any(seat => seat.Held.Art == art.Serial));

    /// <summary>
    /// Why the hero cannot practise now; empty when he can do something there. Shown before the player goes there for nothing.
    /// </summary>
    public string Obstacle => HasResult ? ""
        : !HasRoom ? All.Any(static seat => !seat.IsOpen && PriceOf(seat) is var (money, price) && Hero.Of(money) >= price) ? "" : "静室里正练着"
        : Hero.Coin < PriceOf(Practice.ShortestHours) ? $"练功要{PriceOf(Practice.ShortestHours)}铜币" : "";

    /// <summary>The last page of the handbook that the hero may see.</summary>
    public int HandbookLevel { get; private set; } = 1;

    public static int PriceOf(int hours) => PriceBag.Of(Tables.GetDataLiangong("1")!.GetData(DataLiangong.DataHeader.COST), Tables).Coin * hours;

    /// <summary>The price for opening a seat: coins, or gold if it costs no coins.</summary>
    public static (Money Money, int Amount) PriceOf(PracticeSeat seat)
    {
        var price = PriceBag.Of(Tables.GetDataLiangongUnlock($"{seat.Location}")?.GetData(DataLiangongUnlock.DataHeader.cost) ?? "", Tables);
        return price.Coin > 0 ? (Money.Coin, price.Coin) : (Money.Gold, price.Gold);
    }

    public TimeSpan SinceStart(PracticeSeat seat) => Game.GetDateTime(Game.Gametime) - seat.Held.Start;

    public bool IsOver(PracticeSeat seat) => seat.IsTaken && Practice.IsFinished(SinceStart(seat), seat.Held.Hours);

    public bool Apply(LGListRet list)
    {
        if (!IsGranted(list.Result, list.Reason))
            return false;
        foreach (var seat in All)
            if (!list.LgInfo.Any(practice => practice.Location == seat.Location))
                seat.Held = default;
        RefreshList(list.LgInfo, isfast: false);
        HandbookLevel = Math.Max(1, list.SkillCollection?.CollectionLevel ?? 0);
        ShowAnew(Stale.Arts);
        return true;
    }

    public bool Apply(StartLGRet start)
    {
        if (!IsGranted(start.Result, start.Reason))
            return false;
        if (start.ReduceItem is { } price)
            Game.Spending.Settle([price]);
        var asked = Link.Asked?.StartLg;
        var practice = start.LgInfo ?? (asked is null ? null : new LGInfo { SkillId = asked.SkillId, Hours = asked.Hours, Location = asked.Location, StartTime = Game.Gametime });
        if (practice is null || SeatAt(practice.Location) is not { } seat)
            return true;
        var eaten = asked?.ItemId ?? start.ReduceItem?.Item.Select(static item => item.Id) ?? [];
        seat.Held = new(practice.SkillId, practice.Hours, eaten.Sum(item => Practice.FoodPercent(item, Tables) ?? 0), Game.GetDateTime(practice.StartTime));
        ShowAnew(Stale.Arts);
        return true;
    }

    public bool Apply(FastLearnSkillRet hurry)
    {
        if (!IsGranted(hurry.Result, hurry.Reason))
            return false;
        Hero.Gold = (int)Math.Clamp(hurry.Gold, 0, int.MaxValue);
        RefreshList(hurry.LgInfo, isfast: true);
        ShowAnew(Stale.Money | Stale.Arts);
        return true;
    }

    public bool Apply(UnlocakSkillSeatRet opening)
    {
        if (!IsGranted(opening.Result, opening.Reason))
            return false;
        if (opening.ReduceItem is { } price)
            Game.Spending.Settle([price]);
        if (opening.Location is 2 or 3)
            SeatAt(opening.Location)?.Open();
        Tell("解封成功！");
        ShowAnew(Stale.Arts);
        return true;
    }

    /// <summary>The server's answer to three requests: a lesson, the result of a practice, and a practice that was given up.</summary>
    public bool Apply(LGChangeAttrRet change)
    {
        if (!IsGranted(change.Result, change.Reason))
            return false;
        if (change.IsLearn || Link.Asked?.LgChangeAttr?.IsLearn == true)
        {
            Tell(change.IsSuccess ? "学习成功！" : "学习失败！");
            if (change.IsSuccess)
            {
                Grow(change);
                Game.Loadouts.TellWhereItFights(KeyOf(change.Id));
            }
        }
        else
        {
            if (change.IsGetLgReward)
            {
                Grow(change);
                if (Game.Prowess.Of(change.Id, change.NowLevel) > 0)
                    Game.Prowess.CountAnew(); // the page of the result tells what the art does now
                Tell($"{Tables.GetDataSkill(KeyOf(change.Id))?.GetData(DataSkill.DataHeader.NAME)}升到{change.NowLevel}级");
            }

            SeatAt(change.Location)?.Held = default;
        }

        ShowAnew(Stale.Arts);
        return true;
    }

    internal override void Clear() => HandbookLevel = 1;

    /// <summary>
    /// Takes over what the server tells about some seats. What the hero has eaten for a practice is known only here, so that is kept.
    /// </summary>
    private void RefreshList(IEnumerable<LGInfo> practices, bool isfast)
    {
        foreach (var practice in practices)
            if (SeatAt(practice.Location) is { } seat)
                seat.Held = new(
                    practice.SkillId, practice.Hours, seat.Held.Art == practice.SkillId ? seat.Held.FoodPercent : 0,
                    Game.GetDateTime(practice.StartTime - (isfast ? Hurried : 0)));
    }

    private PracticeSeat? SeatAt(int location) => All.FirstOrDefault(seat => seat.Location == location);

    private void Grow(LGChangeAttrRet change)
    {
        if (Game.listSkill.TryGetValue(KeyOf(change.Id), out var art))
            (art.Level, art.Exp) = (change.NowLevel, change.Exp);
        Hero.Attributes.Apply(change.Attr);
        ShowAnew(Stale.Title);
    }
}
