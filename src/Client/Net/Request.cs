using Google.Protobuf;
using Mofeng.Client.Game;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Net;

/// <summary>
/// A request that waits for its reply. In the <see cref="Outbox"/> it is in one of four states:
/// <list type="bullet">
/// <item>under way: it was sent on the present link, which <see cref="SentOn"/> names;</item>
/// <item>lost with its link: if it <see cref="CanRepeat"/>, it is sent again after the next login, and <see cref="WasSent"/> is true; if not, it is
/// dropped;</item>
/// <item><see cref="IsUndone"/>: the server could not save its change, so it is sent again some seconds later, and later requests wait for it;</item>
/// <item>left over from an earlier run of the game: if it <see cref="IsOwed"/>, the role's files keep it until the reply has come.</item>
/// </list>
/// </summary>
/// <param name="Slot">The number of its field in <see cref="C2GS"/>, which says what is asked for.</param>
/// <param name="Frame">The bytes that are sent: two for the length, then the message.</param>
internal sealed record Request(int Slot, byte[] Frame)
{
    public const int SizeOfLength = 2;

    /// <summary>The connection on which it was sent; null if it waits to be sent.</summary>
    public ServerConnection? SentOn { get; set; }

    /// <summary>It was sent before, on a link that was lost or in an earlier run of the game. The server may have carried it out already.</summary>
    public bool WasSent { get; set; }

    /// <summary>The server could not carry it out, or it waits for an earlier request of which that is true.</summary>
    public bool IsUndone { get; set; }

    /// <summary>Its number in the order in which the game has asked, from 1; 0 before it is in the <see cref="Outbox"/>.</summary>
    public long Place { get; set; }

    /// <summary>The player was told that the server could not carry it out. He is told only once.</summary>
    public bool IsTold { get; init; }

    /// <summary>What the request is about, for the page that sent it. The answer itself does not say that.</summary>
    public object? About { get; init; }

    /// <summary>The page that waits for the answer; null if none does.</summary>
    public StNetworkController.Question? Question { get; init; }

    /// <summary>
    /// It asks for something that the hero has won, or reports a fight. The player cannot repeat that, so the request is saved with the role, and
    /// sent again after the next start if it had no answer. A purchase is not saved: the player can make it again himself.
    /// </summary>
    public bool IsOwed { get; private init; }

    /// <summary>It reports a turn of the running fight.</summary>
    public bool IsTurn => Slot == C2GS.SyncAttrFieldNumber;

    /// <summary>
    /// The role is saved before this request is sent. The report of a turn does not cause that: there are many in a fight, and they are saved
    /// together with the next request that does.
    /// </summary>
    public bool IsToBeNoted => IsOwed && !IsTurn;

    /// <summary>A recharge request with the number of a paid order. The server answers with the goods, and not with a new order.</summary>
    private bool IsPaid { get; init; }

    /// <summary>The field of its reply in <see cref="GS2C"/>; 0 if it has none.</summary>
    public int ReplySlot => Slot switch
    {
        C2GS.HotkeyRegistFieldNumber => GS2C.RegistretFieldNumber,
        C2GS.ClientDataFieldNumber => GS2C.SyncDataResultFieldNumber,
        C2GS.LoginRoleInfoFieldNumber => GS2C.LoginRoleRetFieldNumber,
        >= C2GS.DiamondShopListFieldNumber and <= C2GS.LgChangeAttrFieldNumber => Slot - 1, // the numbers of these replies are one lower
        C2GS.ResetClimbTowerFieldNumber => 0,
        C2GS.AskForAllDataFieldNumber => GS2C.ClientDataFieldNumber,
        C2GS.TimeFieldNumber => GS2C.ServerDateFieldNumber,
        C2GS.ChargeRequestFieldNumber when IsPaid => GS2C.ChargeVerifyRetFieldNumber,
        _ => Slot,
    };

    /// <summary>After a lost link it can be sent again: the server notices repeats and gives nothing twice.</summary>
    public bool CanRepeat => Repeatable.Includes(Slot);

    /// <summary>It tells the server that all later requests are new, and none a repeat from before the link was lost.</summary>
    public bool EndsRepeats => Slot == C2GS.TimeFieldNumber;

    /// <summary>If it is lost with the link, the player is not told: he has not asked for it himself, or its page notices the loss.</summary>
    public bool IsQuiet => Slot is
        <= C2GS.LoginRoleInfoFieldNumber or C2GS.DelRoleFieldNumber or C2GS.DailyCompleteDataFieldNumber or C2GS.InstanceZoneInfoFieldNumber or
        C2GS.UpdateActivityFieldNumber or C2GS.AskForAllDataFieldNumber or
        C2GS.TimeFieldNumber or C2GS.AddressFieldNumber or
        C2GS.ReceiptTaskFieldNumber or C2GS.FinishTaskFieldNumber or C2GS.UnsealPopularityFieldNumber;

    /// <summary>
    /// The request costs the hero nothing. Such requests are also sent when the player goes back through several pages with quick presses,
    /// so no press is ignored after them. After any other request the second press of a double click is.
    /// </summary>
    public bool IsFree => IsQuiet || Slot is
        C2GS.ChangeTaoLuFieldNumber or C2GS.GetClimbingTowerListFieldNumber or C2GS.QueryZhenQiZhiFieldNumber;

    public static Request Of(byte[] frame)
    {
        var body = new CodedInputStream(frame, SizeOfLength, frame.Length - SizeOfLength);
        var slot = WireFormat.GetTagFieldNumber(body.ReadTag());
        var request = new Request(slot, frame);
        if (slot != C2GS.ChargeRequestFieldNumber && !request.CanRepeat)
            return request;
        var message = C2GS.Parser.ParseFrom(frame, SizeOfLength, frame.Length - SizeOfLength);
        return request with { IsPaid = message.ChargeRequest is { OrderId.Length: > 0 }, IsOwed = Owes(message) };
    }

    /// <summary>A request of an earlier run of the game, of which only the frame is left.</summary>
    public static Request Again(byte[] frame, bool wasSent)
    {
        var message = C2GS.Parser.ParseFrom(frame, SizeOfLength, frame.Length - SizeOfLength);
        return Of(frame) with { WasSent = wasSent, About = message.ConsumeItem is { } price ? StGame.GetInstance().Friends.GiftIn(price) : null };
    }

    private static bool Owes(C2GS message) => message switch
    {
        { GetItemInfo.Field: var reason } => reason == (int)StGame.AddItemType.getitem,
        { GetEquipmentInfo.Field: var reason } => reason == (int)StGame.AddItemType.getitem,
        // Three kinds of payment are sent again after a restart: for a task and for gathering on the map, since the hero also gets what he has paid
        // for, and gifts, since the answer makes the person like him more. Any other is dropped, and the player can pay again himself.
        { ConsumeItem: { } price } => (StGame.RemoveItemType)price.Field is StGame.RemoveItemType.task or StGame.RemoveItemType.zengsong
            || price is { Field: (int)StGame.RemoveItemType.npc, TaskId: 0 },
        { LgChangeAttr: not null } or { ConsumeAndGetItem: not null } or { ChargeRequest: not null } => false,
        _ => true,
    };
}
