/*
 * Answers what the game asks by HTTP, before and beside its own connection. Answer lets only GET
 * pass, then tries the paths in order, and what no branch takes ends as an empty 404.
 * Configuration tells the client where to find the announcement and the downloads, built from the
 * same constants that Answer compares, so a changed path changes on both sides.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using Mofeng.Server.Accounts;
using Mofeng.Server.Recharge;

namespace Mofeng.Server.Web;

/// <summary>Everything that the game fetches by HTTP.</summary>
internal sealed class Pages(GameWorld world)
{
    private const string Download = "/package";
    private const string Announcement = "/announcement";
    private const string Payment = "/pay/";

    internal static readonly JsonSerializerOptions Form = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly PackageFiles _files = new(world.Options.Package);

    public Task Answer(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        if (!HttpMethods.IsGet(context.Request.Method))
            return Missing(context);
        if (path == "/serverlist/")
            return Json(context, Configuration());
        if (path == Announcement)
            return Json(context, Announcements.Read(world));
        // The slash is part of the test, so /packages is not taken for a download. The + 1 cuts it
        // off as well: /package/config.text looks for config.text.
        if (path.StartsWith(Download + '/', StringComparison.Ordinal))
            return _files.Find(path[(Download.Length + 1)..]) is { } file ? context.Response.SendFileAsync(file) : Missing(context);
        // Payment ends in a slash, so the rest of the path is the order alone. When Pay gives
        // null, the answer is a 404.
        if (path.StartsWith(Payment, StringComparison.Ordinal))
            return Orders.Pay(world.Database, path[Payment.Length..]) is { } order
                ? Json(context, JsonSerializer.Serialize(new { order_id = order }, Form))
                : Missing(context);

        // Requests for statistics: the game only expects an answer, and nothing is stored.
        return path.StartsWith("/gm_rud/udserver", StringComparison.Ordinal) ? context.Response.WriteAsync("ok") : Missing(context);
    }

    /// <summary>
    /// Built anew for each request, because GamePort can still be set after the world exists.
    /// </summary>
    private string Configuration()
    {
        var host = $"127.0.0.1:{world.WebPort}";
        return JsonSerializer.Serialize(
            new
            {
                serverlist = ServerList.Open(world).Select(server => new
                {
                    id = $"{server.Id}",
                    name = server.Name,
                    stat = "流畅",
                    ip = "127.0.0.1",
                    port = $"{world.GamePort}",
                    version = GameWorld.Version,
                }),
                announcement = $"http://{host}{Announcement}",
                active_mathine = host,
                download = $"http://{host}{Download}",
            },
            Form);
    }

    private static Task Json(HttpContext context, string text)
    {
        context.Response.ContentType = "application/json; charset=utf-8";
        return context.Response.WriteAsync(text);
    }

    private static Task Missing(HttpContext context)
    {
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }
}
