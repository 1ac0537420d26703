using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Shop;

namespace Mofeng.Client.Shops;

/// <summary>A pack of gold in the shop. The month card looks different from the others.</summary>
public sealed class RechargeCard : GamePart
{
    private const int MonthCard = 1;

    [Part("pack")] private readonly Element _pack = null!;
    [Part("pack/picture")] private readonly Image _picture = null!;
    [Part("pack/name")] private readonly Text _name = null!;
    [Part("pack/gold")] private readonly Text _gold = null!;
    [Part("card")] private readonly Element _card = null!;
    [Part("card/gold")] private readonly Text _daily = null!;
    [Part("bonus")] private readonly Element _bonus = null!;
    [Part("bonus/Text")] private readonly Text _bonusText = null!;
    [Part("price")] private readonly Text _price = null!;

    public Button Button => Element.Get<Button>();

    /// <param name="pack">What the server offers.</param>
    /// <param name="isFirst">The player has never bought this pack. His first purchase of it brings more gold.</param>
    /// <param name="order">Orders the pack. The button is off until the answer comes; null when no button shall be switched off.</param>
    public void Show(ChargeList pack, bool isFirst, Action<Button?> order)
    {
        var isCard = pack.Id == MonthCard;
        _card.Active = isCard;
        _pack.Active = !isCard;
        _picture.Picture = Assets.Pages.Picture($"gold_{pack.Icon}");
        _name.Value = pack.Name;
        _gold.Value = $"{pack.Firstget}元宝";
        _daily.Value = $"马上得{pack.Firstget}元宝，{pack.Days}天里每天{pack.Dailyget}";
        _bonus.Active = isFirst && pack.Firstfree > 0 && !isCard;
        _bonusText.Value = $"赠{pack.Firstfree}元宝";
        _price.Value = pack.WaitDays > 0 ? $"{pack.WaitDays}天后再来" : $"￥{pack.Price}";
        Button.Interactable = pack.WaitDays == 0;
        Button.Refused = pack.WaitDays > 0 ? () => order(null) : null;
        Button.SetClick(() => order(Button));
    }
}
