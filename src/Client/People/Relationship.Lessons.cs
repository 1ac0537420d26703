using Mofeng.Client.Game;

namespace Mofeng.Client.People;

/// <summary>The lesson in which the hero greets his master.</summary>
public sealed partial class Relationship
{
    private void yindaoQingan() => Lesson.Point(77, _greet.Element, "点击[请安]，给师傅请个安吧。", () =>
    {
        if (Game.CanGreetMaster)
            QinganOnclick();
    }, at: (283, -107));
}
