using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Character;

/// <summary>Asks the player how many of a thing he wants to use or sell, from one to all.</summary>
public sealed class HowMany : GamePart
{
    [Part("griditem")] private readonly Thing _thing = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("num")] private readonly Text _held = null!;
    [Part("amount")] private readonly Amount _amount = null!;
    [Part("return")] private readonly Button _cancel = null!;
    [Part("buy")] private readonly Button _confirm = null!;
    [Part("buy")] private readonly Shortcut _enter = null!;
    [Part("buy/Text")] private readonly Text _action = null!;

    /// <param name="action">The word on the button.</param>
    /// <param name="confirm">Called with the chosen number.</param>
    /// <param name="isForGood">The things cannot be got back, so the Enter key does not confirm.</param>
    public void Ask(BpBagData thing, string action, Action<int> confirm, bool isForGood)
    {
        _enter.IsOff = isForGood;
        Element.Active = true;
        _thing.Show(thing);
        _thing.Count = "";
        _name.Value = thing.Name;
        _held.Value = $"数量：{thing.NumBag}{(Game.Consumables.IsUnread(thing) ? "　<color=cinnabar>还没读过</color>" : "")}";
        _amount.Most = thing.NumBag;
        _amount.Value = 1;
        _action.Value = action;
        if (isForGood)
            Stage.Haste.LetRead(Element);
        _confirm.SetClick(() =>
        {
            Element.Active = false;
            confirm(_amount.Value);
        });
    }

    protected override void Wake() => _cancel.SetClick(() => Element.Active = false);
}
