using Mofeng.Rules.Sums;
using Msg.Bag;

namespace Mofeng.Client.Game;

/// <summary>What the hero pays or gives away. These methods only ask the server; bag and purse change when it has answered.</summary>
public sealed partial class StGame
{
    /// <summary>Whether the hero can pay the price with this id.</summary>
    public bool JudgeItembagxiaohao(string id) => PriceBag.CanPay(PriceBag.Of(id, Tables), bp_user, Bag.Count);

    /// <summary>Asks the server to take the price with this id, and returns it. Null, and nothing is asked, when the hero cannot pay.</summary>
    /// <param name="id">The id of the price in the tables.</param>
    /// <param name="type">A <see cref="RemoveItemType"/>.</param>
    /// <param name="about">What is paid for. The answer brings it back.</param>
    public BpItemBag? xiaohaocailiao(string id, int type, object? about = null)
    {
        if (!JudgeItembagxiaohao(id))
            return null;
        var price = PriceBag.Of(id, Tables);
        var asked = new RewardBundle
        {
            Coin = price.Coin,
            Gold = price.Gold,
            Lilianzhi = price.Lilian,
            Shengwang = price.Shengwang,
            Gongxian = price.Gongxian,
            Item =
            {
                price.Item.Select(item => new RewardItem
                {
                    Id = item.Id, NumBag = item.NumBag, Onlyid = Catalogue.IsEquipment(item.Id, Tables) ? Bag.Find(item.Id)?.Onlyid ?? 0 : 0,
                }),
            },
        };
        Link.Send(new C2GS { ConsumeItem = new ConsumeItem { Field = type, Item = { asked } } }, about);
        return price;
    }

    /// <summary>Asks the server to take some things of one entry out of the bag. The game takes them out when the answer comes.</summary>
    public void XiaoHaoOneCailiao(BpBagData data, int num, int type, int taskid = 0, object? about = null) =>
        XiaoHaolistCailiao([data], [num], type, taskid, about);

    /// <summary>Asks the server to take things of several entries out of the bag. The second list says how many of each.</summary>
    public void XiaoHaolistCailiao(List<BpBagData> data, List<int> num, int type, int taskid = 0, object? about = null) => Link.Send(new C2GS
    {
        ConsumeItem = new ConsumeItem
        {
            UseMode = ((RemoveItemType)type).Word(),
            Field = type,
            TaskId = taskid,
            Item = { new RewardBundle { Item = { data.Zip(num, Some) } } },
        },
    }, about);

    private static RewardItem Some(BpBagData entry, int count) =>
        new() { Id = entry.Id, NumBag = count, Onlyid = entry.Type == BpItemType.Equipment ? entry.Onlyid : 0 };
}
