/*
 * Paints a person from the belt upwards in layers from back to front: a blade worn on the back,
 * the rear part of the head, the clothed body, then the front of the head. Paint sets this order,
 * and Clothes does the same for arms, torso, collar, belt and outer clothes, choosing the arms by
 * what the person holds or has. Most points are given for a breadth of 1 and pass through At. A
 * child's body is shortened by the canvas but the head is not, so each body layer has its own Save
 * and Restore.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>A person from the belt upwards. 0, 0 is the middle of the face.</summary>
public sealed class Bust(SKCanvas canvas, Person person)
{
    private const float Yaw = .13f;

    private readonly Tailor tailor = new(canvas, person);
    /// <summary>
    /// Breadth of the body against the drawn one. A child gets .66, which Shorten stretches by 1.06
    /// to about .7.
    /// </summary>
    private readonly float broad = person.Breadth * (person.Child ? .66f : 1);

    private bool Bare => person.Robe == Robe.Vest;
    private bool WideSleeves => person.Robe is Robe.Robe or Robe.Gown or Robe.Coat or Robe.Monk or Robe.Rags;

    /// <summary>Both arms lie in front of the chest, so no arm hangs down.</summary>
    private bool Folds => person.Has("sleeve") || person.Has("blackhands");

    /// <summary>
    /// A blade isn't counted, because Paint puts it on the back and the hand stays empty.
    /// </summary>
    private bool Holds => person.Arm != Arm.None && !Gear.IsBlade(person.Arm);

    public void Paint()
    {
        var head = new Head(canvas, person, Yaw);
        var tilt = person.Mood switch { Mood.Shy or Mood.Dreamy => 4f, Mood.Merry or Mood.Sly => -3, Mood.Sad or Mood.Tired => 3, _ => 0 };
        canvas.Save();
        Shorten();
        if (Gear.IsBlade(person.Arm))
            Hold(new(-136 * broad, 128), 152, .9f, true);
        canvas.Restore();
        Tilted(tilt, head.PaintBehind);
        canvas.Save();
        Shorten();
        Clothes();
        canvas.Restore();
        Tilted(tilt, head.PaintFront);
    }

    /// <summary>Makes the body of a child shorter, under a large head.</summary>
    private void Shorten()
    {
        if (!person.Child)
            return;
        // For a point y this gives (y - 122) * .8 + 96: the neck at 122 moves up to 96, close
        // under the head, and the belt at 424 to 337.6.
        canvas.Translate(0, 96);
        canvas.Scale(1.06f, .8f);
        canvas.Translate(0, -122);
    }

    private void Clothes()
    {
        // The left arm of the picture comes before the torso, which covers its shoulder. Folded
        // arms are left for later, since they lie in front of the chest.
        if (person.Has("onearm"))
            Stump();
        else if (!Folds)
            Sleeved(-1, false);
        Torso();
        Collar();
        Belt();
        // A cape has to cover the right arm but not the hand, so Upright calls Over itself for it.
        if (person.Robe != Robe.Cape)
            Over();
        // Folds is asked first: a person with folded arms gets nothing painted in the hands,
        // whatever Arm says.
        if (Folds)
            Folded();
        else if (Gear.IsLong(person.Arm))
            Upright();
        else
            Sleeved(1, Holds);
        if (person.Has("ribbon"))
            Ribbon();
    }

    private void Tilted(float degrees, Action paint)
    {
        canvas.Save();
        // Turns around the neck at y 130, so the head leans while its lower end stays on the body.
        // Positive degrees lean it to the right of the picture.
        canvas.RotateDegrees(degrees, 0, 130);
        paint();
        canvas.Restore();
    }

    /// <summary>
    /// Only x is scaled, so broad people get no taller. Points that skip At, such as those of Hand,
    /// keep their size.
    /// </summary>
    private SKPoint At(float x, float y) => new(x * broad, y);

    private void Torso()
    {
        // An apron takes the person's Colour itself, so the robe under it gets Trim. Sleeve makes
        // the same choice, and the two have to agree.
        var colour = person.Robe == Robe.Apron ? person.Trim : person.Colour;
        // Woman is asked first, so Stout and Huge have no effect on a woman's waist. Belt makes
        // the same choice with 2 pixels more on each side (118, 178, 144), so that the sash covers
        // the edges; change both together.
        var waist = person.Woman ? 116f : person.Frame is Frame.Stout or Frame.Huge ? 176 : 142;
        tailor.Piece([At(-50, 118), At(-112, 154), At(-166, 186), At(-158, 300), At(-waist, 420), At(-waist - 18, 560), At(-waist - 40, 760), At(waist + 40, 760), At(waist + 18, 560), At(waist, 420), At(158, 300), At(166, 186), At(112, 154), At(50, 118), At(0, 140)],
            colour, box =>
            {
                Pattern(box);
                foreach (var x in new[] { -92, -46, 4, 52, 98 })
                {
                    tailor.Crease(colour, At(x, 452), At(x + 15, 452), At(x * 1.2f + 26, 760), At(x * 1.3f - 8, 760));
                    tailor.Fold(5, At(x, 452), At(x * 1.08f - 4, 540), At(x * 1.26f, 720));
                }
                tailor.Crease(colour, At(-150, 230), At(-118, 260), At(-112, 404), At(-140, 410));
                tailor.Crease(colour, At(150, 230), At(126, 270), At(112, 404), At(138, 410));
            });
        tailor.Fold(5, At(-92, 250), At(-70, 320), At(-96, 392));
        tailor.Fold(5, At(112, 236), At(92, 310), At(104, 396));
        tailor.Fold(4, At(40, 330), At(30, 370), At(44, 402));
    }

    private void Pattern(SKRect box)
    {
        switch (person.Robe)
        {
            case Robe.Rags:
                tailor.Patches(box, 6);
                break;
            case Robe.Armour:
                tailor.Plates(box, 40);
                break;
            // A gown without plain shares the blossoms of the coat; a plain one matches no case
            // and stays without a pattern.
            case Robe.Gown when !person.Has("plain"):
            case Robe.Coat:
                tailor.Blossoms(box, 15);
                break;
        }
        // Mud lies over the robe's own pattern and can go with any robe. SleevePattern has none,
        // so the sleeves stay free of it.
        if (person.Has("mud"))
            for (var i = 0; i < 12; i++)
                Wash.Cloud(canvas, tailor.Dice.Between(box.Left, box.Right), tailor.Dice.Between(box.Top, box.Bottom), 70, 44, Dye.Named("mud").Mix(Palette.Ink, .3f).Fade(.7f));
    }

    private void Collar()
    {
        if (person.Robe is Robe.Armour)
        {
            tailor.Band(30, person.Sash, At(-70, 136), At(-30, 172), At(0, 182), At(30, 172), At(70, 136));
            return;
        }
        var lining = person.Robe == Robe.Night ? person.Colour.Mix(Palette.Ink, .3f) : Dye.Named("white");
        // The height to which the robe opens; the bands below are measured from it. For 224 the
        // white ones end at 224 and 232 and the trim passes 254 and 298, so a strip of white stays
        // in sight.
        var depth = Bare ? 330 : person.Woman ? 214 : 224;
        // First the throat, then the white shirt, then the robe, whose left side lies over the right one.
        using (var throat = Shape.Outline([At(-44, 112), At(44, 112), At(8, depth - 20)]))
            tailor.Fill(throat, person.Skin.Mix(new(0x9A, 0x5E, 0x44), .16f));
        tailor.Band(17, lining, At(-46, 114), At(-26, 160), At(14, depth));
        tailor.Band(17, lining, At(46, 114), At(30, 160), At(-6, depth + 8));
        tailor.Band(30, person.Trim, At(-62, 118), At(-44, 170), At(2, depth + 30));
        tailor.Band(30, person.Trim, At(62, 118), At(46, 172), At(-24, depth + 74), At(-92, 404));
    }

    private void Belt()
    {
        var y = person.Woman ? 392f : 424;
        var half = person.Woman ? 118f : person.Frame is Frame.Stout or Frame.Huge ? 178 : 144;
        tailor.Band(46, person.Sash, At(-half, y), At(0, y + 13), At(half, y));
        tailor.Fold(3, At(-half * .8f, y + 4), At(0, y + 20), At(half * .8f, y + 5));
        if (person.Robe == Robe.Armour)
        {
            using var buckle = new SKPath();
            // Doesn't go through At, so the buckle stays round on a broad person.
            buckle.AddCircle(0, y + 12, 30);
            tailor.Piece(buckle, Palette.Gold);
            // Armour ends here and gets no sash ends and nothing hung from the belt.
            return;
        }
        foreach (var (x, length) in new[] { (-34f, 250f), (-12, 300) })
            tailor.Piece([At(x - 6, y + 26), At(x - 20, y + length * .6f), At(x - 22, y + length), At(x + 14, y + length + 6), At(x + 12, y + length * .5f), At(x + 12, y + 26)], person.Sash);
        tailor.Piece([At(-54, y - 8), At(-58, y + 26), At(-24, y + 36), At(8, y + 28), At(6, y - 10), At(-22, y - 16)], person.Sash);
        if (person.Has("inkstone"))
            tailor.Piece([At(74, y + 40), At(72, y + 104), At(118, y + 106), At(120, y + 42)], Palette.Ink.Mix(Palette.Indigo, .2f));
        if (person.Has("keyring"))
            tailor.Band(7, Dye.Named("steel"), At(96, y + 24), At(72, y + 46), At(78, y + 80), At(110, y + 84), At(122, y + 52), At(98, y + 25));
        // The keys spread from 9 pixels apart at the belt to 17 at the ends, and i % 2 makes every
        // second one 14 longer.
        if (person.Has("keys"))
            for (var i = 0; i < 4; i++)
                tailor.Band(9, Dye.Named("steel"), At(80 + i * 9, y + 24), At(70 + i * 17, y + 94 + i % 2 * 14));
    }

    /// <summary>Clothes over the robe.</summary>
    private void Over()
    {
        switch (person.Robe)
        {
            case Robe.Coat:
                foreach (var side in new[] { -1, 1 })
                    tailor.Piece([At(side * 66, 122), At(side * 120, 156), At(side * 172, 190), At(side * 190, 420), At(side * 214, 760), At(side * 92, 760), At(side * 82, 420), At(side * 78, 240)], person.Trim.Mix(person.Colour, .25f));
                break;
            case Robe.Apron:
                tailor.Piece([At(-84, 250), At(0, 262), At(84, 250), At(96, 420), At(134, 760), At(-134, 760), At(-96, 420)], person.Colour, box =>
                {
                    if (person.Has("soot"))
                        for (var i = 0; i < 7; i++)
                            Wash.Cloud(canvas, tailor.Dice.Between(box.Left, box.Right), tailor.Dice.Between(box.Top, box.Bottom), 50, 36, Palette.Ink.Fade(.5f));
                });
                tailor.Band(13, person.Colour, At(-80, 254), At(-70, 190), At(-60, 132));
                tailor.Band(13, person.Colour, At(80, 254), At(70, 190), At(60, 132));
                break;
            case Robe.Monk:
                tailor.Piece([At(64, 122), At(128, 158), At(178, 196), At(168, 330), At(60, 470), At(-70, 620), At(-160, 760), At(-184, 600), At(-120, 430), At(-20, 290)], person.Trim, box =>
                {
                    for (var i = 0; i < 9; i++)
                        tailor.Soft(7, person.Trim, new(box.Left, box.Top + i * 74), new(box.Right, box.Top + i * 74 - 120));
                    for (var i = 0; i < 6; i++)
                        tailor.Soft(7, person.Trim, new(box.Left + i * 70, box.Top), new(box.Left + i * 70 - 60, box.Bottom));
                });
                break;
            case Robe.Cape:
                using (var cape = Shape.Smooth([At(-60, 124), At(-150, 168), At(-228, 260), At(-252, 420), At(-150, 440), At(-40, 300), At(0, 190), At(40, 300), At(150, 440), At(252, 420), At(228, 260), At(150, 168), At(60, 124), At(0, 150)]))
                {
                    tailor.Fill(cape, Dye.Named("straw").Mix(Palette.Ink, .35f));
                    // The clip keeps the straw inside the cape. It is undone before the outline,
                    // whose outer half would else be cut away.
                    canvas.Save();
                    canvas.ClipPath(cape, SKClipOperation.Intersect, true);
                    tailor.Straw(cape.Bounds, 120);
                    canvas.Restore();
                    tailor.Outline(cape, 4);
                }
                tailor.Band(13, person.Sash, At(-52, 142), At(0, 184), At(52, 142));
                break;
            case Robe.Night:
                tailor.Band(20, Palette.Ink.Mix(person.Sash, .4f), At(-150, 214), At(0, 312), At(132, 404));
                break;
        }
        if (person.Has("bag"))
        {
            tailor.Band(18, Dye.Named("leather"), At(118, 160), At(20, 330), At(-120, 500));
            tailor.Piece([At(-232, 470), At(-222, 610), At(-84, 626), At(-70, 484)], Dye.Named("leather"));
            tailor.Fold(5, At(-226, 520), At(-150, 548), At(-74, 526));
        }
        // Patches takes a box in pixels, so the breadth is put in by hand here.
        if (person.Has("patched"))
            tailor.Patches(new(-110 * broad, 230, 110 * broad, 560), 3);
        if (person.Has("needles"))
            for (var i = 0; i < 5; i++)
                Brush.Line(canvas, [At(40 + i * 9, 190 - i * 3), At(52 + i * 9, 222 - i * 3)], 3.4f, SKColors.White, _ => 1);
        if (person.Has("cat"))
            Cat();
    }

    /// <summary>
    /// side is 1 for the right of the picture and -1 for the left, and mirrors a hanging arm. A
    /// raised arm ignores it, as its points are for the right side only, where Clothes asks for it.
    /// </summary>
    private void Sleeved(int side, bool raised)
    {
        var skin = person.Skin;
        if (raised)
        {
            var hand = At(118, 338);
            if (Bare)
                tailor.Piece([At(132, 176), At(196, 204), At(222, 330), At(206, 430), At(150, 426), At(104, 366), At(128, 330), At(164, 362), At(150, 300)], skin);
            else
                tailor.Piece([At(132, 174), At(187, 204), At(226, 320), At(236, 450), At(200, WideSleeves ? 600 : 470), At(150, WideSleeves ? 596 : 446), At(96, 372), At(138, 318), At(160, 330), At(142, 260)], Sleeve, SleevePattern);
            if (!Bare)
                tailor.Band(WideSleeves ? 20 : 26, person.Trim, At(94, 374), At(118, 346), At(140, 320));
            // The thing is painted before the hand, so the fingers close around it. With hookhand
            // no hand follows.
            Hold(hand, 9, .8f);
            if (!person.Has("hookhand"))
                Hand(hand.X, hand.Y, 1);
            tailor.Fold(5, At(212, 300), At(196, 372), At(160, 400));
            return;
        }
        if (Bare)
        {
            tailor.Piece([At(side * 130, 176), At(side * 198, 206), At(side * 214, 320), At(side * 206, 420), At(side * 214, 560), At(side * 206, 660), At(side * 164, 660), At(side * 150, 540), At(side * 154, 420), At(side * 146, 300)], skin);
            tailor.Fold(4, At(side * 160, 326), At(side * 176, 352), At(side * 200, 350));
            return;
        }
        // Outer edge of the sleeve's opening. The inner one is 276 - 116 = 160 for a wide sleeve
        // and 224 - 66 = 158 for a narrow one, so a wide sleeve grows away from the body.
        var cuff = WideSleeves ? 276f : 224;
        tailor.Piece([At(side * 132, 174), At(side * 187, 204), At(side * 222, 330), At(side * 240, 500), At(side * cuff, 700), At(side * (cuff - (WideSleeves ? 116 : 66)), 716), At(side * 160, 520), At(side * 152, 330)], Sleeve, box =>
        {
            SleevePattern(box);
            tailor.Crease(Sleeve, At(side * 154, 300), At(side * 216, 344), At(side * 160, 366));
            tailor.Crease(Sleeve, At(side * 160, 440), At(side * 232, 506), At(side * 176, 520));
            tailor.Crease(Sleeve, At(side * 170, 530), At(side * 196, 560), At(side * 214, 712), At(side * 184, 712));
        });
        tailor.Fold(5, At(side * 152, 310), At(side * 184, 346), At(side * 214, 350));
        tailor.Fold(5, At(side * 162, 450), At(side * 196, 500), At(side * 226, 506));
        tailor.Fold(4, At(side * 176, 520), At(side * 196, 600), At(side * 206, 680));
        // Shoulder plates go on hanging arms only, since a raised one has returned above.
        if (person.Robe == Robe.Armour)
            tailor.Piece([At(side * 96, 148), At(side * 186, 176), At(side * 232, 250), At(side * 220, 330), At(side * 140, 318)], person.Trim, box => tailor.Plates(box, 34));
    }

    private SKColor Sleeve => person.Robe switch
    {
        Robe.Apron => person.Trim,
        Robe.Armour => person.Sash.Mix(Palette.Ink, .2f),
        _ => person.Colour,
    };

    private void SleevePattern(SKRect box)
    {
        if (person.Robe == Robe.Rags)
            tailor.Patches(box, 2);
        else if (person.Robe == Robe.Gown && !person.Has("plain"))
            tailor.Blossoms(box, 15);
    }

    /// <summary>The arms of a person who has each hand in the other sleeve.</summary>
    private void Folded()
    {
        // The right arm comes first, so the left one lies over it. Both reach past the middle, to
        // x 30 on the other side, so no gap shows between them.
        foreach (var side in new[] { 1, -1 })
        {
            tailor.Piece([At(side * 132, 174), At(side * 190, 206), At(side * 228, 330), At(side * 222, 440), At(side * 140, 506), At(side * -22, 500), At(side * -30, 424), At(side * 60, 408), At(side * 138, 352), At(side * 148, 270)], Sleeve, SleevePattern);
            tailor.Fold(5, At(side * 206, 380), At(side * 140, 430), At(side * 40, 440));
            tailor.Fold(5, At(side * 186, 452), At(side * 120, 478), At(side * 30, 474));
        }
        if (!person.Has("blackhands"))
            return;
        Hand(-26, 452, 1);
        Hand(24, 466, 1);
    }

    /// <summary>An empty sleeve with a knot below the shoulder.</summary>
    private void Stump()
    {
        tailor.Piece([At(-132, 174), At(-187, 204), At(-212, 300), At(-206, 374), At(-172, 384), At(-148, 300)], Sleeve, SleevePattern);
        tailor.Band(15, person.Sash, At(-212, 356), At(-186, 368), At(-164, 362));
        tailor.Piece([At(-204, 372), At(-226, 420), At(-204, 412), At(-186, 436), At(-172, 382)], Sleeve);
    }

    private void Upright()
    {
        var hand = At(196, 396);
        // Vest gives a bare arm; SleevePattern can be passed all the same, as it draws nothing for
        // that robe.
        tailor.Piece([At(132, 174), At(187, 204), At(232, 320), At(246, 420), At(232, 470), At(170, 470), At(150, 420), At(152, 300)], Bare ? person.Skin : Sleeve, SleevePattern);
        if (person.Robe == Robe.Cape)
            Over();
        Hold(hand, 2, 1);
        // The hand grips 62 pixels below the point where the gear is set, and covers it there.
        Hand(hand.X + 2, hand.Y + 62, 1.08f);
    }

    /// <summary>
    /// at is where the origin of the gear's own drawing ends up, so it is scaled and turned around
    /// that point and then moved there. Breadth plays no part: a broad person holds things of the
    /// same size.
    /// </summary>
    private void Hold(SKPoint at, float degrees, float size, bool worn = false)
    {
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(size);
        Gear.Paint(canvas, person, worn: worn);
        canvas.Restore();
    }

    /// <summary>
    /// x and y are the middle in pixels, and P scales the outline around them by size. With size 1
    /// the hand reaches from x - 32 to x + 32.
    /// </summary>
    private void Hand(float x, float y, float size)
    {
        SKPoint P(float dx, float dy) => new(x + dx * size, y + dy * size);
        tailor.Piece([P(-26, -22), P(-32, 4), P(-22, 30), P(10, 34), P(30, 20), P(32, -12), P(16, -28), P(-8, -30)], person.Hands, line: 4);
        for (var i = 0; i < 3; i++)
            tailor.Fold(3, P(-28, -8 + i * 13), P(-8, -6 + i * 13), P(6, -9 + i * 13));
    }

    /// <summary>A long silk scarf over both elbows.</summary>
    private void Ribbon()
    {
        var silk = person.Trim.Mix(person.Sash, .35f);
        foreach (var side in new[] { -1, 1 })
        {
            tailor.Piece([At(side * 150, 190), At(side * 206, 232), At(side * 232, 360), At(side * 206, 470), At(side * 176, 560), At(side * 186, 760), At(side * 138, 760), At(side * 136, 560), At(side * 166, 450), At(side * 184, 350), At(side * 172, 260)], silk);
            tailor.Fold(4, At(side * 196, 270), At(side * 208, 360), At(side * 186, 452));
            tailor.Fold(4, At(side * 158, 560), At(side * 164, 640), At(side * 160, 740));
        }
    }

    /// <summary>A white cat that lies on the person's arm and looks at the viewer. Its hairs are found later.</summary>
    private void Cat()
    {
        var fur = new SKColor(0xF0, 0xEA, 0xDE);
        tailor.Band(30, fur.Mix(Palette.Pale, .2f), At(70, 470), At(122, 520), At(128, 590), At(98, 626));
        tailor.Piece([At(-120, 452), At(-60, 404), At(28, 402), At(92, 440), At(104, 506), At(40, 544), At(-74, 546), At(-128, 510)], fur);
        tailor.Piece([At(-176, 458), At(-184, 376), At(-148, 398), At(-112, 396), At(-78, 370), At(-72, 452), At(-92, 494), At(-126, 504), At(-160, 492)], fur);
        foreach (var x in new[] { -150, -104 })
        {
            Brush.Line(canvas, [At(x - 13, 442), At(x, 432), At(x + 13, 442)], 6, Tailor.Line, _ => 1);
            // The face is built around x -127, where the nose is: whiskers begin 35 to each side
            // of it (-162 and -92) and end 79 away (-206 and -48). Moving the head means moving
            // these numbers too.
            tailor.Fold(3, At(x < -130 ? -162 : -92, 466), At(x < -130 ? -206 : -48, 458));
            tailor.Fold(3, At(x < -130 ? -162 : -92, 472), At(x < -130 ? -204 : -50, 478));
        }
        tailor.Piece([At(-134, 458), At(-120, 458), At(-127, 468)], new(0xC0, 0x72, 0x68), line: 2);
        Brush.Line(canvas, [At(-140, 476), At(-127, 470), At(-114, 476)], 4, Tailor.Line, _ => 1);
        // The paws come last and hang over the lower edge of the body at about 546.
        foreach (var x in new[] { -92, -52 })
            tailor.Piece([At(x - 20, 520), At(x + 16, 516), At(x + 20, 552), At(x - 16, 556)], fur);
    }
}
