using Mofeng.Client.Game;

namespace Mofeng.Client.Contests;

/// <summary>The lesson for the first floor of the tower. At the next visit the guide shows the shop for courage.</summary>
public sealed partial class Tower
{
    private void BeginLesson()
    {
        if (Lesson.IsPointing)
            return;
        if (Lesson.Value == Lesson.AtTower && Game.TowerClimb.Floor > 0)
            Lesson.Value = Lesson.AtTowerShop; // the player has won the first floor without the lesson
        if (Lesson.Value == Lesson.AtTower)
            YindaoTower_1();
        else if (Lesson.Value == Lesson.AtTowerShop)
            YindaoTower_2();
    }

    private void YindaoTower_1() => Lesson.Point(
        Lesson.AtTowerShop, _floors[0].Find("Btn/Button"), "点击[挑战]按钮，和第一关的首领战斗吧。", () => OnClickTiaozhan(Tables.data_tower.GetAt(0).Value), at: (-322, -205));

    private void YindaoTower_2() =>
        Lesson.Point(71, _shop.Element, "这里是[勇气商城]，挑战成功后获得的勇气勋章可以在这里兑换奖品。", ShopOnclick, at: (662, -205));
}
