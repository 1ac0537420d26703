namespace Mofeng.Tests.Client;

/// <summary>Seeds for games that are played by chance. Each player gets his own.</summary>
internal static class Seeds
{
    /// <param name="variable">Environment variable that names the seeds: "1-50" for fifty players, "7" for the seventh alone.</param>
    /// <param name="usual">The seeds when the variable is not set.</param>
    public static TheoryData<int> Of(string variable, string usual)
    {
        var ends = (Environment.GetEnvironmentVariable(variable) ?? usual).Split('-').Select(int.Parse).ToArray();
        return [.. Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)];
    }
}
