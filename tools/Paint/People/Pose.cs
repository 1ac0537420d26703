using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>
/// How a fighter stands, in pixels of his picture. He looks to the right. The near arm and leg are those on the viewer's side.
/// </summary>
/// <param name="Weapon">The direction of the weapon in the near hand, in degrees: 0 is up, 90 to the right.</param>
/// <param name="Tilt">How far the head is turned, in degrees.</param>
/// <param name="Wind">How far the wind blows the robe to the left, in pixels.</param>
/// <param name="FreeHand">Whether the far hand does something of its own, also when the weapon needs two hands.</param>
public sealed record Pose(
    string Name, SKPoint Head, SKPoint Neck, SKPoint Hip, SKPoint NearElbow, SKPoint NearHand, SKPoint FarElbow, SKPoint FarHand,
    SKPoint NearKnee, SKPoint NearFoot, SKPoint FarKnee, SKPoint FarFoot, float Weapon, float Tilt, float Wind, bool FreeHand = false)
{
    public static readonly Pose Stand = new("", new(252, 206), new(238, 274), new(216, 456),
        new(268, 398), new(336, 406), new(316, 344), new(374, 270), new(228, 570), new(146, 676), new(318, 546), new(354, 664), 60, 2, 30);

    /// <summary>Thrusts the weapon forward.</summary>
    public static readonly Pose Strike = new("strike", new(318, 226), new(284, 288), new(222, 452),
        new(364, 330), new(432, 318), new(206, 336), new(118, 300), new(330, 542), new(344, 676), new(142, 572), new(44, 664), 90, 7, 66);

    /// <summary>Lifts the weapon over the head, before a cut or a swing.</summary>
    public static readonly Pose Raise = new("raise", new(238, 196), new(222, 262), new(226, 440),
        new(152, 216), new(176, 136), new(300, 318), new(362, 280), new(172, 566), new(128, 676), new(314, 550), new(356, 664), -66, -6, 12);

    /// <summary>Cuts downwards.</summary>
    public static readonly Pose Chop = new("chop", new(330, 258), new(292, 316), new(220, 466),
        new(362, 398), new(426, 446), new(204, 352), new(120, 282), new(334, 550), new(350, 676), new(146, 578), new(60, 664), 118, 14, 66);

    /// <summary>Swings the weapon low from side to side.</summary>
    public static readonly Pose Sweep = new("sweep", new(296, 246), new(268, 308), new(224, 464),
        new(330, 408), new(404, 396), new(188, 372), new(110, 380), new(344, 556), new(388, 676), new(138, 576), new(62, 664), 74, 4, 66);

    /// <summary>Strikes with the far fist, while the weapon is held back.</summary>
    public static readonly Pose Punch = new("punch", new(304, 220), new(272, 284), new(222, 450),
        new(186, 384), new(122, 408), new(366, 308), new(446, 290), new(326, 542), new(338, 676), new(140, 570), new(52, 664), -152, 4, 56, true);

    /// <summary>Pushes with the open hand and the whole body.</summary>
    public static readonly Pose Palm = new("palm", new(292, 250), new(264, 312), new(226, 468),
        new(196, 412), new(146, 462), new(350, 344), new(436, 326), new(322, 556), new(336, 676), new(150, 578), new(62, 664), -146, 2, 50, true);

    /// <summary>Throws something.</summary>
    public static readonly Pose Throw = new("throw", new(282, 196), new(260, 262), new(230, 440),
        new(170, 346), new(112, 318), new(338, 252), new(424, 220), new(318, 546), new(350, 676), new(156, 568), new(92, 664), -154, 2, 48, true);

    /// <summary>Strikes from above, as with a whip.</summary>
    public static readonly Pose Whip = new("whip", new(290, 200), new(266, 266), new(228, 444),
        new(338, 226), new(416, 196), new(180, 322), new(104, 342), new(322, 546), new(348, 676), new(150, 570), new(76, 664), 68, 2, 64);

    /// <summary>Stands on one leg and kicks with the other one.</summary>
    public static readonly Pose Kick = new("kick", new(196, 206), new(206, 272), new(250, 438),
        new(140, 350), new(96, 420), new(290, 336), new(346, 268), new(352, 424), new(452, 378), new(250, 560), new(226, 670), -150, -10, 26, true);

    /// <summary>Gathers strength, with both hands in front of the belly.</summary>
    public static readonly Pose Gather = new("gather", new(252, 214), new(246, 280), new(240, 456),
        new(318, 386), new(300, 432), new(176, 392), new(214, 442), new(152, 552), new(130, 676), new(336, 546), new(352, 664), 172, 0, 0, true);

    /// <summary>Holds the weapon upright in front of the body, against a blow.</summary>
    public static readonly Pose Guard = new("guard", new(224, 214), new(218, 280), new(236, 446),
        new(300, 350), new(352, 328), new(286, 352), new(338, 282), new(196, 566), new(146, 676), new(320, 552), new(364, 664), -8, -4, 16);

    /// <summary>Leans far back, away from a blow.</summary>
    public static readonly Pose Dodge = new("dodge", new(118, 250), new(154, 304), new(252, 452),
        new(204, 398), new(196, 470), new(262, 336), new(336, 300), new(220, 566), new(150, 676), new(340, 540), new(384, 664), 162, -30, -44, true);

    public static readonly Pose Hurt = new("hurt", new(170, 196), new(196, 262), new(262, 438),
        new(268, 352), new(322, 410), new(296, 306), new(366, 268), new(240, 572), new(176, 676), new(346, 552), new(390, 658), 118, -20, -28);

    public static readonly Pose Fallen = new("fallen", new(148, 560), new(214, 586), new(372, 628),
        new(242, 652), new(172, 672), new(300, 560), new(330, 638), new(466, 566), new(520, 668), new(484, 634), new(588, 662), -82, -64, 0);

    public static readonly IReadOnlyList<Pose> All = [Stand, Raise, Chop, Sweep, Strike, Punch, Palm, Throw, Whip, Kick, Gather, Guard, Dodge, Hurt, Fallen];

    private static readonly Pose[] OfDummy = [Stand, Hurt, Fallen], OfAnimals = [Stand, Strike, Hurt, Fallen], OfAll = [Stand, Punch, Gather, Guard, Dodge, Hurt, Fallen];

    /// <summary>Whether the face shows pain.</summary>
    public bool Suffers => this == Hurt || this == Fallen;

    /// <summary>The poses that this person needs. A hero can learn all arts, so he needs all; others need those of their own weapon.</summary>
    public static IReadOnlyList<Pose> Of(Person person) =>
        person.Creature == Creature.Dummy ? OfDummy :
        person.Creature != Creature.Human ? OfAnimals :
        person.Has("walks") ? All :
        [.. OfAll, .. person.Arm switch
        {
            Arm.None => (Pose[])[Palm],
            Arm.Darts or Arm.Needle or Arm.Scales => [Throw],
            Arm.Sword or Arm.ShortSword or Arm.Spear or Arm.Brush or Arm.Rod or Arm.Pole => [Strike, Raise, Chop],
            Arm.Staff or Arm.Broom => [Raise, Sweep],
            Arm.Fan or Arm.Whip or Arm.Flute => [Palm, Whip],
            _ => [Raise, Chop],
        }];
}
