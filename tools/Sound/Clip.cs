namespace Mofeng.Sound;

/// <summary>Rendered sound: 16-bit samples, the channels interleaved.</summary>
public sealed record Clip(int Rate, int Channels, short[] Samples, bool Loop);
