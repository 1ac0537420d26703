namespace Mofeng.Paint.Icons;

/// <summary>Icons of letters, books and other papers, and of tools for writing and stamping.</summary>
internal static class Papers
{
    private const float Foot = 492;

    /// <summary>An upright letter, with a strip for the name of the receiver.</summary>
    public static void Letter(Nib nib, string name)
    {
        nib.Fill(new(120, 22), new(392, 22), new(392, Foot), new(120, Foot));
        nib.CutBox(190, 44, 322, 470);
        nib.Write(name, 256, 257, MathF.Min(128, 410f / Math.Max(1, name.Length)));
    }

    /// <summary>The upper half of a torn letter, with the last sign that can still be read.</summary>
    public static void Torn(Nib nib, string sign)
    {
        nib.Fill(new(120, 22), new(392, 22), new(392, 316), new(352, 372), new(322, 336), new(280, 392), new(232, 344), new(190, 384), new(156, 340), new(120, 316));
        nib.CutBox(190, 44, 322, 310);
        nib.Write(sign, 256, 236, 128);
    }

    /// <summary>A brush, and below it the simplest sign of all.</summary>
    public static void Writing(Nib nib)
    {
        nib.Line(30, new(452, 26), new(306, 226));
        nib.Round(new(286, 206), new(330, 238), new(300, 306), new(206, 366), new(236, 262));
        nib.Cut(10, new(276, 226), new(318, 258));
        nib.Sweep(58, static way => .55f + MathF.Abs(way - .45f), new(46, 442), new(206, 420), new(462, 430));
    }

    public static void Notes(Nib nib)
    {
        Book(nib);
        nib.CutBox(112, 62, 232, 330);
        nib.Write("批注", 172, 196, 116);
    }

    /// <summary>A book about a game, which is drawn on its cover.</summary>
    public static void GameBook(Nib nib)
    {
        Book(nib);
        nib.CutBox(104, 112, 356, 400);
        for (var line = 0; line < 4; line++)
        {
            nib.Line(9, new(134 + line * 64, 112), new(134 + line * 64, 400));
            nib.Line(9, new(104, 160 + line * 64), new(356, 160 + line * 64));
        }
        foreach (var (x, y) in new[] { (198f, 224f), (262, 288), (198, 288) })
            nib.Oval(x, y, 29, 29);
        nib.CutOval(262, 224, 29, 29);
        nib.Ring(262, 224, 25, 9);
    }

    /// <summary>A wooden stamp, and what it has printed.</summary>
    public static void Postmark(Nib nib)
    {
        nib.Round(new(196, 30), new(316, 30), new(322, 60), new(300, 150), new(212, 150), new(190, 60));
        nib.Fill(new(132, 138), new(380, 138), new(380, 206), new(132, 206));
        nib.Cut(9, new(236, 52), new(232, 130));
        nib.Cut(9, new(276, 52), new(280, 130));
        nib.Ring(256, 364, 118, 16);
        nib.Write("邮", 256, 364, 150);
    }

    /// <summary>A book as it is sewn in China, with the seam at the right.</summary>
    private static void Book(Nib nib)
    {
        nib.Fill(new(76, 26), new(436, 26), new(436, 486), new(76, 486));
        nib.Cut(10, new(384, 26), new(384, 486));
        foreach (var y in new[] { 86f, 200, 312, 426 })
            nib.Cut(10, new(384, y), new(436, y));
    }
}
