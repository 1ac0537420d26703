/*
 * Plays through the story once with a StoryHero and writes down the texts as they come up. Of
 * opens the tables, adds the films and calls Play, which in a loop meets people, reads the
 * possible tasks, finishes one and opens new pages. Read, Open, Meet, Hear and Befriend look for
 * texts and pass them, directly or through Say, Know and Find, to Add, which appends to _entries.
 * The shared set _seen keeps things from being listed again, so their position is that of the
 * first sight. An object serves for one run, as its state is not reset.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Offers = Mofeng.Rules.Tables.DataQuestList.DataHeader;
using Person = Mofeng.Rules.Tables.DataNPC.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// Lists every text of the game in the order in which a player can first see it, if he does all side tasks before he goes on with the
/// story. Reading the list from the top shows where the story gives something away too early.
/// </summary>
public sealed class ReadingOrder
{
    /// <summary>
    /// Main and Bounty are values of a task's TYPE; Board is compared with the SORT of a stand.
    /// </summary>
    private const int Main = 1, Bounty = 3, Board = 400;
    /// <summary>
    /// Keys of data_Unlock, whose pages bring further texts when they open.
    /// </summary>
    private const string Contests = "6", Tower = "8", Partners = "3";

    /// <summary>With this task the newcomer opens the page of arts, and sees all of them.</summary>
    private const string ArtsAreShown = "10003";

    private readonly GameContent _content;
    private readonly GameTables _tables;
    private readonly StoryHero _hero;
    /// <summary>
    /// The keys in _seen begin with a word, such as "task 5" or "thing 5", so equal numbers from
    /// different tables do not hide each other. _met holds bare numbers of people, which Befriend
    /// looks up.
    /// </summary>
    private readonly HashSet<string> _seen = [], _met = [];
    private readonly List<Entry> _entries = [];
    /// <summary>
    /// Read sets this, and it stays until another task is read. What is found between two tasks
    /// therefore bears the number of the one read last; films, tips and help have "0".
    /// </summary>
    private string _when = "0";

    /// <param name="When">The task during which it is seen.</param>
    /// <param name="What">Kind of text: offer, log, end, diary, line, person, thing …</param>
    /// <param name="Whose">Number of the row, or who says it.</param>
    public sealed record Entry(string When, string What, string Whose, string Text);

    private ReadingOrder(GameContent content) => (_content, _tables, _hero) = (content, content.Tables, new StoryHero(content));

    /// <param name="texts">The finished tables and grids by name.</param>
    /// <param name="films">What is shown before the first task.</param>
    public static IReadOnlyList<Entry> Of(IReadOnlyDictionary<string, string> texts, IEnumerable<(string Name, string Text)> films)
    {
        var order = new ReadingOrder(ContentCheck.Open(texts));
        // The first three fields of a film line are dropped: "a|b|c|Come | in" becomes "Come in".
        // Testing for '|' first also means that line[0] exists.
        foreach (var (name, text) in films)
            foreach (var line in text.Split('\n').Where(line => line.Contains('|') && line[0] != '#'))
                order.Add("film", name, string.Join(' ', line.Split('|').Skip(3).Select(part => part.Trim())));
        order.Play();
        return order._entries;
    }

    private void Play()
    {
        foreach (var (id, tip) in _tables.data_Text)
            Add("tip", id, tip.GetData(DataText.DataHeader.chs));
        foreach (var (id, help) in _tables.data_helpWorld)
            Add("help", id, help.GetData(HelpWord.DataHeader.world));
        // Bounties are left out here because Hear lists them from the boards.
        var left = _tables.data_task.Values.Where(quest => quest.GetInt(Quest.TYPE) != Bounty).ToList();
        // Each round finishes one task and removes it, so the loop ends at the latest when none
        // are left. Tasks that stay blocked to the end are not listed by Read.
        while (true)
        {
            Meet(_hero.Around());
            foreach (var quest in left.Where(quest => quest.GetInt(Quest.TYPE) == Main))
                _hero.TakeIfItWaits(quest);
            // The list is fixed before anything is read, so that the choice below is made from the
            // same tasks that were shown.
            var possible = left.Where(quest => _hero.ObstacleTo(quest) is null).ToList();
            // If two tasks exclude each other, some players see one and some the other, so both are listed.
            foreach (var quest in possible.Where(quest => quest.GetInt(Quest.TYPE) != Main))
                Read(quest);
            // False sorts before true, so a side task is chosen while there is one, and a main
            // task only when none is possible. Among equals the first in the table wins. With main
            // 10 and sides 11 and 12, the choice is 11. An empty list gives null.
            var next = possible.MinBy(quest => quest.GetInt(Quest.TYPE) == Main);
            if (next is null)
                break;
            // A side task was already read above, and this call then does nothing; for a main task
            // it is the first reading.
            Read(next);
            // Finish has to come before Open, which asks the hero whether the need of a page is
            // met.
            _hero.Finish(next);
            left.Remove(next);
            Open();
        }
    }

    /// <summary>
    /// The steps follow the player's way through a task, and their order is the order in the list:
    /// people met on the way come before the closing talk, and rewards come last. Side tasks that
    /// stay possible return here every round, so the guard is needed.
    /// </summary>
    private void Read(DataQuest quest)
    {
        var id = _content.KeyOf(quest);
        if (!_seen.Add("task " + id))
            return;
        _when = id;
        Add("task", id, quest.GetData(Quest.NAME));
        Say("offer", quest, Quest.START);
        Add("answers", id, $"{quest.GetData(Quest.YESTEXT)} {quest.GetData(Quest.NOTEXT)}".Trim());
        Say("no", quest, Quest.NO);
        Say("yes", quest, Quest.YES);
        Add("log", id, quest.GetData(Quest.INDEX));
        foreach (var goal in ListCell.Ids(quest.GetData(Quest.TARGET), ':'))
            Add("goal", goal, _tables.data_target.GetValueOrDefault(goal)?.GetData(Goal.DESC) ?? "");
        foreach (var thing in ListCell.Entries(quest.GetData(Quest.GETITEM), ':'))
            Find(thing[0]);
        if (id == ArtsAreShown)
            foreach (var (art, row) in _tables.data_skill.Where(art => art.Value.GetInt(DataSkill.DataHeader.is_show) == 1))
                Add("art", art, string.Join(' ', new[] { DataSkill.DataHeader.NAME, DataSkill.DataHeader.desc, DataSkill.DataHeader.extradesc, DataSkill.DataHeader.source }.Select(row.GetData)));
        Meet(_hero.AroundDuring(quest));
        Say("end", quest, Quest.COMPLETE);
        Add("diary", id, quest.GetData(Quest.DESC));
        foreach (var thing in _tables.ItemsOf(quest.GetData(Quest.REWARD)))
            Find(thing[0]);
    }

    /// <summary>Lists the texts of the pages that have been opened by now.</summary>
    private void Open()
    {
        foreach (var (page, row) in _tables.data_Unlock)
        {
            // The hero is asked first. The other way round, a page that is still locked would be
            // marked as seen and its texts would be missing later.
            if (!_hero.Has(row.GetData(DataUnlock.DataHeader.need)) || !_seen.Add("page " + page))
                continue;
            if (page == Tower)
                foreach (var (floor, line) in _tables.data_tower)
                    Add("tower", floor, line.GetData(DataTower.DataHeader.DESC));
            if (page == Contests)
                foreach (var master in _tables.data_BiwuNpc.Values)
                    Know("ladder", master.GetData(DataBiwuNpc.DataHeader.npcid), Person.NAME, Person.DESC);
            // Only people whose QUEST cell has two to five characters are taken, so a plain "0"
            // drops out.
            if (page == Partners)
                foreach (var (person, companion) in _tables.data_npc.Where(npc => npc.Value.GetData(Person.QUEST) is { Length: > 1 and <= 5 }))
                    Know("partner", person, Person.NAME, Person.TEXT2);
        }
        // The page of partners may have opened just now, and then the people met earlier have to
        // be gone through.
        Befriend();
    }

    /// <summary>
    /// Stands are remembered, not people: somebody with two stands is visited at both, for the
    /// line, drops and offers may differ, while Know lists the description once.
    /// </summary>
    private void Meet(IEnumerable<DataMapEvent> people)
    {
        foreach (var stand in people)
        {
            var id = _content.KeyOf(stand);
            if (!_seen.Add("stand " + id))
                continue;
            Know("person", stand.GetData(Event.NPCID), Person.NAME, Person.DESC, Person.TEXT2);
            if (_tables.data_talk_1.GetValueOrDefault(stand.GetData(Event.TALK)) is { } line)
                Add("line", NameOf(stand), line.GetData(DataTalk.DataHeader.TEXT_MAN));
            foreach (var thing in _tables.ItemsOf(stand.GetData(Event.DROP)))
                Find(thing[0]);
            if (_tables.data_npc.GetValueOrDefault(stand.GetData(Event.NPCID)) is { } person && _tables.data_sell.TryGetValue(person.GetData(Person.SELL), out var shop))
                foreach (var goods in shop.data.Select(cell => ListCell.Single(cell, ':')[0]))
                    Find(goods);
            if (_tables.data_questList.GetValueOrDefault(stand.GetData(Event.TASK)) is { } offers)
                Hear(stand, offers);
            // Noted before Befriend runs, so that the keepsakes of the people met in this call are
            // found at once.
            _met.Add(stand.GetData(Event.NPCID));
        }
        Befriend();
    }

    /// <summary>Adds the greetings with which a person offers tasks, and the bounties on a board.</summary>
    private void Hear(DataMapEvent stand, DataQuestList offers)
    {
        foreach (var greeting in new[] { Offers.TALK1, Offers.TALK2 }.Select(column => _tables.data_talk_2.GetValueOrDefault(offers.GetData(column))).OfType<DataTalk>())
            Add("greeting", NameOf(stand), greeting.GetData(DataTalk.DataHeader.TEXT_MAN));
        if (stand.GetInt(Event.SORT) != Board)
            return;
        // The key is the same as in Read, so a task gets listed by one of the two. Distinct leaves
        // out a cell that repeats another.
        foreach (var id in new[] { Offers.QUEST1, Offers.QUEST2 }.SelectMany(column => ListCell.Ids(offers.GetData(column), ':')))
            if (_tables.data_task.GetValueOrDefault(id) is { } bounty && _seen.Add("task " + id))
                Add("bounty", id, string.Join(' ', new[] { Quest.NAME, Quest.DESC, Quest.INDEX }.Select(bounty.GetData).Distinct()));
    }

    /// <summary>From the day on which partners are explained, a player with enough gifts can get all keepsakes.</summary>
    private void Befriend()
    {
        if (!_seen.Contains("page " + Partners))
            return;
        // The second field of an entry holds the things given in return; an entry with one field
        // gives nothing. Going through everybody again adds no doubles, since Find lists a thing
        // once.
        foreach (var returns in _met.Select(id => _tables.data_npc.GetValueOrDefault(id)).OfType<DataNPC>().SelectMany(friend => ListCell.Entries(friend.GetData(Person.LIKEREWARD), '|')))
            if (returns.Count > 1)
                foreach (var thing in _tables.ItemsOf(returns[1]))
                    Find(thing[0]);
    }

    private void Know(string what, string id, params Person[] cells)
    {
        // The kind is part of the key, so one person can appear as "person", "ladder" and
        // "partner", once each. An unknown id is not marked.
        if (_tables.data_npc.GetValueOrDefault(id) is { } person && _seen.Add($"{what} {id}"))
            Add(what, id, string.Join(' ', cells.Select(person.GetData)));
    }

    private void Find(string id)
    {
        // An id is looked for among the items first and then among the equipment. One that is in
        // neither is marked and adds nothing.
        if (!_seen.Add("thing " + id))
            return;
        if (_tables.data_item.TryGetValue(id, out var item))
            Add("thing", id, string.Join(' ', new[] { DataItem.DataHeader.NAME, DataItem.DataHeader.DESC, DataItem.DataHeader.use, DataItem.DataHeader.address }.Select(item.GetData)));
        else if (_tables.data_equipment.TryGetValue(id, out var piece))
            Add("thing", id, string.Join(' ', new[] { DataEquipment.DataHeader.NAME, DataEquipment.DataHeader.EXTRADESC }.Select(piece.GetData)));
    }

    private void Say(string moment, DataQuest quest, Quest column)
    {
        // Lines keep the order of the cell, and unknown ones are dropped. If the speaker is not a
        // stand, the hero himself is taken to speak.
        foreach (var line in ListCell.Ids(quest.GetData(column)).Select(id => _tables.data_talk_0.GetValueOrDefault(id)).OfType<DataTalk>())
            Add(moment, _tables.data_mapEvemt.GetValueOrDefault(line.GetData(DataTalk.DataHeader.NPCID)) is { } speaker ? NameOf(speaker) : "我", line.GetData(DataTalk.DataHeader.TEXT_MAN));
    }

    private string NameOf(DataMapEvent stand) => _tables.data_npc.GetValueOrDefault(stand.GetData(Event.NPCID))?.GetData(Person.NAME) ?? "";

    private void Add(string what, string whose, string text)
    {
        // Blank text is dropped here, so callers may pass "" for a missing row. The mark "$" is
        // removed, and a backslash followed by n becomes a space.
        if (text.Trim() is { Length: > 0 } shown)
            _entries.Add(new(_when, what, whose, shown.Replace("$", "").Replace("\\n", " ")));
    }
}
