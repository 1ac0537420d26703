using System.Collections;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Map;

/// <summary>The glitter over things that the hero can use, and the bar that fills while he uses one.</summary>
public sealed partial class MyAStar
{
    private const string Glitter = "glitter", Bar = "jindutiao";

    private const float GlitterSeconds = 1.6f, LongBar = 5, ShortBar = 1.5f;

    /// <summary>Shows the bar of a long or a short work on a cell.</summary>
    public IEnumerator CreateXioahuiJinDuTiao(Cell element, string realName, string trigger)
    {
        if (element.Person is { } person && PicturesOf(realName) is { Count: > 0 } pictures)
            person.AddEffect(Bar, pictures, trigger.EndsWith("long", StringComparison.Ordinal) ? LongBar : ShortBar, again: false);
        yield break;
    }

    public void DestroyJindutiao(Cell element) => element.Person?.RemoveEffect(Bar);

    private static void CreateShanShuo(Cell element, string realName)
    {
        if (element.Person is { } person && !person.HasEffect(Glitter) && PicturesOf(realName) is { Count: > 0 } pictures)
            person.AddEffect(Glitter, pictures, GlitterSeconds, again: true);
    }

    private static void DestroyShanShuo(Cell element) => element.Person?.RemoveEffect(Glitter);

    private static List<Sprite> PicturesOf(string name)
    {
        var pictures = new List<Sprite>();
        if (name is "" or "0" || FileName(name).Length == 0 || Assets.LoadAssetBundle($"particle_map/{name}.mossbin") is not { } archive)
            return pictures;
        while (archive.Sprite($"{name}_{pictures.Count + 1:0000}") is { } picture)
            pictures.Add(picture);
        return pictures;
    }
}
