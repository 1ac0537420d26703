using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>The page for the master of the hero's school: the hero greets him, and at the end leaves the school.</summary>
public sealed partial class Relationship : GamePart, IMessageObserver, IPageAbout<DataNPC>
{
    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("Master")] private readonly PersonFigure _master = null!;
    [Part("btnlist/Greeting/view/Place")] private readonly PlaceView _near = null!;
    [Part("btnlist/Farewell/view/Place")] private readonly PlaceView _far = null!;
    [Part("btnlist/btn1")] private readonly Button _greet = null!;
    [Part("btnlist/btn2")] private readonly Button _leave = null!;
    [Part("btnlist/word")] private readonly Text _word = null!;
    [Part("btnlist/greeted")] private readonly Element _isGreeted = null!;
    [Part("btnlist/leaving")] private readonly Text _farewell = null!;

    /// <summary>The place of the person whom the hero greets: his words depend on it.</summary>
    private DataMapEvent? _place;

    /// <summary>
    /// A teacher is greeted himself. For all other people of a school the page shows its master, who alone can let the hero go.
    /// </summary>
    public void Init(DataNPC person)
    {
        if (person.GetData(DataNPC.DataHeader.TEACH) is "" or "0")
            return;
        _master.Show(person);
        _place = Tables.data_mapEvemt.Values.FirstOrDefault(place =>
            place.GetData(DataMapEvent.DataHeader.MAPID) == Game.GetUser().CurrentMapName &&
            place.GetData(DataMapEvent.DataHeader.NPCID) == person.GetData(DataNPC.DataHeader.SERIAL)) ?? _place;
    }

    public void FillBtn()
    {
        _greet.Interactable = Game.CanGreetMaster;
        _isGreeted.Active = !_greet.Interactable;
        var hindrance = WhyNoFarewell;
        _leave.Interactable = hindrance is null && Game.Farewell is { Status: BpTaskStatus.Non };
        _farewell.Value = Game.Farewell?.Status switch
        {
            BpTaskStatus.Non => hindrance ?? "",
            BpTaskStatus.Ing => "出师任务已经接了，照着任务去办。",
            BpTaskStatus.Tendtarge => "要的东西齐了，去跟师父说一声。",
            _ => "",
        };
    }

    /// <summary>Why the hero cannot leave the school yet; null when he can.</summary>
    private static string? WhyNoFarewell =>
        Tables.GetDataQuest(KeyOf(Game.Farewell?.Id ?? 0)) is { } farewell ? new StTask().WhyNoFarewell(farewell) : null;

    public void QinganOnclick()
    {
        Game.GreetMaster();
        _word.Value = WordOfMaster();
        FillBtn();
    }

    public void ChushiOnclick() => Game.AskToLeaveSchool(TaskYesOnclick);

    /// <summary>After midnight the hero can greet his master again, also while the page is open.</summary>
    public bool Read(GS2C message)
    {
        if (message.Field is GS2C.ServerDateFieldNumber or GS2C.OnDayChangeFieldNumber)
            FillBtn();
        return false;
    }

    protected override void Wake()
    {
        _title.SetBackAction(Element.Destroy);
        _greet.SetClick(QinganOnclick);
        _leave.SetClick(ChushiOnclick);
        _near.ShowPlace($"{Game.GetUser().Guanka}");
        _far.ShowPlace($"{Game.GetUser().Guanka}");
        _place = Game.SchoolMaster;
        if (_place is not null && Tables.GetDataNPC(_place.GetData(DataMapEvent.DataHeader.NPCID)) is { } master)
            _master.Show(master);
        Link.AddObserverReceive(this);
        FillBtn();
    }

    protected override void FirstFrame()
    {
        if (Lesson.Value == Lesson.AtGreeting)
            yindaoQingan();
    }

    /// <summary>What the master says when the hero has greeted him.</summary>
    private string WordOfMaster()
    {
        var line = _place is null ? null : Tables.GetDataTalk_1(_place.GetData(DataMapEvent.DataHeader.TALK));
        var isMan = Game.GetUser().Sex == BpUser.Types.Sex.Man;
        return SpeechLines.Of(line?.GetData(isMan ? DataTalk.DataHeader.TEXT_MAN : DataTalk.DataHeader.TEXT_WOMEN) ?? "");
    }

    private void TaskYesOnclick()
    {
        if (Game.Farewell is { Status: BpTaskStatus.Non } task)
        {
            new StTask().UpdateTaskStatus(task, out _, out _);
            Game.Action_RefreshTaskTarget?.Invoke();
            Game.Saving.Now();
            Game.Tips.Show("出师任务接取成功！");
        }

        if (!IsDestroyed)
            FillBtn();
    }
}
