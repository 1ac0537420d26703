namespace Mofeng.Rules.Tables;

/// <summary>Gets the messages of the tables, for instance about a missing file.</summary>
public interface ILog
{
    void Info(string text);
    void Warning(string text);
}
