namespace Mofeng.Server.Web;

internal static class Announcements
{
    // The game always opens a window for the announcements, so it must never be empty.
    private const string Greeting =
        """{"config":[{"title":"公告","detail":[{"subtitle":"欢迎来到江湖","content":["本机江湖已开，少侠请进。"]}]}]}""";

    public static string Read(string tables)
    {
        var file = Path.Combine(tables, "server", "announcement.json");
        return File.Exists(file) ? File.ReadAllText(file) : Greeting;
    }
}
