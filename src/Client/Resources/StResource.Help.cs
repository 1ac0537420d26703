using System.Globalization;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Resources;

public sealed partial class StResource
{
    /// <summary>A help page, or null: a missing one must not take the page with it that asked.</summary>
    public HelpWord? FindHelp(int index)
    {
        var id = index.ToString(CultureInfo.InvariantCulture);
        return data_helpWorld.ContainsKey(id) ? data_helpWorld[id] : null;
    }
}
