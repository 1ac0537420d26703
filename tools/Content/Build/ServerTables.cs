namespace Mofeng.Content.Build;

/// <summary>The server reads the same tables as the client, and some of its own, as plain files.</summary>
public static class ServerTables
{
    public static void Write(IEnumerable<(string Name, string Text)> tables, string output)
    {
        var folder = Path.Combine(output, "tables");
        foreach (var (name, text) in tables)
        {
            var file = Path.Combine(folder, name);
            if (File.Exists(file) && File.ReadAllText(file) == text)
                continue;
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
    }
}
