using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Msg.Bag;

namespace Mofeng.Client.Character;

/// <summary>What the hero gives away: for money, or for what it is made of.</summary>
public sealed partial class RoleBagandInfoScr
{
    [Part("fenjie")] private readonly Dismantling _dismantling = null!;

    /// <summary>Asks before a single thing is sold. Of several the player has just chosen a number, which was question enough.</summary>
    private void ThrowItem(long index, int num)
    {
        if (Game.GetBagData($"{index}") is not { } thing)
            return;
        if (thing.Type == BpItemType.Equipment)
            Ask("是否出售物品？", () => Sell(new RewardItem { Onlyid = index, NumBag = 1 }, itematt.Sell));
        else if (thing.NumBag == 1)
            Ask("是否出售物品？", () => Sell(new RewardItem { Id = thing.Id, NumBag = 1 }, itemPre.Sell));
        else
            Sell(new RewardItem { Id = thing.Id, NumBag = num }, itemPre.Sell);
    }

    private void Fenjieone(long index)
    {
        if (Game.GetBagData($"{index}") is not { } piece || Tables.GetDataEquipment($"{piece.Id}") is not { } row)
            return;
        Ask("是否分解物品？" + (piece.StrengthenCount > 0 ? "\n强化过的次数都不会留下。" : ""), () =>
        {
            if (Tables.GetDataItemBag(row.GetData(DataEquipment.DataHeader.fenjie)) is not null)
                TakeApart(new DecomposeEquipment { OnlyId = index }, itematt.TakeApart);
        });
    }

    private void OnekeyToFenjie()
    {
        if (_dismantling.Pieces == 0)
        {
            Game.ShowTips("没有可分解的装备！");
            return;
        }

        Game.Ask("是否分解所有选择的物品？" + (_dismantling.HasStrengthened ? "\n有强化过的，次数都不会留下。" : ""), "确认", "取消", () =>
        {
            TakeApart(new DecomposeEquipment { Quality = { _dismantling.Chosen } }, _takeApart);
            _dismantling.Element.Active = false;
        });
    }

    private void Sell(RewardItem thing, Button by) => Link.Ask(this, new C2GS { SellItem = new sellItem { Item = { thing } } }, by: by);

    private void TakeApart(DecomposeEquipment what, Button by) => Link.Ask(this, new C2GS { DecomposeEquipment = what }, by: by);

    private void Ask(string question, Action yes) => Game.Ask(question, "确认", "取消", () =>
    {
        HideCards();
        yes();
    }, HideCards);
}
