/*
 * Pays for two recipes one right after the other and checks that each reply brings the product of
 * its own payment. The Craft object sent along with the request carries the product, so the second
 * payment cannot change what the first one brings.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Rules.Sums;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;

namespace Mofeng.Tests.Client.Forge;

/// <summary>The smith makes what the player has paid for, even if he has chosen another recipe before the answer comes.</summary>
[Collection(GameCollection.Name)]
public sealed class CraftTests
{
    private const int Gloves = 21101, Salve = 3050, Iron = 31002, Leather = 31012;

    [Fact]
    public async Task The_product_belongs_to_the_recipe_that_was_paid()
    {
        await using var role = await RoleInPlay.Enter(player =>
        {
            // Enough for one piece of each recipe.
            foreach (var (id, count) in new[] { (Iron, 4), (Leather, 1), (3001, 2), (3002, 2), (3003, 1) })
                foreach (var item in Parcel.Make(player, id, count))
                    player.Put(item);
        });
        Pay(Gloves);
        Pay(Salve);
        role.Until(() => role.Game.Bag.Count(Gloves) + role.Game.Bag.Count(Salve) == 2);
        // The 2 iron left of 4 show that the gloves were paid for once, and everything else is
        // used up.
        Assert.Equal([(Salve, 1), (Gloves, 1), (Iron, 2)], role.Game.listBagData.Values.Select(entry => (entry.Id, entry.NumBag)).Order());
        role.Agrees();

        void Pay(int product) => StNetworkController.GetInstance()
            .Send(Craft.PayMaterials(Recipe.Of(product, Mofeng.Client.Resources.StResource.GetInstance())!), new Craft(product));
    }
}
