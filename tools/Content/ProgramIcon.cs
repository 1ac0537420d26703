using Mofeng.Paint.Interface;
using SkiaSharp;

namespace Mofeng.Content;

/// <summary>
/// The game's seal as the two files that src/Desktop embeds: one for the window, one for the program on Windows. They must be
/// there before anything can be painted, so they lie beside the code: "paint src/Desktop icon" makes them anew.
/// </summary>
public static class ProgramIcon
{
    private const int Painted = 256, WindowSize = 64;

    private static readonly int[] ProgramSizes = [16, 24, 32, 48, 64, 256];

    public static void Save(string folder)
    {
        using var seal = Seals.Icon(Painted).Paint();
        using (var window = Scaled(seal, WindowSize))
        using (var file = new BinaryWriter(File.Create(Path.Combine(folder, "Icon.bmp"))))
            WriteBitmap(file, window);
        using (var file = new BinaryWriter(File.Create(Path.Combine(folder, "Icon.ico"))))
            WriteIcon(file, seal);
    }

    private static SKBitmap Scaled(SKBitmap picture, int size) =>
        picture.Resize(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

    private static void WriteBitmap(BinaryWriter file, SKBitmap picture)
    {
        const int Headers = 54, PlainHeader = 40;
        file.Write("BM"u8);
        file.Write(Headers + picture.ByteCount);
        file.Write(0);
        file.Write(Headers);
        file.Write(PlainHeader);
        file.Write(picture.Width);
        file.Write(-picture.Height); // from the top down
        file.Write((short)1);
        file.Write((short)32);
        file.Write(new byte[24]);
        file.Write(picture.GetPixelSpan());
    }

    private static void WriteIcon(BinaryWriter file, SKBitmap seal)
    {
        const int Header = 6, Entry = 16;
        byte[][] pictures = [.. ProgramSizes.Select(size =>
        {
            using var scaled = Scaled(seal, size);
            return scaled.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        })];
        file.Write((short)0);
        file.Write((short)1);
        file.Write((short)pictures.Length);
        var start = Header + Entry * pictures.Length;
        for (var i = 0; i < pictures.Length; i++)
        {
            var size = (byte)(ProgramSizes[i] % 256); // 0 stands for 256
            file.Write([size, size, 0, 0]);
            file.Write((short)1);
            file.Write((short)32);
            file.Write(pictures[i].Length);
            file.Write(start);
            start += pictures[i].Length;
        }

        foreach (var picture in pictures)
            file.Write(picture);
    }
}
