using System.Globalization;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Battle;

/// <summary>A card of the hero's loadout: a tap plays the art, a long press tells what it does.</summary>
public sealed class CardItemController : GamePart
{
    private const int Pips = 5;
    private const float Arrival = 1, Below = -300, Unripe = 0.35f;

    [Part("Image_light")] private readonly Element image_light = null!;
    [Part("Ground")] private readonly Image _ground = null!;
    [Part("Image_quality")] private readonly Image image_quality = null!;
    [Part("Image_icon/Picture")] private readonly Image image_icon = null!;
    [Part("Text_name")] private readonly Text text_name = null!;
    [Part("Cost")] private readonly Element transform_cost = null!;
    [Part("Cost/All")] private readonly Text _all = null!;
    [Part("Image_icon")] private readonly LongPressOrClickEventTrigger longPressOrClickEventTrigger = null!;

    private bool _isLit;

    public DataSkill? dataSkill { get; private set; }

    public event Action? Tapped, Held, Released;

    /// <summary>Shows an art and slides in. An empty place of the loadout shows no card.</summary>
    public void Init(DataSkill? art)
    {
        dataSkill = art;
        Element.Parent!.Active = art is not null;
        if (art is null)
            return;
        image_icon.Picture = Assets.GetSkillIcon(art.GetData(DataSkill.DataHeader.ICON));
        image_quality.Picture = Labels.Frame(art.GetInt(DataSkill.DataHeader.QUALITY));
        text_name.Value = art.GetData(DataSkill.DataHeader.NAME);
        Element.Position = new Vector2(0, Below);
        Element.MoveTo(Vector2.Zero, Arrival);
        Light(false, false);
        ShowCost(ListCell.Single(art.GetData(DataSkill.DataHeader.COST)));
    }

    /// <summary>A card that can be played is bright and glows. If it would do next to nothing yet, its picture is faint.</summary>
    public void Light(bool canPlay, bool isRipe)
    {
        image_light.Active = canPlay;
        image_icon.Element.Alpha = canPlay && !isRipe ? Unripe : 1;
        if (_isLit == canPlay && _ground.Picture is not null)
            return;
        _isLit = canPlay;
        _ground.Picture = Assets.Pages.Picture(canPlay ? "card" : "card_off");
    }

    /// <summary>
    /// An art that costs a whole pool can always be played, but with an empty pool it would waste the turn. So the card says when the pool
    /// is empty.
    /// </summary>
    public void ShowPool(int amount) => _all.Value = amount == 0 ? "还空着" : "全部";

    protected override void Wake()
    {
        longPressOrClickEventTrigger.onClick += () => Tapped?.Invoke();
        longPressOrClickEventTrigger.onLongPress += () => Held?.Invoke();
        longPressOrClickEventTrigger.onPointerUp += () => Released?.Invoke();
    }

    // A cost of 0 means the whole pool. An art that is free has no cost in the table at all.
    private void ShowCost(Entry cost)
    {
        transform_cost.Active = cost.Count == 2;
        if (cost.Count != 2)
            return;
        var amount = cost.Int(1);
        transform_cost.Find<Image>("Image").Picture = Assets.Pages.Picture("qi_" + cost.Int(0).ToString(CultureInfo.InvariantCulture));
        for (var pip = 1; pip <= Pips; pip++)
            transform_cost.Child(pip).Active = pip <= amount;
        _all.Element.Active = amount == 0;
    }
}
