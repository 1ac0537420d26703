/*
 * Builds three kinds of request for goods, by reward id, by kind of equipment or by kind of item,
 * and hands them to Link.Send without touching bag or purse. The reason travels twice in each
 * request: as a number in Field, and as words in AcqMode, which ClientAddItemType derives from
 * that same number.
 */
using Msg.Reward;

namespace Mofeng.Client.Game;

/// <summary>Asks the server for goods that the hero has earned.</summary>
public sealed partial class StGame
{
    private const string UnknownReason = "未知类型";

    /// <summary>The reason for which something comes into the bag.</summary>
    public enum AddItemType
    {
        /// <summary>
        /// These numbers go to the server in Field, so a changed value changes what is sent.
        /// </summary>
        bag = 1,
        Taskover = 2,
        getitem = 3,
        zhizuo = 4,
        sell = 5,
        drop = 6,
        qingan = 7,
        battle = 8,
    }

    /// <summary>
    /// Unlike the other two requests, this one hands about to Link, so that the reply's handler can
    /// get it back.
    /// </summary>
    public void SendItembagToService(List<int> itembagid, bool flag, int additemtype, int taskid = 0, object? about = null) => Link.Send(new C2GS
    {
        GetRewardInfo = new GetItemBagInfo
        {
            ItemBagId = { itembagid },
            RandomFlag = flag,
            Field = additemtype,
            TaskId = taskid,
            AcqMode = ClientAddItemType(additemtype),
        },
    }, about);

    /// <param name="equipid">The kinds of equipment.</param>
    /// <param name="num">How many pieces of each kind.</param>
    /// <param name="flag">Whether the pieces get random attributes.</param>
    /// <param name="istask">An <see cref="AddItemType"/>.</param>
    public void SendEquipToService(List<BpItem> equipid, List<int> num, bool flag, int istask) => Link.Send(new C2GS
    {
        GetEquipmentInfo = new GetEquipmentInfo
        {
            Equipment = { equipid.Zip(num, Wanted) },
            RandomFlag = flag,
            Field = istask,
            AcqMode = ClientAddItemType(istask),
        },
    });

    /// <summary>
    /// Zip pairs the lists by position and stops at the shorter: three items with two counts ask
    /// for two items, without an error.
    /// </summary>
    public void SenditemToService(List<BpItem> itemid, List<int> num, int istask) => Link.Send(new C2GS
    {
        GetItemInfo = new GetItemInfo { Item = { itemid.Zip(num, Wanted) }, Field = istask, AcqMode = ClientAddItemType(istask) },
    });

    /// <summary>
    /// The cast accepts any number, so an undefined one does not throw: 4 gives "制作", 9 gives
    /// UnknownReason.
    /// </summary>
    public string ClientAddItemType(int type) => (AddItemType)type switch
    {
        AddItemType.bag => "前端代码获得",
        AddItemType.Taskover => "任务完成",
        AddItemType.getitem => "任务接取",
        AddItemType.zhizuo => "制作",
        AddItemType.sell => "NPC商店",
        AddItemType.drop => "采集",
        AddItemType.qingan => "请安",
        AddItemType.battle => "战斗",
        _ => UnknownReason,
    };

    /// <summary>
    /// Reads the number as a RemoveItemType, so an AddItemType must not be passed here.
    /// </summary>
    public string ClientRemoveItemType(int type) => (RemoveItemType)type switch
    {
        RemoveItemType.use => "使用",
        RemoveItemType.task => "任务",
        RemoveItemType.zengsong => "赠送",
        RemoveItemType.enrol => "武学学习",
        RemoveItemType.skill => "武学",
        RemoveItemType.zhizuo => "制作",
        RemoveItemType.expend => "背包扩展",
        RemoveItemType.npc => "副本",
        RemoveItemType.jingmai => "经脉",
        RemoveItemType.liangongjiefeng => "练功解封",
        RemoveItemType.other => "其他消耗",
        RemoveItemType.buy => "NPC商店",
        RemoveItemType.diuqi => "背包丢弃",
        _ => UnknownReason,
    };

    /// <summary>
    /// Takes only the id from the kind; the count comes from the parallel list.
    /// </summary>
    private static RewardItem Wanted(BpItem kind, int count) => new() { Id = kind.Id, NumBag = count };
}
