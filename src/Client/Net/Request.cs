using Google.Protobuf;

namespace Mofeng.Client.Net;

/// <summary>A request that waits for its reply.</summary>
/// <param name="Slot">Its number in the envelope.</param>
internal sealed record Request(int Slot, byte[] Frame)
{
    public const int SizeOfLength = 2;

    /// <summary>The connection it went out on; null while the link is down.</summary>
    public ServerConnection? SentOn { get; set; }

    /// <summary>What it was for, as its page has it.</summary>
    public object? About { get; init; }

    /// <summary>The page that waits for the answer, if one does.</summary>
    public StNetworkController.Question? Question { get; init; }

    /// <summary>Names an order that was paid: the answer tells what it has brought, and is no further order.</summary>
    private bool IsPaid { get; init; }

    /// <summary>The slot of its reply; 0 when there is none.</summary>
    public int ReplySlot => Slot switch
    {
        5 => 4,
        6 => 5,
        8 => 6,
        >= 9 and <= 26 => Slot - 1,
        C2GS.ResetClimbTowerFieldNumber => 0,
        C2GS.AskForAllDataFieldNumber => GS2C.ClientDataFieldNumber,
        C2GS.TimeFieldNumber => GS2C.ServerDateFieldNumber,
        C2GS.ChargeRequestFieldNumber when IsPaid => GS2C.ChargeVerifyRetFieldNumber,
        _ => Slot,
    };

    /// <summary>
    /// Gives or costs something, or reports of a fight that does, and the server notices when it comes a second time: it may be
    /// sent again after a lost link.
    /// </summary>
    public bool CanRepeat => Slot is
        C2GS.GetRewardInfoFieldNumber or C2GS.GetEquipmentInfoFieldNumber or C2GS.GetItemInfoFieldNumber or
        C2GS.ConsumeItemFieldNumber or C2GS.LgChangeAttrFieldNumber or C2GS.ConsumeAndGetItemFieldNumber or
        C2GS.EnterInstanceZoneFieldNumber or C2GS.FinishInstanceZoneFieldNumber or
        C2GS.SyncAttrFieldNumber or C2GS.FightOverFieldNumber;

    /// <summary>Tells the server that nothing comes a second time from here on.</summary>
    public bool EndsRepeats => Slot == C2GS.TimeFieldNumber;

    /// <summary>Nothing that the player has asked for himself, or something whose screen notices the loss.</summary>
    public bool IsQuiet => Slot is
        < 9 or C2GS.DelRoleFieldNumber or C2GS.DailyCompleteDataFieldNumber or
        C2GS.UpdateActivityFieldNumber or C2GS.AskForAllDataFieldNumber or
        C2GS.TimeFieldNumber or C2GS.AddressFieldNumber or
        C2GS.ReceiptTaskFieldNumber or C2GS.FinishTaskFieldNumber or C2GS.UnsealPopularityFieldNumber;

    public static Request Of(byte[] frame)
    {
        var body = new CodedInputStream(frame, SizeOfLength, frame.Length - SizeOfLength);
        var slot = WireFormat.GetTagFieldNumber(body.ReadTag());
        return new Request(slot, frame)
        {
            IsPaid = slot == C2GS.ChargeRequestFieldNumber
                && C2GS.Parser.ParseFrom(frame, SizeOfLength, frame.Length - SizeOfLength).ChargeRequest.OrderId.Length > 0,
        };
    }
}
