using Mofeng.Content.Check.Columns;
using Mofeng.Rules.Tables;

namespace Mofeng.Content.Check;

/// <summary>
/// All content that the rules check. Rows with a faulty form are already corrected here, so that the other rules can read them.
/// </summary>
internal sealed record GameContent(
    GameTables Tables, ServerTables Server, IReadOnlyDictionary<string, Grid> Grids, References References, Report Report)
{
    /// <summary>The people and things of a map.</summary>
    public IEnumerable<DataMapEvent> On(string map) => EventsByMap[map];

    private ILookup<string, DataMapEvent> EventsByMap { get; } =
        Tables.data_mapEvemt.Values.ToLookup(row => row.GetData(DataMapEvent.DataHeader.MAPID));

    public string KeyOf(IRow row) => Report.KeyOf(row);
}
