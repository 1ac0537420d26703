using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>
/// Sells something for real money: the page asks the server for an order, the distributor takes the payment, and the proof of it goes to
/// the server, which then tells what the player gets. Only the page that has begun the purchase goes on with it.
/// </summary>
/// <param name="page">Reads the server's answers.</param>
/// <param name="thanks">The words for a month card; null for the usual ones.</param>
public sealed class CashDesk<TPage>(TPage page, string? thanks = null)
    where TPage : Component, IMessageObserver
{
    private int _paying;

    private static StGame Game => StGame.GetInstance();

    private static StNetworkController Link => StNetworkController.GetInstance();

    /// <param name="pack">A row of the recharge table.</param>
    /// <param name="by">The button that was pressed; null when the button is off and the player only wants to know why.</param>
    public void Order(int pack, Button? by) => Link.Ask(page, new C2GS { ChargeRequest = new() { TbId = pack } }, by: by);

    /// <summary>
    /// Called with true when the page is shown, and with false when it is hidden: the distributor tells every page that listens of a
    /// payment.
    /// </summary>
    public void Open(bool isOpen) => Hook.Set(ref AndroidSDK.GetSinagle().OnPayResult, Paid, isOpen);

    /// <summary>Takes the order that this page has asked for, and passes it on to the distributor.</summary>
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
