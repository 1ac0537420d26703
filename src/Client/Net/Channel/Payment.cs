/*
 * Shows an order and, once it is confirmed, asks the order's notifyUrl for an order number, which
 * goes to the bridge's PayResult. Ask fills the window, Pay runs as its routine, and Confirm makes
 * the web request. Pay polls the task instead of blocking, and touches the page only in the
 * routine. Cancelling closes the window without an answer to the bridge.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Net.Channel;

/// <summary>The window in which the player confirms a purchase. It costs nothing and says so.</summary>
internal sealed class Payment : Component
{
    [Part("panel/goods")] private readonly Text _goods = null!;
    [Part("panel/price")] private readonly Text _price = null!;
    [Part("panel/confirm")] private readonly Button _confirm = null!;
    [Part("panel/cancel")] private readonly Button _cancel = null!;

    /// <param name="order">What the player wants to buy, its price, and the server's address that is told of the payment.</param>
    public void Ask(AndroidSDK bridge, JsonNode order)
    {
        // The amount is in hundredths, so 600 shows as 6; whole-number division would drop a
        // remainder.
        _price.Value = string.Create(CultureInfo.InvariantCulture, $"标价 {(int)order["amount"]! / 100} 元，实付 0 元");
        // A product that is not in the table leaves the goods text as the page has it, and can
        // still be confirmed.
        if (StResource.GetInstance().data_Charge.GetValueOrDefault((string)order["cpProductID"]!) is { } pack)
            _goods.Value = $"{pack.GetData(DataCharge.DataHeader.name)}：{pack.GetData(DataCharge.DataHeader.firstget)}元宝"
                + (pack.GetInt(DataCharge.DataHeader.dailyget) is > 0 and var daily ? $"，{pack.GetData(DataCharge.DataHeader.days)}天里每天{daily}" : "");
        _cancel.SetClick(Element.Destroy);
        _confirm.SetClick(() => StartRoutine(Pay(bridge, (string)order["cpProductID"]!, (string)order["notifyUrl"]!)));
    }

    private IEnumerator Pay(AndroidSDK bridge, string product, string address)
    {
        // With both buttons off, a second press cannot send the request twice, nor close the
        // window while it runs.
        _confirm.Interactable = _cancel.Interactable = false;
        var paid = Confirm(address);
        yield return Wait.Until(() => paid.IsCompleted);
        var order = paid.Result;
        Element.Destroy();
        if (order is null)
            StGame.GetInstance().Tips.Show("领取没有成功，请稍后再试！");
        else
            bridge.PayResult(JsonSerializer.Serialize(new { cp_product_id = product, order_id = order }));
    }

    /// <summary>Tells the server on this machine, and gets the number of the order back.</summary>
    private static async Task<string?> Confirm(string address)
    {
        // Without an absolute loopback address no request is made, and the null counts as a failed
        // payment.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var url) || !url.IsLoopback)
            return null;
        try
        {
            // An answer without order_id also gives null; a numeric 42 becomes the text "42".
            return JsonNode.Parse(await Web.Get(address).ConfigureAwait(false))?["order_id"]?.ToString();
        }
        catch (Exception failure) when (Web.IsFailure(failure) || failure is JsonException)
        {
            Log.Error($"The payment was not taken: {failure.Message}");
            return null;
        }
    }
}
