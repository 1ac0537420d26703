namespace Mofeng.Rules.Tables;

/// <summary>All tables that the game and its server share.</summary>
public partial class GameTables(ILog? log = null) : TableSet(log)
{
    public override void Read(Func<string, string?> textOf)
    {
        base.Read(textOf);
        ReadSingle("cfg_user.csv", data_defaultuser);
        ReadSingle("Parameter.csv", data_parameter);

        void ReadSingle(string file, IRow row)
        {
            if (textOf(file)?.Split('\n') is [_, var line, ..])
                row.SetLine(line.AsMemory());
        }
    }

    /// <summary>Reads only the table with the tips that the player sees while everything else is still being loaded.</summary>
    public void ReadTips(Func<string, string?> textOf) => ((ITable)data_Text).Read(textOf, null);
}
