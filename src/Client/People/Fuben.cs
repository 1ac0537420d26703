/*
 * Compares how many copies of the current map's opponent are beaten with the number that the map
 * event asks for. Enabled subscribes Fill to MapLoad and also calls it once, so the goal is there
 * before the next load; Disabled unsubscribes. Fill picks the title by the kind of place, and
 * UpdateUI draws the goal or hides it.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.People;

/// <summary>Tells on the map whom the hero has to beat in an instance or a trial, and whether he has done it. A press leads there.</summary>
public sealed class Fuben : GamePart
{
    /// <summary>
    /// Hide switches off this child and not the part's own element, so a later MapLoad can show it
    /// again through Fill.
    /// </summary>
    [Part("Body")] private readonly Element _transform = null!;
    [Part("Body")] private readonly Button _way = null!;
    [Part("Body/Title")] private readonly Text _title = null!;
    [Part("Body/Text")] private readonly Text _goal = null!;
    [Part("Body/Goal/Done")] private readonly Element _isDone = null!;

    public bool IsDone => _isDone.Active;

    private static MyAStar Map => Game.Scenes.City.Get<MyAStar>();

    public void Show() => _transform.Active = true;

    public void Hide() => _transform.Active = false;

    public void UpdateUI(string title)
    {
        var boss = Tables.GetDataMap(Game.GetUser().CurrentMapName)?.GetData(DataMap.DataHeader.BOSS) ?? "";
        if (!Tables.data_mapEvemt.TryGetValue(boss, out var place))
        {
            Hide(); // this map has no such opponent
            return;
        }

        var person = place.GetData(DataMapEvent.DataHeader.NPCID);
        // If the event asks for 3, two beaten copies leave the goal white and the way open; the
        // third turns it green and sets the mark.
        var beaten = Game.listNPC.Values.Count(copy => copy.Pk && copy.MapEventID == boss);
        var isDone = beaten >= place.GetInt(DataMapEvent.DataHeader.SHULIANG);
        _title.Value = title;
        _goal.Value = $"<color={(isDone ? "#38F520" : "#FFFFFF")}>击败{Tables.GetDataNPC(person)?.GetData(DataNPC.DataHeader.NAME)}</color>";
        _isDone.Active = isDone;
        // Once the goal is reached, null takes the place of the handler, so a press no longer
        // leads to the opponent.
        _way.SetClick(isDone ? null : () => Map.GoTo(place));
        Show();
    }

    protected override void Enabled()
    {
        Map.MapLoad += Fill;
        Fill();
    }

    protected override void Disabled() => Map.MapLoad -= Fill;

    private void Fill()
    {
        switch (Game.KindOfPlace(Game.GetUser().Guanka))
        {
            case NodeType.Instance: UpdateUI("副本目标"); break;
            case NodeType.ShiLian: UpdateUI("试炼目标"); break;
            default: Hide(); break;
        }
    }
}
