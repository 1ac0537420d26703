namespace Mofeng.Content.Generate;

/// <summary>Turns the scripts in <c>tasks/</c> into quests, targets, talk, offers and rewards.</summary>
public static class Quests
{
    private static readonly HashSet<string> Words =
        ["from", "to", "do", "pay", "give", "take", "after", "needs", "card", "note", "ask", "board"];

    public static void Write(Book book, string folder)
    {
        var lists = new Dictionary<string, (List<string> Main, List<string> Other)>();
        var before = "";
        foreach (var task in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).SelectMany(Quest.Read))
        {
            if (task.Notes.Find(note => !Words.Contains(note.Word)).Word is { } unknown)
                throw task.Fault($"what is '{unknown}'?");
            var main = KindOf(task.Id) == 1;
            Write(book, task, main ? before : "");
            if (main)
                before = task.Id;

            var from = task.Note("from");
            if (!lists.TryGetValue(from, out var list))
                lists[from] = list = ([], []);
            (main || task.Note("board") == "better" ? list.Main : list.Other).Add(task.Id);
        }
        foreach (var (place, list) in lists)
            Offer(book, place, list.Main, list.Other);
        // Who offers nothing yet greets nobody.
        foreach (var row in book["Mapevent"].Rows)
            row.Take("greets");
    }

    /// <summary>1 main line, 2 side, 3 bounty, 4 school, 5 daily, 6 chance: told by the number. The last choice of the main line
    /// is of kind 2, because kind 1 is taken without a question.</summary>
    private static int KindOf(string id) => int.Parse(id, System.Globalization.CultureInfo.InvariantCulture) switch
    {
        >= 10286 and <= 10289 or >= 10294 and <= 10348 or 10121 or 10122 => 2,
        >= 10401 and <= 10430 => 3,
        >= 10501 and <= 10524 => 4,
        >= 10601 and <= 10612 => 5,
        >= 10701 and <= 10706 => 6,
        _ => 1,
    };

    private static void Write(Book book, Quest task, string before)
    {
        var kind = KindOf(task.Id);
        var from = Places.Event(book, task, task.Note("from"));
        var place = Places.NodeOf(book, from);
        var quest = book.Add("quest", "SERIAL", task.Id, "NAME", task.Name, "DESC", task.Note("note"), "INDEX", task.Note("note"), "TYPE", kind);
        Conditions(quest, task, before);
        if (kind == 1)
            (quest["node"], quest["GETMAP"]) = (place["SERIAL"], place["NAME"]);

        quest["TARGET"] = string.Join(':', task.All("do").Select((line, i) => Targets.Add(book, task, line, i + 1)).ToList());
        quest["TARGETEND"] = "领赏";
        if (task.Note("to") is { Length: > 0 } ender)
        {
            var to = Places.Event(book, task, ender);
            (quest["ENDNPC"], quest["ENDMAP"], quest["EDNGROUP"]) = (ender, to["MAPID"], Places.NodeOf(book, to)["SERIAL"]);
            quest["TARGETEND"] = "回去找" + Places.NameOf(book, to);
            quest["COMPLETE"] = Say(book, task, "end", to, 31);
        }
        quest["START"] = Say(book, task, "offer", from, 1);
        quest["YES"] = Say(book, task, "yes", from, 61);
        quest["NO"] = Say(book, task, "no", from, 81);
        if (kind != 1 && kind != 3)
        {
            var captions = task.Note("ask") is { Length: > 0 } ask ? ask.Split('/') : ["好", "不了"];
            (quest["YESTEXT"], quest["NOTEXT"]) = (captions[0], captions[1]);
        }
        quest["GETITEM"] = Things(task.Note("give"));
        quest["COST"] = Things(task.Note("take"));
        quest["chapter"] = task.Note("card").Replace(' ', '|');
        if (task.Note("pay") is { Length: > 0 } pay)
            quest["REWARD"] = Bags.Add(book, $"1{task.Id}", pay, task.Name);
    }

    private static void Conditions(Row quest, Quest task, string before)
    {
        var after = task.Note("after") is { Length: > 0 } named ? named : before;
        // "after" takes any of the tasks it names; what must hold besides stands in lines of its own.
        quest["LiMITL_TASK"] = string.Join(';', after.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(id => $"1:{id}:2"));
        string[] more = ["LiMITL_ITEM", "LiMITL_TASK2", "LiMITL_TASK3", "LiMITL_TASK4"];
        foreach (var (needs, column) in task.All("needs").Zip(more))
            quest[column] = needs;
    }

    private static string Say(Book book, Quest task, string moment, Row where, int first)
    {
        var ids = new List<string>();
        foreach (var (speaker, text) in task.Talk[moment])
        {
            var id = $"{task.Id}{first + ids.Count:00}";
            Lines.Add(book, "Talk", id, speaker == "我" ? "0" : Places.Speaker(book, task, speaker, where), text);
            ids.Add(id);
        }
        return string.Join(';', ids);
    }

    private static void Offer(Book book, string place, List<string> main, List<string> other)
    {
        var list = book.Add("questlist", "SERIAL", place, "QUEST1", string.Join(':', main), "QUEST2", string.Join(':', other));
        var person = book["Mapevent"].Find(place)!;
        person["TASK"] = place;
        foreach (var (line, number) in person.Take("greets").Split('/', StringSplitOptions.RemoveEmptyEntries).Zip([1, 2]))
        {
            list[$"TALK{number}"] = $"{place}{number}";
            Lines.Add(book, "Talk2", list[$"TALK{number}"], place, line);
        }
    }

    private static string Things(string text) =>
        string.Join(';', text.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(part => part.Trim().Replace(' ', ':')));
}
