/*
 * Builds the page of servers from the "serverlist" array and keeps the player's choice.
 * FillServerPage makes a row for each entry and chooses the server of the stored account, or else
 * the first. Each choice goes through ServerOnclick, which sets the id that requests carry and the
 * address of the link. A press on a row also calls GetNewIP; the choice made while filling does
 * not.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>The list of servers. One of them is always chosen.</summary>
public sealed partial class Gameopen
{
    [Part("node/service")] private readonly Button _server = null!;
    [Part("servericepage")] private readonly Element _serverPage = null!;
    [Part("servericepage/return")] private readonly Button _serverBack = null!;
    [Part("servericepage/Scroll View/Viewport/Content")] private readonly Element _serverRows = null!;

    private string nowserverid = "1", serverName = "";

    /// <summary>
    /// A missing list, or one that is no array, counts as empty and so brings the maintenance
    /// message.
    /// </summary>
    private void GetAdds() => FillServerPage(Assets.jsonData["serverlist"] as JsonArray ?? []);

    private void FillServerPage(JsonArray list)
    {
        // The first child is the pattern from which the rows below are copied, so it has to
        // survive each filling.
        _serverRows.DestroyChildren(keep: 1);
        var servers = list.OfType<JsonObject>().ToList();
        if (servers.Count == 0)
        {
            OpenGameBtn.Interactable = false;
            Game.Tips.Show("服务器维护中！");
            return;
        }

        foreach (var entry in servers)
        {
            var row = _serverRows.Child(0).Copy();
            Describe(entry, row);
            row.Get<Button>().SetClick(() =>
            {
                ServerOnclick(entry);
                GetNewIP();
            });
        }

        // Ids are compared as numbers, so "01" finds server 1.
        var chosen = servers.Find(entry => Number(TextOf(entry, "id")) == Number(Account.serverid)) ?? servers[0];
        ServerOnclick(chosen);
        if (TextOf(chosen, "version") != StGame.version)
            Game.Ask("当前版本过低，请前往官网下载最新版本！", "确认", null, Quitgame);
    }

    private void ServerOnclick(JsonObject entry)
    {
        nowserverid = TextOf(entry, "id");
        serverName = TextOf(entry, "name");
        Describe(entry, _server.Element);
        Hide(_serverPage);
        Link.SetAddress(TextOf(entry, "ip"), TextOf(entry, "port"));
        OpenGameBtn.Interactable = true;
    }

    /// <summary>
    /// Serves the rows and the server button alike, so both need children named id, name and state.
    /// Without "stat" the state text stays as it was.
    /// </summary>
    private static void Describe(JsonObject entry, Element line)
    {
        line.Find<Text>("id").Value = TextOf(entry, "id");
        line.Find<Text>("name").Value = TextOf(entry, "name");
        if (entry["stat"] is { } state)
            line.Find<Text>("state").Value = state.ToString();
    }

    /// <summary>
    /// Opens the page only if it is an absolute http or https address, but quits in either case.
    /// </summary>
    private static void Quitgame()
    {
        var page = Assets.Settings.StorePage;
        if (Uri.TryCreate(page, UriKind.Absolute, out var address) && address.Scheme is "http" or "https")
            Game.Stage.Host.OpenWebPage(page);
        Game.Stage.Host.Quit();
    }

    /// <summary>
    /// Reads numbers and strings alike: 3 and "3" both give "3". A missing key gives an empty text.
    /// </summary>
    private static string TextOf(JsonObject entry, string key) => entry[key]?.ToString() ?? "";

    private static int? Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
}
