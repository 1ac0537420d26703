using Mofeng.Client.Game;

namespace Mofeng.Client.People;

/// <summary>The lesson about trials: which are open today, and what they bring.</summary>
public sealed partial class Shilian
{
    /// <summary>After being shown around the player wants to enter one, so the guide points at a trial that is open today.</summary>
    private void yindaoshilian_1()
    {
        var open = Math.Max(0, _trials.ToList().FindIndex(static trial => trial.IsActive));
        Lesson.Point(73, transform_ListTrial[open], "每天都会开启不同的试炼点，点击这里可以切换哦。", () =>
        {
            OnClickTrialItem(_trials[open]);
            yindaoshilian_2();
        }, at: (-205, 348));
    }

    private void yindaoshilian_2() => Lesson.Point(74, transform_ListItem.Element, "在[这里]可以看到试炼点中可以获得的奖励。", at: (-205, 348));
}
