namespace Mofeng.Content.Generate;

/// <summary>One task as its writer put it down: notes by keyword, and what is said at each moment.</summary>
public sealed class Quest(string id, string name, string origin)
{
    private static readonly string[] Moments = ["offer", "end", "yes", "no"];

    public string Id { get; } = id;

    public string Name { get; } = name;

    public List<(string Word, string Text)> Notes { get; } = [];

    public Dictionary<string, List<(string Speaker, string Text)>> Talk { get; } = Moments.ToDictionary(moment => moment, _ => new List<(string, string)>());

    public string Note(string word) => Notes.Find(note => note.Word == word).Text ?? "";

    public IEnumerable<string> All(string word) => Notes.Where(note => note.Word == word).Select(note => note.Text);

    public InvalidDataException Fault(string what) => new($"{origin}, task {Id}: {what}");

    public static IEnumerable<Quest> Read(string path)
    {
        Quest? task = null;
        var moment = Moments[0];
        foreach (var line in File.ReadLines(path).Select(line => line.Trim()).Where(line => line != "" && line[0] != '#'))
        {
            var (word, text) = line.Split(' ', 2) is [var first, var rest] ? (first, rest) : (line, "");
            if (char.IsAsciiDigit(line[0]))
            {
                if (task is not null)
                    yield return task;
                task = new Quest(word, text, Path.GetFileName(path));
                moment = Moments[0];
            }
            else if (task is null)
                throw new InvalidDataException($"{path}: '{line}' belongs to no task");
            else if (line.IndexOf('｜') is > 0 and var bar)
                task.Talk[moment].Add((line[..bar], line[(bar + 1)..]));
            else if (Array.IndexOf(Moments, line) > 0)
                moment = line;
            else
                task.Notes.Add((word, text));
        }
        if (task is not null)
            yield return task;
    }
}
