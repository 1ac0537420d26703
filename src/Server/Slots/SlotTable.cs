using Mofeng.Server.Accounts;
using Mofeng.Server.Play;
using Mofeng.Server.Recharge;
using Mofeng.Server.Roles;

namespace Mofeng.Server.Slots;

/// <summary>Which request goes where. Slots that the game never sends are not here and get no answer.</summary>
internal static class SlotTable
{
    private static readonly Slot[] Roles =
    [
        new(1, Heartbeat.Ping),
        new(2, Login.Enter) { IsSlow = true },
        new(4, Registration.Register) { IsSlow = true },
        new(5, Registration.RegisterWithOneKey) { IsSlow = true },
        new(6, Upload.Store),
        new(8, RoleSlots.Choose),
        new(17, RoleSlots.Delete),
        new(43, Leaving.Leave),
        new(45, Packs.List),
        new(67, Heartbeat.AskCounts),
        new(81, RoleSlots.SendWhole),
        new(92, MonthCards.Claim),
        new(1000, Heartbeat.Time),
        new(1010, Packs.Request),
        new(1034, Heartbeat.Address),
    ];

    public static readonly Slot[] All = [.. Roles, .. PlaySlots.All, .. TownSlots.All];
}
