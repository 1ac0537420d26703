using System.Text;
using System.Text.Json;
using Mofeng.Duels;

if (args is [_, _, "--chaos", var duels])
{
    Chaos.Play(int.Parse(duels));
    Console.WriteLine($"{duels} duels have ended.");
    return 0;
}

if (args is not ["--tables", var tables, var path])
{
    Console.Error.WriteLine("./duel FILE plays the duel that the file describes and writes what happens.");
    return 2;
}

try
{
    var file = DuelFile.Read(path);
    using var output = new StreamWriter(Console.OpenStandardOutput(), new UTF8Encoding(false), 1 << 16) { NewLine = "\n" };
    Replay.Write(file, file.ReadTables(tables), output);
    return 0;
}
catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"{path}: {fault.Message}");
    return 1;
}
