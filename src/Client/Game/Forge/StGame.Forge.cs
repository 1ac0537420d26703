using Mofeng.Rules.Sums;
using Msg.Bag;

namespace Mofeng.Client.Game;

/// <summary>
/// The hero makes a thing in two steps: he pays the materials, then the game fetches the product. What it will be is noted with the
/// payment, so the product comes also when the player has turned to another page.
/// </summary>
public sealed partial class StGame
{
    /// <summary>New random attributes that the player has paid for and not yet taken or refused, by the number of their piece.</summary>
    public readonly Dictionary<long, IReadOnlyList<string>> XilianAttData = [];

    /// <summary>The product for which materials are paid.</summary>
    public sealed record Craft(int Product);

    /// <summary>
    /// The request that pays the materials for a thing. It is sent together with a <see cref="Craft"/>, which names the product.
    /// </summary>
    public C2GS PayMaterials(BpItemBag recipe) => new()
    {
        ConsumeItem = new ConsumeItem
        {
            UseMode = ClientRemoveItemType((int)RemoveItemType.zhizuo),
            Field = (int)RemoveItemType.zhizuo,
            Item = { new RewardBundle { Item = { recipe.Item.SelectMany(Materials) } } },
        },
    };

    /// <summary>If a recipe needs equipment, the pieces with the lowest score are used.</summary>
    private IEnumerable<RewardItem> Materials(BpItem material) => Catalogue.IsEquipment(material.Id, Tables)
        ? Bag.Pieces.Where(piece => piece.Id == material.Id).OrderBy(piece => piece.EquipScore).Take(material.NumBag).Select(piece => Some(piece, 1))
        : [new() { Id = material.Id, NumBag = material.NumBag }];

    private void Fetch(int product)
    {
        if (GetItem(KeyOf(product)) is not { } kind)
            return;
        if (kind.Type == BpItemType.Equipment)
            SendEquipToService([kind], [1], true, (int)AddItemType.zhizuo);
        else
            SenditemToService([kind], [1], (int)AddItemType.zhizuo);
    }

    private void ClearForge()
    {
        XilianAttData.Clear();
        (duanzaoid, duanzaoitemid) = (1, 0);
    }
}
