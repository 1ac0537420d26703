/*
 * Adds one ringing filter per mode to the track. All of them read the same untouched copy, so no
 * mode feeds another and their order does not matter.
 */
namespace Mofeng.Sound;

/// <summary>The wooden box under the strings of an instrument. Some tones sound longer in it than others.</summary>
public sealed record ResonantBody(double Depth, params double[] Modes)
{
    public void Colour(Track track)
    {
        var dry = (float[])track.Samples.Clone();
        foreach (var mode in Modes)
        {
            var swing = 2 * Math.PI * mode / Track.Rate;
            // A mode at 180 Hz gets a band about 20 Hz wide; the gain below brings its peak to
            // about Depth.
            var narrow = Math.Exp(-swing / 18);
            double a1 = 2 * narrow * Math.Cos(swing), a2 = -narrow * narrow;
            var gain = Depth * (1 - narrow * narrow) / 2;
            double y1 = 0, y2 = 0, x1 = 0, x2 = 0;
            // Runs over the track's end first, so the filter already rings at sample 0.
            for (var i = -track.RunUp; i < track.Length; i++)
            {
                double x = dry[i < 0 ? i + track.Length : i];
                var y = gain * (x - x2) + a1 * y1 + a2 * y2;
                (x2, x1, y2, y1) = (x1, x, y1, y);
                if (i >= 0)
                    track.Samples[i] += (float)y;
            }
        }
    }
}
