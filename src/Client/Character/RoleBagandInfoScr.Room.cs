/*
 * Both actions end in a request to the server; enlarging first asks the player, and only his yes
 * leads to the check that he can pay.
 */
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Character;

/// <summary>Sorts the bag and makes it larger.</summary>
public sealed partial class RoleBagandInfoScr
{
    private void Zhenglibag() => Link.Ask(this, new C2GS { ArrangeBag = new() }, by: _arrange);

    private void ExpendBagOnclick()
    {
        if (Game.Bag.NextExpansion is not { } step)
        {
            Game.Tips.Show("已扩充到上限！");
            return;
        }

        var price = Tables.GetDataItemBag(step.GetData(DataBagExpand.DataHeader.cost)) is { } bag ? PriceOf(bag) : "";
        Game.Ask($"{price}来扩充{step.GetInt(DataBagExpand.DataHeader.ex)}格", "确认", "取消", YesExpendBagOnclick);
    }

    private void YesExpendBagOnclick()
    {
        // Looks the step up anew, as the bag may have changed while the question was open.
        if (Game.Bag.NextExpansion is { } step && Game.Spending.CanPay(step.GetData(DataBagExpand.DataHeader.cost)))
            Link.Ask(this, new C2GS { AddBagColume = new() }, by: _enlarge);
        else
            Game.Tips.Show("资源不足！");
    }

    private static string PriceOf(DataItemBag bag)
    {
        int coin = bag.GetInt(DataItemBag.DataHeader.COIN), gold = bag.GetInt(DataItemBag.DataHeader.GOLD);
        // Coin goes first: if both amounts are above zero, only coin is named.
        return coin > 0 ? Text("铜币", coin, User.Coin) : gold > 0 ? Text("元宝", gold, User.Gold) : "";

        // Red means too little: at price 100, holding 99 is red and holding 100 is not.
        static string Text(string money, int price, int held) =>
            "是否花费" + (held < price ? $"<color=red>{money}X{price}</color>" : $"{money}X{price}");
    }
}
