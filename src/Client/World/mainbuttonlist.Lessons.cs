using Mofeng.Client.Game;
using Mofeng.Client.People;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.World;

/// <summary>Lessons that begin at a button of the menu bar. The page behind it goes on with them.</summary>
public sealed partial class mainbuttonlist
{
    private void ListenToLessons(bool listens)
    {
        Hook.Set(ref Game.YindaoSkill, StartWuxueyindao, listens);
        Hook.Set(ref Game.yindaoliangong, Startliangongyindao, listens);
        Hook.Set(ref Game.yindaoRole, StartRoleyindao, listens);
        Hook.Set(ref Game.yindaoRoleBagSkill, StartRoleyindao_2, listens);
        Hook.Set(ref Game.yindaoYuanfen, Startyuanfenyindao, listens);
        Hook.Set(ref Game.yindaoJingmai, Startjingmaiyindao, listens);
        Hook.Set(ref Game.yindaoJinglian, Startjinglianyidnao, listens);
        Hook.Set(ref Game.yindaoRank, StartRankyidnao, listens);
        Hook.Set(ref Game.YindaoShilian, StartShilianyindao, listens);
    }

    private void StartWuxueyindao() => PointAt(Lesson.AtLoadout, skillbtn, "点击[武学]，让我们来看看刚刚学到的招式。", OpenArts);

    /// <summary>If an art is already being practised, this lesson is left out.</summary>
    private void Startliangongyindao()
    {
        if (Game.PracticeSeats.All.Any(static seat => seat.IsTaken))
            Lesson.Value = Lesson.PracticeIsKnown;
        else
            PointAt(Lesson.AtPractice, skillbtn, "学到的武学还需要勤加练习\n才能发挥更大的威力，点击[武学]。", OpenArts);
    }

    private void StartRoleyindao() => PointAt(Lesson.AtNewGear, rolebtn, "太好了，村长同意出村啦！点击[角色]，去穿上新装备吧。", RoleBtnOnClick);

    /// <summary>The menu stays unfolded, since the next lesson, about meridians, points at one of its buttons.</summary>
    private void StartRoleyindao_2() => PointAt(Lesson.AtManual, rolebtn, "辛掌门送了你一本武功秘籍，快去[角色]中看看。", RoleBtnOnClick, staysOpen: true);

    private void Startyuanfenyindao()
    {
        var hasKeptTheGift = Game.GetNPCForTableid(PartnerPanel.FirstFriend) is { HaoganLV: <= 1, Haogan: 0 };
        PointAt(Lesson.AtFriendship, btnPartner, hasKeptTheGift ? "交情深浅，都记在这里，点击[缘分]" : "辛掌门好像很满意你呢，点击[缘分]", PartnerOnClick);
    }

    /// <summary>Only shown while the menu is unfolded. If the player has folded it, the lesson comes again after he has closed the next page.</summary>
    private void Startjingmaiyindao() => Lesson.Point(Lesson.AtMeridians, jingmaibtn.Element, "学习了内功后就能修炼经脉了，点击[经脉]按钮", jingmaiBtnOnClick);

    /// <summary>The new weapon comes from the lesson before. If the hero has not made one, the words speak of what he wears.</summary>
    private void Startjinglianyidnao() =>
        PointAt(Lesson.AtForge, duanzaobtn, Lesson.HasForged ? "刚获得的武器通过[强化]，还能发挥出更大的威力。" : "身上的装备通过[强化]，还能更结实。", DuanzaoOnclick);

    private void StartRankyidnao() => PointAt(null, xiuxingBtn, "点击[修行]", () =>
    {
        XiuxingBtnOnclick();
        Lesson.Point(Lesson.AtContest, RankBtn.Element, "点击[排行]，这里可以和江湖中的其他侠客进行比试。", OpenContests, at: (500, -107));
    });

    private void StartShilianyindao() => PointAt(null, xiuxingBtn, "点击[修行]", () =>
    {
        XiuxingBtnOnclick();
        Lesson.Point(Lesson.AtTrials, shilianbtn.Element, "[试炼]可以和各大门派弟子切磋哦！", ShilianBtnOnClick, at: (-20, -107));
    });

    private void OpenArts() => SkillBtnOnClick(ArtPages.Loadouts, "");

    /// <summary>Points at a button of the menu and unfolds the menu for it. Afterwards it is folded again, so that the village can be seen.</summary>
    private void PointAt(int? value, Button button, string words, Action next, bool staysOpen = false)
    {
        staysOpen |= toggle.On;
        toggle.On = true;
        Lesson.Point(value, button.Element, words, () =>
        {
            next();
            toggle.On = staysOpen;
        });
    }
}
