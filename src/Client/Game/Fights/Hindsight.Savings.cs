using Mofeng.Rules.Fights;

namespace Mofeng.Client.Game;

/// <summary>Some opponents ask how much stamina the hero has saved. Against them a shield at the sign is not enough.</summary>
public sealed partial class Hindsight
{
    private const int Stamina = 1;

    /// <summary>While this lies on the opponent, his next blow is the heavier the more the hero has saved.</summary>
    private const string Returning = "198";

    /// <summary>While this lies on the opponent, he strikes back.</summary>
    private const string Waiting = "197";

    /// <summary>Who has this much could have struck with it before.</summary>
    private const int Hoard = 2;

    /// <summary>The hero's stamina before the art that is being played.</summary>
    private int _stamina;

    /// <summary>A blow of the opponent has taken what the hero had saved.</summary>
    private bool _isRobbed;

    /// <summary>The opponent is one who likes the hero to move first. It would be no good advice to be quicker than he.</summary>
    private bool _isAwaited;

    private bool FeedsOnStamina => _stance == Returning && _stamina >= Hoard;

    private void SeeRobbery(Fighter hero) => _isRobbed |= _stamina - hero.Pools[Stamina] >= Hoard;
}
