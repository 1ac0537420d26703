using Mofeng.Server.Accounts;
using Mofeng.Server.Play;
using Mofeng.Server.Recharge;
using Mofeng.Server.Roles;

namespace Mofeng.Server.Slots;

/// <summary>Lists the method for each request. Slots that the game never uses are not listed, and get no answer.</summary>
internal static class SlotTable
{
    private static readonly Slot[] Roles =
    [
        new(Heartbeat.Ping),
        new(Heartbeat.AskCounts),
        new(Heartbeat.Time),
        new(Heartbeat.Address),
        new(Login.Enter) { IsSlow = true },
        new(Registration.Register) { IsSlow = true },
        new(Registration.RegisterWithOneKey) { IsSlow = true },
        new(Upload.Store),
        new(RoleSlots.Choose),
        new(RoleSlots.Delete),
        new(RoleSlots.SendWhole),
        new(Leaving.Leave),
        new(Packs.List),
        new(Packs.Request),
        new(MonthCards.Claim),
    ];

    /// <summary>All slots, in the order of their numbers.</summary>
    public static readonly Slot[] All = [.. Roles.Concat(PlaySlots.All).Concat(TownSlots.All).OrderBy(slot => slot.Number)];
}
