/*
 * Fills the part of the confirm panel that lists loot and states a condition or price, and decides
 * what its button does. AskForExperience and AskForGoods share the same widgets and the same
 * button, so each also hides what the other may have left visible. An unmet condition leaves the
 * button clickable, but a click then only shows a tip. A paid way sends the goods first;
 * TakePayment calls JinRuByTP when the server reports success.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.World;

/// <summary>What a destination brings, and what the hero needs or pays to go there.</summary>
public sealed partial class MainController
{
    private const string Need = "条件", Cost = "消耗", NotEnough = "物品数量不足";

    [Part("Confirm/diaoluo/list")] private readonly Element _loot = null!;
    [Part("Confirm/xiaohao/xiaohao")] private readonly Text _requirement = null!;
    [Part("Confirm/xiaohao/tips")] private readonly Element _requirementHint = null!;
    [Part("Confirm/xiaohao/Image")] private readonly Element _requirementMark = null!;
    [Part("Confirm/xiaohao/1")] private readonly Price _cost = null!;

    private void ShowLoot(DataNode row)
    {
        var entries = Tables.GetDataItemBag(row.GetData(DataNode.DataHeader.DROPLIST)) is { } bag ? Goods(bag) : [];
        // Unknown items drop out before the cut, so they use up no slot: with 5 slots and 7
        // entries, one unknown, the first 5 of the remaining 6 appear.
        var things = entries.Select(entry => Game.GetItem(entry[0])).OfType<BpItem>().Take(_loot.Children.Count).ToArray();
        transform_comfrim_diaoluo.Active = things.Length > 0;
        // Runs over the slots, not the things, so that slots filled for an earlier destination are
        // hidden again.
        for (var i = 0; i < _loot.Children.Count; i++)
        {
            var slot = _loot.Child(i);
            slot.Active = i < things.Length;
            if (i < things.Length)
                slot.Get<Thing>().Show(things[i].Id);
        }
    }

    private void AskForExperience(Node node)
    {
        var needed = node.dataNode.GetData(DataNode.DataHeader.LIMIT_LILIAN);
        var isMet = node.lianlianCost;
        transform_comfrim_xiaohao.Active = _requirementMark.Active = _requirement.Element.Active = _requirementHint.Active = !isMet;
        _cost.Element.Active = false;
        if (isMet)
        {
            btn_confirm_tanshuo.SetClick(OnClickJinru);
            return;
        }

        _requirement.Value = $"需要历练值达到<color=red>{needed}</color>方可进入(当前历练值:{User.Lilianzhi})";
        btn_confirm_tanshuo.SetClick(() => Game.Tips.Show($"需要历练值达到{needed}方可进入"));
    }

    /// <summary>Shows the price of a way. Without a price that exists in the tables, the way is free.</summary>
    private void AskForGoods(DataMapEvent mapEvent, Func<int> destination)
    {
        // Only the first entry of the group is charged. A missing bag, group or item ends with no
        // thing.
        var cost = Tables.GetDataItemBag(mapEvent.GetData(DataMapEvent.DataHeader.XIAOHAO)) is { } bag ? Goods(bag).FirstOrDefault() : default;
        var thing = cost.Count > 0 ? Game.GetItem(cost[0]) : null;
        transform_comfrim_xiaohao.Active = _cost.Element.Active = thing is not null;
        _requirement.Element.Active = _requirementHint.Active = _requirementMark.Active = false;
        if (thing is null)
        {
            // The destination is worked out at the click, not when the panel is filled.
            btn_confirm_tanshuo.SetClick(() => JinRuByTP(destination()));
            return;
        }

        _cost.Show(thing.Id, cost.Int(1));
        // The label keeps the state of this moment, whereas the click below asks IsEnough again.
        _costLabel.Value = _cost.IsEnough ? Cost : Need;
        btn_confirm_tanshuo.SetClick(() =>
        {
            if (_cost.IsEnough)
                SendXiaohaoCailiao([cost[0], cost[1]], destination());
            else
                Game.Tips.Show(NotEnough);
        });
    }

    /// <summary>
    /// Goes from bag to drop group to entries; callers read the item id at index 0 and the amount
    /// at 1. A missing group gives an empty array, never null.
    /// </summary>
    private static Entry[] Goods(DataItemBag bag) =>
        Tables.GetDataDropGroup(bag.GetData(DataItemBag.DataHeader.DROPITEM)) is { } group
            ? ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM))
            : [];
}
