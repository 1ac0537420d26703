namespace Mofeng.Sound;

public interface IInstrument
{
    /// <summary>Plays a whole line, since a wind player breathes between phrases and not between notes.</summary>
    void Play(IReadOnlyList<Note> line, Track track, Noise noise);
}
