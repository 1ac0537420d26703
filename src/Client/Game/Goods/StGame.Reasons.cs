namespace Mofeng.Client.Game;

/// <summary>Why things come into the bag and leave it. The server knows these numbers, and notes the words of <see cref="Reasons"/>.</summary>
public sealed partial class StGame
{
    /// <summary>The reason for which something comes into the bag.</summary>
    public enum AddItemType
    {
        bag = 1,
        Taskover = 2,
        getitem = 3,
        zhizuo = 4,
        sell = 5,
        drop = 6,
        qingan = 7,
        battle = 8,
    }

    /// <summary>The reason for which something leaves the bag.</summary>
    public enum RemoveItemType
    {
        use = 1,
        hecheng = 2,
        task = 3,
        zengsong = 4,
        enrol = 5,
        skill = 6,
        zhizuo = 7,
        expend = 8,
        liangong = 9,
        npc = 10,
        jingmai = 11,
        liangongjiefeng = 12,
        other = 13,
        buy = 14,
        diuqi = 15,
    }
}
