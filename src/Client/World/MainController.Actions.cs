using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>The ring of buttons around a person, and what happens when the player presses one of them.</summary>
public sealed partial class MainController
{
    private const float GiftLine = 0.4f;

    [Part("CityMap/NPCs")] private readonly NPCController npcs = null!;

    private DataNPC? PersonMet => currentElement?.CurrentNpc is { } npc ? Tables.GetDataNPC(KeyOf(npc.CfgId)) : null;

    public void InquireTask(string s, BpNPC npc)
    {
        HideCityMapNPCS();
        switch (s)
        {
            case "Talking" when currentElement is { } element: Talking(element); break;
            case "Enrol": Enrol(); break;
            case "Relationship": Relationship(); break;
            case "Duel": Duel(npc); break;
            case "Making": Making(npc.Id); break;
            case "Give": Give(); break;
            case "Purchase": Purchase(); break;
            case "File": File(); break;
            default: Log.Info(s); break;
        }

        PageOpener.LeadBack(ReturnToRing);
    }

    /// <summary>Opens the page with the arts that this person can teach.</summary>
    public void Enrol() => OpenOf("Enrol", "点击学习");

    public void Purchase() => OpenOf("Purchase", "点击购买");

    public void File() => OpenOf("File", "点击档案");

    public void Relationship() => OpenOf("Relationship", "点击关系");

    /// <summary>Opens the page with what this person makes, or lets the hero make.</summary>
    public void Making(int id)
    {
        Log.Info("点击制作");
        HideCityMapNPCS();
        PageOpener.Open("ComposePage", Element, KeyOf(id));
    }

    /// <summary>The person says what gifts he likes; then the page for gifts opens.</summary>
    public void Give()
    {
        Log.Info("点击赠送");
        HideCityMapNPCS();
        StartRoutine(IGive());
    }

    public void ShowCityMapNPCS() => npcs.Element.Active = true;

    public void HideCityMapNPCS() => npcs.Element.Active = false;

    private IEnumerator IGive()
    {
        if (currentElement is not { } element || PersonMet is not { } person)
            yield break;
        if (Tables.GetDataGift(person.GetData(DataNPC.DataHeader.QUEST)) is { } gifts)
        {
            yield return _talk.Talk4(gifts.GetData(DataGift.DataHeader.TEXT), element);
            yield return Wait.Seconds(GiftLine);
            HideDialogAndTaskBox();
        }

        PageOpener.Open("zengsong", Element, person);
        PageOpener.LeadBack(ReturnToRing);
    }

    /// <summary>After the page about a person, or after a gift, the ring opens again, since the player may want something else of him.</summary>
    private void ReturnToRing()
    {
        if (currentElement?.CurrentNpc is not { } npc)
            return;
        ShowCityMapNPCS();
        npcs.InitNPC(npc, currentElement.Person?.Worn);
    }

    private void OpenOf(string page, string note)
    {
        Log.Info(note);
        HideCityMapNPCS();
        if (PersonMet is { } person)
            PageOpener.Open(page, Element, person);
    }
}
