using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Contests;

/// <summary>The hero can go up to his best floor without a fight, and down again to begin anew.</summary>
public sealed partial class Tower
{
    [Part("Btnlist")] private readonly Element _panel = null!;
    [Part("Btnlist/resert")] private readonly Text _left = null!;
    [Part("Btnlist/1")] private readonly Button _run = null!;
    [Part("Btnlist/2")] private readonly Button _restart = null!;
    [Part("Btnlist/Add")] private readonly Button _buy = null!;

    private void ShowRestarts()
    {
        var info = Game.TowerClimb.Standing;
        var left = info.TowerResetCount < 1 ? $"<color=red>{info.TowerResetCount}</color>" : $"{info.TowerResetCount}";
        _left.Value = $"剩余次数:{left}/{info.TowerResetCountMax}";
        _restart.Interactable = info.TowerResetCount > 0;
    }

    private void OnyKeyClimbTower() => Link.Ask(this, new C2GS { SweepTower = new() }, by: _run);

    private void ResertTower()
    {
        if (Game.TowerClimb.Floor == 0)
            Game.Tips.Show("你就在塔底，不用重置。");
        else
            Game.Ask("是否重置爬塔层数？\n扫荡能一口气回到原来那层，铜币和勇气再领一次。", "确认", "取消", () =>
            {
                // The server does not answer this request. Whether it was granted is seen in the next list.
                Link.Send(new C2GS { ResetClimbTower = new() });
                AskForList(new Restart(Game.TowerClimb.Standing.TowerResetCount));
            });
    }

    private static void TellRestart()
    {
        if (Link.About<Restart>() is { } restart)
            Game.Tips.Show(Game.TowerClimb.Standing.TowerResetCount < restart.Left ? "重置成功！" : "没能重置，请稍后再试！");
    }

    private void AddResertCount() => Game.AskToPay(
        () => GoldPrices.Next(Tables.data_BuyTower, DataBuyTower.DataHeader.price, Game.TowerClimb.Standing.TodayBuyCount),
        price => $"是否花费{price}元宝购买一次重置次数？当天已购买{Game.TowerClimb.Standing.TodayBuyCount}次购买上限{Tables.data_BuyTower.Count}次",
        "已经达到当日上限！",
        () => Link.Ask(this, new C2GS { BuyResetCount = new() }, by: _buy));

    /// <summary>
    /// The server does not answer when the player begins the tower anew. So the game then asks for the tower's list: if that has fewer
    /// restarts left than before, it has worked.
    /// </summary>
    /// <param name="Left">The restarts that were left before.</param>
    private sealed record Restart(int Left);
}
