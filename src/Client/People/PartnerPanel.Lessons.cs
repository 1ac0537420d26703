using Mofeng.Client.Game;

namespace Mofeng.Client.People;

/// <summary>The lesson after the hero's first gift to a person: it shows what has changed between them.</summary>
public sealed partial class PartnerPanel
{
    internal const string FirstFriend = "12101";

    private void yindaoyuanfen_1()
    {
        var friend = Tables.GetDataNPC(FirstFriend)!;
        if (Friends.Partners.ToList().IndexOf(friend) is var place and >= 0)
            Lesson.Point(38, _partners[place], "选中[辛凡英]的头像，可以看到你们现在的缘分。", () =>
            {
                SetShowInfo(friend);
                yindaoyuanfen_2();
            }, at: (305, 27));
    }

    /// <summary>The guide points at the reward, so its press fetches the reward if there is one.</summary>
    private void yindaoyuanfen_2() => Lesson.Point(39, info, "在[这里]可以看到好感度详情，并且能够领取奖励。", () =>
    {
        if (btnGetAward is { Interactable: true, Element.ActiveInTree: true })
            btnGetAward.Click();
        yindaoyuanfen_3();
    }, at: (-110, 27));

    private void yindaoyuanfen_3() => Lesson.Point(40, _title.Element.Find("return"), "点击[返回]", Element.Destroy, at: (337, 321), isWayOut: true);
}
