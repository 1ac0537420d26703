using System.Collections;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Quests;

/// <summary>How the hero has come to the person who is about to receive him.</summary>
public enum Arrival
{
    /// <summary>Nobody is about to receive him.</summary>
    None,

    /// <summary>The player has tapped the person.</summary>
    Tapped,

    /// <summary>The player has sent him to hear what the person has to say.</summary>
    Sent,
}

/// <summary>
/// A talk with a person on the map: his greeting, his lines, and the tasks that he offers or takes back. For the hero, nothing changes
/// before the player has tapped the last line away. So a talk can end at any line without harm.
/// </summary>
public sealed partial class Conversation : GamePart
{
    private const int PersonFrame = 1;
    private const float ReadingTime = 2, PopIn = 0.15f;

    /// <summary>In seconds. A player who reads line after line presses again within this time.</summary>
    private const double SteadyPace = 1;

    /// <summary>In seconds. Who has tapped a person waits for his line, and only a press that follows at once was meant for something else.</summary>
    private const double QuickPace = 0.4;

    /// <summary>The number of characters that a slow reader reads in a second.</summary>
    private const float LettersASecond = 6;

    private readonly StTask _tasks = new();

    /// <summary>
    /// Counts the lines that were said. A line that closes after a while (<see cref="Talk6"/>) compares this number, so that it does not
    /// close the box over a newer line.
    /// </summary>
    private int _said;

    private bool _isCovered;

    /// <summary>The cell of the person or thing with which the hero is dealing.</summary>
    public Cell? Partner { get; set; }

    /// <summary>The hero has just arrived beside a person to whom the player has led him. So the player expects the talk that begins now.</summary>
    public Arrival Arrival { get; set; }

    private TalkBox Box => Element.Get<TalkBox>();

    private static BpUser User => Game.GetUser();

    private static MyAStar Walker => Game.Scenes.City.Get<MyAStar>();

    public void Close() => Box.Close();

    /// <summary>
    /// The hero speaks to the person on this cell. If the person has tasks for him, he greets the hero first; otherwise he says his own
    /// line.
    /// </summary>
    public void ITalk(Cell element)
    {
        if (element.CurrentNpc is not { } npc || Tables.GetDataMapEvemt(npc.MapEventID) is not { } place)
            return;
        Partner = element;
        var task = _tasks.CheckTaskToList(npc);
        DataTalk?[] lines = [];
        var idle = place.GetData(DataMapEvent.DataHeader.TALK) is var id and not ("" or "0") ? Tables.GetDataTalk_1(id) : null;
        if (task is not null || _tasks.CheckTaskToList_1(npc).Count > 0)
        {
            var errands = Tables.GetDataQuestList(place.GetData(DataMapEvent.DataHeader.TASK));
            lines = [Greeting(errands, DataQuestList.DataHeader.TALK1), Greeting(errands, DataQuestList.DataHeader.TALK2)];
            // A person without greetings begins at once with a task of the story. If he has only small tasks, he first says his own line.
            if (task is null && idle is not null && Array.TrueForAll(lines, static line => line is null))
            {
                SayOwn(npc, idle, hasMore: true);
                Box.Tapped = () => TalkEnd(element, task);
                return;
            }
        }
        else if (idle is not null)
        {
            SayOwn(npc, idle, hasMore: false);
            Box.Tapped = () => TalkEnd(element, null);
            return;
        }

        // A missing greeting is left out.
        Say([.. lines.OfType<DataTalk>()], 0, () => TalkEnd(element, task));
    }

    /// <summary>The hero has stopped a passer in the street, who says his only line.</summary>
    public void Hear(MapPasser passer)
    {
        Partner = null;
        _said++;
        var place = passer.Element.Position;
        Box.Tapped = null;
        Box.TurnTo(passer.Name, () => Stage.Camera.ToCanvas(place), [.. Around(place), (default, true)]);
        Box.Say(SpeechLines.Of(passer.Words), PersonFrame, hasMore: false);
    }

    /// <summary>
    /// A person says something between two lessons. The player may choose an answer, and gets a reply to it; nothing else follows.
    /// </summary>
    public void Chat(Cell speaker, string words, (string Answer, string Reply)[] answers)
    {
        if (speaker.CurrentNpc is not { } npc)
            return;
        Partner = speaker;
        Say(npc.MapEventID, PersonFrame, SpeechLines.Of(words), hasMore: answers.Length > 0);
        if (answers.Length > 0)
            Box.Tapped = () => Choose(answers.Select(answer =>
                (answer.Answer, (Action)(() => Say(npc.MapEventID, PersonFrame, SpeechLines.Of(answer.Reply), hasMore: false)))));
    }

    /// <summary>
    /// Says the lines from this index on, and then calls <paramref name="mydele"/>. If the tables do not have one of the lines, the talk
    /// ends before it, and nothing follows.
    /// </summary>
    public void Talking(string[] ids, int index, BpTask task, Action<BpTask> mydele)
    {
        DataTalk?[] lines = [.. ids.Skip(index).Select(Tables.GetDataTalk_0)];
        Walker.Expect(ids);
        Walker.Call(lines.OfType<DataTalk>().Select(static line => line.GetData(DataTalk.DataHeader.NPCID)).Where(id => id != Partner?.CurrentNpc?.MapEventID));
        if (Array.IndexOf(lines, null) is var end and >= 0)
            Say([.. lines[..end].OfType<DataTalk>()], 0, Close);
        else
            Say([.. lines.OfType<DataTalk>()], 0, () => mydele(task));
    }

    /// <summary>Says a line that stays until the caller closes the box.</summary>
    public IEnumerator Talk4(string s, Cell element)
    {
        Say(element.CurrentNpc?.MapEventID ?? "", PersonFrame, SpeechLines.Of(s), hasMore: false);
        yield return Wait.Seconds(PopIn);
    }

    /// <summary>Says a line that closes after the time that a slow reader needs, or when the player taps.</summary>
    public IEnumerator Talk6(DataTalk dataTalk)
    {
        Say(dataTalk, hasMore: false);
        var line = _said;
        var time = PopIn + MathF.Max(ReadingTime, TextOf(dataTalk).Length / LettersASecond);
        for (double read = 0; read < time && _said == line && Box.IsOpen; read += _isCovered ? 0 : Stage.Clock.Delta)
            yield return null;
        if (_said == line)
            Close();
    }

    /// <summary>
    /// While the card of a new chapter is shown, the talk box is faded out, and the time of its line stands still. So the player can read
    /// the card first.
    /// </summary>
    protected override void EachFrame()
    {
        if (_isCovered == Game.ShowsChapter)
            return;
        _isCovered = !_isCovered;
        Element.FadeTo(_isCovered ? 0 : 1, PopIn);
    }

    /// <summary>
    /// Called after the greeting. If this talk has finished a task, that task is handed in before the person offers another one.
    /// </summary>
    private void TalkEnd(Cell element, BpTask? task)
    {
        Close();
        if (element.CurrentNpc is not { } npc)
            return;
        if (_tasks.TalkedWith(npc) is { } ready)
            ITalk2(ready);
        else if (task is not null)
            ITalk3(task);
        else
            OfferNext(npc);
    }

    private void OfferNext(BpNPC? npc)
    {
        if (_tasks.CheckTaskToList(npc) is { } task)
            ITalk3(task);
        else if (_tasks.CheckTaskToList_1(npc) is { Count: > 0 } others)
            ShowAcceptableTasks(others);
    }

    private void Say(DataTalk[] lines, int index, Action then)
    {
        if (index == lines.Length)
        {
            then();
            return;
        }

        Say(lines[index], hasMore: index + 1 < lines.Length);
        Box.Tapped = () => Say(lines, index + 1, then);
    }

    private void Say(DataTalk line, bool hasMore)
    {
        // First of all, because the line may move people on the map: the box then looks for a place where it does not cover them.
        Walker.Hear(line.GetData(DataTalk.DataHeader.SERIAL));
        Say(line.GetData(DataTalk.DataHeader.NPCID), line.GetInt(DataTalk.DataHeader.KUANG), TextOf(line), hasMore);
    }

    /// <summary>The person says his own line, which belongs to no task. It may change how he looks on the map.</summary>
    private void SayOwn(BpNPC npc, DataTalk line, bool hasMore)
    {
        Walker.Hear(line.GetData(DataTalk.DataHeader.SERIAL));
        Say(npc.MapEventID, PersonFrame, TextOf(line), hasMore);
    }

    private void Say(string speaker, int frame, string text, bool hasMore)
    {
        _said++;
        Box.Tapped = null;
        MoveTalkToNpc(speaker);
        if (!Box.IsOpen && !Stage.Haste.IsClicking)
            Stage.Haste.LetRead(Element, TimeToNotice);
        Box.Say(text, frame, hasMore);
    }

    /// <summary>
    /// For so many seconds the first line of a talk ignores presses. If the talk begins by itself, the player's next press was still meant
    /// for what he saw before. If he has tapped the speaker, he expects the line, so the time counts from that tap. If he has only sent the hero
    /// there, he expects it, too, but not at this moment.
    /// </summary>
    private double TimeToNotice =>
        Arrival switch { Arrival.None => SteadyPace, Arrival.Sent => QuickPace, _ => Stage.Haste.LastPressAt + QuickPace - Stage.Clock.RealTime };

    /// <param name="id">The map event of the speaker; empty or "0" for the hero.</param>
    private void MoveTalkToNpc(string id)
    {
        if (id is "" or "0")
        {
            Box.TurnTo(User.Name, HeroOnScreen, Around(Walker.HeroPlace));
            return;
        }

        var name = Tables.GetDataMapEvemt(id) is { } place ? Tables.GetDataNPC(place.GetData(DataMapEvent.DataHeader.NPCID))?.GetData(DataNPC.DataHeader.NAME) : null;
        var cell = Partner?.CurrentNpc?.MapEventID == id ? Partner : Walker.CellOf(id);
        cell?.Person?.Face(Walker.HeroPlace);
        Box.TurnTo(name, () => cell is null ? null : Stage.Camera.ToCanvas(PlaceOf(cell)), cell is null ? [] : Around(PlaceOf(cell)));
    }

    /// <summary>
    /// Lets the player choose an answer. The answers stand beside the person with whom the hero is talking, even if somebody else said the
    /// last line.
    /// </summary>
    private void Choose(IEnumerable<(string Text, Action Chosen)> answers)
    {
        if (Partner?.CurrentNpc is { } npc)
            MoveTalkToNpc(npc.MapEventID);
        Box.Choose(answers);
    }

    private static Vector2 PlaceOf(Cell cell) => cell.Person?.Element.Position ?? MyAStar.Centre(cell.x, cell.y);

    /// <summary>The hero and all people and things in sight, as distances from the speaker in canvas units.</summary>
    private (Vector2 Way, bool IsAlive)[] Around(Vector2 speaker) =>
        [.. Walker.InSight.Select(one => (Stage.Camera.ToCanvas(one.Place) - Stage.Camera.ToCanvas(speaker), one.IsAlive))];

    private Vector2? HeroOnScreen() => Stage.Camera.ToCanvas(Walker.HeroPlace);

    private static DataTalk? Greeting(DataQuestList? errands, DataQuestList.DataHeader line) =>
        errands?.GetData(line) is { } id and not ("" or "0") ? Tables.GetDataTalk_2(id) : null;

    private static string TextOf(DataTalk line) =>
        SpeechLines.Of(line.GetData(User.Sex == BpUser.Types.Sex.Man ? DataTalk.DataHeader.TEXT_MAN : DataTalk.DataHeader.TEXT_WOMEN));
}
