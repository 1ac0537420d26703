using Mofeng.Duels.Files;

namespace Mofeng.Tests.Rules.Fights;

/// <summary>
/// Plays whole duels and compares each with a saved trace. After an intended change of the rules, write the traces anew with ./duel and
/// check what has changed.
/// </summary>
public class DuelFileTests
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "Fights", "Files");

    public static TheoryData<string> Names => [.. Directory.GetFiles(Folder, "*.json").Select(file => Path.GetFileNameWithoutExtension(file))];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_duel_goes_as_it_went(string name)
    {
        var file = DuelFile.Read(Path.Combine(Folder, name + ".json"));
        var trace = new StringWriter { NewLine = "\n" };

        var faults = Replay.Write(file, file.ReadTables("nowhere"), trace);

        Assert.Equal(File.ReadAllText(Path.Combine(Folder, name + ".trace")), trace.ToString());
        Assert.Equal(name switch
        {
            "nobody" => ["There is no person 14003, or he has no health."],
            "refused" => ["Turn 1: card 3 is empty.", "Turn 1: card 1 cannot be paid."],
            "rival" => ["There is no attribute 999.", "There is no art 99999."],
            _ => [],
        }, faults);
    }
}
