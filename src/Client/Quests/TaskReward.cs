/*
 * Turns a quest's reward text into one list of fill actions, so that money and things, which are
 * drawn by different calls, can share a row.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Quests;

/// <summary>What a task brings, as a row of cells: money first, then things.</summary>
internal static class TaskReward
{
    public static void Show(Rows row, DataQuest? task)
    {
        var reward = PriceBag.Of(task?.GetData(DataQuest.DataHeader.REWARD) ?? "", StResource.GetInstance());
        // Experience already lived through becomes 0 here, and the filter below then drops its
        // cell.
        var experience = task is not null && StGame.GetInstance().PaidTasks.HasLivedThrough(task.GetInt(DataQuest.DataHeader.SERIAL)) ? 0 : reward.Lilian;
        (Money Money, int Amount)[] money =
        [
            (Money.Coin, reward.Coin), (Money.Gold, reward.Gold), (Money.Lilian, experience), (Money.Shengwang, reward.Shengwang),
            (Money.Gongxian, reward.Gongxian),
        ];
        // Only money is filtered: 50 coins, no other money and two items give three cells, coins
        // first.
        var cells = money.Where(static one => one.Amount > 0).Select(one => (Action<Thing>)(cell => cell.Show(one.Money, one.Amount)))
            .Concat(reward.Item.Select(item => (Action<Thing>)(cell => cell.Show(item.Id, item.NumBag))));
        row.Show(cells, static (Thing cell, Action<Thing> fill) => fill(cell));
    }
}
