using System.Globalization;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Resources;

public sealed partial class StResource
{
    /// <summary>A help page; null when there is none, so that the page that asks for it can still be opened.</summary>
    public HelpWord? FindHelp(int index)
    {
        var id = index.ToString(CultureInfo.InvariantCulture);
        return data_helpWorld.ContainsKey(id) ? data_helpWorld[id] : null;
    }
}
