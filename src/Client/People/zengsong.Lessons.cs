using Mofeng.Client.Game;

namespace Mofeng.Client.People;

/// <summary>
/// The lesson of the first gift: the medicine that the hero has just made. The player chooses himself how much of it he gives.
/// </summary>
public sealed partial class zengsong
{
    private const int Others = 3, LessonOfGifts = 36;

    private static readonly (float X, float Y) BesideHerWords = (120, 230);

    private void ZengsongYindao_1() => Lesson.Point(34, _tabs.Element.Child(Others), "伤药在[其他]的类别栏中。", () =>
    {
        _tabs.Chosen = Others;
        ZengsongYindao_2();
    }, at: (378, -248));

    private void ZengsongYindao_2()
    {
        if (Game.GetBagData().GetValueOrDefault(Lesson.FirstMedicine) is { } medicine && CellOf(medicine) is { } cell)
            Lesson.Point(35, cell, "选中[云坪内伤药]", () =>
            {
                OnClickItem(medicine);
                ZengsongYindao_3(medicine);
            }, at: BesideHerWords);
    }

    private void ZengsongYindao_3(BpBagData medicine) => Lesson.Point(
        LessonOfGifts, itemPre.Element.Find("btnlist/1"), "点击[赠送]，交给辛掌门吧。", () => zengsongItemChoosenum(medicine), at: BesideHerWords);

    private void OnClickClose()
    {
        Element.Destroy();
        if (Lesson.Value != LessonOfGifts)
            return;
        _title.WentBack = null; // the guide leads the player on, and not back to the page before
        Lesson.Begin(static game => game.yindaoYuanfen);
    }
}
