/*
 * Names the cells of the rows that ServerTables loads: shops, rivals, activities, sign-in, gift
 * codes, mail and adverts.
 */
namespace Mofeng.Rules.Tables;

public sealed class DataPremiumShop : Row<DataPremiumShop.DataHeader>
{
    public enum DataHeader { id = 1, list, goods, count, stock, price, discount, week }
}

public sealed class DataRankShop : Row<DataRankShop.DataHeader>
{
    public enum DataHeader { id = 1, goods, count, stock, price, buyneed }
}

public sealed class DataRival : Row<DataRival.DataHeader>
{
    public enum DataHeader { id = 1, name, sex, head, school, score, HP, ATK, DEF, NEI, DEX, CRI, PAR, EVA, skills }
}

public sealed class DataRivalGroup : Row<DataRivalGroup.DataHeader>
{
    public enum DataHeader { score = 1, name, win_coin, win_jingji, lose_coin, lose_jingji, mail }
}

public sealed class DataActivity : Row<DataActivity.DataHeader>
{
    public enum DataHeader { id = 1, type, title, content, icon, start, end }
}

public sealed class DataActivityStep : Row<DataActivityStep.DataHeader>
{
    /// <summary>
    /// ServerTables reads these without a key cell, so rows are keyed by their place in the file.
    /// With activity as the key, the second step of an activity would be dropped as a repeated key.
    /// </summary>
    public enum DataHeader { activity = 1, step, content, condition, need, count, rewards }
}

public sealed class DataSignIn : Row<DataSignIn.DataHeader>
{
    /// <summary>
    /// Also keyed by place, so day is an ordinary cell and need not match the key.
    /// </summary>
    public enum DataHeader { day = 1, rewards }
}

public sealed class DataGiftCode : Row<DataGiftCode.DataHeader>
{
    /// <summary>
    /// The code is the key as it stands in the file: case counts, and so do blanks around it.
    /// </summary>
    public enum DataHeader { code = 1, from, to, bag, text }
}

public sealed class DataMail : Row<DataMail.DataHeader>
{
    public enum DataHeader { key = 1, text, bag }
}

public sealed class DataAdvert : Row<DataAdvert.DataHeader>
{
    public enum DataHeader { place = 1, limit, amounts }
}
