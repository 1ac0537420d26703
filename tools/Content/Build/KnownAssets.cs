/*
 * Answers whether an asset of a given kind and name will exist. The constructor gathers pairs of
 * kind and name from the content sources and the painters' lists. Exists looks most kinds up
 * there, but asks the typeface, the parsed animations or a cue's pictures for the others.
 */
using Mofeng.Engine.Motion;
using Mofeng.Paint.Effects;
using Mofeng.Paint.Ink;
using Mofeng.Paint.Props;
using Mofeng.Rules.Fights;
using SkiaSharp;

namespace Mofeng.Content.Build;

/// <summary>Tells the content check which pictures, sounds and characters the built game will have.</summary>
public sealed class KnownAssets(ContentSources content)
{
    /// <summary>
    /// The kind is part of the key, so a "head" does not answer for a "body" of the same name.
    /// </summary>
    private readonly HashSet<(string Kind, string Name)> _names =
    [
        .. content.GameIcons.Select(icon => (KindOf(icon.Name), icon.Name)),
        .. PropPainter.All.Select(picture => ("head", picture.Name)),
        .. content.People.SelectMany(person => new[] { ("head", person.Portrait.Name), ("body", person.Body.Name) }),
        .. content.Maps.SelectMany(map => map.Tiles.Select(tile => ("background", tile.Name)).Append(("minimap", map.Minimap.Name))),
        .. content.Landscapes.Select(picture => ("background", picture.Name)),
        .. Series.Fights.Select(effect => ("particle", effect.Name)),
        .. Series.Maps.Select(effect => ("particle_map", effect.Name)),
        .. content.World.Places.Select(picture => ("city", picture.Name)),
        .. content.World.Activities.Select(picture => ("active", picture.Name)),
        .. content.Recordings.Select(recording => ("audio", recording.Name)),
    ];

    private readonly AnimationSet _movements = Movements(content.Animations);

    // Nearly all texts have this typeface. Characters that the brush typeface lacks are also drawn with it.
    private readonly SKTypeface _face = Packages.Face("@expo-google-fonts/noto-serif-sc/500Medium/NotoSerifSC_500Medium.ttf");

    /// <summary>
    /// For a font, the name is the text itself: its first code point is looked up, and glyph 0
    /// means that the face lacks it. A particle cue needs just one known picture; an unreadable
    /// cue, read as null, gives false.
    /// </summary>
    public bool Exists(string kind, string name) => kind switch
    {
        "font" => _face.GetGlyph(char.ConvertToUtf32(name, 0)) != 0,
        "animation" => _movements.Has(name),
        "particle" => Cue.Read(name)?.Pictures.Any(picture => _names.Contains((kind, picture))) == true,
        _ => _names.Contains((kind, name)),
    };

    private static AnimationSet Movements(string text)
    {
        var movements = new AnimationSet();
        movements.Add(text, complain: _ => { }); // the build has reported these faults already
        return movements;
    }

    /// <summary>
    /// The first matching prefix decides, so order matters where prefixes overlap. An icon that
    /// matches none makes First throw while the set is built.
    /// </summary>
    private static string KindOf(string icon) => ContentSources.IconKinds.First(kind => icon.StartsWith(kind.Prefix, StringComparison.Ordinal)).Tag;
}
