using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Forge;

/// <summary>
/// The forge. With a craftsman the hero has things made and recast; alone he strengthens and rerolls. At the left stands what can be worked
/// on; each kind of work has a bench of its own at the right.
/// </summary>
public sealed partial class ComposePage : GamePart, IPageAbout<string>
{
    private const int MakingTab = 0, StrengthTab = 1, RerollTab = 2, RecastTab = 3;

    /// <summary>Makers of food and of pills: they cannot recast metal.</summary>
    private const int Cook = 4, Healer = 5;

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("btnlist")] private readonly Tabs _tabs = null!;
    [Part("menu/Image")] private readonly Image _view = null!;
    [Part("menu/item")] private readonly Making _making = null!;
    [Part("menu/strenth")] private readonly Strengthening _strengthening = null!;
    [Part("menu/xilianpage")] private readonly Rerolling _rerolling = null!;
    [Part("menu/resert")] private readonly Recasting _recasting = null!;

    private bool _isFilled;

    [Part("Scroll View")] internal WorkList List { get; private set; } = null!;

    [Part("menu/Needlist")] internal Materials Needlist { get; private set; } = null!;

    [Part("menu/tips")] internal Text Nothing { get; private set; } = null!;

    /// <summary>The piece that the player has chosen last, at any bench.</summary>
    internal long ChosenPiece { get; set; }

    /// <summary>Opens the forge with a craftsman, or alone if there is no such person.</summary>
    /// <param name="about">The craftsman's number in the table of people.</param>
    public void Init(string about)
    {
        _isFilled = true;
        if (Tables.data_npc.TryGetValue(about, out var maker))
            OpenWith(maker);
        else
            OpenAlone();
    }

    protected override void Wake() => _title.SetBackAction(CloseThisPage);

    protected override void FirstFrame()
    {
        if (!_isFilled)
            OpenAlone();
    }

    private void OpenWith(DataNPC maker)
    {
        var kind = maker.GetInt(DataNPC.DataHeader.MAKETYPE);
        _title.SetTitle(maker.GetData(DataNPC.DataHeader.NAME));
        // People who make things only beside other work do it at home.
        _view.Picture = Assets.Pages.Picture($"forge_{(kind is >= 1 and <= Healer ? kind : Cook)}");
        _making.Offer(ListCell.Ids(Tables.GetDataNPCmake(maker.GetData(DataNPC.DataHeader.make))?.GetData(DataNPCMake.DataHeader.make) ?? ""), IsLessonWithMaker);
        Open(MakingTab, kind is Cook or Healer ? [MakingTab] : [MakingTab, RecastTab]);
        BeginLessonWithMaker();
    }

    private void OpenAlone()
    {
        var tab = Game.duanzaoid == StrengthTab ? StrengthTab : RerollTab;
        Game.duanzaoid = StrengthTab;
        Open(tab, [StrengthTab, RerollTab]);
        BeginLessonAlone();
    }

    private void Open(int first, int[] tabs)
    {
        foreach (var (place, tab) in _tabs.Element.Children.Index())
            tab.Active = tabs.Contains(place);
        _tabs.Chosen = first;
        _tabs.SetPages(_making.Element, _strengthening.Element, _rerolling.Element, _recasting.Element);
    }

    private void CloseThisPage()
    {
        Game.SetRolepoint(false, false); // after the work another piece may be the better one to wear
        Game.SetDuanzaoRedPoint();
        Element.Destroy();
    }
}
