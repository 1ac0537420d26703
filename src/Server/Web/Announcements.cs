using System.Text.Json.Nodes;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play;

namespace Mofeng.Server.Web;

/// <summary>The notice that players read before they log in.</summary>
internal static class Announcements
{
    // The game always opens a window for the announcements, so it must never be empty.
    private const string Greeting =
        """{"config":[{"title":"公告","detail":[{"subtitle":"欢迎来到江湖","content":["本机江湖已开，少侠请进。"]}]}]}""";

    /// <summary>Whoever has been away for so long is told where his story stands.</summary>
    private static readonly TimeSpan Forgotten = TimeSpan.FromHours(6);

    public static string Read(GameWorld world)
    {
        var file = Path.Combine(world.Options.Tables, "server", "announcement.json");
        var text = File.Exists(file) ? File.ReadAllText(file) : Greeting;
        // The first paragraph tells newcomers what the game is about. Others know that, and read the newest line of their diary there.
        if (NewestDeed(world) is not { } deed || JsonNode.Parse(text) is not { } notice || notice["config"]?[0]?["detail"] is not JsonArray { Count: > 0 } paragraphs)
            return text;
        paragraphs[0] = new JsonObject { ["subtitle"] = $"{deed.Hero}，上回写到", ["content"] = new JsonArray(deed.Line) };
        return notice.ToJsonString(Pages.Form);
    }

    /// <summary>The newest line in the diary of the hero who was played last; null when that was not long ago, or nothing is told yet.</summary>
    private static (string Hero, string Line)? NewestDeed(GameWorld world)
    {
        var (seen, hero, play) = world.Database.Find(
            "SELECT seen, name, data FROM role JOIN record ON record.role = role.id AND kind = 'play' ORDER BY seen DESC, id DESC LIMIT 1",
            static row => (row.GetInt64(0), row.GetString(1), Wire.Read<PlayRecord>(row.GetFieldValue<byte[]>(2))));
        if (play is null || world.Clock.Now - seen < Forgotten.TotalSeconds)
            return null;
        var done = play.PaidTask.Select(static task => $"{task}").ToHashSet();
        var newest = world.Tables.data_task.Where(quest => done.Contains(quest.Key) && quest.Value.IsMain)
            .Select(static quest => quest.Value.GetData(DataQuest.DataHeader.DESC)).LastOrDefault(static line => line.Length > 0);
        return newest is null ? null : (hero, newest);
    }
}
