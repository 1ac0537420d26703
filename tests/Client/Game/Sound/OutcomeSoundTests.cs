/*
 * Books server replies as if they had just arrived and compares the names of the clips that the
 * silent host has played since. A table pairs each reply with the sound it should cause, and the
 * theory runs once for each name in it. Clips are packed and effects switched on before the
 * booking, because the sound is looked for right after it.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Mofeng.Client.Game;
using Mofeng.Engine.Host;
using Mofeng.Rules.Sums;
using Msg.Bag;
using Msg.Equipment;
using Msg.Reward;

namespace Mofeng.Tests.Client.Game;

/// <summary>What the hero has done is heard, whatever page is open.</summary>
[Collection(GameCollection.Name)]
public sealed class OutcomeSoundTests : IDisposable
{
    /// <summary>
    /// The theory passes only the key and looks up the message itself here. An empty Sound means
    /// that the booking must stay silent.
    /// </summary>
    private static readonly Dictionary<string, (IMessage Reply, string Sound)> Deeds = new()
    {
        ["a manual is read"] = (new ConsumeAndGetItemRet
        {
            ItemEffectType = ItemEffects.Manual, ConsumeItem = new() { Id = 30001, NumBag = 1 }, LearnSkill = new() { Id = 10202, NowLevel = 1, IsSuccess = true },
        }, "Right"),
        ["a herb is found"] = (new GetItemBagInfoRet { Field = (int)StGame.AddItemType.drop, Reward = new() { Coin = 1 } }, "Scroll"),
        ["a piece is strengthened"] = (new StrengthenEquipmentRet { Id = 21001, StrengthenCount = 1 }, "Equip"),
        ["a fight is paid"] = (new GetItemBagInfoRet { Field = (int)StGame.AddItemType.battle, Reward = new() { Coin = 1 } }, ""), // the page after it rings
    };

    private readonly MapGame _game = new();

    public static TheoryData<string> Names => [.. Deeds.Keys];

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Names))]
    public void A_deed_is_heard(string deed)
    {
        // All four clips are there in each case, so a wrong sound would turn up in Played.
        foreach (var sound in (string[])["Right", "Scroll", "Equip", "Coins"])
            SoundTests.Pack(sound);
        MapGame.Game.accountdata!.SoundEffect = true;
        var (reply, expected) = Deeds[deed];
        // The slot in the envelope is found by the type of the reply, so a new case needs only its
        // message. Its number must go into Field as well, which says which slot is filled.
        var slot = GS2C.Descriptor.Fields.InDeclarationOrder().First(field => field.FieldType == FieldType.Message && field.MessageType == reply.Descriptor);
        var answer = new GS2C { Field = slot.FieldNumber };
        slot.Accessor.SetValue(answer, reply);
        Assert.True(MapGame.Game.Book(answer));
        // Joining the names also catches a second sound: two clips would give "Right Scroll" and
        // not "Right".
        Assert.Equal(expected, string.Join(' ', ((SilentHost)MapGame.Game.Stage.Host).Played.Select(played => played.Clip.Name)));
    }
}
