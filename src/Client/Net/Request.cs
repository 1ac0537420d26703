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

    /// <summary>The connection on which the request was sent; null while it waits to be sent.</summary>
    public ServerConnection? SentOn { get; set; }

    /// <summary>The request was sent once before, on a link that was lost or in an earlier run of the game.</summary>
    public bool WasSent { get; set; }

    /// <summary>The server could not carry out this request, or an older one that has to be carried out first.</summary>
    public bool IsUndone { get; set; }

    /// <summary>Its number in the order in which the game has asked; 0 until the <see cref="Outbox"/> has it.</summary>
    public long Place { get; set; }

    /// <summary>The player was told that the server could not carry out this request, and is not told again.</summary>
    public bool IsTold { get; init; }

    /// <summary>What the request is about, for the page that reads the answer: see <see cref="StNetworkController.About{T}"/>.</summary>
    public object? About { get; init; }

    /// <summary>The page that waits for the answer; null if none does.</summary>
    public StNetworkController.Question? Question { get; init; }

    /// <summary>
    /// The request asks for something that the hero has won, or reports a fight, and the player cannot repeat it by himself. So it is saved
    /// with the role, and sent again after the next login if the game ends before the answer comes. A purchase is not owed: the player can
    /// buy again.
    /// </summary>
    public bool IsOwed { get; private init; }

    /// <summary>The request reports a turn of the hero in the running fight.</summary>
    public bool IsTurn => Slot == C2GS.SyncAttrFieldNumber;

    /// <summary>
    /// The role is saved before this request is sent, and again after its answer. Reports of turns do not cause a save, since a fight has
    /// many: they are saved with the next request that does.
    /// </summary>
    public bool IsToBeNoted => IsOwed && !IsTurn;

    /// <summary>
    /// For a <see cref="C2GS.ChargeRequest"/>: whether it names an order that was paid. The answer then tells what the order has brought.
    /// Without such an order, the request opens a new one.
    /// </summary>
    private bool IsPaid { get; init; }

    /// <summary>The slot in which the server answers this request; 0 when it does not answer.</summary>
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

    /// <summary>
    /// Whether the request may be sent again after a lost link: the server then recognises it and does not carry it out twice.
    /// </summary>
    public bool CanRepeat => Repeatable.Includes(Slot);

    /// <summary>This request tells the server that all later ones are new, and none is a repeat.</summary>
    public bool EndsRepeats => Slot == C2GS.TimeFieldNumber;

    /// <summary>
    /// Whether the player is told nothing when this request is lost with the link: he has not asked for it himself, or its page notices the
    /// loss.
    /// </summary>
    public bool IsQuiet => Slot is
        <= C2GS.LoginRoleInfoFieldNumber or C2GS.DelRoleFieldNumber or C2GS.DailyCompleteDataFieldNumber or C2GS.InstanceZoneInfoFieldNumber or
        C2GS.UpdateActivityFieldNumber or C2GS.AskForAllDataFieldNumber or
        C2GS.TimeFieldNumber or C2GS.AddressFieldNumber or
        C2GS.ReceiptTaskFieldNumber or C2GS.FinishTaskFieldNumber or C2GS.UnsealPopularityFieldNumber;

    /// <summary>
    /// The request costs the hero nothing, and is sent when the player goes back from a page. He may do that quickly through several pages,
    /// so each press counts. With any other request, a double click counts as one press.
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
        // These prices are sent again after a restart, because the saved role already has what they paid for: a task that is done, a gift that was
        // given, or a thing on the map that was used. (With a TaskId, "npc" pays for a passage to another place. The hero goes there only after the
        // answer, so nothing is owed.)
        { ConsumeItem: { } price } => (StGame.RemoveItemType)price.Field is StGame.RemoveItemType.task or StGame.RemoveItemType.zengsong
            || price is { Field: (int)StGame.RemoveItemType.npc, TaskId: 0 },
        { LgChangeAttr: not null } or { ConsumeAndGetItem: not null } or { ChargeRequest: not null } => false,
        _ => true,
    };
}
