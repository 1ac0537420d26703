using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>
/// How a fighter stands, in the pixels of his picture, facing right. "Near" is the arm or leg towards the beholder.
/// </summary>
/// <param name="Weapon">The turn of the weapon in the near hand; 0 points up, 90 to the right.</param>
/// <param name="Tilt">The turn of the head.</param>
/// <param name="Wind">How far the skirt of the robe blows to the left.</param>
public sealed record Pose(
    string Name, SKPoint Head, SKPoint Neck, SKPoint Hip, SKPoint NearElbow, SKPoint NearHand, SKPoint FarElbow, SKPoint FarHand,
    SKPoint NearKnee, SKPoint NearFoot, SKPoint FarKnee, SKPoint FarFoot, float Weapon, float Tilt, float Wind)
{
    public static readonly Pose Stand = new("", new(262, 178), new(250, 246), new(238, 432),
        new(306, 352), new(366, 318), new(176, 332), new(146, 258), new(180, 566), new(150, 676), new(306, 556), new(330, 664), 52, 0, 34);

    public static readonly Pose Strike = new("strike", new(318, 226), new(284, 288), new(222, 452),
        new(364, 330), new(432, 318), new(206, 336), new(118, 300), new(330, 542), new(344, 676), new(142, 572), new(44, 664), 90, 7, 66);

    public static readonly Pose Hurt = new("hurt", new(170, 196), new(196, 262), new(262, 438),
        new(268, 330), new(322, 392), new(132, 342), new(70, 372), new(240, 572), new(176, 676), new(346, 552), new(390, 658), 118, -20, -28);

    public static readonly Pose Fallen = new("fallen", new(148, 560), new(214, 586), new(372, 628),
        new(242, 652), new(172, 672), new(300, 560), new(330, 638), new(466, 566), new(520, 668), new(484, 634), new(588, 662), -82, -64, 0);

    public static readonly IReadOnlyList<Pose> All = [Stand, Strike, Hurt, Fallen];
}
