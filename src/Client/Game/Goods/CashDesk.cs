using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>
/// The way on which a page sells something for real money: an order from the server, the distributor's cash desk, and the
/// proof of payment back to the server, which then tells what it has brought. Only the page that has asked goes on with it.
/// </summary>
/// <param name="page">Hears what the server answers.</param>
/// <param name="thanks">The words for a month card; null for the usual ones.</param>
public sealed class CashDesk<TPage>(TPage page, string? thanks = null)
    where TPage : Component, IMessageObserver
{
    private int _paying;

    private static StGame Game => StGame.GetInstance();

    private static StNetworkController Link => StNetworkController.GetInstance();

    /// <param name="pack">A row of the recharge table.</param>
    /// <param name="by">The button that was pressed; null for one that is off, when only the reason is wanted.</param>
    public void Order(int pack, Button? by) => Link.Ask(page, new C2GS { ChargeRequest = new() { TbId = pack } }, by: by);

    /// <summary>To be called while the page is shown: the distributor tells everybody who listens.</summary>
    public void Open(bool isOpen) => Hook.Set(ref AndroidSDK.GetSinagle().OnPayResult, Paid, isOpen);

    /// <summary>Takes the order that this page has asked for.</summary>
    public bool Read(GS2C message)
    {
        if (message.Field != GS2C.ChargeRequestRetFieldNumber || !Link.IsFor(page))
            return false;
        if (message.ChargeRequestRet is not { Result: ResultType.Success } order)
            return true;
        _paying = order.TbId;
        var (product, server, hero) = ($"{order.TbId}", Game.playerdata, Game.GetUser());
        AndroidSDK.GetSinagle().Pay(
            server.serverid, server.serverName, $"{hero.Id}", hero.Name, order.Money, product, JsonSerializer.Serialize(new { id = product }), order.Url);
        return true;
    }

    private void Paid(string json)
    {
        if (_paying == 0 || JsonNode.Parse(json) is not { } result || result["order_id"]?.ToString() is not { Length: > 0 } order
            || !int.TryParse(result["cp_product_id"]?.ToString(), CultureInfo.InvariantCulture, out var product) || product != _paying)
            return;
        _paying = 0;
        Link.Ask(page, new C2GS { ChargeRequest = new() { TbId = product, OrderId = order } }, about: thanks);
    }
}
