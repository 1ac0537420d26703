namespace Mofeng.Rules.Tables;

/// <summary>Where the tables report what they miss.</summary>
public interface ILog
{
    void Info(string text);
    void Warning(string text);
}
