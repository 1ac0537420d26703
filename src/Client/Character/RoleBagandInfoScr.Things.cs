using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Bag;

namespace Mofeng.Client.Character;

/// <summary>All other things in the bag: the hero uses them, or makes one thing of several.</summary>
public sealed partial class RoleBagandInfoScr
{
    [Part("Choosenum")] private readonly HowMany _howMany = null!;

    [field: Part("itemPre")]
    public ThingCard itemPre { get; } = null!;

    /// <summary>What the item is used for, as the request tells the server.</summary>
    private enum UseField
    {
        Plain,
        Manual,
        Combine,
    }

    public void bagitemOnclick(long index)
    {
        if (Game.GetBagData($"{index}") is not { } thing || Tables.GetDataItem($"{thing.Id}") is not { } row)
            return;
        HideCards();
        _card = () => bagitemOnclick(index);
        itemPre.Show(thing, row);
        OfferNext(thing);
        // A manual is read only once, so the player is not asked for a number.
        var isOne = thing.NumBag < 2;
        itemPre.Use.SetClick(isOne || EffectOf(row).Int(0) == ItemEffects.Manual ? () => UseItem(index, 1) : () => ChooseMany(index, "使用", UseItem));
        itemPre.Combine.SetClick(() => hechengItem(index));
        itemPre.Sell.SetClick(isOne ? () => ThrowItem(index, 1) : () => ChooseMany(index, "出售", ThrowItem, isForGood: true));
    }

    /// <summary>If the thing cannot work now, the player is told why, and the card stays open.</summary>
    public void UseItem(long index, int num)
    {
        if (Game.GetBagData($"{index}") is not { } thing || Tables.GetDataItem($"{thing.Id}") is not { } row)
        {
            HideCards();
            return;
        }

        var effect = EffectOf(row);
        switch (effect.Int(0))
        {
            case ItemEffects.Manual when Game.GetSkill(effect[1]) is { Level: not 0 }:
                Game.Tips.Show("此武功已学会！");
                return;
            case (int)BpAttributeName.Zhenqizhi when User.Attributes.Of(BpAttributeName.Zhenqizhi) >= User.Attributes.Of(BpAttributeName.Zhengqi):
                Game.Tips.Show("真气已满！");
                return;
            case ItemEffects.Pack when !Game.Bag.HasFree(RewardBag.CertainEntries(Tables.GetDataItemBag(effect[1]), Tables)):
                return;
        }

        Game.Consumables.UseUnlessWasted(thing.Id, num, () => Use(thing, num, effect.Int(0) == ItemEffects.Manual ? UseField.Manual : UseField.Plain, itemPre.Use));
    }

    private void hechengItem(long index)
    {
        if (Game.GetBagData($"{index}") is { } thing && Tables.GetDataItem($"{thing.Id}") is { } row)
        {
            var needed = row.GetInt(DataItem.DataHeader.usenum);
            if (thing.NumBag < needed)
                Game.Tips.Show("数量不足！");
            else
                Use(thing, needed, UseField.Combine, itemPre.Combine);
        }

        HideCards();
    }

    private void Use(BpBagData thing, int num, UseField field, Button by)
    {
        var some = new ConsumeAndGetItem { Field = (int)field, Item = new RewardItem { Id = thing.Id, NumBag = num } };
        Link.Ask(this, new C2GS { ConsumeAndGetItem = some }, by: by);
        HideCards();
    }

    private void ChooseMany(long index, string action, Action<long, int> then, bool isForGood = false)
    {
        HideCards();
        if (Game.GetBagData($"{index}") is { } thing)
            _howMany.Ask(thing, action, num => then(index, num), isForGood);
    }

    /// <summary>What the item does, and with which art, bag or amount.</summary>
    private static Entry EffectOf(DataItem row) => ListCell.Single(row.GetData(DataItem.DataHeader.EFFECT));
}
