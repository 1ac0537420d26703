/*
 * Reads the task scripts of a folder and writes a quest row for each task, together with its talk,
 * targets and reward. The public Write takes the tasks in order, lets the private Write fill the
 * row through Conditions, Say and Things, and notes who offers the task. Only when all tasks are
 * read does Offer write one list for each of these people. The order matters: a main task builds
 * on the main task before it, whose row must already be there. book.Origin is moved along to the
 * script line being worked on, so set it before adding rows for another line.
 */
namespace Mofeng.Content.Generate;

/// <summary>Turns the scripts in <c>tasks/</c> into quests, targets, talk, offers and rewards.</summary>
public static class Quests
{
    private const int Main = 1, Side = 2, Bounty = 3;
    private const string MainPlace = "1";

    /// <summary>
    /// Quest.Read takes any line that is no task, speech or moment for a note, so a mistyped
    /// keyword is noticed only by comparing it with this set. A new keyword must be added here.
    /// </summary>
    private static readonly HashSet<string> Words =
        ["from", "to", "do", "next", "pay", "give", "take", "after", "needs", "card", "bring", "now", "note", "ask", "board"];

    private static readonly Dictionary<string, int> Kinds =
        new() { ["main"] = Main, ["side"] = Side, ["bounty"] = Bounty, ["school"] = 4, ["daily"] = 5, ["chance"] = 6 };

    public static void Write(Book book, string folder)
    {
        // The key is the event named by "from". One person may offer tasks from several files, so
        // the lists are written after the loop.
        var lists = new Dictionary<string, (List<string> Main, List<string> Other)>();
        Quest? before = null;
        // Ordinal order of the file names, the same on every machine, decides which main task
        // follows which.
        foreach (var task in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).SelectMany(Quest.Read))
        {
            book.Origin = task.Place();
            if (task.Notes.Find(note => !Words.Contains(note.Word)) is { } unknown)
                throw task.Fault($"what is '{unknown.Word}'?", unknown);
            // KindOf makes a main task with "ask" a side task. Such a task gets no automatic
            // condition, and the next main task follows the one before it.
            var main = KindOf(task) == Main;
            Write(book, task, main ? before : null);
            if (main)
                before = task;

            var from = task.Note("from");
            if (!lists.TryGetValue(from, out var list))
                lists[from] = list = ([], []);
            (main || task.Note("board") == "better" ? list.Main : list.Other).Add(task.Id);
        }
        foreach (var (place, list) in lists)
            Offer(book, place, list.Main, list.Other);
        // A person who offers no task needs no greeting.
        foreach (var row in book["Mapevent"].Rows)
            row.Take("greets");
    }

    /// <summary>
    /// The name of the file tells the kind. A task of the main story that asks the player a question is a choice. So it counts as a side
    /// task, since main tasks are taken without a question.
    /// </summary>
    private static int KindOf(Quest task) =>
        !Kinds.TryGetValue(task.Kind, out var kind) ? throw task.Fault($"no task is of the kind '{task.Kind}'. A file's name begins with {string.Join(", ", Kinds.Keys)}.")
        : kind == Main && task.Note("ask") != "" ? Side
        : kind;

    /// <summary>
    /// Only a main task can get a before; for others it is null, and so it is for the first main
    /// task.
    /// </summary>
    private static void Write(Book book, Quest task, Quest? before)
    {
        if (book["quest"].Find(task.Id) is { } other)
            throw task.Fault($"this number is taken by the task in {other.Origin}");
        var kind = KindOf(task);
        var from = Places.Event(book, task, "from");
        var place = Places.NodeOf(book, from);
        var (now, note) = (task.Note("now"), task.Note("note"));
        // "or" belongs to the pattern, so the rule holds for main and side tasks alike. Other
        // kinds may have only one of the two notes, which then fills both DESC and INDEX.
        if (kind is Main or Side && now == "")
            throw task.Fault("'now' is missing: what the log says before it is done. 'note' is told afterwards.");
        var quest = book.Add("quest", "SERIAL", task.Id, "NAME", task.Name, "DESC", note == "" ? now : note, "INDEX", now == "" ? note : now, "TYPE", kind);
        Conditions(quest, task, before?.Id ?? "");
        // Both columns look back at the main task before. ToldAt reads the node from its row,
        // which may itself be taken over from an earlier one. IsThere looks up its "to", so a main
        // task that another follows must have one, or Places.Event throws.
        if (kind == Main)
            (quest["node"], quest["GETMAP"]) = (ToldAt(book, place, before), (IsThere(book, before, from) ? "" : Places.MapOf(book, from)) + Places.NameOf(book, from) + "处");

        // "do" and "next" share one count, in the order of the script, starting at 1.
        quest["TARGET"] = string.Join(':', task.Notes.Where(static note => note.Word is "do" or "next").Select((line, i) => Targets.Add(book, task, line, i + 1)).ToList());
        quest["TARGETEND"] = "领赏";
        // Without "to" the task keeps the general TARGETEND, and lines under "end" are not
        // written.
        if (task.Note("to") != "")
        {
            var to = Places.Event(book, task, "to");
            (quest["ENDNPC"], quest["ENDMAP"], quest["EDNGROUP"]) = (to["SERIAL"], to["MAPID"], Places.NodeOf(book, to)["SERIAL"]);
            quest["TARGETEND"] = "回去找" + Places.NameOf(book, to);
            quest["COMPLETE"] = Say(book, task, "end", to, 31);
        }
        // The last argument is the first line number of the moment. Offer starts at 1, end at 31,
        // yes at 61 and no at 81, so an offer has room for 30 lines before its numbers meet those
        // of the end.
        quest["START"] = Say(book, task, "offer", from, 1);
        quest["YES"] = Say(book, task, "yes", from, 61);
        quest["NO"] = Say(book, task, "no", from, 81);
        if (kind is not (Main or Bounty))
        {
            var captions = task.Note("ask") is { Length: > 0 } ask ? ask.Split('/') : ["好", "不了"];
            // This asks for task.Kind, the word from the file name, because kind is already Side
            // for a main task with a question. A single answer leaves NOTEXT empty.
            if (captions.Length != 2 && (captions.Length != 1 || task.Kind != "main"))
                throw task.Fault("'ask' needs two answers with a / between them; only a choice of the main line may have one", task.All("ask").First());
            (quest["YESTEXT"], quest["NOTEXT"]) = (captions[0], captions.ElementAtOrDefault(1) ?? "");
        }
        quest["GETITEM"] = Things(task.Note("give"));
        quest["COST"] = Things(task.Note("take"));
        quest["chapter"] = task.Note("card").Replace(' ', '|');
        quest["GETTTP"] = task.Note("bring");
        // Only the first "pay" counts. Origin stays on its line afterwards, until the loop sets it
        // for the next task or Offer for a person.
        if (task.All("pay").FirstOrDefault() is { } pay)
        {
            book.Origin = task.Place(pay);
            quest["REWARD"] = Bags.Add(book, $"1{task.Id}", pay.Text, task.Name);
        }
    }

    /// <summary>The diary has a page for each main place. What begins in a school or on a side way is told where the story stood before.</summary>
    private static string ToldAt(Book book, Row place, Quest? before) =>
        place["MIAN"] == MainPlace || before is null ? place["SERIAL"] : book["quest"].Find(before.Id)!["node"];

    /// <summary>Whether the hero is on this map when the next task of the story can be taken: then he only wants to know whom to ask.</summary>
    private static bool IsThere(Book book, Quest? before, Row from) =>
        before is null || Places.Event(book, before, "to")["MAPID"] == from["MAPID"];

    private static void Conditions(Row quest, Quest task, string before)
    {
        // "after" replaces the link to the main task before, it does not add to it. "10012 10013"
        // becomes "1:10012:2;1:10013:2"; with neither, the column is empty.
        var after = task.Note("after") is { Length: > 0 } named ? named : before;
        // The line "after" names tasks, of which the hero must have done one. Further conditions stand in lines with "needs".
        quest["LiMITL_TASK"] = string.Join(';', after.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(id => $"1:{id}:2"));
        string[] more = ["LiMITL_ITEM", "LiMITL_TASK2", "LiMITL_TASK3", "LiMITL_TASK4"];
        // Zip below would silently drop a fifth line, so it is refused first.
        if (task.All("needs").Skip(more.Length).FirstOrDefault() is { } many)
            throw task.Fault($"more than {more.Length} lines with 'needs'", many);
        foreach (var (needs, column) in task.All("needs").Zip(more))
            quest[column] = needs.Text != "" ? needs.Text : throw task.Fault("'needs' says nothing", needs);
    }

    /// <summary>
    /// Writes the lines of one moment and returns their numbers, or an empty text if nobody speaks.
    /// The second line of the end of task 10012 gets 10012, then 31 + 1: "1001232". Speakers are
    /// looked for on the map of where; the hero, 我, is "0".
    /// </summary>
    private static string Say(Book book, Quest task, string moment, Row where, int first)
    {
        var ids = new List<string>();
        foreach (var line in task.Talk[moment])
        {
            book.Origin = task.Place(line);
            var id = $"{task.Id}{first + ids.Count:00}";
            Lines.Add(book, "Talk", id, line.Word == "我" ? "0" : Places.Speaker(book, task, line, where), line.Text);
            ids.Add(id);
        }
        book.Origin = task.Place();
        return string.Join(';', ids);
    }

    private static void Offer(Book book, string place, List<string> main, List<string> other)
    {
        // Never null here: the private Write has already found the same event for "from", or
        // thrown.
        var person = book["Mapevent"].Find(place)!;
        book.Origin = person.Origin;
        var list = book.Add("questlist", "SERIAL", place, "QUEST1", string.Join(':', main), "QUEST2", string.Join(':', other));
        person["TASK"] = place;
        // Zip with two numbers keeps at most two greetings. Each number is added to the place to
        // make the key in Talk2.
        foreach (var (line, number) in person.Take("greets").Split('/', StringSplitOptions.RemoveEmptyEntries).Zip([1, 2]))
        {
            list[$"TALK{number}"] = $"{place}{number}";
            Lines.Add(book, "Talk2", list[$"TALK{number}"], place, line);
        }
    }

    /// <summary>
    /// "32011 2; 32002 1" becomes "32011:2;32002:1". Trim must come before Replace, or the space
    /// after the semicolon would become a colon too.
    /// </summary>
    private static string Things(string text) =>
        string.Join(';', text.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(part => part.Trim().Replace(' ', ':')));
}
