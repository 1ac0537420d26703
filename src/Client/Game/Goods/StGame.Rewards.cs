using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Reward;

namespace Mofeng.Client.Game;

/// <summary>Shows the player what rewards may hold, and puts into the hero's data what the server has given.</summary>
public sealed partial class StGame
{
    /// <summary>The server has told of new letters.</summary>
    public void ExpectMail(int count)
    {
        RewardCount += count;
        Action_RefreshRewardBtn?.Invoke();
        AskForLetters(); // the red point depends on the goods of each letter: it only shows if they fit into the bag
    }

    /// <summary>An example of what a reward may hold, for the player to see. The server decides what he really gets.</summary>
    public BpItemBag GiveRewards(DataItemBag itembag)
    {
        var rolled = RewardBag.Roll(itembag, bp_user.Attributes.Of(BpAttributeName.Luc), Tables, ro);
        RefreshMoney();
        return rolled;
    }

    /// <summary>How many entries a reward is sure to bring. Used to check the bag's room before a task is handed in.</summary>
    public int GetRewardNum(DataItemBag? itembag) => RewardBag.CertainEntries(itembag, Tables);

    /// <summary>Some rewards make the hero a member of a school, if he is in none.</summary>
    public bool GiveRewardsinSchool(DataItemBag itembag)
    {
        if (bp_user.Menpai != 0 || RewardBag.School(itembag) is not { } school)
            return true;
        if (!bp_user.Chushimenpai.Contains(school.Id))
            ShowTips($"恭喜加入{Getmenpai(school.Id)}!");
        bp_user.Menpai = school.Id;
        return true;
    }

    public string Getmenpai(int menpai) => Tables.GetDataSchool(KeyOf(menpai))?.GetData(DataSchool.DataHeader.NAME) ?? "江湖";

    /// <summary>Books what the server has given, and tells the player of each kind of money and each item.</summary>
    public void GetRewardItem(RewardBundle reward)
    {
        Purse.Earn(bp_user, reward);
        TellMoney(reward);
        Receive(reward.Item, isTold: true);
        RefreshMoney();
    }

    /// <summary>Books what the server has given. Only the money is told: the items are shown in a window.</summary>
    public void GiveRewardsByreward(RewardBundle reward)
    {
        TellMoney(reward);
        TakeReward(reward);
    }

    public void RefreshMoney() => ShowAnew(Stale.Money);

    /// <summary>Shows the picture of an activity. These pictures are loaded when the first one is needed.</summary>
    public void GetActiveImage(string name, Action<Sprite> show)
    {
        const StResource.ResoureType Kind = StResource.ResoureType.active;
        if (Assets.list_ab[Kind].Count == 0)
            Assets.LoadAssetBundle(Kind);
        if (Assets.list_ab[Kind].Select(archive => archive.Sprite(name)).FirstOrDefault(picture => picture is not null) is { } found)
            show(found);
        else
            Log.Info("Not Find ItemIcon " + name);
    }

    private void TellMoney(RewardBundle goods)
    {
        Tell("铜币", goods.Coin);
        Tell("元宝", goods.Gold);
        Tell("历练值", goods.Lilianzhi);
        Tell("声望", goods.Shengwang);
        Tell("贡献", goods.Gongxian);
        Tell("勇气", goods.Yongqi);

        void Tell(string currency, int amount)
        {
            if (amount > 0)
                Gains.Tell(currency, amount, isMoney: true);
        }
    }

    private void TakeReward(RewardBundle reward)
    {
        Purse.Earn(bp_user, reward);
        Receive(reward.Item, isTold: false);
        RefreshMoney();
    }

    /// <returns>Whether there was room for all of them.</returns>
    internal bool Receive(IEnumerable<RewardItem> items, bool isTold)
    {
        var areHere = true;
        foreach (var item in items)
        {
            var isHere = Bag.Add(new BpBagData
            {
                Id = item.Id,
                Onlyid = item.Onlyid,
                NumBag = item.NumBag,
                Randomatt = { item.Randomatt },
                Isnew = item.Isnew,
                StrengthenCount = item.StrengthenCount,
                StrengthenAttr = { item.StrengthenAttr },
                GridIndex = item.GridIndex,
            });
            areHere &= isHere;
            if (isTold && isHere)
                Gains.Tell(Catalogue.Name(item.Id, Tables) ?? "", item.NumBag);
        }

        return areHere;
    }
}
