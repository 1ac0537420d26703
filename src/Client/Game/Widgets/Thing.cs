using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using PromisedType = Data.Activity.ItemType;

namespace Mofeng.Client.Game;

/// <summary>A cell with the icon of a thing. The frame shows its quality, and a press opens a card about it.</summary>
public sealed class Thing : GamePart
{
    [Part("Icon")] private readonly Image _icon = null!;
    [Part("Count")] private readonly Text _count = null!;
    [Part("New")] private readonly Element _new = null!;
    [Part("Mark")] private readonly Image _mark = null!;
    [Part("Select")] private readonly Element _select = null!;

    private Action? _tell, _click;

    /// <summary>The number in the corner, or any other short text. It is always in front.</summary>
    public string Count { get => _count.Value; set => _count.Value = value; }

    public bool IsNew { get => _new.Active; set => _new.Active = value; }

    /// <summary>Shows a green arrow: the piece is better than what the hero wears.</summary>
    public bool IsBetter { set => Mark("better", value); }

    /// <summary>Shows a green point: the hero can use the thing now.</summary>
    public bool IsUsable { set => Mark("dot_jade", value); }

    public bool IsChosen { get => _select.Active; set => _select.Active = value; }

    /// <summary>Makes the icon pale, for things that the hero does not have yet.</summary>
    public bool IsFaded { set => _icon.Element.Alpha = value ? 0.5f : 1; }

    /// <summary>Shows a kind of item or equipment. The count is written only if it is more than one.</summary>
    public void Show(int id, int count = 1) => Show(Describing.Kind(id, Tables), count, () => Game.Details.Show(id));

    /// <summary>Shows a thing that the hero has, with its own attributes.</summary>
    public void Show(BpBagData owned) => Show(owned, owned.NumBag, () => Game.Details.Show(owned));

    /// <summary>Shows a thing that the server gives or has given.</summary>
    public void Show(RewardItem given)
    {
        var thing = given.ToEntry();
        thing.Describe(Tables);
        Show(thing);
    }

    /// <summary>Shows a martial art. The page has to set what a press does.</summary>
    public void Show(DataSkill art)
    {
        Frame(Assets.GetSkillIcon(art.GetData(DataSkill.DataHeader.ICON)), (BpQuality)art.GetInt(DataSkill.DataHeader.QUALITY), 1);
        _tell = null;
    }

    public void Show(Money money, int amount)
    {
        Frame(Assets.Pages.Picture(money.Icon()), BpQuality.White, amount);
        _tell = () => Game.Details.Show(money);
    }

    /// <summary>
    /// Shows the reward of an activity. If it is money, a press tells about the money, whatever picture the activity has for it.
    /// </summary>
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
            _tell = () => Game.Details.Show(promised.Type == PromisedType.Gold ? Money.Gold : Money.Coin);
    }

    /// <summary>Shows an empty cell, which ignores presses.</summary>
    public void Clear()
    {
        _icon.Picture = null;
        _tell = null;
        Count = "";
        IsNew = IsBetter = IsChosen = false;
        Element.Get<Image>().Picture = Assets.Pages.Picture("cell_empty");
    }

    /// <summary>Sets what a press does in place of opening the card; null for the card again.</summary>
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
        Element.Get<Image>().Picture = Labels.Frame((int)quality);
        _icon.Picture = icon;
        Count = count > 1 ? Game.Gethuobistr(count) : "";
    }
}
