using System.Collections;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Quests;

/// <summary>
/// A talk on the map: greeting, lines, and what comes of them. Nothing has changed for the hero before the last line of an
/// answer has been tapped away, so a talk can be broken off at any word.
/// </summary>
public sealed partial class Conversation : GamePart
{
    private const int PersonFrame = 1;
    private const float ReadingTime = 2, PopIn = 0.15f;

    /// <summary>Seconds from press to press of a player who reads at a steady pace, and a little more.</summary>
    private const double SteadyPace = 1;

    /// <summary>So many characters a slow reader reads in a second.</summary>
    private const float LettersASecond = 6;

    private readonly StTask _tasks = new();

    /// <summary>Lines said so far: whoever wants to close the box after a while must not close it over another line.</summary>
    private int _said;

    private bool _isCovered;

    /// <summary>The cell of whoever the hero is dealing with.</summary>
    public Cell? Partner { get; set; }

    /// <summary>The hero has stopped beside somebody whom the player has tapped, and is about to be received.</summary>
    public bool IsReceived { get; set; }

    private TalkBox Box => Element.Get<TalkBox>();

    private static BpUser User => Game.GetUser();

    private static MyAStar Walker => Game.transform_City.Get<MyAStar>();

    public void Close() => Box.Close();

    /// <summary>Somebody is spoken to. Who has something to offer greets the hero; anybody else has his one line.</summary>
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
            // Without greetings the story begins at once. Before small errands he says what is on his mind.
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

        // A greeting that is missing counts as said.
        Say([.. lines.OfType<DataTalk>()], 0, () => TalkEnd(element, task));
    }

    /// <summary>Who only passes by has one line for everybody.</summary>
    public void Hear(MapPasser passer)
    {
        Partner = null;
        _said++;
        var place = passer.Element.Position;
        Box.Tapped = null;
        Box.TurnTo(passer.Name, () => Stage.Camera.ToCanvas(place), [.. Around(place), (default, true)]);
        Box.Say(SpeechLines.Of(passer.Words), PersonFrame, hasMore: false);
    }

    /// <summary>A few words that lead to nothing but the next ones.</summary>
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

    /// <summary>Plays lines from one of them on, and then does what follows. A line that does not exist ends the talk.</summary>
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

    /// <summary>A line that stays until the caller closes the box.</summary>
    public IEnumerator Talk4(string s, Cell element)
    {
        Say(element.CurrentNpc?.MapEventID ?? "", PersonFrame, SpeechLines.Of(s), hasMore: false);
        yield return Wait.Seconds(PopIn);
    }

    /// <summary>A line that goes by itself when it has been read, or with a tap.</summary>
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

    /// <summary>A chapter's card is read first, whenever it comes. What was being said waits behind it.</summary>
    protected override void EachFrame()
    {
        if (_isCovered == Game.ShowsChapter)
            return;
        _isCovered = !_isCovered;
        Element.FadeTo(_isCovered ? 0 : 1, PopIn);
    }

    /// <summary>What a talk has finished goes before what the person has to offer.</summary>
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
        Walker.Hear(line.GetData(DataTalk.DataHeader.SERIAL)); // first: it may move people, who must not be covered either
        Say(line.GetData(DataTalk.DataHeader.NPCID), line.GetInt(DataTalk.DataHeader.KUANG), TextOf(line), hasMore);
    }

    /// <summary>What somebody says when nothing else is to be told, and what he does with it.</summary>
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
        if (!Box.IsOpen && !Stage.Pointer.IsClicking)
            Stage.Pointer.LetRead(Element, TimeToNotice);
        Box.Say(text, frame, hasMore);
    }

    /// <summary>
    /// Seconds for which the first line of a talk takes no press when it comes up by itself, between two presses of the player: the
    /// second one was meant for what he saw before. If he has tapped the speaker he expects a line, and may press as soon as his hand
    /// has rested for so long.
    /// </summary>
    private double TimeToNotice => IsReceived ? Stage.Pointer.LastPressAt + SteadyPace - Stage.Clock.RealTime : SteadyPace;

    /// <param name="id">A map event; none for the hero.</param>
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

    /// <summary>The answers stand beside the person who asks, whoever had the last word.</summary>
    private void Choose(IEnumerable<(string Text, Action Chosen)> answers)
    {
        if (Partner?.CurrentNpc is { } npc)
            MoveTalkToNpc(npc.MapEventID);
        Box.Choose(answers);
    }

    private static Vector2 PlaceOf(Cell cell) => cell.Person?.Element.Position ?? MyAStar.Centre(cell.x, cell.y);

    /// <summary>Who stands how far from a speaker, on the canvas.</summary>
    private (Vector2 Way, bool IsAlive)[] Around(Vector2 speaker) =>
        [.. Walker.InSight.Select(one => (Stage.Camera.ToCanvas(one.Place) - Stage.Camera.ToCanvas(speaker), one.IsAlive))];

    private Vector2? HeroOnScreen() => Stage.Camera.ToCanvas(Walker.HeroPlace);

    private static DataTalk? Greeting(DataQuestList? errands, DataQuestList.DataHeader line) =>
        errands?.GetData(line) is { } id and not ("" or "0") ? Tables.GetDataTalk_2(id) : null;

    private static string TextOf(DataTalk line) =>
        SpeechLines.Of(line.GetData(User.Sex == BpUser.Types.Sex.Man ? DataTalk.DataHeader.TEXT_MAN : DataTalk.DataHeader.TEXT_WOMEN));
}
