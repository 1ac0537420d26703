/*
 * Keeps log lines in call order, with the level as a prefix for comparison.
 */
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Rules.Tables;

internal sealed class MemoryLog : ILog
{
    public List<string> Lines { get; } = [];

    public void Info(string text) => Lines.Add("log " + text);
    public void Warning(string text) => Lines.Add("warn " + text);
}
