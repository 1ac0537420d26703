using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>
/// What people have to say. Everybody who speaks on a map does it through here; so far he has one line, which stands over his head.
/// </summary>
public sealed partial class MainController
{
    [Part("CityMap/TalkAndTask")] private readonly Element transform_cityMap_dialogAndTaskBox = null!;
    [Part("CityMap/TalkAndTask")] private readonly Button _dialogAndTaskBox = null!;
    [Part("CityMap/TalkAndTask/Talk")] private readonly Element transform_dialogAndTaskBox_dialogBox = null!;
    [Part("CityMap/TalkAndTask/Task")] private readonly Element transform_dialogAndTaskBox_taskBox = null!;
    [Part("CityMap/NPCs")] private readonly Element npcs = null!;

    private Greeting? _line;

    public void Talking(Map.Element element)
    {
        HideCityMapNPCS();
        if (element.Person is { } speaker && EventAt(element) is { } place && Tables.GetDataNPC(Key(speaker.Npc.CfgId)) is { } row)
            Say(speaker, Greeting.LineOf(place, row));
    }

    public void ReturnToNPC(Map.Element element)
    {
        if (element.CurrentNpc is { } npc && sttask.CheckNpc(npc))
            Talking(element);
    }

    public IEnumerator Talk6(DataTalk talk)
    {
        if (currentElement?.Person is not { } speaker)
            yield break;
        var line = Say(speaker, Greeting.LineOf(talk));
        MapGate.CloseWhileShown(line.Element);
        yield return Wait.Until(() => line.IsDestroyed);
    }

    public void ITalk2(BpTask task) => Talking(currentElement!);

    public void ITalk3(BpTask task) => Talking(currentElement!);

    public void HideDialogBox()
    {
        transform_cityMap_dialogAndTaskBox.Active = true;
        transform_dialogAndTaskBox_dialogBox.Active = false;
    }

    public void HideTaskBox()
    {
        transform_cityMap_dialogAndTaskBox.Active = true;
        transform_dialogAndTaskBox_taskBox.Active = false;
    }

    /// <summary>Closes whatever is being said.</summary>
    public void HideDialogAndTaskBox()
    {
        _dialogAndTaskBox.SetClick(null);
        transform_cityMap_dialogAndTaskBox.Active = false;
        transform_dialogAndTaskBox_dialogBox.Active = transform_dialogAndTaskBox_taskBox.Active = false;
    }

    public void ShowCityMapNPCS() => npcs.Active = true;

    public void HideCityMapNPCS() => npcs.Active = false;

    private Greeting Say(Map.MapPerson speaker, string line)
    {
        _line?.Element.Destroy();
        _line = Tables.Pages.Open<Greeting>("Greeting", transform_cityMap);
        _line.Say(speaker, line);
        return _line;
    }
}
