using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Attr;
using Msg.Bag;

namespace Mofeng.Client.Game;

/// <summary>Things that the hero uses up: pills, manuals, and packs with other things in them.</summary>
public sealed class Consumables : Room
{
    /// <summary>Whether the bag holds a manual from which the hero can still learn.</summary>
    public bool HasManual => Game.listBagData.Values.Any(thing =>
        IsOfUse(thing) && Tables.GetDataItem(KeyOf(thing.Id))?.GetData(DataItem.DataHeader.TYPE) == "1");

    /// <summary>
    /// Whether this is a manual that the hero has not read. Most come only once in a life, and no teacher knows their arts, so the player is
    /// told before he sells it.
    /// </summary>
    public bool IsUnread(BpBagData thing) => IsOfUse(thing) && EffectOf(thing.Id).Int(0) == ItemEffects.Manual;

    /// <summary>Whether it would do anything now to use this item. A manual is read only once, and true qi that is full takes no pill.</summary>
    public bool IsOfUse(BpBagData thing) =>
        thing.Type == BpItemType.Item && Tables.GetDataItem(KeyOf(thing.Id))?.GetData(DataItem.DataHeader.kind) == "1"
        && EffectOf(thing.Id) is var effect && effect.Int(0) switch
        {
            ItemEffects.Manual => Game.listSkill.GetValueOrDefault(effect[1]) is not { Level: > 0 },
            (int)BpAttributeName.Zhenqizhi => Hero.Attributes.Of(BpAttributeName.Zhenqizhi) < Hero.Attributes.Of(BpAttributeName.Zhengqi),
            _ => true,
        };

    /// <summary>Uses some items of one kind. If they give more true qi than the hero can hold, the player is asked first.</summary>
    public void UseUnlessWasted(int item, int count, Action use)
    {
        var effect = EffectOf(item);
        var lost = effect.Int(0) == (int)BpAttributeName.Zhenqizhi ? ItemGain.Overflow(effect.Float(1), count, Hero.Attributes, Tables) : 0;
        if (lost > 0)
            Game.Ask($"真气装不下这么多，会白白流掉{lost}点。还是现在服用？", "确认", "取消", use);
        else
            use();
    }

    /// <summary>The hero has used something: a pill for good, a manual, or a pack.</summary>
    public bool Apply(ConsumeAndGetItemRet use)
    {
        if (!IsGranted(use.Result, use.Reason))
            return false;
        if (use.ItemEffectType < ItemEffects.Manual)
            Game.Gain(use.Attr);
        else if (use.ItemEffectType == ItemEffects.Manual && use.LearnSkill is { IsSuccess: true } lesson)
            Learn(lesson);
        else if (use.ItemEffectType == ItemEffects.Pack)
            Game.Income.Take(use.GetItem, Told.All);

        Game.Bag.Remove(KeyOf(use.ConsumeItem.Id), use.ConsumeItem.NumBag);
        ShowAnew(Stale.Title);
        return true;
    }

    /// <summary>The hero has taken a pill. The game works out by itself what it gives.</summary>
    public bool Apply(UseItemChangeAttrRet use)
    {
        if (!IsGranted(use.Result, use.Reason))
            return false;
        if (Game.Bag.Find(use.ItemId) is { } pill)
            Take(pill, use.Num);
        Game.Bag.Remove(KeyOf(use.ItemId), use.Num);
        return true;
    }

    /// <summary>Adds to the hero's attributes what he gains by taking some pills of one kind.</summary>
    internal void Take(BpBagData pill, int count)
    {
        if (EffectOf(pill.Id) is { Count: >= 2 } effect && ItemEffects.IsAttribute(effect.Int(0)))
        {
            var gains = ItemGain.Of((BpAttributeName)effect.Int(0), effect.Float(1), count, Hero.Attributes, Tables);
            Hero.Attributes.Apply(gains);
            Game.Gains.TellAttributes(gains.Take(1).Select(static gain => (gain.Field, gain.Value)));
        }

        ShowAnew(Stale.Title);
    }

    private static void Learn(LearnSkill lesson)
    {
        if (Game.listSkill.TryGetValue(KeyOf(lesson.Id), out var skill) && skill.Level == 0)
        {
            skill.Level = lesson.NowLevel;
            skill.Exp = 0;
            Tell($"<color=#00ff00ff>习得技能：{Tables.GetDataSkill(KeyOf(lesson.Id))?.GetData(DataSkill.DataHeader.NAME)} </color>");
        }

        Game.Gain(lesson.Attr);
        Game.Loadouts.TellWhereItFights(KeyOf(lesson.Id));
    }

    private static Entry EffectOf(int item) => ListCell.Single(Tables.GetDataItem(KeyOf(item))?.GetData(DataItem.DataHeader.EFFECT) ?? "");
}
