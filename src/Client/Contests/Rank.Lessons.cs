using Mofeng.Client.Game;

namespace Mofeng.Client.Contests;

/// <summary>The lesson for the first contest: the ranking, and the search for an opponent.</summary>
public sealed partial class Rank
{
    private void BeginLesson()
    {
        if (Lesson.Value == Lesson.AtContest && !Lesson.IsPointing)
            yindaozhandou_1();
    }

    private void yindaozhandou_1() => Lesson.Point(67, _tabs.Element.Child(Scores), "在[积分排行]榜里，可以看到自己和其他豪杰们的江湖排名。", () =>
    {
        _tabs.Chosen = Scores;
        yindaozhandou_3();
    }, at: (-205, 27));

    private void yindaozhandou_3() => Lesson.Point(68, _challenge.Element, "点击[开始匹配],和其他豪杰一决高下吧！", ClearXuruoYes, at: (208, 309));
}
