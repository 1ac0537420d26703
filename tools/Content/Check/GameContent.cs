using Mofeng.Content.Check.Columns;
using Mofeng.Rules.Tables;

namespace Mofeng.Content.Check;

/// <summary>Everything the rules look at. Rows with faults in their form are there in a mended state.</summary>
internal sealed record GameContent(
    GameTables Tables, ServerTables Server, IReadOnlyDictionary<string, Grid> Grids, References References, Report Report)
{
    /// <summary>The people and things of a map.</summary>
    public IEnumerable<DataMapEvent> On(string map) => EventsByMap[map];

    private ILookup<string, DataMapEvent> EventsByMap { get; } =
        Tables.data_mapEvemt.Values.ToLookup(row => row.GetData(DataMapEvent.DataHeader.MAPID));

    public string KeyOf(IRow row) => Report.KeyOf(row);
}
