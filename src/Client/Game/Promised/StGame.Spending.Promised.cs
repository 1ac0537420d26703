using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

// The game itself uses Spending.
public sealed partial class StGame
{
    public bool JudgeItembagxiaohao(string id) => Spending.CanPay(id);

    /// <summary>Asks the server to take the price with this id, and returns it. Null, and nothing is asked, when the hero cannot pay.</summary>
    /// <param name="type">A <see cref="RemoveItemType"/>.</param>
    public BpItemBag? xiaohaocailiao(string id, int type, object? about = null) =>
        Spending.Pay(id, (RemoveItemType)type, about) ? PriceBag.Of(id, Tables) : null;

    public void XiaoHaoOneCailiao(BpBagData data, int num, int type, int taskid = 0, object? about = null) =>
        Spending.Give(data, num, (RemoveItemType)type, taskid, about);

    /// <summary>Asks the server to take things of several entries out of the bag. The second list says how many of each.</summary>
    public void XiaoHaolistCailiao(List<BpBagData> data, List<int> num, int type, int taskid = 0, object? about = null) =>
        Spending.Give(data.Zip(num), (RemoveItemType)type, taskid, about);

    public string ClientRemoveItemType(int type) => ((RemoveItemType)type).Word();
}
