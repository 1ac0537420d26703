/*
 * Lists the things that a region accepts as gifts and sends the chosen amount of one to the
 * server. InitShow finds the region of the current map, draws its standing and builds a row for
 * each wish; a row opens the chooser through Choose, and its confirm button calls Give. The answer
 * itself changes nothing here: RoleBagRefresh runs InitShow again, which brings the counts and the
 * standing up to date.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataShengWangDonate.DataHeader;

namespace Mofeng.Client.Shops;

/// <summary>What the hero can donate in a region, and the prestige that he has there.</summary>
public sealed class PrestigeDonate : GamePart, IMessageObserver
{
    [Part("badge")] private readonly Image _badge = null!;
    [Part("level")] private readonly Text _level = null!;
    [Part("progress")] private readonly Bar _progress = null!;
    [Part("items")] private readonly Rows _items = null!;
    [Part("chooser")] private readonly Element _chooser = null!;
    [Part("chooser/panel/thing")] private readonly Thing _thing = null!;
    [Part("chooser/panel/name")] private readonly Text _name = null!;
    [Part("chooser/panel/owned")] private readonly Text _owned = null!;
    [Part("chooser/panel/amount")] private readonly Amount _amount = null!;
    [Part("chooser/panel/confirm")] private readonly Button _confirm = null!;
    [Part("chooser/panel/cancel")] private readonly Button _cancel = null!;

    private static string Map => Game.GetUser().CurrentMapName;

    /// <summary>The page redraws itself when the gift has left the bag, so it needs nothing from the answer.</summary>
    public bool Read(GS2C message) => message.Field == GS2C.PopularityDonateRetFieldNumber;

    public void InitShow()
    {
        // MapId is a number and Map a text, so they are compared as text. Without a match the page
        // stays as it was.
        if (Game.GetPopularity().PopularityInfo.FirstOrDefault(static region => $"{region.MapId}" == Map) is not { } region)
            return;
        var wishes = Tables.data_SWDonate.Values.FirstOrDefault(static row => row.GetData(DataShengWangDonate.DataHeader.mapid) == Map);
        ShowStanding(region, ListCell.Ids(wishes?.GetData(icon) ?? "", '|'));
        // Equipment cannot be donated: each piece is different, and this list could not say which one is meant.
        var items = ListCell.Entries(wishes?.GetData(need) ?? "").Where(static wish => !Catalogue.IsEquipment(wish.Int(0), Tables));
        // In each wish, entry 0 is the item's id and entry 1 the prestige that the row promises
        // for it.
        _items.Show(items, (row, wish) =>
        {
            row.Find<Thing>("thing").Show(wish.Int(0));
            row.Find<Text>("name").Value = Catalogue.Name(wish.Int(0), Tables) ?? "";
            row.Find<Text>("effect").Value = $"效果：提高{wish[1]}点声望";
            row.Find<Text>("owned").Value = $"拥有：{Game.Bag.Count(wish[0])}";
            var give = row.Find<Button>("give");
            give.Interactable = Game.Bag.Count(wish[0]) > 0;
            give.Refused = static () => Game.Tips.Show("未获取该物品");
            give.SetClick(() => Choose(wish.Int(0)));
        });
    }

    protected override void Wake()
    {
        _cancel.SetClick(CloseChooser);
        InitShow();
    }

    /// <summary>
    /// Ties InitShow to the bag's refresh while the page listens, and unties it when listens is
    /// false.
    /// </summary>
    protected override void Listen(bool listens) => Hook.Set(ref Game.RoleBagRefresh, InitShow, listens);

    private void ShowStanding(PopularityInfo region, string[] icons)
    {
        // A row belongs to one region and one level, so both must match. If none does, the name
        // and the bar keep what they showed.
        var standing = Tables.data_SWLevel.Values.FirstOrDefault(row =>
            row.GetInt(DataShengWangLevel.DataHeader.mapid) == region.MapId && row.GetInt(DataShengWangLevel.DataHeader.level) == region.Level);
        if (standing is not null)
        {
            _level.Value = standing.GetData(DataShengWangLevel.DataHeader.name);
            _progress.Show(region.Exp, standing.GetInt(DataShengWangLevel.DataHeader.exp));
        }

        // Levels count from 1 and icons from 0, so level 1 takes icon 0. With three icons, level 5
        // gives 4, which is clamped to 2, and level 0 gives -1, which is clamped to 0. An empty
        // list must be kept out, since Clamp throws when its upper bound of -1 lies below 0.
        if (icons.Length > 0)
            _badge.Picture = Assets.GetattIcon(icons[Math.Clamp(region.Level - 1, 0, icons.Length - 1)]);
    }

    private void Choose(int item)
    {
        var owned = Game.Bag.Count(item);
        _chooser.Active = true;
        _thing.Show(item);
        _name.Value = Catalogue.Name(item, Tables) ?? "";
        _owned.Value = $"拥有：{owned}";
        _amount.Most = owned;
        _amount.Value = 1;
        // Set anew at each opening, so that confirm gives the item chosen last.
        _confirm.SetClick(() => Give(item));
    }

    private void CloseChooser() => _chooser.Active = false;

    private void Give(int item)
    {
        var gift = new RewardItem { Id = item, NumBag = _amount.Value };
        // The parse needs a map name made of digits, as it is when InitShow has matched it to a
        // MapId.
        Link.Ask(this, new C2GS { PopularityDonate = new() { MapId = int.Parse(Map), Item = gift } });
        CloseChooser();
    }
}
