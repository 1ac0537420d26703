/*
 * Run calls AnswerBegin before a row acts, then AnswerEnd for the side that played it and
 * AnswerBlow for the other. Each gives Answer a test of the rule's numbers, and Answer plays the
 * row of each state that passes. These rows go through Run again, so one answer can set off
 * another until the limits on depth and rows stop the chain.
 */
namespace Mofeng.Rules.Fights;

// Some states answer an event, such as a dodged blow, by playing another row of Skilleffect.csv. They do so each time the event happens.
public sealed partial class Duel
{
    private const int AnyInnerArt = 6;

    private void AnswerBegin(Fighter side, Effect row) =>
        Answer(side, row, static (duel, _, rule) => rule is { Direction: 2, Value: 2 } && duel.IsOfElement(rule.Value2));

    /// <summary>
    /// Run marks the opponent's earlier blow as past before the row acts, so an old critical hit
    /// sets off nothing here.
    /// </summary>
    private void AnswerEnd(Fighter side, Effect row) =>
        Answer(side, row, static (duel, side, rule) => rule is { Direction: 1, Value: 1 }
            ? side.Opponent.LastBlow is { IsCritical: true, IsPast: false }
            : rule is { Direction: 1, Value: 2 } && duel.IsOfElement(rule.Value2));

    private void AnswerBlow(Fighter struck, Effect row) =>
        Answer(struck, row, static (_, struck, rule) => rule is { Direction: 2, Value: 1 }
            ? struck.LastBlow is { IsDodged: true, IsPast: false }
            : rule is { Direction: 2, Value: 2 } && struck.LastBlow is { IsParried: true, IsPast: false });

    private void Answer(Fighter bearer, Effect row, Func<Duel, Fighter, StateRule, bool> happens)
    {
        foreach (var state in bearer.AllStates)
            if (state.Layers != 0 && state.Rule is { Kind: StateKind.Answer } rule && Answers(rule, row) && happens(this, bearer, rule))
                Run(bearer, rule.Answer);
    }

    /// <summary>
    /// With 6, an art of type 2 fits whatever its element; 3 fits only element 3. Before the first
    /// art nothing fits.
    /// </summary>
    private bool IsOfElement(int element) =>
        element == AnyInnerArt ? _art?.Type == 2 : element < AnyInnerArt && _art?.Element == element;
}
