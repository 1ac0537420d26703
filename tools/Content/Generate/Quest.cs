namespace Mofeng.Content.Generate;

/// <summary>One task as its writer has written it: notes that begin with a keyword, and the lines for each moment of the task.</summary>
/// <param name="file">The file and the line in which the task begins, for messages about faults.</param>
public sealed class Quest(string id, string name, string file, int line)
{
    private static readonly string[] Moments = ["offer", "end", "yes", "no"];

    public string Id { get; } = id;

    public string Name { get; } = name;

    /// <summary>The first word of the file's name: main, side, bounty, school, daily or chance.</summary>
    public string Kind { get; } = Path.GetFileName(file).Split('-', '.')[0];

    public List<Entry> Notes { get; } = [];

    public Dictionary<string, List<Entry>> Talk { get; } = Moments.ToDictionary(moment => moment, _ => new List<Entry>());

    public string Note(string word) => Notes.Find(note => note.Word == word)?.Text ?? "";

    public IEnumerable<Entry> All(string word) => Notes.Where(note => note.Word == word);

    public string Place(Entry? entry = null) => $"tasks/{Path.GetFileName(file)}:{entry?.Line ?? line}";

    public InvalidDataException Fault(string what, Entry? entry = null) => new($"{Place(entry)}: task {Id}: {what}");

    public static IEnumerable<Quest> Read(string path)
    {
        Quest? task = null;
        var moment = Moments[0];
        var number = 0;
        foreach (var line in File.ReadLines(path).Select(line => line.Trim()))
        {
            number++;
            if (line == "" || line[0] == '#')
                continue;
            var (word, text) = line.Split(' ', 2) is [var first, var rest] ? (first, rest) : (line, "");
            if (char.IsAsciiDigit(line[0]))
            {
                if (task is not null)
                    yield return task;
                task = new Quest(word, text, path, number);
                moment = Moments[0];
            }
            else if (task is null)
                throw new InvalidDataException($"tasks/{Path.GetFileName(path)}:{number}: '{line}' belongs to no task");
            else if (line.IndexOf('｜') is > 0 and var bar)
                task.Talk[moment].Add(new(line[..bar], line[(bar + 1)..], number));
            else if (Array.IndexOf(Moments, line) > 0)
                moment = line;
            else
                task.Notes.Add(new(word, text, number));
        }
        if (task is not null)
            yield return task;
    }

    /// <summary>One line of a task: a note, or something that a person says.</summary>
    /// <param name="Word">The keyword of the note, or the name of the speaker.</param>
    /// <param name="Line">Its line in the file, for messages about faults.</param>
    public sealed record Entry(string Word, string Text, int Line);
}
