using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.World;

/// <summary>Lessons of the guide that point at a person on the map, at the ring around him, or at the frame around the map.</summary>
public sealed partial class MainController
{
    private const string Smith = "11172";
    private const string Shaolin = "11402", Wudang = "11406", Emei = "11410", Gaibang = "11414";
    private const int SmithAtWork = 13107, FirstJourney = 2002;

    /// <summary>In seconds. The player waits no longer than this while the hero walks by himself.</summary>
    private const float LongestLead = 5;

    [Part("CityMap/yindaotemp")] private readonly Element _trackerSpot = null!;

    /// <summary>The hero walks by himself for a lesson, and the player can do nothing meanwhile.</summary>
    private bool _isLed;

    private void ListenToLessons(bool listens)
    {
        Hook.Set(ref Game.yindaomap, yindaoLitermap, listens);
        Hook.Set(ref Game.yindaoEnrol, Enrolyindao, listens);
        Hook.Set(ref Game.yindaoFight, yindaowoodman, listens);
        Hook.Set(ref Game.yindaoworld, yindaoworld, listens);
        Hook.Set(ref Game.YindaoLiandan, YindaoLiandan_1, listens);
        Hook.Set(ref Game.YindaoZengsong, YindaoZengsong_1, listens);
        Hook.Set(ref Game.YindaoEquipZhizuo, YindaoEquipZhizuo, listens);
        Hook.Set(ref Game.YindaoShaolin, YindaoShaolin, listens);
        Hook.Set(ref Game.YindaoWudang, YindaoWudang, listens);
        Hook.Set(ref Game.Yindaoemei, Yindaoemei, listens);
        Hook.Set(ref Game.YindaoGaibang, YindaoGaibang, listens);
    }

    private void yindaoLitermap() => Lesson.Point(3, _trackerSpot, "这里是[任务追踪弹窗]，可以查看当前的任务目标。\n不想听，按 [Esc] 就能跳过。", Yindaolitermap_2, at: (-148, 128));

    private void Yindaolitermap_2() =>
        Lesson.Point(Lesson.AtSmallMap, text_user_nodeName.Element, "点击[地图名称]，打开小地图\n查看目标位置", OnClickMapName, at: (39, 191));

    /// <param name="goal">The mark of the person with whom the story goes on; null when he is not on this map.</param>
    /// <returns>Whether the small map must not slide, because the guide points at it.</returns>
    private bool Yindaolitermap_3(Element? goal)
    {
        if (Lesson.Value != Lesson.AtSmallMap)
            return false;
        if (goal is null)
            Lesson.Value = 5;
        else
            Lesson.Point(5, goal, "快看，彪子在这呢！\n点一下，收起地图。", HideMiniMap, wider: 5, isWayOut: true);
        return goal is not null;
    }

    private static void Enrolyindao() => Lesson.Point(Lesson.AtTeacher, Lesson.Teacher, "点击[彪子头像]，和他交互吧。", at: (402, 127));

    private static void yindaowoodman() => Lesson.Point(Lesson.AtDummy, Lesson.Dummy, "彪子让我们先去和[木头人]练练手。");

    private static void yindaoworld() => Lesson.Point(Lesson.AtWayOut, Lesson.WayOut, "通过[传送阵]，可以前往世界地图。", at: (-190, -120));

    /// <summary>The player has opened the world map to travel, for the first time.</summary>
    /// <returns>Whether the guide points at a place.</returns>
    private bool Yindaoyunping()
    {
        if (Lesson.Value != Lesson.AtWayOut || !Lesson.IsOnFirstJourney || listNode.Find(static node => node.node.Id == FirstJourney) is not { interactable: true } place)
            return false;
        Lesson.Point(31, place.Element, "[白虎山]在这呢，点击前往。", () => InitConfirm(place), at: (146, -128), wider: 1.5f);
        return true;
    }

    private static void YindaoLiandan_1() => Lesson.Point(Lesson.AtFurnace, Lesson.Furnace, "看，炼丹炉在这！", at: (402, 127));

    private static void YindaoZengsong_1()
    {
        if (Lesson.Holds(Lesson.FirstMedicine))
            Lesson.Point(Lesson.AtFriend, Lesson.Friend, "伤药做好，赶紧给[辛凡英]掌门送去。", at: (402, 127));
    }

    /// <summary>
    /// The hero walks to the smith by himself. Meanwhile a cover keeps all presses away. It goes when the smith has received him, or when
    /// the way ends otherwise.
    /// </summary>
    private void YindaoEquipZhizuo()
    {
        Lesson.Value = Lesson.AtSmith;
        StartRoutine(LeadTo(Smith));
    }

    private static void YindaoShaolin() => Greet(Shaolin, (-577, 357));

    private static void YindaoWudang() => Greet(Wudang, (-577, 357));

    private static void Yindaoemei() => Greet(Emei, (-577, 357));

    private static void YindaoGaibang() => Greet(Gaibang, (564, -293));

    private static void Greet(string master, (float X, float Y) at) => Lesson.Point(Lesson.AtMaster, master, "传功师傅要教你门派礼节呢，看看他要说些什么。", at: at);

    /// <summary>The ring around a person has opened. If a lesson waits for this, the guide points at the button to press, unless it is off.</summary>
    /// <returns>Whether the guide points at something. It may do so already, if the player has pressed the person a second time.</returns>
    private bool ShowRingLesson(BpNPC npc)
    {
        return Lesson.IsPointing || (Lesson.Value, npc.MapEventID) switch
        {
            (Lesson.AtTeacher, Lesson.Teacher) => Ring(Lesson.AtFirstArt, "Enrol", "点击[学习]，让彪子传授武功。", Enrol),
            (Lesson.AtDummy, Lesson.Dummy) => Ring(Lesson.AtFirstFight, "Duel", "点击[战斗]，赶紧试试吧！", () => Fight(npc)),
            (Lesson.AtFriend, Lesson.Friend) when Lesson.Holds(Lesson.FirstMedicine) => Ring(Lesson.AtGift, "Give", "点击[赠送]，打开赠送界面。", Give),
            (Lesson.AtSmith, Smith) => Ring(Lesson.AtFirstCraft, "Making", "点击[制作]，看看铁匠大哥能打造什么天兵利器。", () => Making(SmithAtWork)),
            (Lesson.AtMaster, Shaolin or Wudang or Emei or Gaibang) => Ring(Lesson.AtGreeting, "Relationship", "选择[关系]", Relationship),
            (Lesson.AtFurnace, Lesson.Furnace) => Ring(Lesson.AtMedicine, "Making", "点击[制作]", () => Making(npc.Id)),
            _ => false,
        };

        bool Ring(int value, string button, string words, Action next)
        {
            if (npcs.Element.Find<Button>("btns/" + button) is not { Interactable: true } choice)
                return false;
            Lesson.Point(value, choice.Element, words, next, npcs.Outside);
            return true;
        }
    }

    private IEnumerator LeadTo(string mapEvent)
    {
        var cover = Game.Element.Find("Mask");
        cover.Active = _isLed = true;
        Lesson.Meet(mapEvent);
        var end = Stage.Clock.Time + LongestLead;
        yield return Wait.Until(() => Stage.Clock.Time >= end || !astar.b_mouseclick);
        yield return Wait.Until(() => Stage.Clock.Time >= end || !IsAwaited);
        cover.Active = _isLed = false;
    }
}
