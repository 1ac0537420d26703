/*
 * Fills a row with one letter: its text, its money, its first few things and the time left to
 * claim it. The caller passes the goods and the claimed state, and binds the actions itself
 * through More and Claim. Once a letter is claimed, the claim button and the time give way to the
 * claimed mark.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>A letter with its text, the things in it, and the time for which it is kept.</summary>
public sealed class LetterRow : GamePart
{
    private const int ThingsShown = 5;

    private static readonly TimeSpan Kept = TimeSpan.FromDays(30);

    [Part("text")] private readonly Text _text = null!;
    [Part("time")] private readonly Text _time = null!;
    [Part("money")] private readonly Text _money = null!;
    [Part("things")] private readonly Rows _things = null!;
    [Part("more")] private readonly Button _more = null!;
    [Part("claim")] private readonly Button _claim = null!;
    [Part("claimed")] private readonly Element _claimed = null!;

    public Button More => _more;

    public Button Claim => _claim;

    public void Show(RewardMail letter, BpItemBag goods, bool isClaimed)
    {
        _text.Value = letter.Content;
        _time.Value = GetTime(Game.GetDateTime(letter.DateTime));
        _money.Value = Tell(goods);
        _things.Show(goods.Item.Take(ThingsShown), static (Thing cell, BpItem item) =>
        {
            cell.Show(item.Id);
            cell.Count = $"{item.NumBag}";
        });
        // Five things fit without the button; a sixth makes it appear.
        _more.Element.Active = goods.Item.Count > ThingsShown;
        _claim.Element.Active = !isClaimed;
        _claimed.Active = isClaimed;
        _time.Element.Active = !isClaimed;
    }

    /// <summary>The time that is left, in its largest unit.</summary>
    public static string GetTime(DateTime sent)
    {
        // A letter sent on 1 June at 12:00 ends on 1 July at 12:00. On 30 June at 13:00 that
        // leaves 23 hours, so Days is 0 and the text says 23小时.
        var left = sent + Kept - Game.GetDateTime(Game.Gametime);
        // The largest unit must be tested first, since Hours and Minutes hold only the remainder:
        // 2 days and 5 hours reads as 2天, rounded down.
        return "剩余领取时间：" + left switch
        {
            { Days: >= 1 } => $"{left.Days}天",
            { Hours: >= 1 } => $"{left.Hours}小时",
            { Minutes: >= 1 } => $"{left.Minutes}分钟",
            _ => $"{left.Seconds}秒",
        };
    }

    private static string Tell(BpItemBag goods)
    {
        (string Name, int Amount)[] purse =
        [
            ("元宝", goods.Gold), ("铜币", goods.Coin), ("历练值", goods.Lilian), ("贡献", goods.Gongxian), ("声望值", goods.Shengwang),
        ];
        // Amounts below 1 are left out, so 20 gold and no coins give only 元宝X20 with two spaces
        // behind it to part it from the next.
        return string.Concat(purse.Where(static money => money.Amount >= 1).Select(static money => $"{money.Name}X{money.Amount}  "));
    }
}
