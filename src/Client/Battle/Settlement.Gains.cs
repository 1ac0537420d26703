using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Battle;

/// <summary>What a won fight has brought. The game books the server's answers without this page, and they may come before it opens.</summary>
public sealed partial class Settlement : IMessageObserver
{
    private const int Slots = 4;

    [Part("win/Right/top/Coin")] private readonly Element transfotm_coin = null!;
    [Part("win/Right/top/Coin/Text_coin")] private readonly Text _coin = null!;
    [Part("win/Right/top/Lilian")] private readonly Element transfotm_lilian = null!;
    [Part("win/Right/top/Lilian/Text_lilian")] private readonly Text _currency = null!;
    [Part("win/Right/top/Lilian/Image_lilian")] private readonly Image _currencyIcon = null!;
    [Part("win/Right/top/Image_non")] private readonly Element transform_non_top = null!;
    [Part("win/Right/bottom")] private readonly Element _items = null!;
    [Part("win/Right/bottom/Image_non")] private readonly Element transform_non_bottom = null!;

    private bool _isFilled;

    /// <summary>Masters pay no money, and give things only after the first victory. So the page always shows some words of the master.</summary>
    private void ShowMaster(bool gives)
    {
        if (Game.Outcome?.Fight is not { Kind: FightKind.Master, Person: { } master })
            return;
        var (name, line) = (master.GetData(DataNPC.DataHeader.NAME), master.GetData(DataNPC.DataHeader.TEXT2));
        var greeting = $"{name}收了手，让开半步。";
        transform_non_top.Get<Text>().Value = gives ? $"{greeting}\n{line}" : greeting; // the things that he gives lie below it
        transform_non_bottom.Get<Text>().Value = line;
    }

    /// <summary>Some opponents leave nothing. Then the page tells who they were.</summary>
    private void RememberOpponent()
    {
        if (Game.Outcome?.Fight is not { Kind: FightKind.Duel, Person: { } opponent } || opponent.GetData(DataNPC.DataHeader.DESC) is not { Length: > 0 } line)
            return;
        transform_non_top.Active = false;
        transform_non_bottom.Get<Text>().Value = line;
    }

    /// <summary>After a fight in the tower the page shows the sentence that the guard of this floor never got to say.</summary>
    private void HearTheDead()
    {
        if (Game.Outcome?.Fight is not { Kind: FightKind.Tower, Person: { } keeper })
            return;
        var id = keeper.GetData(DataNPC.DataHeader.SERIAL);
        if (Tables.data_tower.Values.FirstOrDefault(floor => floor.GetData(DataTower.DataHeader.NPC) == id) is not { } floor)
            return;
        transform_non_bottom.Active = true;
        transform_non_bottom.Get<Text>().Value = floor.GetData(DataTower.DataHeader.DESC);
    }

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.GetRewardInfoRetFieldNumber when message.GetRewardInfoRet.Field == (int)StGame.AddItemType.battle:
                if (Game.IsOfThisFight)
                    ShowLoot(message.GetRewardInfoRet.Reward ?? new()); // empty when the server has refused
                return true;
            case GS2C.GetRewardInfoRetFieldNumber:
                Log.Info("战斗界面收到了非战斗的奖励");
                return false;
            case GS2C.ScoreFightRankRetFieldNumber when message.ScoreFightRankRet.Result == ResultType.Success:
                ShowGains(message.ScoreFightRankRet.Reward);
                return false;
            case GS2C.ClimbingTowerRetFieldNumber when message.ClimbingTowerRet.Result == ResultType.Success:
                ShowGains(message.ClimbingTowerRet.Reward);
                return false;
            default:
                return false;
        }
    }

    internal void FillPage(BpItemBag itemBag)
    {
        Show(transfotm_coin, _coin, itemBag.Coin);
        var (amount, icon) = itemBag.Jingji != 0 ? (itemBag.Jingji, "jingji") : itemBag.Yongqi != 0 ? (itemBag.Yongqi, "yongqi") : (itemBag.Lilian, "lilian");
        Show(transfotm_lilian, _currency, amount);
        _currencyIcon.Picture = Assets.Pages.Picture(icon);
        transform_non_top.Active = itemBag.Coin == 0 && amount == 0;

        if (itemBag.Item.Count > Slots)
            Log.Error("ERROR");
        transform_non_bottom.Active = itemBag.Item.Count == 0 && itemBag.Coin == 0;
        ShowMaster(gives: itemBag.Item.Count > 0);
        if (transform_non_top.Active && transform_non_bottom.Active)
            RememberOpponent();
        if (itemBag.Item.Count == 0)
            HearTheDead();
        for (var i = 0; i < Slots; i++)
            ShowItem(_items.Child(i), i < itemBag.Item.Count ? itemBag.Item[i] : null);
    }

    /// <summary>
    /// After a lost link the loot is asked for a second time. If the server has given it already, this answer is empty, and the page
    /// says that the goods are in the bag.
    /// </summary>
    private void ShowLoot(RewardBundle loot)
    {
        if (_isFilled || !Link.IsRepeat || loot.CalculateSize() > 0)
        {
            ShowGains(loot);
            return;
        }

        _isFilled = transform_non_bottom.Active = true;
        transform_non_bottom.Get<Text>().Value = "该得的，已经在包里了。";
    }

    /// <summary>Only the first answer fills the page: it is the one for this fight.</summary>
    private void ShowGains(RewardBundle? reward)
    {
        if (_isFilled || reward is null)
            return;
        _isFilled = true;
        FillPage(new BpItemBag
        {
            Coin = reward.Coin,
            Lilian = reward.Lilianzhi,
            Yongqi = reward.Yongqi,
            Jingji = reward.Jingji,
            Item = { reward.Item.Select(item => new BpItem { Id = item.Id, NumBag = item.NumBag }) },
        });
    }

    private static void Show(Element slot, Text text, int amount)
    {
        slot.Active = amount != 0;
        text.Value = $"+{amount}";
    }

    private static void ShowItem(Element slot, BpItem? item)
    {
        slot.Active = item is not null && (Tables.data_item.ContainsKey(KeyOf(item.Id)) || Tables.data_equipment.ContainsKey(KeyOf(item.Id)));
        if (slot.Active)
            slot.Get<Thing>().Show(item!.Id, item.NumBag);
    }
}
