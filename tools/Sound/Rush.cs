namespace Mofeng.Sound;

/// <summary>
/// The sound of moving air, from paper, a sleeve, a blade or a gust of wind. The note says how high it is, and a slide how that changes.
/// </summary>
/// <param name="Focus">How narrow the band of frequencies is: 1 sounds like a rustle, 8 like a whistle.</param>
/// <param name="Grain">How rough the sound is, from 0 to 1.</param>
public sealed record Rush(double Focus, double Grain) : IInstrument
{
    public void Play(IReadOnlyList<Note> line, Track track, Noise noise)
    {
        foreach (var note in line)
        {
            int start = Track.At(note.Start), length = Math.Max(2, Track.At(note.Length));
            double low = 0, band = 0, rough = 1;
            for (var i = 0; i < length; i++)
            {
                var along = i / (double)length;
                var way = note.Is(Manner.SlideUp) ? along : note.Is(Manner.SlideDown) ? 1 - along : 0.5;
                var swing = 2 * Math.Sin(Math.PI * Math.Min(5000, note.Frequency * Math.Pow(4, way - 0.5)) / Track.Rate);
                if (i % 90 == 0)
                    rough = 1 - Grain * noise.Between(0, 1);
                var high = noise.Next() - low - band / Focus;
                band += swing * high;
                low += swing * band;
                var shape = Math.Pow(Math.Sin(Math.PI * Math.Pow(along, 0.6)), 1.5);
                track.Add(start + i, 0.5 * note.Strength * shape * rough * band / Math.Sqrt(Focus));
            }
        }
    }
}
