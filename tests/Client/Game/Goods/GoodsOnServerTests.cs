/*
 * Sends real requests from the client to the server's code and checks that both end with the same
 * account. The callback of RoleInPlay.Enter prepares the player on the server's side. After that
 * each deed goes through role.Ask, which takes the field number of the expected reply and hands
 * that reply back, and role.Agrees follows as the comparison of the two sides. Keep this order,
 * since a deed has to be answered before the sides can match.
 */
using Mofeng.Client.Game;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Equipment;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class GoodsOnServerTests
{
    private const int Billhook = 21000, Sandals = 24000, BambooSpear = 21001, QiPill = 32001, Salve = 3051, Box = 36002, Manual = 33004;

    [Fact]
    public async Task Pieces_change_places_in_a_full_bag_and_leave_nothing_behind()
    {
        await using var role = await RoleInPlay.Enter(player =>
        {
            Give(player, (Billhook, 1), (BambooSpear, 1), (QiPill, 1));
            // The spear is changed while it still has index 1. Putting on the billhook at index 0
            // takes that out of the bag and moves the rest up.
            player.Bag[1].StrengthenCount = 2;
            player.Bag[1].StrengthenAttr.Add(new BpAttribute { Name = BpAttributeName.Nei, Value = 1.5f });
            player.Bag[1].Randomatt.Add("24|3.3|1");
            Wearing.Change(player, new() { OnlyId = player.Bag[0].Onlyid });
            // Set last, when two entries are left, so the bag is exactly full and a swap has to
            // manage without a free cell.
            player.User.Bagcount = player.Bag.Count;
        });
        var game = role.Game;
        long billhook = game.bp_user.Item.Single().Onlyid, spear = game.listBagData.Values.Single(entry => entry.Id == BambooSpear).Onlyid;
        // Taken before the first swap. After the swap back the attributes must be the same again,
        // which proves that the extra values of the spear, 1.5 and 3.3, went away with it.
        var strength = Strength(game);

        Assert.True(Change(spear, billhook));
        Assert.Equal([spear], game.bp_user.Item.Select(piece => piece.Onlyid));
        // The score is kept in TitleName and has to be up to date after the swap.
        Assert.Equal(game.GetPlayerScore(), game.bp_user.TitleName);
        // Taking off needs a free cell, and the billhook and the pill fill both, so this is
        // refused.
        Assert.False(Change(spear, 0, istakeoff: true));
        Assert.True(Change(billhook, spear));
        Assert.Equal(strength, Strength(game));

        // The sides are compared after a refusal too, because a refused change must leave both as
        // they were.
        bool Change(long piece, long old, bool istakeoff = false)
        {
            var isDone = role.Ask(() => Wear(piece, old, istakeoff), 21).ChangeEquipmentRet.Result == ResultType.Success;
            role.Agrees();
            return isDone;
        }
    }

    [Fact]
    public async Task The_bag_is_used_up_as_the_server_says()
    {
        await using var role = await RoleInPlay.Enter(player =>
        {
            Give(player, (Salve, 3), (QiPill, 2), (Box, 2), (Manual, 1), (Sandals, 2));
            player.User.Gold = 1000;
        });
        var game = role.Game;

        Use(Salve, 3);
        Use(Box, 2);
        Use(Manual, 1);
        Assert.Equal(1, game.listSkill["10301"].Level);
        role.WaitForTip("去武学点“进组”，打起来才用得上。");

        // One of the two pills is used here and the other is sold in the next request.
        Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { UseItemChangeAttr = new() { Id = QiPill, NumBag = 1 } }), 23).UseItemChangeAttrRet.Result);
        Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { SellItem = new() { Item = { new RewardItem { Id = QiPill, NumBag = 1 } } } }), 66).SellItemRet.Result);
        Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { DecomposeEquipment = new() { Quality = { 1 } } }), 22).DecomposeEquipmentRet.Result);
        Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { AddBagColume = new() }), 93).AddBagVolumeRet.Result);
        Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { ArrangeBag = new() }), 55).ArrangeBagRet.Result);
        role.Agrees();

        // Takes whichever entry is first after all these deeds. The second gift asks for 99 of it
        // and is refused, and the comparison after it shows that the client has not taken anything
        // away for that.
        var gift = game.listBagData.Values.First();
        Assert.Equal(ResultType.Success, role.Ask(() => game.Spending.Give(gift, 1, StGame.RemoveItemType.zengsong), 20).ConsumeItemRet.Result);
        Assert.Equal(ResultType.Failed, role.Ask(() => game.Spending.Give(gift, 99, StGame.RemoveItemType.zengsong), 20).ConsumeItemRet.Result);
        role.Agrees();

        // Compares after each use, so a difference is reported at the deed that caused it.
        void Use(int id, int count)
        {
            Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { ConsumeAndGetItem = new() { Item = new() { Id = id, NumBag = count } } }), 75).ConsumeAndGetItemRet.Result);
            role.Agrees();
        }
    }

    [Fact]
    public async Task The_forge_changes_pieces_where_they_are()
    {
        await using var role = await RoleInPlay.Enter(player =>
        {
            Give(player, (BambooSpear, 2));
            foreach (var piece in player.Bag)
                piece.Randomatt.Add("24|1|2");
            player.User.Coin = player.User.Gold = 100_000;
            foreach (var material in new[] { 31031, 31033, 31011 })
                Give(player, (material, 99));
            player.User.Bagcount = player.Bag.Count;
        });
        var game = role.Game;
        // The ids are copied into an array before the first piece is put on and leaves
        // listBagData. The loop below then works on one worn piece and one in the bag.
        long[] pieces = [.. game.listBagData.Values.Where(entry => entry.Type == BpItemType.Equipment).Select(piece => piece.Onlyid)];
        role.Ask(() => Wear(pieces[0]), 21);

        foreach (var piece in pieces)
        {
            Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { StrengthenEquipment = new() { OnlyId = piece } }), 38).StrengthenEquipmentRet.Result);
            role.Agrees();
            Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { RerandomEquipmentAttr = new() { OnlyId = piece, RerandomType = ReRandomType.Gold } }), 40).RerandomEquipmentAttrRet.Result);
            // The reroll is confirmed for the same piece before the sides are compared.
            Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { ConfirmRandamAttr = new() { OnlyId = piece } }), 41).ConfirmRandamAttrRet.Result);
            role.Agrees();
        }

        // Recasting makes the piece anew under the same Onlyid. It must keep its place in the bag
        // and lose what strengthening had added.
        var place = game.listBagData.IndexOf($"{pieces[1]}");
        Assert.Equal(ResultType.Success, role.Ask(() => Send(new() { RecastEquipment = new() { OnlyId = pieces[1], Type = RecastType.RandomRecast } }), 39).RecastEquipmentRet.Result);
        role.Agrees();
        Assert.Equal((place, 0), (game.listBagData.IndexOf($"{pieces[1]}"), game.listBagData[$"{pieces[1]}"].StrengthenAttr.Count));
    }

    private static void Send(C2GS request) => Mofeng.Client.Net.StNetworkController.GetInstance().Send(request);

    private static void Wear(long piece, long old = 0, bool takesOff = false) =>
        Send(new() { ChangeEquipment = new() { OnlyId = piece, ChangeOnlyId = old, IsTakeOff = takesOff } });

    /// <summary>
    /// Fills only the server's player, so it is called inside the callback of Enter, before the
    /// client's game is used. A count can become several entries: two spears are two pieces with an
    /// Onlyid each.
    /// </summary>
    private static void Give(Player player, params (int Id, int Count)[] things)
    {
        foreach (var (id, count) in things)
            foreach (var item in Parcel.Make(player, id, count))
                player.Put(item);
    }

    /// <summary>
    /// Rounded, because adding and subtracting floats need not lead back to exactly the same value.
    /// </summary>
    private static float[] Strength(StGame game) => [.. game.bp_user.Attributes.Select(attribute => MathF.Round(attribute.Value, 3))];
}
