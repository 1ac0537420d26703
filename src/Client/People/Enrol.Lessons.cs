using Mofeng.Client.Game;

namespace Mofeng.Client.People;

/// <summary>
/// The lesson in which the hero learns his first art, from a teacher who asks nothing for it. If he knows the art already, the guide only
/// leads him out of the page.
/// </summary>
public sealed partial class Enrol
{
    private void Xuexiyindao_1()
    {
        if (_known.Active)
            Xuexiyindao_3("[基本刀法]已经学会了，关闭学习页面。");
        else
            Lesson.Point(8, _skills[0], "让我们先来学习[基本刀法]", Xuexiyindao_2, at: (152, 238));
    }

    private void Xuexiyindao_2() => Lesson.Point(9, btn_enrol.Element, "点击[学习]，就能够学习成功啦。", () =>
    {
        OnClickEnrol();
        Xuexiyindao_3("关闭学习页面。");
    }, at: (649, -379));

    private void Xuexiyindao_3(string words) => Lesson.Point(10, _title.Element.Find("Image"), words, () =>
    {
        Element.Destroy();
        Lesson.Chat(Lesson.Teacher, "三十六式，教完了。", ("这才一式。", "剩下三十五式，$我怕你吃不消。"), ("师父好刀法！", "叫得响。$这就算第二式。"));
        Lesson.Begin(static game => game.YindaoSkill);
    }, at: (-330, 130), isWayOut: true);
}
