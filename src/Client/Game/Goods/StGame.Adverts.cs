using Mofeng.Rules.Sums;
using Msg.Act;

namespace Mofeng.Client.Game;

/// <summary>What a watched advert brings at the page that offered it.</summary>
public sealed partial class StGame
{
    /// <summary>Gold a day by the adverts of the shop, all of them together.</summary>
    public const int ShopAdverts = 3, GoldOfAdverts = 50;

    public bool Apply(WatchAnnouncementRet advert)
    {
        if (!IsGranted(advert.Result, advert.Reason))
            return false;
        switch (advert.Operate)
        {
            case Operate.Shangcheng:
                ADCount.GoldCount = ShopAdverts - advert.RestCount;
                bp_user.Gold = Figures.Balance(bp_user.Gold, advert.Value);
                RefreshMoney();
                break;
        }

        return true;
    }
}
