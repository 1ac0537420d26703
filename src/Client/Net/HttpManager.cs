using System.Text.Json;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// Counts first starts and arrivals at the login, for a statistics host on this machine. The game does not wait for its answer.
/// </summary>
public sealed class HttpManager
{
    private static readonly HttpManager Instance = new();

    private string httpAddress = "";

    public static HttpManager GetInstance() => Instance;

    public Task SendLogin()
    {
        httpAddress = "http://" + StGame.GetInstance().active_mathine;
        return Send("activeMathine");
    }

    public Task SendArriveLoginPage()
    {
        httpAddress = "http://" + StResource.GetInstance().jsonData["active_mathine"];
        return Send("activeLogin");
    }

    private async Task Send(string method)
    {
        // The address comes from a document of the configuration service. What is counted here must not leave the machine.
        if (!Uri.TryCreate(httpAddress, UriKind.Absolute, out var host) || !host.IsLoopback)
            return;
        if (StResource.GetInstance().Settings.OwnServer is { } own && own()?.Web != host.Port)
            return; // the server at this address has ended since
        var body = JsonSerializer.Serialize(new { @params = $"{Installation.Id}${StGame.GetInstance().Channel}", gm_rud = "1.0", method, id = 1 });
        try
        {
            Log.Info(await Web.Get($"{httpAddress}/gm_rud/udserver {Uri.EscapeDataString(body)}").ConfigureAwait(false));
        }
        catch (Exception failure) when (Web.IsFailure(failure))
        {
            // The game does not need these counts, so it goes on.
        }
    }
}
