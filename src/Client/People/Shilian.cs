/*
 * Shows the trials, lets the player choose one and a difficulty, and sends the hero in. Wake asks
 * for the list, and Read stores the entries left and hands the trials to ReceiveTrialList. From
 * there OnClickTrialItem picks a trial and OnClickNandu a difficulty, each redrawing what depends
 * on it. OnClickJinRu checks that choice again before Enter starts the journey.
 */
using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Instancezone;

namespace Mofeng.Client.People;

/// <summary>
/// The page of the trials. The server tells which trials there are, which are open today, and how hard a one the hero may try. Each
/// difficulty has a place of its own, and is known by the way that leads there.
/// </summary>
public sealed partial class Shilian : GamePart, IMessageObserver
{
    /// <summary>
    /// EntriesADay only fills the counter's text and limits nothing; the limit is the server's
    /// RestCount. The text for no entries also says "two" in words, so both must change together.
    /// </summary>
    private const int HelpPage = 2, EntriesADay = 2;

    /// <summary>
    /// Indexed by the place of a difficulty within its trial, from 0. A tab beyond the third shows
    /// its number instead, such as 4 for place 3.
    /// </summary>
    private static readonly string[] Difficulties = ["初试", "再试", "终试"];

    [Part("Title")] private readonly PageTitle transform_title = null!;
    [Part("Trials")] private readonly Rows transform_ListTrial = null!;
    [Part("Detail")] private readonly Element _detail = null!;
    [Part("Detail/Frame/Place")] private readonly Image _place = null!;
    [Part("Detail/Name")] private readonly Text text_name = null!;
    [Part("Detail/Tips")] private readonly Text _tips = null!;
    [Part("Detail/NanDu")] private readonly Rows transform_NanDu = null!;
    [Part("Detail/Count")] private readonly Text _entries = null!;
    [Part("Detail/Items")] private readonly Rows transform_ListItem = null!;
    [Part("Detail/btn_jinru")] private readonly Button btn_jinru = null!;
    [Part("Detail/btn_help")] private readonly Button _help = null!;

    private IReadOnlyList<TrialInfo> _trials = [];
    /// <summary>
    /// Null until a list with at least one trial has come; OnClickNandu relies on its being set.
    /// </summary>
    private TrialInfo? currentTrialInfo;
    /// <summary>
    /// The way's number as text, as it stands in the trial's Map; null while no difficulty is
    /// chosen.
    /// </summary>
    private string? currentDifficulty;
    private int count;

    public bool Read(GS2C message)
    {
        if (message.Field == GS2C.OnDayChangeFieldNumber)
            SendList();
        if (message is { Field: GS2C.InstanceZoneRetFieldNumber, InstanceZoneRet: { Result: ResultType.Success } list })
        {
            // Must be set before ReceiveTrialList, which ends in OnClickNandu, where the count
            // decides whether the enter button can be pressed.
            count = list.RestCount;
            _entries.Value = count > 0 ? $"剩余次数：{count}/{EntriesADay}" : $"剩余次数：0/{EntriesADay}　明天又有两次";
            ReceiveTrialList(list.TrialInfo);
        }

        return false;
    }

    public void OnClickJinRu()
    {
        // The checks run from the trial to the difficulty to the entries left, so the player hears
        // the broadest hindrance first. A press on the disabled button comes here too, so these
        // checks cannot be left to the button's state.
        if (currentTrialInfo is not { } trial)
            return;
        if (!trial.IsActive)
            Game.Tips.Show(TrialItem.Opening(trial));
        else if (currentDifficulty is not { } way)
            Game.Tips.Show("请选择难度");
        else if (!IsReached(trial, way))
        {
            Game.Tips.Show("未开放的难度");
            Game.Tips.Show(WhatComesFirst(trial));
        }
        else if (count == 0)
            Game.Tips.Show("进入次数已用完");
        else if (PlaceOf(way) is not null)
            Enter(trial, way);
    }

    protected override void Wake()
    {
        transform_title.SetBackAction(Element.Destroy);
        transform_title.RefeshOtherHuobi(0, 0, 0, 0);
        btn_jinru.SetClick(OnClickJinRu);
        btn_jinru.Refused = OnClickJinRu; // the method tells the player why he cannot enter
        _help.SetClick(static () => Game.ShowShuoming(HelpPage, true));
        SendList();
    }

    /// <summary>
    /// If this request is missed as well, AskAgain starts anew, so the asking goes on until one
    /// gets through.
    /// </summary>
    private void SendList() => Link.Ask(this, new C2GS { InstanceZoneInfo = new() }, missed: () => StartRoutine(AskAgain()));

    /// <summary>The link was lost before the list came. Without it the page is empty, so the game asks again when the link is back.</summary>
    private IEnumerator AskAgain()
    {
        yield return Wait.Until(static () => Link.IsConnected && !Game.IsLinkOut);
        SendList();
    }

    private void ReceiveTrialList(IReadOnlyList<TrialInfo> trials)
    {
        _trials = trials;
        _detail.Active = trials.Count > 0;
        // A new list brings new records, so the trial chosen before is found again by its Id.
        // Failing that, the first open trial is taken, and if none is open, the first of all.
        if (trials.Count > 0)
            OnClickTrialItem(trials.FirstOrDefault(trial => trial.Id == currentTrialInfo?.Id) ?? trials.FirstOrDefault(static trial => trial.IsActive) ?? trials[0]);
        // Comes after the choice above, because the guide points at a row which that choice has
        // drawn. A list that arrives while the guide is pointing does not start the lesson over.
        if (Lesson.Value == Lesson.AtTrials && trials.Count > 0 && !Lesson.IsPointing)
            yindaoshilian_1();
    }

    private void OnClickTrialItem(TrialInfo chosen)
    {
        // Set before OnClickNandu is called below, which reads the trial from this field.
        currentTrialInfo = chosen;
        transform_ListTrial.Show(_trials, (TrialItem row, TrialInfo trial) =>
        {
            row.Show(trial);
            row.IsChosen = trial == chosen;
            row.Element.Get<Button>().SetClick(() => OnClickTrialItem(trial));
        });
        var about = Tables.GetDataTrial($"{chosen.Id}");
        text_name.Value = about?.GetData(DataTrial.DataHeader.NAME) ?? "";
        _tips.Value = about?.GetData(DataTrial.DataHeader.TIPS) ?? "";

        // A difficulty that was chosen for another trial leads to another place, so the choice is dropped.
        OnClickNandu(ListCell.Ids(chosen.Map).Contains($"{chosen.Difficulty}") ? $"{chosen.Difficulty}" : null);
    }

    private void OnClickNandu(string? chosen)
    {
        currentDifficulty = chosen;
        // With no difficulty chosen the button stays enabled, and a press then asks the player to
        // choose one.
        btn_jinru.Interactable = currentTrialInfo!.IsActive && count > 0 && (chosen is null || IsReached(currentTrialInfo, chosen));
        transform_NanDu.Show(ListCell.Ids(currentTrialInfo!.Map).Index(), (Tab tab, (int Place, string Way) difficulty) =>
        {
            tab.Element.Find<Text>("Text").Value = Difficulties.ElementAtOrDefault(difficulty.Place) ?? $"{difficulty.Place + 1}";
            tab.Chosen = difficulty.Way == chosen;
            tab.Element.Get<Button>().SetClick(() =>
            {
                // A difficulty not yet reached can still be chosen, so the player sees its place
                // and rewards; the tip then names what he must pass first.
                OnClickNandu(difficulty.Way);
                if (!IsReached(currentTrialInfo, difficulty.Way))
                    Game.Tips.Show(WhatComesFirst(currentTrialInfo));
            });
        });
        var place = chosen is null ? null : PlaceOf(chosen);
        _place.Picture = place is { } there ? Assets.GetMiniMap(Tables.GetDataMap($"{there.Map.Id}")?.GetData(DataMap.DataHeader.MINIMAP) ?? "") : null;
        SetIcon(place is { } at ? Tables.GetDataNode($"{at.Node.Id}")?.GetData(DataNode.DataHeader.DROPLIST) ?? "" : "");
    }

    private void SetIcon(string itembagid)
    {
        // Follows the bag to its drop group and the group to its entries, leaving out things
        // missing from Game.listItem. If the bag or the group is not found, the list is emptied.
        var goods = Tables.data_itembag.TryGetValue(itembagid, out var bag) &&
            Tables.data_dropGroup.TryGetValue(bag.GetData(DataItemBag.DataHeader.DROPITEM), out var group)
                ? ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)).Where(static entry => Game.listItem.ContainsKey(entry[0]))
                : [];
        transform_ListItem.Show(goods, static (Thing cell, Entry entry) => cell.Show(entry.Int(0), entry.Int(1)));
    }

    /// <summary>The hero travels at once, and the server counts the entry afterwards.</summary>
    private void Enter(TrialInfo trial, string way)
    {
        // The trial, the difficulty and the cleared fight mark are stored before TravelBegins
        // runs, so its handlers find the state of this entry and not of the last one.
        Game.currentTrialInfo = trial;
        Game.currentDifficulty = way;
        Game.HasFoughtInTrial = false;
        Game.TravelBegins?.Invoke(int.Parse(way));
        Link.Send(new C2GS { EnterInstanceZone = new() { Id = trial.Id, Difficulty = int.Parse(way) } });
        Element.Destroy();
    }

    /// <summary>
    /// Turns a way into the map it leads to, then takes the first node that holds this map. An
    /// unknown way gives a null map number, which matches nothing, so the result is null.
    /// </summary>
    private static (BpNode Node, BpMap Map)? PlaceOf(string way)
    {
        var map = Tables.GetDataTP(way)?.GetInt(DataTP.DataHeader.MAP);
        foreach (var node in Game.listnode.Values)
            if (node.Maps.FirstOrDefault(one => one.Id == map) is { } found)
                return (node, found);
        return null;
    }

    /// <summary>
    /// Asked for only when IsReached is false, so the reached place lies below a later one: 0 or 1
    /// among three difficulties.
    /// </summary>
    private static string WhatComesFirst(TrialInfo trial) => $"先过了“{Difficulties[Reached(trial)]}”，才有下一关。";

    private static int Reached(TrialInfo trial) => Getindex(trial.Map, $"{trial.Difficulty}");

    /// <summary>
    /// If Map names 11, 12 and 13 and Difficulty is 12, Reached is 1: 11 and 12 are open, while 13,
    /// at place 2, is not. A Difficulty of 0 gives 10, which opens them all.
    /// </summary>
    private static bool IsReached(TrialInfo trial, string way) => Reached(trial) >= Getindex(trial.Map, way);

    /// <summary>The place of a difficulty among those of its trial, from 0, the easiest. If the trial names none, all are open.</summary>
    private static int Getindex(string maps, string map) => map is "" or "0" ? 10 : Math.Max(0, Array.IndexOf(ListCell.Ids(maps), map));
}
