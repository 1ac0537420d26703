using Google.Protobuf;
using Mofeng.Client.Game;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Net;

/// <summary>
/// A request that waits for its reply. In the <see cref="Outbox"/> it is in one of four states:
/// <list type="bullet">
/// <item>under way: <see cref="SentOn"/> names the link that is up;</item>
/// <item>lost with its link: the outbox gives it up, or, if it <see cref="CanRepeat"/>, sends it again after the login, and it <see cref="WasSent"/>;</item>
/// <item><see cref="IsUndone"/>: the server could not write it down, and it is sent again a little later, with all that waits behind it;</item>
/// <item>left over from an earlier run: if it <see cref="IsOwed"/>, its frame lies on the disk until the reply has come.</item>
/// </list>
/// </summary>
/// <param name="Slot">Its number in the envelope.</param>
internal sealed record Request(int Slot, byte[] Frame)
{
    public const int SizeOfLength = 2;

    /// <summary>The connection it went out on; null while the link is down.</summary>
    public ServerConnection? SentOn { get; set; }

    /// <summary>It went out before, on a link that was lost or in an earlier run of the game.</summary>
    public bool WasSent { get; set; }

    /// <summary>The server could not do it, or it waits behind such a one.</summary>
    public bool IsUndone { get; set; }

    /// <summary>Its place among all that was asked for; 0 before it is.</summary>
    public long Place { get; set; }

    /// <summary>The player has heard that the server could not do it.</summary>
    public bool IsTold { get; init; }

    /// <summary>What it was for, as its page has it.</summary>
    public object? About { get; init; }

    /// <summary>The page that waits for the answer, if one does.</summary>
    public StNetworkController.Question? Question { get; init; }

    /// <summary>
    /// Asks for what was won, or tells of a fight: whoever asked will not ask a second time. It outlives the game and is asked anew
    /// after the next login. What was only bought or wished for, the player does himself again.
    /// </summary>
    public bool IsOwed { get; private init; }

    /// <summary>A fighter's turn in a fight that is on.</summary>
    public bool IsTurn => Slot == C2GS.SyncAttrFieldNumber;

    /// <summary>The turns of a fight are many, and worth a note only together with its end.</summary>
    public bool IsToBeNoted => IsOwed && !IsTurn;

    /// <summary>Names an order that was paid: the answer tells what it has brought, and is no further order.</summary>
    private bool IsPaid { get; init; }

    /// <summary>The slot of its reply; 0 when there is none.</summary>
    public int ReplySlot => Slot switch
    {
        C2GS.HotkeyRegistFieldNumber => GS2C.RegistretFieldNumber,
        C2GS.ClientDataFieldNumber => GS2C.SyncDataResultFieldNumber,
        C2GS.LoginRoleInfoFieldNumber => GS2C.LoginRoleRetFieldNumber,
        >= C2GS.DiamondShopListFieldNumber and <= C2GS.LgChangeAttrFieldNumber => Slot - 1, // these replies stand one place before
        C2GS.ResetClimbTowerFieldNumber => 0,
        C2GS.AskForAllDataFieldNumber => GS2C.ClientDataFieldNumber,
        C2GS.TimeFieldNumber => GS2C.ServerDateFieldNumber,
        C2GS.ChargeRequestFieldNumber when IsPaid => GS2C.ChargeVerifyRetFieldNumber,
        _ => Slot,
    };

    /// <summary>It may be sent again after a lost link.</summary>
    public bool CanRepeat => Repeatable.Includes(Slot);

    /// <summary>Tells the server that nothing comes a second time from here on.</summary>
    public bool EndsRepeats => Slot == C2GS.TimeFieldNumber;

    /// <summary>Nothing that the player has asked for himself, or something whose screen notices the loss.</summary>
    public bool IsQuiet => Slot is
        <= C2GS.LoginRoleInfoFieldNumber or C2GS.DelRoleFieldNumber or C2GS.DailyCompleteDataFieldNumber or C2GS.InstanceZoneInfoFieldNumber or
        C2GS.UpdateActivityFieldNumber or C2GS.AskForAllDataFieldNumber or
        C2GS.TimeFieldNumber or C2GS.AddressFieldNumber or
        C2GS.ReceiptTaskFieldNumber or C2GS.FinishTaskFieldNumber or C2GS.UnsealPopularityFieldNumber;

    /// <summary>
    /// It costs the hero nothing, and is sent on the way back from a page: a player who goes back through several pages presses quickly.
    /// A double click sends any other request once.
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
        // What a task or a place costs is taken with what it brings, and a gift has made somebody happy. All other prices belong to a wish that ends with the game.
        { ConsumeItem: { } price } => (StGame.RemoveItemType)price.Field is StGame.RemoveItemType.task or StGame.RemoveItemType.zengsong
            || price is { Field: (int)StGame.RemoveItemType.npc, TaskId: 0 },
        { LgChangeAttr: not null } or { ConsumeAndGetItem: not null } or { ChargeRequest: not null } => false,
        _ => true,
    };
}
