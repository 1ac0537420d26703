/*
 * Draws a friendship level as a name, a number and a bar, all taken from that level's row in the
 * favour table.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>How much a person likes the hero, and how far it is to the next level.</summary>
public sealed class FavourBar : GamePart
{
    private const string Full = "已达到上限！";

    [Part("Text")] private readonly Text _name = null!;
    [Part("Lv")] private readonly Text _level = null!;
    [Part("Haogan")] private readonly Bar _points = null!;

    public void Show(BpNPC? friend)
    {
        // Null counts as level 1 with 0 points. A level outside 1 to Best moves to the nearer end,
        // so 0 is looked up as "1".
        var level = Math.Clamp(friend?.HaoganLV ?? 1, 1, FavourLevels.Best);
        var points = friend?.Haogan ?? 0;
        var row = Tables.GetDataLike($"{level}");
        var most = row?.GetInt(DataLike.DataHeader.EXP) ?? 0;
        _name.Value = row?.GetData(DataLike.DataHeader.Name) ?? "";
        _level.Value = $"Lv{level}";
        // A missing row gives 0 here too, and shows a full bar, 1 of 1.
        if (most < 1)
            _points.Show(1, 1, Full);
        else
            _points.Show(points, most);
    }
}
