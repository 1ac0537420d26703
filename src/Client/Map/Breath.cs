namespace Mofeng.Client.Map;

/// <summary>
/// How far chest and head of a standing person rise with his breath, in pixels. Each value lasts for one calm picture, an eighth of a
/// second.
/// </summary>
internal static class Breath
{
    private static ReadOnlySpan<byte> Rise => [0, 0, 0, 0, 0, 1, 1, 2, 2, 2, 3, 3, 3, 3, 2, 2, 2, 1, 1, 0, 0, 0];

    public static float At(int picture) => Rise[picture % Rise.Length];
}
