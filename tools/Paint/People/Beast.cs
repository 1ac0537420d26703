/*
 * Paints an animal or the wooden dummy as a fighter in a given pose. Paint lays the shadow, turns
 * or moves the canvas for the pose and calls Draw, which picks the method for the creature. These
 * methods use fixed coordinates of a beast standing on ground near y 688, so the pose comes mainly
 * from the canvas; only the asleep field, which Paint has to set before Draw, changes what Eye and
 * Ape paint. Parts go from back to front, so the order of the calls decides what covers what.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>Animals and the wooden dummy. Each is drawn in the size of a fighter's picture, looking to the right.</summary>
public sealed class Beast(SKCanvas canvas, Person person, float bold = 1)
{
    private readonly Tailor tailor = new(canvas, person, .8f * bold);
    private readonly SKColor fur = person.Colour;
    /// <summary>
    /// Paint sets this for a fallen pose and nothing sets it back, so it stays on for later calls
    /// on the same object.
    /// </summary>
    private bool asleep;

    /// <summary>The middle of the face, and how much of the picture around it a portrait shows.</summary>
    public static (SKPoint Middle, float Reach) Face(Creature creature) => creature switch
    {
        Creature.Donkey => (new(424, 330), 150),
        Creature.Boar => (new(440, 480), 160),
        Creature.Fox => (new(430, 440), 130),
        Creature.Ape => (new(334, 330), 130),
        _ => (new(300, 290), 150),
    };

    /// <summary>How high the belly is above the ground, in pixels.</summary>
    private static float Legs(Creature creature) => creature switch
    {
        Creature.Donkey => 132,
        Creature.Boar => 66,
        Creature.Fox => 98,
        _ => 70,
    };

    public void Paint(Pose pose)
    {
        // Painted before the canvas is turned, so the shadow stays flat on the ground in each
        // pose.
        Wash.Cloud(canvas, 330, 684, 230, 24, Palette.Ink.Fade(.42f));
        canvas.Save();
        if (pose == Pose.Strike)
        {
            // The later call acts first on the drawing: it is turned around a point on the ground,
            // then moved. A negative angle turns against the clock, so whatever is right of that
            // point goes up.
            canvas.Translate(46, -16);
            canvas.RotateDegrees(-9, 300, 688);
        }
        else if (pose == Pose.Hurt)
            canvas.RotateDegrees(-11, 200, 688);
        else if (pose == Pose.Fallen && person.Creature is Creature.Dummy or Creature.Ape)
        {
            // Whoever stands on two legs lies on his back.
            var isApe = person.Creature == Creature.Ape;
            // The turn puts the head on the left and the shift brings the back to the ground: the
            // ape's (180, 480) ends near (361, 690).
            canvas.Translate(isApe ? 250 : 300, isApe ? -146 : -40);
            canvas.RotateDegrees(isApe ? -98 : -82, 300, 688);
            asleep = true;
        }
        else if (pose == Pose.Fallen)
        {
            // A beaten animal lies on its legs with its eyes shut.
            canvas.ClipRect(new(0, 0, Fighter.Width, 690));
            // The lowest point of each body comes to y 688: 556 + 132 for the donkey, 622 + 66 for
            // the boar, 590 + 98 for the fox. The legs sink below the clip at 690, which was set
            // before the shift and so doesn't move with it. Whoever changes a body has to change
            // Legs too.
            canvas.Translate(0, Legs(person.Creature));
            asleep = true;
        }
        Draw();
        canvas.Restore();
    }

    private void Draw()
    {
        switch (person.Creature)
        {
            case Creature.Donkey: Donkey(); break;
            case Creature.Boar: Boar(); break;
            case Creature.Fox: Fox(); break;
            case Creature.Ape: Ape(); break;
            default: Dummy(); break;
        }
    }

    /// <summary>
    /// Fills a smooth outline and strews hairs over its box, one for 190 square pixels: a box of
    /// 190 by 100 gets 100, whatever their length. Each hair runs back and down from a random
    /// point, as the beast looks to the right; with length 16 it ends 16 further left and 12.8
    /// lower.
    /// </summary>
    private void Fur(SKPoint[] edge, SKColor colour, float length = 16)
    {
        using var path = Shape.Smooth(edge);
        tailor.Piece(path, colour, box =>
        {
            for (var i = (int)(box.Width * box.Height / 190); i > 0; i--)
            {
                float x = tailor.Dice.Between(box.Left, box.Right), y = tailor.Dice.Between(box.Top, box.Bottom);
                Brush.Line(canvas, [new(x, y), new(x - length * .6f, y + length * .3f), new(x - length, y + length * .8f)], 2.6f * bold,
                    colour.Mix(tailor.Dice.Chance(.5f) ? Palette.Ink : Palette.Panel, .4f).Fade(.6f), Brush.Tail);
            }
        }, 5);
    }

    /// <summary>
    /// thick is half the width at the hip, and lean moves only the lower end: x 180, thick 24 and
    /// lean -12 give a hip from 156 to 204 and a foot from 156 to 184.8. The foot's height is
    /// fixed, so top alone sets the length.
    /// </summary>
    private void Leg(float x, float top, float lean, float thick, SKColor colour, SKColor hoof)
    {
        Fur([new(x - thick, top), new(x + thick, top), new(x + thick * .62f + lean, 610), new(x + thick * .7f + lean, 676), new(x - thick * .5f + lean, 676), new(x - thick * .5f + lean, 610)], colour, 10);
        tailor.Piece([new(x - thick * .7f + lean, 662), new(x + thick * .8f + lean, 662), new(x + thick * 1.1f + lean, 686), new(x - thick * .8f + lean, 686)], hoof);
    }

    /// <summary>
    /// lid is the height of the upper lid over the middle, in units of size. Its front end gets
    /// only .6 of that, so a high lid slopes towards the snout like a frown, as with the boar's
    /// 1.1.
    /// </summary>
    private void Eye(float x, float y, float size, float lid)
    {
        // A lid of 0 marks a nostril or the tip of a nose, which has to stay as it is when the
        // eyes shut.
        if (asleep && lid > 0)
        {
            Brush.Line(canvas, [new(x - size * 1.4f, y), new(x, y + size * .5f), new(x + size * 1.4f, y)], 6 * bold, Tailor.Line, Brush.Leaf);
            return;
        }
        using var eye = new SKPath();
        eye.AddOval(new(x - size, y - size * .8f, x + size, y + size * .8f));
        tailor.Fill(eye, Palette.Ink);
        Brush.Line(canvas, [new(x - size * 1.5f, y - size * lid), new(x, y - size * (lid + .5f)), new(x + size * 1.5f, y - size * lid * .6f)], 5 * bold, Tailor.Line, Brush.Leaf);
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawCircle(x + size * .35f, y - size * .3f, size * .26f, light);
    }

    private void Donkey()
    {
        SKColor muzzle = Palette.Panel.Mix(fur, .25f), dark = fur.Mix(Palette.Ink, .4f);
        tailor.Piece([new(106, 420), new(70, 480), new(74, 560), new(92, 600), new(104, 550), new(96, 486), new(124, 440)], dark);
        // The far legs are dark and come before the body, which hides their tops; the near ones
        // follow after it. Boar and Fox keep this order too.
        Leg(180, 500, -12, 24, dark, Palette.Ink);
        Leg(352, 500, 14, 23, dark, Palette.Ink);
        Fur([new(112, 430), new(180, 388), new(300, 392), new(376, 384), new(420, 440), new(398, 520), new(300, 556), new(180, 548), new(118, 506)], fur);
        Leg(148, 500, 4, 27, fur, Palette.Ink);
        Leg(388, 490, -6, 25, fur, Palette.Ink);
        Fur([new(330, 420), new(352, 330), new(386, 270), new(432, 290), new(440, 370), new(412, 470), new(360, 480)], fur);
        tailor.Piece([new(372, 262), new(340, 320), new(322, 400), new(346, 404), new(366, 340), new(396, 282)], dark);
        // One ear is whole, the other one is torn.
        Fur([new(392, 276), new(350, 214), new(342, 150), new(384, 176), new(414, 262)], fur, 8);
        Fur([new(420, 268), new(426, 200), new(446, 168), new(450, 196), new(462, 190), new(458, 262)], fur, 8);
        Fur([new(388, 290), new(432, 252), new(470, 274), new(512, 352), new(532, 400), new(510, 428), new(468, 418), new(420, 376)], fur, 10);
        tailor.Piece([new(494, 346), new(530, 384), new(538, 414), new(512, 434), new(474, 424), new(474, 380)], muzzle);
        Brush.Line(canvas, [new(486, 414), new(508, 418), new(528, 408)], 5 * bold, Tailor.Line, Brush.Leaf);
        Eye(520, 388, 4, 0);
        Eye(450, 312, 11, .6f);
        tailor.Piece([new(196, 386), new(300, 386), new(312, 470), new(300, 500), new(196, 500), new(186, 460)], new(0x9E, 0x42, 0x35), box => tailor.Blossoms(box, 9));
    }

    private void Boar()
    {
        var dark = fur.Mix(Palette.Ink, .35f);
        tailor.Band(9, dark, new(92, 470), new(64, 446), new(74, 418), new(92, 432));
        Leg(190, 560, -10, 24, dark, Palette.Ink);
        Leg(340, 560, 12, 24, dark, Palette.Ink);
        Fur([new(92, 500), new(130, 410), new(230, 366), new(330, 350), new(420, 400), new(450, 500), new(400, 596), new(260, 622), new(130, 600)], fur, 26);
        Leg(150, 560, 2, 29, fur, Palette.Ink);
        Leg(384, 560, -4, 28, fur, Palette.Ink);
        for (var i = 0; i < 34; i++)
        {
            // The roots follow the back: y starts at 408, rises to 346 near i = 21 and ends near
            // 372, as the sine runs through .8 of a half wave. The tips stand 30, 37 or 44 pixels
            // above that in turn.
            float x = 140 + i * 8.4f, y = 408 - MathF.Sin(i / 33f * MathF.PI * .8f) * 62;
            Brush.Line(canvas, [new(x, y + 14), new(x - 5, y - 8), new(x - 16, y - 30 - i % 3 * 7)], 8, dark, Brush.Tail);
        }
        Fur([new(360, 410), new(430, 392), new(492, 440), new(552, 512), new(548, 556), new(500, 574), new(420, 566), new(370, 500)], fur, 18);
        Fur([new(384, 410), new(370, 350), new(420, 372), new(430, 410)], dark, 8);
        tailor.Piece([new(530, 498), new(562, 510), new(564, 552), new(534, 560)], new(0xB0, 0x82, 0x74));
        Eye(550, 526, 4, 0);
        tailor.Piece([new(486, 560), new(512, 548), new(540, 500), new(530, 560), new(508, 578)], Palette.Panel);
        Eye(462, 456, 9, 1.1f);
    }

    private void Fox()
    {
        SKColor white = Palette.Panel, dark = fur.Mix(Palette.Ink, .55f);
        Fur([new(150, 540), new(70, 500), new(30, 410), new(60, 330), new(96, 380), new(130, 450), new(190, 500)], fur, 24);
        Fur([new(30, 410), new(60, 326), new(94, 384), new(66, 420)], white, 16);
        Leg(200, 560, -10, 15, dark, dark);
        Leg(350, 560, 14, 14, dark, dark);
        Fur([new(138, 520), new(200, 474), new(310, 474), new(386, 478), new(400, 540), new(350, 590), new(230, 590), new(150, 580)], fur, 18);
        Leg(172, 560, 0, 17, fur, dark);
        Leg(376, 550, -4, 16, fur, dark);
        Fur([new(350, 500), new(372, 430), new(430, 420), new(430, 500), new(396, 570), new(360, 560)], fur, 14);
        Fur([new(400, 470), new(424, 490), new(410, 560), new(384, 566), new(380, 520)], white, 14);
        // Both ears come before the head, which covers their lower ends; the far one is dark.
        foreach (var x in new[] { 388, 436 })
            Fur([new(x - 16, 418), new(x - 10, 350), new(x + 22, 406)], x == 388 ? dark : fur, 8);
        Fur([new(366, 432), new(400, 396), new(452, 402), new(484, 440), new(534, 472), new(480, 490), new(420, 490), new(376, 470)], fur, 12);
        Fur([new(420, 490), new(462, 462), new(530, 472), new(480, 492)], white, 8);
        Eye(530, 472, 6, 0);
        Eye(460, 438, 8, .9f);
    }

    private void Ape()
    {
        SKColor dark = fur.Mix(Palette.Ink, .3f), skin = new(0xC9, 0x8E, 0x74);
        // A lying ape shows no far arm and gets another far leg and near arm. Their points are
        // given as if he stood, since Paint has turned the canvas.
        if (!asleep)
            Fur([new(196, 430), new(110, 520), new(70, 640), new(104, 664), new(150, 560), new(230, 490)], dark, 18);
        Fur(asleep ? [new(240, 580), new(230, 640), new(250, 690), new(320, 690), new(306, 630)] : [new(200, 560), new(150, 620), new(170, 684), new(262, 684), new(266, 620)], dark, 16);
        Fur([new(210, 400), new(300, 380), new(372, 430), new(386, 540), new(350, 640), new(250, 652), new(190, 590), new(180, 480)], fur, 24);
        Fur([new(300, 560), new(380, 580), new(396, 640), new(430, 684), new(320, 684), new(288, 630)], fur, 16);
        if (asleep)
        {
            Fur([new(310, 420), new(364, 424), new(424, 500), new(446, 590), new(410, 600), new(370, 530), new(312, 480)], fur, 18);
            tailor.Piece([new(412, 590), new(446, 582), new(462, 616), new(440, 640), new(412, 624)], skin);
        }
        else
        {
            Fur([new(330, 430), new(430, 430), new(490, 350), new(512, 262), new(548, 284), new(520, 400), new(450, 490), new(340, 500)], fur, 18);
            tailor.Piece([new(504, 276), new(500, 236), new(530, 224), new(560, 246), new(552, 288)], skin);
        }

        Fur([new(240, 330), new(262, 256), new(330, 226), new(398, 256), new(416, 330), new(386, 400), new(320, 420), new(262, 392)], fur, 14);
        tailor.Piece([new(280, 310), new(312, 286), new(346, 302), new(382, 288), new(404, 318), new(394, 372), new(346, 400), new(298, 376)], skin);
        foreach (var (from, to) in person.Has("brows") ? new[] { (290f, 340f), (354, 402) } : [])
            for (var i = 0; i < 9; i++)
            {
                // Dividing by 8 puts the nine hairs from end to end: 290, 296.25 and so on up to
                // 340. Their tips fan out from 16 pixels left to 16 right.
                var x = from + (to - from) * i / 8;
                Brush.Line(canvas, [new(x, 308), new(x + 3, 294), new(x + (i - 4) * 4, 276)], 8, Palette.Panel, Brush.Tail);
            }
        Eye(324, 320, 9, .8f);
        Eye(376, 320, 9, .8f);
        Brush.Line(canvas, [new(342, 344), new(350, 350), new(358, 344)], 5 * bold, Tailor.Line, _ => 1);
        // y grows downwards, so corners at 384 under a middle of 370 droop, and corners at 363
        // over 380 smile.
        var corners = asleep ? 384 : 363;
        Brush.Line(canvas, [new(310, corners), new(346, asleep ? 370 : 380), new(388, corners)], 6 * bold, Tailor.Line, Brush.Leaf);
    }

    /// <summary>The wooden dummy: a post with three arms and a hat.</summary>
    private void Dummy()
    {
        SKColor wood = new(0x9A, 0x74, 0x50), dark = wood.Mix(Palette.Ink, .3f);
        tailor.Band(30, dark, new(196, 676), new(404, 676));
        tailor.Piece([new(258, 210), new(300, 196), new(342, 210), new(346, 450), new(352, 684), new(248, 684), new(254, 450)], wood, box =>
        {
            for (var i = 0; i < 26; i++)
            {
                float x = tailor.Dice.Between(box.Left, box.Right), y = tailor.Dice.Between(box.Top, box.Bottom - 60);
                tailor.Soft(4, wood, new(x, y), new(x + 2, y + 50), new(x - 1, y + 100));
            }
        });
        foreach (var (x, y, reach) in new[] { (340f, 380f, 150f), (258, 330, -140), (340, 520, 120) })
            tailor.Band(26, wood.Mix(Palette.Panel, .12f), new(x, y), new(x + reach, y + 12));
        for (var i = 0; i < 5; i++)
            tailor.Band(7, Dye.Named("straw"), new(250, 416 + i * 11), new(300, 424 + i * 11), new(350, 416 + i * 11));
        foreach (var x in new[] { 282, 322 })
            Brush.Line(canvas, [new(x - 9, 292), new(x, 286), new(x + 9, 292)], 6 * bold, Tailor.Line, _ => 1);
        Brush.Line(canvas, [new(284, 326), new(302, 332), new(322, 325)], 6 * bold, Tailor.Line, Brush.Leaf);
        // The hat comes last, since it has to cover the top of the post.
        tailor.Piece([new(146, 262), new(220, 222), new(286, 160), new(314, 160), new(380, 222), new(454, 262), new(380, 278), new(300, 284), new(220, 278)], Dye.Named("straw"), box =>
        {
            // The 21 straws fan out from the crown, and the outer two end 160 pixels to each side
            // of it.
            for (var i = 0; i <= 20; i++)
                Brush.Line(canvas, [new(300, 156), new(300 + (i - 10) * 8, 220), new(300 + (i - 10) * 16, 286)], 3, Dye.Named("straw").Mix(Palette.Ink, .5f).Fade(.7f), Brush.Even);
        });
    }
}
