/*
 * Names the cells of the rows for contests and the tower, so that the readers inherited from Row
 * can be asked by column.
 */
namespace Mofeng.Rules.Tables;

public sealed class DataBiwuNpc : Row<DataBiwuNpc.DataHeader>
{
    /// <summary>
    /// Counting starts at 1, the default KeyCell of Table, so id is the key and cell 0 has no name.
    /// </summary>
    public enum DataHeader { id = 1, npcid, shili, REWARD }
}

public sealed class DataBuyBiwu : Row<DataBuyBiwu.DataHeader>
{
    public enum DataHeader { SERIAL = 1, price, comment }
}

public sealed class DataTower : Row<DataTower.DataHeader>
{
    public enum DataHeader { SERIAL = 1, NPC, REWARD, FREWARD, DESC, dwlv }
}

public sealed class DataTowerEnemies : Row<DataTowerEnemies.DataHeader>
{
    public enum DataHeader { SERIAL = 1, Name, Icon }
}

public sealed class DataTowerRank : Row<DataTowerRank.DataHeader>
{
    public enum DataHeader { SERIAL = 1, name }
}

public sealed class DataTowerShop : Row<DataTowerShop.DataHeader>
{
    public enum DataHeader { SERIAL = 1, item, sellnum, price, buyneed, comment }
}

public sealed class DataBuyTower : Row<DataBuyTower.DataHeader>
{
    public enum DataHeader { SERIAL = 1, price, comment }
}
