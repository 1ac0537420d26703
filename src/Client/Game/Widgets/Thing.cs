using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using PromisedType = Data.Activity.ItemType;

namespace Mofeng.Client.Game;

/// <summary>A cell with something to own in it: the frame tells its quality, a tap tells more.</summary>
public sealed class Thing : GamePart
{
    [Part("Icon")] private readonly Image _icon = null!;
    [Part("Count")] private readonly Text _count = null!;
    [Part("New")] private readonly Element _new = null!;
    [Part("Mark")] private readonly Image _mark = null!;
    [Part("Select")] private readonly Element _select = null!;

    private Action? _tell, _click;

    /// <summary>The number in the corner, or any short text. Nothing hides it.</summary>
    public string Count { get => _count.Value; set => _count.Value = value; }

    public bool IsNew { get => _new.Active; set => _new.Active = value; }

    /// <summary>The green arrow of what would serve the hero better than what he has.</summary>
    public bool IsBetter { set => Mark("better", value); }

    /// <summary>The green point of what can be used.</summary>
    public bool IsUsable { set => Mark("dot_jade", value); }

    public bool IsChosen { get => _select.Active; set => _select.Active = value; }

    /// <summary>What the hero does not have yet is only hinted at.</summary>
    public bool IsFaded { set => _icon.Element.Alpha = value ? 0.5f : 1; }

    /// <summary>A kind of thing from the tables, an item or a piece of equipment. A single one is shown without its count.</summary>
    public void Show(int id, int count = 1) => Show(Describing.Kind(id, Tables), count, () => Game.ShowItemdes(id));

    /// <summary>Something that the hero has, with what has become of it.</summary>
    public void Show(BpBagData owned) => Show(owned, owned.NumBag, () => Game.ShowItemdes(owned));

    /// <summary>Something that the server gives or has given.</summary>
    public void Show(RewardItem given)
    {
        var thing = new BpBagData
        {
            Id = given.Id,
            Onlyid = given.Onlyid,
            NumBag = given.NumBag,
            Randomatt = { given.Randomatt },
            StrengthenCount = given.StrengthenCount,
            StrengthenAttr = { given.StrengthenAttr },
        };
        thing.Describe(Tables);
        Show(thing);
    }

    /// <summary>A martial art. What a tap does is for the page to say.</summary>
    public void Show(DataSkill art)
    {
        Frame(Assets.GetSkillIcon(art.GetData(DataSkill.DataHeader.ICON)), (BpQuality)art.GetInt(DataSkill.DataHeader.QUALITY), 1);
        _tell = null;
    }

    public void Show(Money money, int amount)
    {
        Frame(Assets.Pages.Picture(money.Icon()), BpQuality.White, amount);
        _tell = () => Game.ShowMoneydes(money);
    }

    /// <summary>What an activity promises. Money tells of itself, whatever picture stands for it.</summary>
    public void Show(ActivityItem promised)
    {
        if (Game.GetItem($"{promised.ItemId}") is null || promised.Type == PromisedType.NoneItem)
        {
            Clear();
            return;
        }

        Show(promised.ItemId, promised.Num);
        Count = promised.Num == 0 ? "" : Game.Gethuobistr(promised.Num);
        if (promised.Type != PromisedType.Item)
            _tell = () => Game.ShowMoneydes(promised.Type == PromisedType.Gold ? Money.Gold : Money.Coin);
    }

    /// <summary>An empty cell, which takes no tap.</summary>
    public void Clear()
    {
        _icon.Picture = null;
        _tell = null;
        Count = "";
        IsNew = IsBetter = IsChosen = false;
        Element.Get<Image>().Picture = Assets.Pages.Picture("cell_empty");
    }

    /// <summary>What a tap does in place of telling more. Null lets it tell again.</summary>
    public void SetClick(Action? click) => _click = click;

    protected override void Wake() => Element.Get<Button>().Clicked += () => (_click ?? _tell)?.Invoke();

    private void Mark(string picture, bool isShown)
    {
        _mark.Element.Active = isShown;
        _mark.Picture = Assets.Pages.Picture(picture);
    }

    private void Show(BpBagData thing, int count, Action tell)
    {
        Frame(Assets.GetItemIcon(thing.Icon), thing.Quality, count);
        _tell = tell;
    }

    private void Frame(Sprite? icon, BpQuality quality, int count)
    {
        Element.Get<Image>().Picture = Game.GetItemqualitysprite((int)quality);
        _icon.Picture = icon;
        Count = count > 1 ? Game.Gethuobistr(count) : "";
    }
}
