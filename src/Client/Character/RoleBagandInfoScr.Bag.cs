using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Character;

/// <summary>The hero's bag, in five tabs.</summary>
public sealed partial class RoleBagandInfoScr
{
    private const int EquipmentTab = 1, ManualTab = 2, AllTab = 5;

    /// <summary>The first weapon and the first manual that a hero gets. The guide points at them.</summary>
    private const int FirstWeapon = 21000, FirstManual = 33004;

    [Part("bagUI/btnlist")] private readonly Tabs _tabs = null!;
    [Part("bagUI/bag")] private readonly Rows _cells = null!;
    [Part("bagUI/btn_fenjie")] private readonly Button _takeApart = null!;
    [Part("bagUI/btn_zhenli")] private readonly Button _arrange = null!;
    [Part("bagUI/btn_expend")] private readonly Button _enlarge = null!;
    [Part("bagUI/btn_expend/num")] private readonly Text _room = null!;
    [Part("btnlist/bag/Image")] private readonly Element _bagPoint = null!;
    [Part("btnlist/bag/full")] private readonly Element _isFull = null!;
    [Part("bagUI/btnlist/equip/Image")] private readonly Element _equipmentPoint = null!;
    [Part("bagUI/btnlist/skill/Image")] private readonly Element _manualPoint = null!;

    private readonly Dictionary<int, Element> _cellOf = [];

    /// <summary>The first cell in view whose piece is better than what the hero wears.</summary>
    private Element? _better;

    /// <summary>The player has pressed an empty place of the hero's equipment: pieces for it come first in the bag, with a frame.</summary>
    private BpPosition? _wanted;

    /// <summary>The cell of the first weapon; null when it is not in view.</summary>
    public Element? chaidao => _cellOf.GetValueOrDefault(FirstWeapon);

    /// <summary>The cell of the first manual; null when it is not in view.</summary>
    public Element? tunafa => _cellOf.GetValueOrDefault(FirstManual);

    /// <param name="tab">1 equipment, 2 manuals, 3 materials, 4 other things, 5 everything.</param>
    public void FillBagData(int tab)
    {
        if (tab is < 1 or > AllTab)
            return;
        if (_tabs.Chosen != tab - 1)
        {
            _tabs.Chosen = tab - 1; // this raises an event that calls this method again
            return;
        }

        _takeApart.Element.Active = tab == EquipmentTab;
        _arrange.Element.Active = _enlarge.Element.Active = tab == AllTab;
        int held = Game.Bag.TakenCells, room = User.Bagcount;
        _room.Value = held < room ? $"({held}/{room})" : $"(<color=red>{held}</color>/{room})";
        _cellOf.Clear();
        _better = null;
        _cells.Show(Game.GetBagData().Values.Where(thing => thing.Id > 0 && IsOn(tab, thing) && !LiesBelow(thing)).OrderBy(thing => !Fits(thing, _wanted)), Fill);
    }

    private void BindBag()
    {
        _tabs.Changed += tab =>
        {
            if (tab + 1 != EquipmentTab)
                _wanted = null;
            FillBagData(tab + 1);
            _cells.ToTop();
        };
        _takeApart.SetClick(_dismantling.Open);
        _dismantling.Confirm.SetClick(OnekeyToFenjie);
        _arrange.SetClick(Zhenglibag);
        _enlarge.SetClick(ExpendBagOnclick);
    }

    private static bool IsOn(int tab, BpBagData thing) => tab switch
    {
        AllTab => true,
        EquipmentTab => thing.Type == BpItemType.Equipment,
        _ => thing.Type == BpItemType.Item && thing.Itemtype == tab - 1,
    };

    private void Fill(Element row, BpBagData thing)
    {
        _cellOf.TryAdd(thing.Id, row);
        row.Find<Text>("thing/name").Value = thing.FullName();
        var cell = row.Find<Thing>("thing");
        cell.Show(thing);
        cell.IsChosen = Fits(thing, _wanted);
        var key = thing.Onlyid;
        if (thing.Type == BpItemType.Equipment)
        {
            var isBetter = Game.Gear.IsBetter(thing);
            cell.IsBetter = isBetter;
            if (isBetter)
                _better ??= row;
            cell.SetClick(() => bagEquipOnclick(key));
        }
        else
        {
            cell.Count = Game.Gethuobistr(thing.NumBag);
            cell.IsUsable = Game.Consumables.IsOfUse(thing);
            cell.SetClick(() => bagitemOnclick(key));
            if (IsKeepsake(thing) && Keepsakes is { Count: > 1 } all)
                (row.Find<Text>("thing/name").Value, cell.Count) = (Together, $"{all.Count}");
        }
    }

    private void SetRedpoint()
    {
        _manualPoint.Active = Game.Consumables.HasManual;
        _equipmentPoint.Active = Game.Gear.HasBetterInBag;
        _bagPoint.Active = _manualPoint.Active || _equipmentPoint.Active;
        _isFull.Active = Game.Bag.IsFull;
    }
}
