/*
 * Lists the arts that the hero has learned, one kind at a time, and gives each row an action that
 * opens the art's card on the page. The chosen tab is an index into Kinds, so the tabs must stand
 * in the same order as that array. Show rebuilds the rows from the game's records when the part is
 * enabled, when the tab changes, and on the two game hooks.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Kind = Data.Playerinfo.BpSkill.Types.Type;

namespace Mofeng.Client.Arts;

/// <summary>The arts that the hero knows, by their kinds.</summary>
public sealed class ArtList : GamePart
{
    public const int FirstLesson = 10202;

    private static readonly Kind[] Kinds = [Kind.Waigong, Kind.Neigong, Kind.Qinggong, Kind.Xinfa];

    [Part("btnlist_top")] private readonly Tabs _kinds = null!;
    [Part("Viewport")] private readonly Rows _rows = null!;

    private SkillScr _page = null!;

    /// <summary>
    /// Searches only the rows now in the list, so an art of another kind gives null. ScrollTo
    /// therefore turns the tab before it calls this.
    /// </summary>
    public Element? RowOf(int art)
    {
        for (var i = 0; i < _rows.Count; i++)
            if (_rows[i].Get<SkillItemController>().skill.Serial == art)
                return _rows[i];
        return null;
    }

    /// <summary>Opens the list at the first kind of which the hero knows an art.</summary>
    public void Begin()
    {
        var known = Known();
        // FindIndex gives -1 when the hero knows no art at all; Max turns that into the first tab.
        _kinds.Chosen = Math.Max(0, Array.FindIndex(Kinds, kind => known[kind].Any()));
    }

    /// <summary>Turns to the kind of this art, and scrolls to its row.</summary>
    public void ScrollTo(BpSkill art)
    {
        _kinds.Chosen = Math.Max(0, Array.IndexOf(Kinds, KindOf(art)));
        if (RowOf(art.Serial) is { } row)
            _rows.Element.Get<ScrollList>().ScrollTo(row);
    }

    protected override void Wake()
    {
        _page = Element.GetInParents<SkillScr>()!;
        _kinds.Changed += _ =>
        {
            Show();
            _rows.ToTop();
        };
    }

    protected override void Enabled()
    {
        base.Enabled();
        Show();
    }

    protected override void Listen(bool listens)
    {
        Hook.Set(ref Game.ArtsMoved, Show, listens);
        Hook.Set(ref Game.RoleBagRefresh, Show, listens); // goods that a breakthrough needs may have come
    }

    private void Show()
    {
        var known = Known();
        // A lookup gives an empty sequence for a kind without arts, so such a tab simply shows no
        // rows.
        _rows.Show(known[Kinds[Math.Max(0, _kinds.Chosen)]], (SkillItemController row, BpSkill art) =>
            row.Init(art, isHave: true, () => _page.SkillItem.UpdateRightBySkill(art)));
        foreach (var (place, kind) in Kinds.Index())
            _kinds.Element.Child(place).Find("Image").Active = known[kind].Any(Game.IsWorthBreakthrough);
    }

    private static ILookup<Kind, BpSkill> Known() => Game.GetSkill().Values.Where(static art => art.Level > 0).ToLookup(KindOf);

    private static Kind KindOf(BpSkill art) =>
        (Kind)(Tables.GetDataSkill($"{art.Serial}")?.GetInt(DataSkill.DataHeader.TYPE) ?? 0);
}
