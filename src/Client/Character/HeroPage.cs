/*
 * Fills the hero's two tabs from the current user data and explains attributes in a panel above
 * them. Open chooses the first tab, and Refresh closes the panel and fills whichever tab is
 * chosen; a change of tab goes through Refresh too. The panel depends on the order of events:
 * EachFrame sees a press and closes the panel, then the click that follows reaches FillAttdesInfo,
 * which decides whether to open it again.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Character;

/// <summary>About the hero: his name, money and standing on the first tab, his attributes on the second.</summary>
public sealed class HeroPage : GamePart
{
    /// <summary>
    /// The order here is the order of the money rows on the first tab.
    /// </summary>
    private static readonly Money[] Purse = [Money.Coin, Money.Gold, Money.Gongxian, Money.Lilian, Money.Yongqi, Money.Jingji];

    [Part("btnlist")] private readonly Tabs _tabs = null!;
    [Part("shengwang")] private readonly Element _basics = null!;
    [Part("shengwang/name")] private readonly Text _name = null!;
    [Part("shengwang/title")] private readonly Text _title = null!;
    [Part("shengwang/id")] private readonly Text _id = null!;
    [Part("shengwang/menpai")] private readonly Text _school = null!;
    [Part("shengwang/money")] private readonly Rows _money = null!;
    [Part("shengwang/regions")] private readonly Rows _regions = null!;
    [Part("Scroll View")] private readonly ScrollList _attributes = null!;
    [Part("Scroll View/Content")] private readonly Element _groups = null!;
    [Part("info")] private readonly Element _info = null!;
    [Part("info/panel")] private readonly Rows _lines = null!;

    /// <summary>The row that the player has pressed to open the explanation.</summary>
    private Element? _opener;

    /// <summary>
    /// Set at each press and read by the click that follows: true when the press fell on the opener
    /// while the explanation was still open.
    /// </summary>
    private bool _isPressedAgain;

    private static BpUser User => Game.GetUser();

    /// <summary>Opens the first tab.</summary>
    public void Open()
    {
        _tabs.Chosen = 0;
        Refresh();
    }

    /// <summary>
    /// Call this after the user's data has changed, because the texts are copied into the page.
    /// Only the chosen tab is filled; the other one is filled when the player changes to it.
    /// </summary>
    public void Refresh()
    {
        _info.Active = false;
        if (_tabs.Chosen == 0)
            Filljiben();
        else
            FillRoleInfo();
    }

    protected override void Wake()
    {
        _tabs.SetPages(_basics, _attributes.Element);
        _info.Get<Shortcut>().Action = () => _info.Active = false;
        _tabs.Changed += _ =>
        {
            Refresh();
            // Both tabs share this handler, so the attribute list starts from its beginning each
            // time the player comes back to it.
            _attributes.Position = default;
        };
    }

    protected override void EachFrame()
    {
        if (!Stage.Pointer.JustPressed)
            return;
        // This must be worked out before the panel is closed below. Afterwards _info.Active would
        // be false, and the click on the opener would open the explanation again.
        _isPressedAgain = _info.Active && Stage.Pointer.LastPressed == _opener;
        // A press inside the panel leaves it open. A press that hit no element gives null, which
        // is not true either, so it closes the panel.
        if (Stage.Pointer.LastPressed?.IsBelow(_info) != true)
            _info.Active = false;
    }

    private void Filljiben()
    {
        _name.Value = User.Name;
        // TrimEnd removes the line break when there is no text about the next title.
        _title.Value = $"{Game.Title}\n{Game.WayToNextTitle}".TrimEnd();
        _id.Value = $"ID:{User.Id}";
        _school.Value = $"门派:{Game.Getmenpai(User.Menpai)}";
        _money.Show(Purse, (row, money) =>
        {
            Fill(row, money.Name(), Assets.Pages.Picture(money.Icon()), $"{User.Of(money)}");
            row.Get<Button>().SetClick(() => Game.Details.Show(money));
        });
        _regions.Show(Game.GetPopularity().PopularityInfo, FillRegion);
    }

    private void FillRoleInfo()
    {
        foreach (var (group, attributes) in Game.GetAttributeData())
        {
            // The group's name is also the name of its element under Content, so a new group in
            // the data needs an element of the same name there.
            var element = _groups.Find(group);
            element.Find<Button>("title/Button").SetClick(() => FillAttdesInfo(attributes));
            element.Find<Rows>("rows").Show(attributes, (row, attribute) =>
            {
                // A row explains its whole group, just as the button in the title does, and not
                // only its own attribute.
                row.Get<Button>().SetClick(() => FillAttdesInfo(attributes));
                Fill(
                    row,
                    attribute.GetData(DataAttribute.DataHeader.NAME),
                    Assets.GetattIcon(attribute.GetData(DataAttribute.DataHeader.icon)),
                    Figure.Of(attribute, User.Attributes.Of(Shown((BpAttributeName)attribute.GetInt(DataAttribute.DataHeader.SERIAL)))));
            });
        }
    }

    /// <summary>The current health means something only in a fight, so the page shows the full health.</summary>
    private static BpAttributeName Shown(BpAttributeName attribute) => attribute == BpAttributeName.Chp ? BpAttributeName.Hp : attribute;

    /// <summary>Explains these attributes. The next press outside closes the explanation, also a press on the row that has opened it.</summary>
    private void FillAttdesInfo(List<DataAttribute> attributes)
    {
        // EachFrame has already closed the panel for this press, so returning here leaves it
        // closed.
        if (_isPressedAgain)
            return;
        _opener = Stage.Pointer.LastPressed;
        _lines.Show(attributes, (row, attribute) =>
        {
            row.Find<Text>("name").Value = attribute.GetData(DataAttribute.DataHeader.NAME);
            // Shares get no source line, and TrimEnd then removes the line break that would be
            // left at the end.
            var source = Figure.IsShare(attribute) ? "" : Meridian.SourceOf(attribute.GetInt(DataAttribute.DataHeader.SERIAL), Tables);
            row.Find<Text>("desc").Value = $"{attribute.GetData(DataAttribute.DataHeader.DESC)}\n{source}".TrimEnd();
        });
        _info.Active = true;
    }

    private static void FillRegion(Element row, PopularityInfo region)
    {
        var icons = ListCell.Ids(Tables.getSWDonate($"{region.MapId}")?.GetData(DataShengWangDonate.DataHeader.icon) ?? "", '|');
        // Levels count from 1 and are held within the list: with 3 icons, level 0 takes the first
        // and level 5 the third. The test for an empty list has to come first, since Math.Clamp
        // throws when its maximum is below its minimum.
        var icon = region.Unseal && icons.Length > 0 ? icons[Math.Clamp(region.Level, 1, icons.Length) - 1] : null;
        row.Find<Image>("icon1").Picture = icon is null ? null : Assets.GetattIcon(icon);
        var name = Tables.GetDataMap($"{region.MapId}")?.GetData(DataMap.DataHeader.NAME) ?? "";
        row.Find<Text>("name1").Value = name;
        row.Find<Bar>("num1").Show(region.Exp, region.NextExp);
        // Only a region that is still sealed adds its name and how it opens to the card.
        row.Get<Button>().SetClick(() => Game.Details.Show(Money.Shengwang, region.Unseal ? "" : $"{name}：{Game.OpeningOfPrestige(region.MapId)}"));
    }

    private static void Fill(Element row, string name, Engine.Draw.Sprite? icon, string number)
    {
        row.Find<Image>("icon1").Picture = icon;
        row.Find<Text>("name1").Value = name;
        row.Find<Text>("num1").Value = number;
    }
}
