namespace Mofeng.Engine.Archives;

/// <summary>
/// An archive is a head with the list of its assets, then their bytes one after the other, each ready to be read alone.
/// Numbers are little-endian, texts UTF-8 with a length before them.
/// </summary>
internal static class ArchiveFormat
{
    public const uint Magic = 0x3141_464D; // "MFA1"

    public const int NoPage = -1;
}

internal enum AssetKind : byte
{
    /// <summary>A texture. Many pictures can be parts of it.</summary>
    Page = 1,

    /// <summary>A named part of a page; has no bytes of its own.</summary>
    Sprite = 2,

    Text = 3,

    Clip = 4,
}

internal enum PageCoding : byte
{
    /// <summary>Premultiplied RGBA rows, deflated.</summary>
    Pixels = 1,

    /// <summary>For large pictures without transparency.</summary>
    Jpeg = 2,
}

internal readonly record struct AssetEntry(AssetKind Kind, string Name, long Offset, int Length, int RawLength, int[] Numbers);
