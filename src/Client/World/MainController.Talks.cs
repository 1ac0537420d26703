using System.Collections;
using Mofeng.Client.Quests;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>All people on the map speak in the same talk box.</summary>
public sealed partial class MainController
{
    [Part("CityMap/TalkAndTask")] private readonly Conversation _talk = null!;
    [Part("CityMap/TalkAndTask")] private readonly Element transform_cityMap_dialogAndTaskBox = null!;
    [Part("CityMap/TalkAndTask/Task")] private readonly Element transform_dialogAndTaskBox_taskBox = null!;

    /// <summary>The cell of the person or thing with which the hero is dealing.</summary>
    public Cell? currentElement
    {
        get => _talk.Partner;
        set => _talk.Partner = value;
    }

    public void Talking(Cell element)
    {
        Log.Info("点击对话");
        HideCityMapNPCS();
        currentElement ??= element;
        _talk.ITalk(element);
    }

    public void Hear(Map.MapPasser passer) => _talk.Hear(passer);

    public void Chat(Cell speaker, string words, params (string Answer, string Reply)[] answers)
    {
        HideCityMapNPCS();
        _talk.Chat(speaker, words, answers);
    }

    public IEnumerator Talk6(DataTalk talk) => _talk.Talk6(talk);

    public void ITalk2(BpTask task) => _talk.ITalk2(task);

    public void ITalk3(BpTask task) => _talk.ITalk3(task);

    /// <summary>Closes whatever is being said.</summary>
    public void HideDialogAndTaskBox() => _talk.Close();
}
