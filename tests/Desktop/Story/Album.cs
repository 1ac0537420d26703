/*
 * Collects numbered pictures together with their words. Add saves a picture as PNG in the caller's
 * thread, and after six of them a background task shrinks them onto one sheet and replaces each
 * PNG by a JPEG. The tasks work with bitmaps and files and leave the drawing to the caller.
 * Dispose must end the work: it makes a sheet of the remaining pictures, closes the list of words
 * and waits for the tasks.
 */
using Microsoft.Xna.Framework.Graphics;
using Mofeng.Desktop.Devices;
using Mofeng.Engine.Draw;
using SkiaSharp;

namespace Mofeng.Tests.Desktop.Story;

/// <summary>
/// A folder of pictures with numbers, each as a file and six together on a sheet, and a list of the lines that are said in them.
/// </summary>
internal sealed class Album : IDisposable
{
    private const int Columns = 2, Rows = 3, Gap = 6;
    private const float Scale = 0.6f;

    private readonly string _folder;
    private readonly DesktopHost _host;
    private readonly GraphicsDevice _card;
    private readonly StreamWriter _words;
    private readonly List<(int Number, string File)> _sheet = [];
    private readonly List<Task> _makers = [];
    private int _count;

    public Album(string folder, DesktopHost host, GraphicsDevice card)
    {
        (_folder, _host, _card) = (folder, host, card);
        // Whatever the folder held is lost, so no higher numbers from a longer run stay among the
        // new pictures.
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
        _words = new StreamWriter(Path.Combine(folder, "words.txt"));
    }

    public void Add(DrawList picture, string words)
    {
        var file = Path.Combine(_folder, $"{++_count:0000}.png");
        _host.SavePicture(picture, file);
        _card.Present(); // the graphics library frees memory only when a frame is presented
        _words.WriteLine($"{_count:0000} {words}");
        _sheet.Add((_count, file));
        if (_sheet.Count == Columns * Rows)
            EndSheet();
    }

    public void Dispose()
    {
        EndSheet();
        _words.Dispose();
        // Also throws if a task has failed, which nobody would notice otherwise.
        Task.WaitAll(_makers);
    }

    private void EndSheet()
    {
        // The task gets its own copy, because the list is emptied at once and filled again while
        // the task runs.
        var pictures = _sheet.ToArray();
        _sheet.Clear();
        // Nothing is left over after 0, 6 or 12 pictures, and Make needs at least one for the
        // sheet's name.
        if (pictures.Length > 0)
            _makers.Add(Task.Run(() => Make(pictures)));
    }

    private void Make((int Number, string File)[] pictures)
    {
        // A cell includes the gap at its right and lower edge. A window of 1280 × 720 gives cells
        // of 774 × 438 and a sheet of 1548 × 1314.
        var (width, height) = ((int)(_host.WindowSize.Width * Scale) + Gap, (int)(_host.WindowSize.Height * Scale) + Gap);
        using var sheet = new SKBitmap(width * Columns, height * Rows);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.Default, 26);
        using var ink = new SKPaint { Color = SKColors.Red };
        for (var i = 0; i < pictures.Length; i++)
        {
            var (number, file) = pictures[i];
            using var picture = SKBitmap.Decode(file);
            using var image = SKImage.FromBitmap(picture);
            // Fills row by row: i = 3 lands in the second column of the second row.
            var (left, top) = (i % Columns * width, i / Columns * height);
            canvas.DrawImage(image, SKRect.Create(left, top, width - Gap, height - Gap), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.DrawText($"{number:0000}", left + 4, top + 26, font, ink);
            Write(picture, Path.ChangeExtension(file, ".jpg"));
            File.Delete(file);
        }

        Write(sheet, Path.Combine(_folder, $"sheet-{pictures[0].Number:0000}-{pictures[^1].Number:0000}.jpg"));
    }

    private static void Write(SKBitmap picture, string file)
    {
        using var stream = File.Create(file);
        picture.Encode(stream, SKEncodedImageFormat.Jpeg, quality: 85);
    }
}
