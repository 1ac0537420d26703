/*
 * Leads one art through a breakthrough, with the server deciding each result. OnClickTupo checks
 * the art and asks for its weakness and failure bonus; Read takes the answer, and fillTupoPage
 * opens the page with either the chances or a countdown. An attempt, a cure and the end of the
 * countdown all finish with the same question, so the page is refilled from the server's numbers
 * and not from its own guess. The field _art ties this together: requests carry it, and answers
 * about another art are dropped.
 */
using System.Collections;
using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Arts;

/// <summary>
/// The page on which an art breaks through to its next stage: the chance with its parts, the price, and after a failure the time until the
/// hero can try again.
/// </summary>
public sealed class BreakthroughPage : GamePart, IMessageObserver
{
    /// <summary>
    /// How many levels the cap is shown to rise by with one stage: at a cap of 20, the card for
    /// afterwards reads 20/30.
    /// </summary>
    private const int StageLevels = 10;

    [Part("panel/Title/return")] private readonly Button _back = null!;
    [Part("panel/last")] private readonly ArtStep _last = null!;
    [Part("panel/now")] private readonly ArtStep _now = null!;
    [Part("panel/seal")] private readonly Element _seal = null!;
    [Part("panel/success")] private readonly Element _chances = null!;
    [Part("panel/success/1")] private readonly Text _baseChance = null!;
    [Part("panel/success/2")] private readonly Text _failureBonus = null!;
    [Part("panel/success/3")] private readonly Text _pillBonus = null!;
    [Part("panel/success/successtitle")] private readonly Text _chance = null!;
    [Part("panel/success/hint")] private readonly Text _hint = null!;
    [Part("panel/needlist")] private readonly Price _price = null!;
    [Part("panel/luckey")] private readonly TakenPill _pill = null!;
    [Part("panel/enter")] private readonly Button _enter = null!;
    [Part("panel/failed")] private readonly Text _failed = null!;
    [Part("panel/Addspeed")] private readonly Button _cure = null!;
    [Part("choose")] private readonly PillChoice _choice = null!;

    /// <summary>
    /// The art on the page, or 0 when closed; the seconds of weakness left; and the failure bonus
    /// in percentage points.
    /// </summary>
    private int _art, shengyutime, _bonus;
    private Routine? WeakTimeIee;

    private BpSkill Skill => Game.GetSkill($"{_art}") ?? new BpSkill { Serial = _art };

    /// <summary>
    /// Assumes that the table has the art: OnClickTupo turns away an art without a row before it
    /// sets _art.
    /// </summary>
    private DataSkill Row => Tables.GetDataSkill($"{_art}")!;

    /// <summary>Asks the server about earlier failures. The page opens when it answers.</summary>
    /// <returns>False when this art cannot break through; the player has been told why.</returns>
    public bool OnClickTupo(BpSkill skill)
    {
        if (Tables.GetDataSkill($"{skill.Serial}") is not { } row)
            return false;
        // This is the level cap of the last stage. The next check also stops an art that has
        // reached that stage but can still gain levels.
        if (skill.Level >= Game.LevelToMaxLevel(row.GetInt(DataSkill.DataHeader.MAXTUPO)))
        {
            Game.Tips.Show("技能已经达到最大等级！");
            return false;
        }

        if (IsAtLastStage(skill))
        {
            Game.Tips.Show("此武学已无可突破！");
            return false;
        }

        // Must be set before the question goes out, because the request is tagged with it and Read
        // compares the tag.
        _art = skill.Serial;
        GetSkillTupoData();
        return true;
    }

    public void CloseTupoPage()
    {
        // With 0 here, an answer still under way for the former art no longer matches in Read and
        // cannot open the page again.
        _art = 0;
        _pill.Put(0);
        Element.Active = _seal.Active = false;
    }

    public bool Read(GS2C message)
    {
        if (message.Field == GS2C.ServerDateFieldNumber && Element.Active)
            GetSkillTupoData(); // after a lost link the server may have carried out the attempt; while the computer slept, a weakness may have passed
        // If the player looks at another art by now, the answer is not shown.
        if (!Link.IsFor(this) || Link.About<int>() != _art)
            return false;
        switch (message.Field)
        {
            case GS2C.SkillTupoWeekRetFieldNumber when message.SkillTupoWeekRet.Result == ResultType.Success:
                fillTupoPage(message.SkillTupoWeekRet.WeekRestTime, message.SkillTupoWeekRet.FailedCountRate);
                return true;
            case GS2C.SkillTuPoRetFieldNumber when message.SkillTuPoRet.Result == ResultType.Success:
                _seal.Active = message.SkillTuPoRet.IsSuccess;
                // After a failure the choice is kept, and fillTupoPage drops it if the bag has no
                // such pill left.
                if (message.SkillTuPoRet.IsSuccess)
                    _pill.Put(0);
                GetSkillTupoData();
                return true;
            case GS2C.RestoreSkillTupoWeekRetFieldNumber when message.RestoreSkillTupoWeekRet.Result == ResultType.Success:
                GetSkillTupoData();
                return true;
            default:
                // The answer was meant for this page, so it counts as handled even if the server
                // refused; the page stays as it was.
                return true;
        }
    }

    protected override void Wake()
    {
        _back.SetClick(CloseTupoPage);
        _enter.SetClick(TupoEnter);
        _cure.SetClick(AddspeedOnclick);
        _pill.SetOffer(() => _choice.Open("丹药", Pills(), _pill.Take));
        _pill.Changed += ShowChance;
    }

    /// <summary>
    /// An art without a table row has a maximum of 0, so it counts as finished and is turned away.
    /// </summary>
    private static bool IsAtLastStage(BpSkill skill) =>
        skill.Tupo >= (Tables.GetDataSkill($"{skill.Serial}")?.GetInt(DataSkill.DataHeader.MAXTUPO) ?? 0);

    private void GetSkillTupoData() => Link.Ask(this, new C2GS { SkillTupoWeek = new() { SkillId = _art } }, about: _art);

    private void fillTupoPage(int weaktime, int failedtime)
    {
        // Reached after the breakthrough into the last stage: there is no further stage to show,
        // so the page closes.
        if (IsAtLastStage(Skill))
        {
            CloseTupoPage();
            return;
        }

        (shengyutime, _bonus) = (weaktime, failedtime);
        Element.Active = true;
        var cap = Game.LevelToMaxLevel(Skill.Tupo);
        _last.Show(Row, $"{Skill.Level}/{cap}");
        _now.Show(Row, $"{Skill.Level}/{cap + StageLevels}");
        _price.Show(Game.GetTupoCostid(Skill));
        _pill.Put(Game.Bag.Count(_pill.Chosen) > 0 ? _pill.Chosen : 0);
        ShowChance();

        var isWeak = weaktime > 0;
        _chances.Active = _enter.Element.Active = !isWeak;
        _failed.Element.Active = _cure.Element.Active = isWeak;
        // The old countdown must end first. Two running at once would both lower shengyutime, and
        // the time would pass twice as fast.
        WeakTimeIee?.Stop();
        if (isWeak)
            WeakTimeIee = StartRoutine(SetWeakTime());
    }

    private void ShowChance()
    {
        var basis = Breakthrough.BaseChance(Row, Skill.Tupo, Game.GetUser().Attributes.Of(BpAttributeName.Com), Tables);
        var pill = Breakthrough.PillBonus(_pill.Chosen, Skill.Tupo, Tables) ?? 0;
        // What one failure adds, used only to turn the bonus back into a count: a bonus of 15 with
        // 5 for each failure shows 3. Without a row it is 0, and the test below avoids dividing by
        // it.
        var each = Tables.GetDataSkillTupo($"{Skill.Tupo}")?.GetInt(DataSkillTupo.DataHeader.failadd) ?? 0;
        _baseChance.Value = $"初始几率：{Percent(basis)}";
        _failureBonus.Value = $"失败加成：{Percent(_bonus)}(共{(each > 0 ? _bonus / each : 0)}次)";
        _pillBonus.Value = _pill.Chosen == 0 ? "丹药加成：0%" : $"丹药加成：{Percent(pill)}";
        // The sum is not capped: 60 + 30 + 20 is shown as 110.0%.
        _chance.Value = $"成功率：{Percent(basis + _bonus + pill)}";
        var cap = Game.LevelToMaxLevel(Skill.Tupo);
        // The first case that fits wins, so the order matters: level, then materials, then
        // certainty without the pill, and only then certainty with it. With 80 + 20 and a pill
        // chosen, the player hears that he can save the pill.
        var hint = Skill.Level < cap ? $"练到{cap}级，才能突破。"
            : Shortage.Of(Game.GetTupoCostid(Skill)) is { } shortage ? shortage
            : basis + _bonus >= 100 && _pill.Chosen != 0 ? "不服丹药也必能突破，这颗可以省下。"
            : basis + _bonus + pill >= 100 ? "把握十足，必能突破。"
            : $"没成，材料{(_pill.Chosen == 0 ? "" : "和丹药")}也不退。武学会虚弱一阵，但下次的把握更大。";
        // Below the cap the promise is for reaching it, otherwise for the end of the next stage:
        // with a cap of 20, level 15 is compared with 20, and level 20 with 30.
        _hint.Value = hint + (Skill.Level < cap ? Promise(cap, "那时") : Promise(cap + StageLevels, $"到{cap + StageLevels}级，"));
    }

    /// <summary>What the blow will do at the end of a stage: a breakthrough itself changes nothing yet that could be felt.</summary>
    private string Promise(int level, string when)
    {
        var (now, then) = (Game.Prowess.Of(_art, Skill.Level), Game.Prowess.Of(_art, level));
        return then > now ? $"\n<size=34><color=cinnabar>{when}打{Game.Prowess.Rival}：{now}→{then}</color></size>" : "";
    }

    private void TupoEnter()
    {
        if (Skill.Level < Game.LevelToMaxLevel(Skill.Tupo))
        {
            Game.Tips.Show("当前技能等级不足以突破！");
            return;
        }

        if (!Game.Spending.CanPay(Game.GetTupoCostid(Skill)))
        {
            Game.Tips.Show("技能突破材料不足！");
            return;
        }

        var attempt = new Msg.Skill.SkillTuPo { Id = _art };
        // Item stays unset when no pill is chosen.
        if (_pill.Chosen != 0)
            attempt.Item = new RewardItem { Id = _pill.Chosen, NumBag = 1 };
        Link.Ask(this, new C2GS { SkillTuPo = attempt }, about: _art, by: _enter);
    }

    private void AddspeedOnclick()
    {
        // Kept in a local because _art may change while the question is open. The request itself
        // names no art; the tag alone lets Read drop the answer if the page has moved on.
        var art = _art;
        Game.Ask($"是否花费{GoldPrices.Weakness(shengyutime, Tables)}元宝清除虚弱状态？", "确认", "取消", () =>
            Link.Ask(this, new C2GS { RestoreSkillTupoWeek = new() }, about: art, by: _cure));
    }

    /// <summary>Counts down the time of weakness, and asks the server again when it is over.</summary>
    private IEnumerator SetWeakTime()
    {
        // Counts in the field itself, so the price of a cure is reckoned from the time left when
        // the player asks for it.
        for (; shengyutime > 0; shengyutime--)
        {
            _failed.Value = "突破失败!\n恢复中,剩余时间：" + LargestUnit(TimeSpan.FromSeconds(shengyutime));
            yield return Wait.RealSeconds(1);
        }

        GetSkillTupoData();
    }

    /// <summary>
    /// Evaluated whenever the choice is opened, so the offer follows the art's present stage.
    /// </summary>
    private IEnumerable<int> Pills() =>
        ListCell.Entries(Tables.GetDataSkillTupo($"{Skill.Tupo}")?.GetData(DataSkillTupo.DataHeader.item) ?? "").Select(static entry => entry.Int(0));

    /// <summary>
    /// Smaller units are cut off, not rounded: 7199 seconds show as 1 hour.
    /// </summary>
    private static string LargestUnit(TimeSpan time) =>
        time.Days > 0 ? $"{time.Days}天" : time.Hours > 0 ? $"{time.Hours}小时" : time.Minutes > 0 ? $"{time.Minutes}分钟" : $"{time.Seconds}秒";

    /// <summary>
    /// Takes percentage points, not a fraction: 12.5 becomes 12.5%, with a point in every culture.
    /// </summary>
    private static string Percent(float value) => value.ToString("F1", CultureInfo.InvariantCulture) + "%";
}
