/*
 * Shows the goods of the activity's last detail with a button to the shop, or the opening hint
 * while the shop function is closed. Filling the page also marks the activity as done, so a mere
 * look is enough. The button is bound once in Wake, and CloseActive is only read at the press, so
 * the owner may set it later.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Resource = Mofeng.Client.Resources.StResource;

namespace Mofeng.Client.Activities;

/// <summary>Shows some goods of the premium shop and leads there. The activity is done as soon as the player has seen this page.</summary>
public sealed class ActiveShopActive : ActivePage
{
    [Part("info")] private readonly Text _info = null!;
    [Part("goods")] private readonly Rows _goods = null!;
    [Part("Button")] private readonly Button btnGoto = null!;
    [Part("locked")] private readonly Element _locked = null!;
    [Part("locked/When")] private readonly Text _opening = null!;

    /// <summary>Closes the page of activities.</summary>
    public Action? CloseActive { get; set; }

    protected override void Wake() => btnGoto.SetClick(() =>
    {
        // The page of activities closes only if the way to the shop succeeded; otherwise the
        // player stays here.
        if (Game.GoToShop())
            CloseActive?.Invoke();
    });

    protected override void Fill()
    {
        _info.Value = active.Content;
        btnGoto.Element.Active = Game.GetfunctionIsOpen(StGame.ShopFunction);
        _locked.Active = !btnGoto.Element.Active;
        _opening.Value = Game.OpeningOf(StGame.ShopFunction);
        foreach (var notice in active.ActivityDetail)
            notice.DetailStatus = DetailStatus.HasGetted;
        Game.LookAtNotice(active);
        // An activity without details gives an empty list, not an error.
        _goods.Show(active.ActivityDetail.LastOrDefault()?.Item ?? [], static (row, item) =>
        {
            row.Find<Thing>("item").Show(item);
            row.Find<Text>("Text").Value = Catalogue.Name(item.ItemId, Resource.GetInstance()) ?? "";
        });
    }
}
