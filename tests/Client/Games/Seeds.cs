namespace Mofeng.Tests.Client;

/// <summary>How many play by chance, each with dice of his own.</summary>
internal static class Seeds
{
    /// <param name="variable">Of the environment: "1-50" sends out fifty, "7" the seventh alone.</param>
    /// <param name="usual">Enough for every day.</param>
    public static TheoryData<int> Of(string variable, string usual)
    {
        var ends = (Environment.GetEnvironmentVariable(variable) ?? usual).Split('-').Select(int.Parse).ToArray();
        return [.. Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)];
    }
}
