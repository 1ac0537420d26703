using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>All arts of the game. Those that the hero does not know yet are in pale ink.</summary>
public sealed class AllArts : GamePart
{
    private const int Masterly = 5;

    [Part("tabs")] private readonly Tabs btnSub = null!;
    [Part("Viewport")] private readonly Rows _rows = null!;

    private SkillScr _page = null!;
    private SkillItemController? lastClick;

    protected override void Wake()
    {
        _page = Element.GetInParents<SkillScr>()!;
        _page.SkillItem.Closed += () => Mark(null);
        btnSub.Changed += _ =>
        {
            ShowHandItem();
            _rows.ToTop();
        };
    }

    protected override void Enabled()
    {
        base.Enabled();
        ShowHandItem();
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.ArtsMoved, ShowHandItem, listens);

    private void ShowHandItem()
    {
        lastClick = null;
        var ordered = new List<(BpSkill Art, int Quality)>();
        foreach (var art in Game.GetSkill().Values)
        {
            if (Tables.GetDataSkill($"{art.Serial}") is not { } row || row.GetData(DataSkill.DataHeader.is_show) != "1")
                continue;
            var quality = row.GetInt(DataSkill.DataHeader.QUALITY);
            if (TabOf(row, quality) == btnSub.Chosen)
                ordered.Insert(PlaceFor(quality, ordered), (art, quality));
        }

        _rows.Show(ordered, (SkillItemController row, (BpSkill Art, int Quality) entry) => row.Init(entry.Art, entry.Art.Level > 0, () =>
        {
            _page.SkillItem.UpdateRightBySkill(entry.Art, isHandBook: true);
            Mark(row);
        }));
    }

    /// <summary>The first tab has masterpieces of no school, the second the arts of the schools, the third all others.</summary>
    private static int TabOf(DataSkill row, int quality) =>
        row.GetData(DataSkill.DataHeader.SCHOOL) != "0" ? 1 : quality == Masterly ? 0 : 2;

    /// <summary>An art stands behind those of its own quality, or else behind those of the next lower one.</summary>
    private static int PlaceFor(int quality, List<(BpSkill Art, int Quality)> ordered)
    {
        for (; quality > 0; quality--)
            if (ordered.FindLastIndex(entry => entry.Quality == quality) is >= 0 and var last)
                return last + 1;
        return ordered.Count;
    }

    private void Mark(SkillItemController? row)
    {
        lastClick?.IsChosen = false;
        lastClick = row;
        row?.IsChosen = true;
    }
}
