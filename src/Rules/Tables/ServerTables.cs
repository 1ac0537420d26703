namespace Mofeng.Rules.Tables;

/// <summary>Tables that only the server reads. They lie in a folder of their own and never reach the client.</summary>
public sealed class ServerTables(ILog? log = null) : TableSet(log)
{
    public readonly Table<DataPremiumShop> PremiumShop = new("PremiumShop.csv");
    public readonly Table<DataRankShop> RankShop = new("RankShop.csv");
    public readonly Table<DataRival> Rival = new("Rival.csv");
    public readonly Table<DataRivalGroup> RivalGroup = new("RivalGroup.csv");
    public readonly Table<DataActivity> Activity = new("Activity.csv");
    public readonly Table<DataActivityStep> ActivityStep = new("ActivityStep.csv") { KeyCell = null };
    public readonly Table<DataSignIn> SignIn = new("SignIn.csv") { KeyCell = null };
    public readonly Table<DataGiftCode> GiftCode = new("GiftCode.csv");
    public readonly Table<DataMail> Mail = new("Mail.csv");
    public readonly Table<DataAdvert> Advert = new("Advert.csv");
}
