using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// What has a state of its own has a room: a component beside this one, on the same element, which fills and empties itself and books
/// the replies that change it. Its name also stands in the template of this class.
/// </summary>
public sealed partial class StGame
{
    [Part("")] public Adverts Adverts { get; private set; } = null!;
    [Part("")] public Breakthroughs Breakthroughs { get; private set; } = null!;
    [Part("")] public Friends Friends { get; private set; } = null!;
    [Part("")] public Gains Gains { get; private set; } = null!;
    [Part("")] public Loadouts Loadouts { get; private set; } = null!;
    [Part("")] public Meridians Meridians { get; private set; } = null!;
    [Part("")] public PracticeSeats PracticeSeats { get; private set; } = null!;
}
