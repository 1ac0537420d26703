/*
 * Joins the donation page and the shop under two tabs and names the region above them. Wake hands
 * both pages to the tabs, and each change of tab goes through Open, which has the page that comes
 * to the front fill itself again.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Shops;

/// <summary>The hero's prestige in the region where he stands: one tab to donate, one to buy.</summary>
public sealed class PrestigePanel : GamePart
{
    /// <summary>
    /// Must agree with the order in SetPages, where the donation page comes first.
    /// </summary>
    private const int Donation = 0;
    private const int HelpOnGiving = 11, HelpOnBuying = 12;

    [Part("Title")] private readonly PageTitle title = null!;
    [Part("Tabs")] private readonly Tabs _tabs = null!;
    [Part("region/name")] private readonly Text _region = null!;
    [Part("region/help")] private readonly Button _help = null!;
    [Part("Donate")] private readonly PrestigeDonate donatePanel = null!;
    [Part("shop")] private readonly PrestigeShop shopPanel = null!;

    public void ClosePage() => Element.Destroy();

    protected override void Wake()
    {
        title.SetBackAction(ClosePage);
        _region.Value = Tables.GetDataMap(Game.GetUser().CurrentMapName)?.GetData(DataMap.DataHeader.NAME) ?? "";
        // The tab is read at the press, so the help fits the page then shown.
        _help.SetClick(() => Game.ShowShuoming(_tabs.Chosen == Donation ? HelpOnGiving : HelpOnBuying, true));
        _tabs.SetPages(donatePanel.Element, shopPanel.Element);
        _tabs.Changed += Open;
    }

    private void Open(int tab)
    {
        if (tab == Donation)
            donatePanel.InitShow();
        else
            shopPanel.initShow();
    }
}
