/*
 * Runs the content tools from the command line: the first word picks the task, and the rest are
 * its options. Tasks end with 0 when they succeed and 1 when they report a failure, while a
 * command that fits no pattern prints the help to the error stream and ends with 2, so scripts can
 * tell the cases apart.
 */
using Mofeng.Content;
using Mofeng.Content.Build;
using Mofeng.Content.Check;
using SkiaSharp;

SKGraphics.Init(); // lets Skia use the fast instructions of this processor

switch (args)
{
    case ["build", .. var options]:
        return new ContentBuild(Option(options, "--from", "content"), Option(options, "--out", "build/content")).Run() ? 0 : 1;
    case ["check", .. var options]:
        // Check hands back null on failure, so null becomes exit code 1. The empty output folder
        // goes with a task that only checks.
        return new ContentBuild(Option(options, "--from", "content"), "").Check() is null ? 1 : 0;
    case ["pages", .. var options]:
        return new ContentBuild(Option(options, "--from", "content"), "").CheckPages() ? 0 : 1;
    case ["read", .. var options]:
        var sources = new ContentSources(Option(options, "--from", "content"));
        foreach (var entry in ReadingOrder.Of(sources.AllTexts, sources.Reels))
            Console.WriteLine($"{entry.When,-6}{entry.What,-8}{entry.Whose}｜{entry.Text}");
        return 0;
    // Fits only with exactly one folder; with none or several the help appears.
    case ["licences", var gift]:
        return Licences.Write(gift) ? 0 : 1;
    case ["paint", .. var options]:
        Preview.Run(options);
        return 0;
    default:
        Console.Error.WriteLine("""
            build [--from content] [--out build/content]   writes what has changed
            check [--from content]                         tells what does not fit together, and builds nothing
            pages [--from content]                         tells which parts and sounds the client's code asks for in vain
            read [--from content]                          all texts in the order in which a player can first see them
            licences FOLDER                                adds the licences of all parts to a folder made by tools/pack
            paint FOLDER [interface] [NAME ...]            saves pictures to look at
            """);
        return 2;
}

// Takes the word that follows the first occurrence of name. A name that is missing or stands last
// gives the default: "build --out x" reads from "content" and writes to "x", and "build --out"
// writes to "build/content".
static string Option(string[] options, string name, string otherwise) =>
    Array.IndexOf(options, name) is >= 0 and var index && index + 1 < options.Length ? options[index + 1] : otherwise;
