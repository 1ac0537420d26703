/*
 * Takes one recording at a time off the list of those that exist and expects SoundCheck to name
 * the place that still asks for it.
 */
using Mofeng.Content.Build;
using Mofeng.Paint.Ink;

namespace Mofeng.Tests.Content.Build;

public sealed class SoundCheckTests
{
    private static readonly string Folder = Packages.Content();

    /// <summary>In the game, a missing sound is only silence, so nobody would notice the fault.</summary>
    [Theory]
    [InlineData("Blade", "SoundNames.cs")]
    [InlineData("Bg07", "opening.txt")]
    [InlineData("Bg06", "20041-night.txt")]
    public void A_sound_that_nobody_has_written_is_told_where_it_is_asked_for(string sound, string file)
    {
        var recordings = new ContentSources(Folder).Recordings.Select(recording => recording.Name).ToList();

        // With the full list there is no fault, so the one found below can only come from the
        // missing name.
        Assert.Empty(SoundCheck.Run(Folder, recordings));
        Assert.Contains(SoundCheck.Run(Folder, recordings.Where(name => name != sound)), fault => fault.Contains($"{file}:") && fault.EndsWith($"'{sound}'"));
    }
}
