using Mofeng.Rules.Sums;
using Msg.Bag;
using static Mofeng.Client.Game.StGame;

namespace Mofeng.Client.Game;

/// <summary>
/// A thing that the hero makes. That takes two steps: he pays the materials, then the game fetches the product. What it will be is noted with
/// the payment, so the product comes also when the player has turned to another page.
/// </summary>
public sealed record Craft(int Product)
{
    /// <summary>The request that pays the materials. It is sent together with a <see cref="Craft"/>, which names the product.</summary>
    public static C2GS PayMaterials(BpItemBag recipe) => new()
    {
        ConsumeItem = new ConsumeItem
        {
            UseMode = RemoveItemType.zhizuo.Word(),
            Field = (int)RemoveItemType.zhizuo,
            Item = { new RewardBundle { Item = { recipe.Item.SelectMany(Materials) } } },
        },
    };

    private static StGame Game => GetInstance();

    internal void Fetch()
    {
        if (Game.GetItem($"{Product}") is { } kind)
            Game.Income.AskFor(kind, 1, AddItemType.zhizuo, isRolled: true);
    }

    /// <summary>If a recipe needs equipment, the pieces with the lowest score are used.</summary>
    private static IEnumerable<RewardItem> Materials(BpItem material) => Catalogue.IsEquipment(material.Id, Resources.StResource.GetInstance())
        ? Game.Bag.Pieces.Where(piece => piece.Id == material.Id).OrderBy(static piece => piece.EquipScore).Take(material.NumBag)
            .Select(static piece => new RewardItem { Id = piece.Id, NumBag = 1, Onlyid = piece.Onlyid })
        : [new() { Id = material.Id, NumBag = material.NumBag }];
}
