using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

public enum Frame { Thin, Slender, Normal, Strong, Stout, Huge }

public enum Mood { Calm, Merry, Stern, Tired, Sly, Shy, Sad, Fierce, Proud, Dreamy }

public enum Hair { Knot, Tail, Loose, Bald, Thin, Short, Bun, HighBun, TwoBuns, Braid, BoyKnots, Wild }

public enum Hat { None, Straw, Scarf, Scholar, Officer, Soldier, Crown, Nun, Cloth, Band, Rag, Pins, Hood }

public enum Beard { None, Stubble, Moustache, Mouse, Goatee, Broom, Full, Long, Burnt }

public enum Robe { Robe, Short, Vest, Coat, Cape, Armour, Monk, Rags, Gown, Apron, Night }

public enum Arm
{
    None, Sabre, Sword, ShortSword, Spear, Staff, Club, Hook, Hammer, Fan, Whip, Darts, Brush, Pole, Rod, Ladle, Flute, Chopper, Abacus, Gong, Lamp, Broom, Cup, Scales, Needle, Weight,
}

/// <summary>Whether it is a human being, an animal or the wooden dummy.</summary>
public enum Creature { Human, Dummy, Donkey, Ape, Boar, Fox }

/// <summary>
/// How a person looks. All pictures of him are painted from this, so that the player recognises him on the map, in a talk and in a fight.
/// </summary>
/// <param name="Marks">Small things to recognise a person by, such as "patch", "pocks" and "soot".</param>
public sealed record Person(
    string Id, Creature Creature, bool Woman, int Age, Frame Frame, Mood Mood, SKColor Skin,
    Hair Hair, SKColor HairColour, Hat Hat, SKColor HatColour, Beard Beard,
    Robe Robe, SKColor Colour, SKColor Trim, SKColor Sash, Arm Arm, IReadOnlySet<string> Marks)
{
    public bool Child => Age < 13;

    /// <summary>The colour of the hands. People who write have some ink on them, and those who make ink have black ones.</summary>
    public SKColor Hands => Has("gloves") ? new(0x6B, 0x42, 0x2E) : Skin.Mix(Palette.Ink, Has("blackhands") ? .92f : Has("inky") ? .38f : 0);

    public bool Has(string mark) => Marks.Contains(mark);

    /// <summary>The same person as he looks in one scene of the story.</summary>
    /// <param name="words">What is different there: the thing in his hand, his mood, and further marks. "-bag" takes a mark away.</param>
    public Person As(string words) => words.Split(' ', StringSplitOptions.RemoveEmptyEntries).Aggregate(this, static (person, word) =>
        Enum.TryParse<Arm>(word, true, out var arm) ? person with { Arm = arm }
        : Enum.TryParse<Mood>(word, true, out var mood) ? person with { Mood = mood }
        : person with { Marks = (word[0] == '-' ? person.Marks.Where(mark => mark != word[1..]) : person.Marks.Append(word)).ToHashSet() });

    /// <summary>The size compared with a grown man, who has 1. Children are smaller, giants larger.</summary>
    public float Size => Age switch
    {
        < 11 => .66f,
        < 14 => .76f,
        < 17 => .9f,
        > 68 => .93f,
        _ => (Woman ? .95f : 1) * (Frame == Frame.Huge ? 1.1f : 1),
    };

    public float Breadth => Frame switch
    {
        Frame.Thin => .82f,
        Frame.Slender => .91f,
        Frame.Strong => 1.13f,
        Frame.Stout => 1.25f,
        Frame.Huge => 1.34f,
        _ => 1,
    } * (Woman ? .9f : 1);
}
