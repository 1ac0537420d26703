using Mofeng.Rules.Sums;
using Msg.Bag;

namespace Mofeng.Client.Game;

/// <summary>
/// Things are made in two steps: the materials are paid, then the product is fetched. What it will be is remembered with the
/// payment, so it comes whatever page the player has gone on to.
/// </summary>
public sealed partial class StGame
{
    /// <summary>New random attributes that are paid for and wait for the player's choice, by the number of their piece.</summary>
    public readonly Dictionary<long, IReadOnlyList<string>> XilianAttData = [];

    /// <summary>What a payment of materials is for.</summary>
    public sealed record Craft(int Product);

    /// <summary>The request that pays the materials of one thing. It is sent about a <see cref="Craft"/>.</summary>
    public C2GS PayMaterials(BpItemBag recipe) => new()
    {
        ConsumeItem = new ConsumeItem
        {
            UseMode = ClientRemoveItemType((int)RemoveItemType.zhizuo),
            Field = (int)RemoveItemType.zhizuo,
            Item = { new RewardBundle { Item = { recipe.Item.SelectMany(Materials) } } },
        },
    };

    /// <summary>Of pieces that could be worn the least valuable ones go into the fire.</summary>
    private IEnumerable<RewardItem> Materials(BpItem material) => Catalogue.IsEquipment(material.Id, Tables)
        ? PiecesInBag.Where(piece => piece.Id == material.Id).OrderBy(piece => piece.EquipScore).Take(material.NumBag).Select(piece => Some(piece, 1))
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
