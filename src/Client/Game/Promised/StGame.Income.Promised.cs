using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

// The game itself uses Income.
public sealed partial class StGame
{
    public void SendItembagToService(List<int> itembagid, bool flag, int additemtype, int taskid = 0, object? about = null) =>
        Income.AskFor(itembagid, (AddItemType)additemtype, taskid, about, flag);

    /// <param name="equipid">The kinds of equipment.</param>
    /// <param name="num">How many pieces of each kind.</param>
    /// <param name="flag">Whether the pieces get random attributes.</param>
    /// <param name="istask">An <see cref="AddItemType"/>.</param>
    public void SendEquipToService(List<BpItem> equipid, List<int> num, bool flag, int istask) =>
        Income.AskForPieces(equipid.Zip(num), (AddItemType)istask, flag);

    public void SenditemToService(List<BpItem> itemid, List<int> num, int istask) => Income.AskForItems(itemid.Zip(num), (AddItemType)istask);

    public string ClientAddItemType(int type) => ((AddItemType)type).Word();

    /// <summary>Shows what a reward may hold, and draws the money on all pages anew.</summary>
    public BpItemBag GiveRewards(DataItemBag itembag)
    {
        RefreshMoney();
        return Income.Sample(itembag);
    }

    /// <summary>How many entries a reward is sure to bring.</summary>
    public int GetRewardNum(DataItemBag? itembag) => RewardBag.CertainEntries(itembag, Tables);

    /// <summary>Books what the server has given, and tells the player of each kind of money and each item.</summary>
    public void GetRewardItem(RewardBundle reward) => Income.Take(reward, Told.All);

    /// <summary>Books what the server has given. Only the money is told.</summary>
    public void GiveRewardsByreward(RewardBundle reward) => Income.Take(reward, Told.Money);
}
