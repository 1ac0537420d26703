namespace Mofeng.Content.Generate;

/// <summary>
/// People who stop the hero on his way. The source names a row of Mapevent.csv and adds what the person does (<c>stops</c>), the task
/// <c>after</c> which he does it, and what he says then. <c>stops</c> is "fight", "offers 10024" or "takes 10020" for a task, or "fight
/// 10309" for a fight that begins only while this task runs: if the hero had beaten him before, it would not count for the task.
/// </summary>
public static class Stops
{
    private const string Open = "1", Done = "2", Running = "3", Ready = "4";

    /// <summary>
    /// The condition "holds two of item 35001", which is never met. A person who stops the hero in one place would do so wherever he
    /// stands, so his other rows get it.
    /// </summary>
    private const string Never = "2:35001:2";

    public static void Write(Book book)
    {
        var stands = book["Mapevent"];
        var stoppers = stands.Rows.Where(static row => row.Has("stops")).ToList();
        stands.Rows.RemoveAll(stoppers.Contains);
        foreach (var stopper in stoppers)
        {
            var stand = stands.Find(stopper["SERIAL"]) ?? throw stopper.Fault($"nobody stands on the maps with the number {stopper["SERIAL"]}");
            var (action, limit) = Read(stopper);
            (stand["STOPGO"], stand["STOPLIMIT_1"]) = (action, limit);
            if (stopper["after"] is { Length: > 0 } before)
                stand["STOPLIMIT_2"] = $"1:{before}:{Done}";
            if (stopper.Has("says"))
                stand["says"] = stopper["says"];

            book["Npc"].Find(PersonOf(stand))!["STOP"] = "1";
            foreach (var other in stands.Rows.Where(row => row != stand && PersonOf(row) == PersonOf(stand)))
                (other["STOPGO"], other["STOPLIMIT_1"]) = (action, Never);
        }
    }

    private static (string Action, string Limit) Read(Row stopper) => stopper["stops"].Split(' ') switch
    {
        ["fight"] => ("1", ""),
        ["fight", var task] => ("1", $"1:{task}:{Running}"),
        ["takes", var task] => ($"2:{task}", $"1:{task}:{Ready}"),
        ["offers", var task] => ($"3:{task}", $"1:{task}:{Open}"),
        _ => throw stopper.Fault($"'{stopper["stops"]}' is neither fight, takes nor offers"),
    };

    private static string PersonOf(Row stand) => stand.Has("NPCID") ? stand["NPCID"] : stand["SERIAL"];
}
