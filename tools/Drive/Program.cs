/*
 * Plays one script, or typed lines, and reports by exit status: 0 if everything held, 1 if
 * something did not, 2 if a caught exception stopped it.
 */
using System.Diagnostics;
using Mofeng.Drive;

try
{
    var options = DriveOptions.Parse(args);
    if (options.IsLive)
    {
        using var live = new Session(options);
        return live.PlayLive(Console.In) ? 0 : 1;
    }

    // Read before the session exists, so a faulty script starts no game.
    var script = Script.Read(options.Script);
    var watch = Stopwatch.StartNew();
    using var session = new Session(options);
    var held = session.Play(script);
    if (held)
        Console.WriteLine($"{Path.GetFileName(options.Script)}: {script.Count} lines held in {watch.Elapsed.TotalSeconds:0.0} s");
    return held ? 0 : 1;
}
catch (Exception fault) when (fault is ArgumentException or ScriptException or IOException)
{
    Console.Error.WriteLine(fault.Message);
    return 2;
}
