namespace Mofeng.Sound;

public interface IInstrument
{
    /// <summary>
    /// Plays a whole line of notes. An instrument needs them all, since for instance a flute player breathes only between phrases.
    /// </summary>
    void Play(IReadOnlyList<Note> line, Track track, Noise noise);
}
