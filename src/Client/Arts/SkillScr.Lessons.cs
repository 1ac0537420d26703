using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Arts;

/// <summary>Two lessons with the first art that was learned: putting it into the loadout, and practising it.</summary>
public sealed partial class SkillScr
{
    private const string Saber = Lesson.FirstArt;

    private Toggle FourHours => _setup.Element.Find<Toggle>("panel/time/toggle/1");

    private void BeginLesson()
    {
        if (Lesson.Value == Lesson.AtLoadout)
            yindaoWuxuejinzu();
        else if (Lesson.Value == Lesson.AtPractice)
            yindaoLiangong();
    }

    private void yindaoWuxuejinzu() => PointAtArt(12, yindaoWuxuejinzu_1);

    private void yindaoWuxuejinzu_1() => Lesson.Point(13, SkillItem.Join.Element, "让我们把武学放进招式套路中吧，点击[进组]", () =>
    {
        JoinTaoluOnclick(Game.GetSkill(Saber)!);
        yindaoWuxuejinzu_2();
    }, at: (-330, -300));

    /// <summary>
    /// A player who has looked around before may fight with another loadout by now, and have arts of his own there. So the lesson looks for
    /// a free place in it.
    /// </summary>
    private void yindaoWuxuejinzu_2()
    {
        var set = Math.Max(Game.GetUser().Taolu - 1, 0);
        var place = Game.Loadouts.FreePlaceIn(set) is >= 0 and var free ? free : 1;
        Lesson.Point(14, _loadouts.Element.Find($"node{set}/griditem{place}/light"), "选中[高亮区域]，就可以把武学放进套路中啦。", () =>
        {
            TaoluJoinOnclick(set, place);
            yindaoWuxuejinzu_3();
        }, at: (575, 317));
    }

    private void yindaoWuxuejinzu_3() => Lesson.Point(14, _back.Element, "点击[返回]退出界面，快去试试学到的新招式吧。", () =>
    {
        quitBtnOnclick();
        Lesson.GoOnAfterLoadout();
    }, at: (-419, 425), isWayOut: true);

    private void yindaoLiangong() => Lesson.Point(22, _tabs.Element.Find("2"), "选中[练功]，可以查看练功数据。", () =>
    {
        OpenLiangongPage("");
        PointAtArt(23, yindaoLiangong_2);
    }, at: (-126, -17));

    private void yindaoLiangong_2() => Lesson.Point(24, SkillItem.Practise.Element, "让我们练习武功吧，点击[练功]", () =>
    {
        ChooseLiangongSkill(Saber);
        yindaoLiangong_3();
    }, at: (-330, -300));

    private void yindaoLiangong_3() => Lesson.Point(25, FourHours.Element, "选中[4小时]，这是练功时间。", () =>
    {
        FourHours.On = true;
        yindaoLiangong_4();
    }, at: (-126, -17));

    private void yindaoLiangong_4() => Lesson.Point(Lesson.PracticeIsKnown, _setup.Element.Find("panel/result"), "[武学详情]，可查看练功后的武学加成。", at: (328, 1));

    private void PointAtArt(int value, Action next) => StartRoutine(PointWhenKnown(value, next));

    /// <summary>
    /// A player who closes the teacher's page at once may be here before the server has answered that the art is learned, and the list has
    /// no row for it yet.
    /// </summary>
    private IEnumerator PointWhenKnown(int value, Action next)
    {
        yield return Wait.Until(() => jibendaofaobj is not null);
        Lesson.Point(value, jibendaofaobj!, "选中[基本刀法]，可以看到武学的详细说明。", () =>
        {
            SkillItem.UpdateRightBySkill(Game.GetSkill(Saber)!);
            next();
        }, at: (305, 27));
    }
}
