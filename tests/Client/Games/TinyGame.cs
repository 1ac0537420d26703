/*
 * Builds a package in a temporary folder, offers the same manifest for download, and runs the game
 * on it inside the test. The constructor does all the packing but starts nothing, so a test can
 * alter the package or the offer before it calls Start. Time passes only through Until, which
 * ticks the stage until a condition holds. The package and data folders outlive a stage, so a
 * second Start finds what the first one left there. The log sink is shared by the whole process:
 * it is redirected for the life of this object and put back on disposal.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;
using Mofeng.Client;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Drive;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client;

/// <summary>
/// A game with its own folder, a small package with only the real start-up pages, a download server, and a stage that can be started anew.
/// </summary>
internal sealed class TinyGame : IDisposable
{
    /// <summary>
    /// Compared with file names without their extension. A name that matches no file is passed over
    /// silently.
    /// </summary>
    private static readonly string[] StartUpPages = ["StGame", "City", "Battle_world", "Figure", "Notice", "Guide", "Backdrop", "LoadingTip", "video", "styles"];

    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-start-").FullName;
    private readonly OrderedDictionary<string, ConfigFile> _manifest = [];
    /// <summary>
    /// Field initializers run before the constructor body, so this holds the earlier sink that
    /// Dispose restores.
    /// </summary>
    private readonly Action<string, bool> _sink = Log.Sink;

    public TinyGame()
    {
        Log.Sink = (line, _) => Lines.Enqueue(line);
        Directory.CreateDirectory(Package);
        PackPages();
        PackFilms();
        var data = new ArchiveWriter();
        data.AddText("Text.csv", "DESC,SERIAL,type,chs\n" + string.Join('\n', Enumerable.Range(1, 99).Select(static tip => $",{tip},10,江上有雾{tip}")));
        Pack("data/data.mossbin", Bytes(data));
        Pack("audio/a.mossbin", [1, 2, 3]);
        Service.Open();
        // At first the offer equals the package's own manifest, so nothing differs until Renew or
        // Offer is called.
        Offer(_manifest);
    }

    public string Package => Path.Combine(_folder, "package");

    public string Data => Path.Combine(_folder, "data");

    public Service Service { get; } = new();

    /// <summary>What the game has written to its log. It may write more while a test reads.</summary>
    public ConcurrentQueue<string> Lines { get; } = [];

    public SilentHost Host { get; private set; } = null!;

    public Stage Stage { get; private set; } = null!;

    public StGame Game => StGame.GetInstance();

    public string? Question => Game.notice.IsAsking ? Game.notice.Element.Find<Text>("tips/des").Value : null;

    public bool ShowsFilm => Game.Element.TryFind("video") is not null;

    public bool Shows(string scene) => Stage.Canvas.TryFind(scene) is not null;

    /// <summary>Adds a file to the package and its manifest.</summary>
    public void Pack(string url, byte[] content)
    {
        var file = Path.Combine(Package, url);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
        _manifest[url] = Entry(url, content);
        // The whole manifest is rewritten each time, so the one on disk lists everything packed so
        // far. The download server's copy stays as it was until the next Offer or Renew.
        File.WriteAllText(Path.Combine(Package, Manifest.FileName), Manifest.Write(_manifest));
    }

    /// <summary>Lets the download server offer a file that differs from the one in the package.</summary>
    public void Renew(string url, byte[] content, int kilobytes)
    {
        // Starts from a copy of the package's manifest, so only the latest renewed file differs in
        // the offer: after renewing a and then b, a is listed as packed again. The stated size
        // replaces the real one, so a few bytes can pass for a large download.
        Offer(new OrderedDictionary<string, ConfigFile>(_manifest) { [url] = Entry(url, content) with { KB = kilobytes } });
        Service.Files["/package/" + url] = content;
    }

    public void Offer(OrderedDictionary<string, ConfigFile> manifest) =>
        Service.Files["/package/" + Manifest.FileName] = Encoding.UTF8.GetBytes(Manifest.Write(manifest));

    public void Start()
    {
        Host = new SilentHost();
        Stage = new Stage(Host);
        GameStart.Begin(Stage, new GameSettings
        {
            Luck = TestLuck.Dice,
            PackageFolder = Package,
            DataFolder = Data,
            ConfigurationHost = Service.Host,
            ServerPatience = TimeSpan.Zero,
        });
    }

    /// <summary>Starts the game and lets time pass until it asks a question, shows the film, or has reached the login page.</summary>
    public void StartAndSettle()
    {
        Start();
        Settle();
    }

    public void Settle() => Until(() => ShowsFilm || Question is not null || Shows("FirstUIforGame"));

    /// <summary>
    /// Each round is a thirtieth of a second for the game but only about a millisecond of waiting,
    /// so game time can run faster than the clock. The limit of 60 seconds is real time.
    /// </summary>
    public void Until(Func<bool> reached)
    {
        var watch = Stopwatch.StartNew();
        while (!reached())
        {
            if (watch.Elapsed.TotalSeconds > 60 || Stage.Failures != 0)
                Assert.Fail("The game does not get there.\n" + string.Join('\n', Lines));
            Stage.Tick(1 / 30.0);
            Thread.Sleep(1); // reading files and waiting for answers takes real time
        }

        // The loop ends as soon as the condition holds, even if the last tick failed, so failures
        // are checked once more here.
        Assert.Equal(0, Stage.Failures);
    }

    public void Answer(bool yes) => Game.notice.Element.Find<Button>(yes ? "tips/btnlist/1" : "tips/btnlist/2").Click();

    public void Dispose()
    {
        Log.Sink = _sink;
        Service.Dispose();
        Directory.Delete(_folder, recursive: true);
    }


    /// <summary>
    /// The second value is the first part of the path, "data" for "data/data.mossbin". The size is
    /// rounded up to whole thousands of bytes: 3 bytes give 1, 1000 give 1, 1001 give 2.
    /// </summary>
    private static ConfigFile Entry(string url, byte[] content) =>
        new(url, url.Split('/')[0], Digest.Of(new MemoryStream(content)), url, (content.Length + 999) / 1000);

    private static byte[] Bytes(ArchiveWriter archive)
    {
        var memory = new MemoryStream();
        archive.Write(memory);
        return memory.ToArray();
    }

    private void PackPages()
    {
        var pages = new ArchiveWriter();
        var source = Path.Combine(GameContent.Repository, "content", "ui");
        // Entries are stored under the bare file name, so folders are lost. Pages in a folder
        // named "shared" are taken whatever their name.
        foreach (var file in Directory.EnumerateFiles(source, "*.xml", SearchOption.AllDirectories))
            if (StartUpPages.Contains(Path.GetFileNameWithoutExtension(file)) || Path.GetFileName(Path.GetDirectoryName(file)) == "shared")
                pages.AddText(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
        pages.AddText("FirstUIforGame", "<Box><LoadingTip name=\"tip\"/></Box>");
        foreach (var scene in new[] { "Profile", "MAIN", "Battle" })
            pages.AddText(scene, "<Box/>");
        pages.AddText("colours", File.ReadAllText(Path.Combine(source, "colours.txt")));
        File.WriteAllBytes(Path.Combine(Package, PageLibrary.TemplateArchive), Bytes(pages));
    }

    private void PackFilms()
    {
        var films = new ArchiveWriter();
        films.AddText("opening", "a | 1 | in | 一 \nb | 1 | left | 二 | 歌");
        films.AddText("newrole", "a | 1 | out | 一");
        // Written directly and not through Pack, so the manifest does not list this archive; the
        // same goes for the pages.
        File.WriteAllBytes(Path.Combine(Package, "reels.mossbin"), Bytes(films));
    }
}
