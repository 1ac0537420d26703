using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using static Mofeng.Client.Game.StGame;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Client.Forge;

/// <summary>Makes things from recipes. What was made stays in view until the player looks at something else.</summary>
public sealed class Making : Bench
{
    [Part("Image")] private readonly Thing _thing = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("kind")] private readonly Text _kind = null!;
    [Part("about")] private readonly Text _about = null!;
    [Part("need")] private readonly Text _need = null!;
    [Part("times")] private readonly Text _times = null!;
    [Part("Button")] private readonly Button _make = null!;
    [Part("made")] private readonly Element _glow = null!;
    [Part("seal")] private readonly Element _seal = null!;

    private List<BpItem> _offers = [];
    private int _chosen;
    private BpBagData? _made;

    protected override int HelpText => 13;

    private BpItem? Product => _offers.ElementAtOrDefault(_chosen);

    /// <summary>
    /// Lists what this craftsman can make. Kinds that are one rank above what the hero wears come first: the player would not look for them
    /// below all the old ones.
    /// </summary>
    /// <param name="isLesson">The lesson points at fixed rows, so the list stays in its order.</param>
    public void Offer(IEnumerable<string> things, bool isLesson)
    {
        var known = things.Select(Game.GetItem).OfType<BpItem>();
        _offers = [.. isLesson ? known : known.OrderByDescending(IsNextKind)];
        _chosen = 0;
    }

    /// <summary>Pays the materials for what is chosen. When the server has taken them, the game fetches the product.</summary>
    public void ZhizuoBtnOnClick()
    {
        if (Product is { } product && Recipe.Of(product.Id, Tables) is { } recipe && Game.Bag.HasFree(1))
            Link.Ask(this, Craft.PayMaterials(recipe), about: new Craft(product.Id), by: _make);
    }

    /// <summary>Shows another recipe.</summary>
    public void Choose(int place)
    {
        _chosen = place;
        _made = null;
        ShowAnew();
    }

    public override bool Read(GS2C message) => message.Field switch
    {
        GS2C.ConsumeItemRetFieldNumber => message.ConsumeItemRet.Field == (int)RemoveItemType.zhizuo && Done(),
        GS2C.GetEquipmentInfoRetFieldNumber => message.GetEquipmentInfoRet.Field == (int)AddItemType.zhizuo && Take(message.GetEquipmentInfoRet.Item),
        GS2C.GetItemInfoRetFieldNumber => message.GetItemInfoRet.Field == (int)AddItemType.zhizuo && Take(message.GetItemInfoRet.Item),
        _ => false,
    };

    protected override void Wake()
    {
        base.Wake();
        _make.SetClick(ZhizuoBtnOnClick);
        _make.Refused = () => Game.Tips.Show(_times.Value); // tells what is missing
    }

    protected override void ShowAnew()
    {
        Excuse(Product is null ? "这里暂时没有能做的东西。" : "");
        List.Show(_offers, _chosen, Fill, Choose);
        if (Product is not { } product)
            return;
        var times = Times(product);
        var isMade = _made?.Id == product.Id;
        if (isMade)
            _thing.Show(_made!);
        else
            _thing.Show(product.Id);
        _name.Value = product.Name;
        _name.Colour = Look.Of(product.Quality);
        _kind.Value = KindOf(product);
        _about.Value = About(product);
        _need.Value = Tables.data_equipment.TryGetValue($"{product.Id}", out var piece) ? GearDemand.WithSource(piece, '　') : "";
        if (isMade && _made!.Randomatt.Count > 0)
            _about.Value += $"　<color=jade>附加　{Look.RandomAttributes(_made)}</color>";
        var recipe = Recipe.Of(product.Id, Tables) ?? new();
        _times.Value = times > 0 ? $"材料够做{times}件" : Shortage.Of(recipe) ?? "材料不够";
        _make.Interactable = times > 0;
        _glow.Active = _seal.Active = isMade;
        Needlist.Show(recipe);
    }

    /// <summary>Whether a piece is one rank above what the hero wears in its place.</summary>
    private static bool IsNextKind(BpItem product)
    {
        if (!Tables.data_equipment.TryGetValue($"{product.Id}", out var made))
            return false;
        var worn = Game.GetUser().Item.Select(piece => Tables.data_equipment.GetValueOrDefault($"{piece.Id}"))
            .FirstOrDefault(piece => piece?.GetInt(POSITION) == made.GetInt(POSITION));
        return made.GetInt(RANK) == (worn?.GetInt(RANK) ?? 0) + 1;
    }

    private static void Fill(WorkRow row, BpItem product)
    {
        var times = Times(product);
        row.Thing.Show(product.Id);
        row.Name = product.Name;
        row.Kind = Tables.data_equipment.TryGetValue($"{product.Id}", out var piece) ? Look.Kind(piece) : $"已有{Game.Bag.Count(product.Id)}";
        row.Note = times > 0 ? $"{times}件" : "";
        row.Mark = times > 0 ? "可制作" : "";
    }

    private static int Times(BpItem product) =>
        Recipe.Of(product.Id, Tables) is { } recipe ? Recipe.Times(recipe, id => Game.Bag.Count(id)) : 0;

    private static string KindOf(BpItem product) => Tables.data_equipment.TryGetValue($"{product.Id}", out var row)
        ? Look.Kind(row)
        : Tables.data_item[$"{product.Id}"].GetData(DataItem.DataHeader.use);

    private static string About(BpItem product) => product.Type == BpItemType.Equipment
        ? string.Join("　", product.Attribute.Select(main => Look.Line((int)main.Name, main.Value)))
        : product.Desc;

    /// <summary>The product has come. If the player looks at another recipe by now, it is only put into the bag.</summary>
    private bool Take(IEnumerable<RewardItem> products)
    {
        foreach (var item in products)
            _made = Game.Gear.Find(item.Onlyid) ?? Describing.Kind(item.Id, Tables);
        return Done();
    }
}
