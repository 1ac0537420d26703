using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Forge;

/// <summary>Three lessons: the first weapon from the smith, the first medicine from the furnace, and making a piece stronger at home.</summary>
public sealed partial class ComposePage
{
    private const int MedicineRow = 3;

    /// <summary>Left of the button, where the guide's words cover none of the materials.</summary>
    private static readonly (float X, float Y) BesideButton = (-110, -430);

    private static bool IsLessonWithMaker => Lesson.Value is Lesson.AtFirstCraft or Lesson.AtMedicine;

    private void BeginLessonWithMaker()
    {
        if (Lesson.Value == Lesson.AtFirstCraft)
            yindaozhizuo_1();
        else if (Lesson.Value == Lesson.AtMedicine)
            yindaoLiandan_1();
    }

    private void BeginLessonAlone()
    {
        if (Lesson.Value == Lesson.AtForge)
            yindaojinglian_1();
    }

    private void yindaozhizuo_1() => PointAtTab(57, MakingTab, "选择[制作]栏。", yindaozhizuo_2);

    private void yindaozhizuo_2() => PointAtRow(58, 0, "做一个[精铁拳套]试试吧！", () =>
    {
        _making.Choose(0);
        PointAtMaterials(59, "这里可以查看制作武器所需的材料。", () => PointAtMaking(60, "点击[制作]，让铁匠开始工作吧。"));
    });

    private void yindaoLiandan_1() => PointAtTab(202, MakingTab, "选择[制作]栏。", yindaoLiandan_2);

    private void yindaoLiandan_2() => PointAtRow(null, MedicineRow, "辛掌门需要的是[伤药]！", () =>
    {
        _making.Choose(List.Count - 1);
        PointAtMaterials(null, "这里是制作伤药所需的药材", () => PointAtMaking(null, "点击[制作]"));
    });

    private void yindaojinglian_1() => PointAtTab(62, StrengthTab, "点击[强化]", () =>
    {
        _tabs.Chosen = StrengthTab;
        yindaojinglian_2();
    });

    private void yindaojinglian_2() => PointAtRow(63, 0, _strengthening.BeginsWithWeapon ? "选择要强化的武器。" : "先拿[这一件]试试。", () =>
    {
        _strengthening.Choose(0);
        PointAtMaterials(64, "在[这里]可以看到强化所需要的材料。", yindaojinglian_4);
    });

    private void yindaojinglian_4() =>
        Lesson.Point(65, _strengthening.Element.Find("Button"), "点击[强化]，强化当前的装备。", _strengthening.StrengthenFirst, at: BesideButton);

    private void PointAtTab(int value, int tab, string words, Action next) => Lesson.Point(value, _tabs.Element.Child(tab), words, next, at: (-328, 214));

    private void PointAtRow(int? value, int row, string words, Action next)
    {
        if (row < List.Count)
            Lesson.Point(value, List[row], words, next, at: (211, 271));
    }

    private void PointAtMaterials(int? value, string words, Action next) => Lesson.Point(value, Needlist.Element, words, next, at: (-328, 214));

    /// <summary>
    /// If the player has used up the materials meanwhile, the lesson still points at the button, but pressing it makes nothing.
    /// </summary>
    private void PointAtMaking(int? value, string words)
    {
        var button = _making.Element.Find<Button>("Button");
        Lesson.Point(value, button.Element, words, () =>
        {
            if (button.Interactable)
                _making.ZhizuoBtnOnClick();
        }, at: BesideButton);
    }
}
