using System.Text.RegularExpressions;

namespace Mofeng.Content.Generate;

/// <summary>
/// When a scene is as its writer wants it: "10012:34" while that task runs (3) or waits to be handed in (4), "10123:2" when it
/// is done. Of several any will do. "10079:把灯放下" is from the line on in which somebody says so, until the talk is over;
/// "11438:让出半条" is from the line on in which whoever stands in that row of the map says it, or greets with it.
/// </summary>
public static partial class Moment
{
    /// <param name="line">The condition that begins with the line in which a task's people say these words; null when nobody does.</param>
    /// <returns>The condition as the game reads it.</returns>
    public static string Condition(string words, Func<string, string, string?> line) =>
        string.Join(';', words.Split(' ').Select(word => Told().Match(word) is { Success: true } told
            ? line(told.Groups[1].Value, told.Groups[2].Value) ?? throw new FormatException($"'{word}': nobody says so in this task")
            : Condition(word)));

    /// <returns>The condition as the game reads it.</returns>
    public static string Condition(string words)
    {
        var states = words.Split(' ').Select(word => Form().Match(word)).ToList();
        return states.TrueForAll(static state => state.Success)
            ? string.Join(';', states.SelectMany(static state => state.Groups[2].Value.Select(number => $"1:{state.Groups[1].Value}:{number}")))
            : throw new FormatException($"'{words}' names no moment: a task and its states, as 10012:34");
    }

    [GeneratedRegex("^([0-9]{5}):([1-4]+)$")]
    private static partial Regex Form();

    [GeneratedRegex("^([0-9]{5}):([^0-9 ]+)$")]
    private static partial Regex Told();
}
