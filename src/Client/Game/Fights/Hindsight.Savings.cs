using Mofeng.Rules.Fights;

namespace Mofeng.Client.Game;

/// <summary>Some opponents live on the stamina that the hero has saved. Against them a shield at the sign is not enough.</summary>
public sealed partial class Hindsight
{
    private const int Stamina = 1;

    /// <summary>While this lies on the opponent, his next blow strikes twice if the hero has saved more than he.</summary>
    private const string Returning = "198";

    /// <summary>Who loses this much at once could have struck with it when he saw the sign.</summary>
    private const int Hoard = 2;

    /// <summary>The hero's stamina before the art that is being played.</summary>
    private int _stamina;

    /// <summary>A blow of the opponent has taken what the hero had saved.</summary>
    private bool _isRobbed;

    private void SeeRobbery(Fighter hero) => _isRobbed |= _stamina - hero.Pools[Stamina] >= Hoard;

    private bool StrikesTwice(Fighter foe) => _stance == Returning && _stamina > foe.Pools[Stamina];
}
