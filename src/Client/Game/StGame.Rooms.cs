using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// The rooms of this class: each is a component beside it, on the same element, that keeps one matter of the game. What belongs to the role
/// is kept by a <see cref="Room"/>, which changes it as the server's replies say. Each name also stands in the template of this class.
/// </summary>
public sealed partial class StGame
{
    [Part("")] public ActivityRewards ActivityRewards { get; private set; } = null!;
    [Part("")] public Adverts Adverts { get; private set; } = null!;
    [Part("")] public Bag Bag { get; private set; } = null!;
    [Part("")] public Breakthroughs Breakthroughs { get; private set; } = null!;
    [Part("")] public Consumables Consumables { get; private set; } = null!;
    [Part("")] public Contests Contests { get; private set; } = null!;
    [Part("")] public Details Details { get; private set; } = null!;
    [Part("")] public Friends Friends { get; private set; } = null!;
    [Part("")] public Gains Gains { get; private set; } = null!;
    [Part("")] public Gear Gear { get; private set; } = null!;
    [Part("")] public Income Income { get; private set; } = null!;
    [Part("")] public Letters Letters { get; private set; } = null!;
    [Part("")] public Livelihood Livelihood { get; private set; } = null!;
    [Part("")] public Loadouts Loadouts { get; private set; } = null!;
    [Part("")] public Meridians Meridians { get; private set; } = null!;
    [Part("")] public PaidTasks PaidTasks { get; private set; } = null!;
    [Part("")] public PracticeSeats PracticeSeats { get; private set; } = null!;
    [Part("")] public Prowess Prowess { get; private set; } = null!;
    [Part("")] public Purchases Purchases { get; private set; } = null!;
    [Part("")] public Recharge Recharge { get; private set; } = null!;
    [Part("")] public Saving Saving { get; private set; } = null!;
    [Part("")] public Scenes Scenes { get; private set; } = null!;
    [Part("")] public Smithy Smithy { get; private set; } = null!;
    [Part("")] public Spending Spending { get; private set; } = null!;
    [Part("")] public Tips Tips { get; private set; } = null!;
    [Part("")] public TowerClimb TowerClimb { get; private set; } = null!;
}
