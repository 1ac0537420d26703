using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>The lesson with the first acupoint: the player chooses the meridian, takes a pill for more true qi, and opens the point.</summary>
public sealed partial class jingmaiscr
{
    private const string Renmai = "108", FirstPoint = "1071";
    private const int FirstPointCost = 4, SecondGroup = 1;

    private Element FirstPill => ChoosePage.Element.Find<Rows>("panel/Viewport")[0];

    private void BeginLesson()
    {
        if (Lesson.Value == Lesson.AtMeridians)
            yindaojingmai_1();
    }

    private void yindaojingmai_1() => Lesson.Point(48, _groups.Element.Child(SecondGroup), "先来修炼基础的[脉络]", () =>
    {
        _groups.Chosen = SecondGroup;
        yindaojingmai_2();
    }, at: (-623, -77));

    private void yindaojingmai_2() => Lesson.Point(49, _list[Meridians(SecondGroup).ToList().FindIndex(static row => row.GetData(DataJingmaiType.DataHeader.SERIAL) == Renmai)], "点击[任脉]，看看这条脉络的详情。", () =>
    {
        BtnlistOnclick(Renmai);
        yindaojingmai_3();
    }, at: (-305, 361));

    private void yindaojingmai_3() =>
        Lesson.Point(50, rightpage.Find(Renmai + "/Fillpart/Fill/1/gain"), "修炼任脉能够提高各种精通属性。", yindaojingmai_4, at: (-43, 301));

    private void yindaojingmai_4()
    {
        if (Lesson.Holds(Lesson.FirstPill))
            Lesson.Point(51, _use.Element, "当真气不足时，可以点击[这里]", () =>
            {
                OpenChoosePage();
                yindaojingmai_5();
            }, at: (-43, -48));
        else
            yindaojingmai_7(isRefilled: IsPoolFull); // the player has taken the pill already
    }

    private void yindaojingmai_5() => Lesson.Point(52, FirstPill, "服用辛掌门刚刚送的[回气丹]试试。", () =>
    {
        FirstPill.Find("chosen").Active = true;
        yindaojingmai_6();
    }, at: (-43, -48));

    private void yindaojingmai_6() => Lesson.Point(53, ChoosePage.Element.Find("panel/enter"), "点击[使用]", () =>
    {
        ChoosePage.Close();
        var isNeeded = IsPoolLow; // with enough true qi the pill would be wasted: the player has seen how to take it, and keeps it
        if (isNeeded)
            Link.Ask(this, new C2GS { UseItemChangeAttr = new() { Id = int.Parse(Lesson.FirstPill), NumBag = 1 } }, by: _use);
        yindaojingmai_7(isNeeded);
    }, at: (-43, -48));

    /// <summary>A player who has begun another meridian by himself has to finish that one first, so the lesson opens its next point.</summary>
    private void yindaojingmai_7(bool isRefilled)
    {
        Action open = () => EnterBtnOclick(FirstPointCost, FirstPoint, Renmai);
        if (Game.Meridians.Begun(except: Renmai) is not null)
        {
            OpenWhereHeGoesOn();
            open = _enter.Click;
        }

        Lesson.Point(54, _enter.Element, isRefilled ? "哇，真气回满啦！赶紧[打通经脉]吧。" : "真气还够用，丹药先留着。赶紧[打通经脉]吧。", open, at: (85, -378));
    }
}
