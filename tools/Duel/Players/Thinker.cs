using Mofeng.Duels.Files;
using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>
/// A player who looks ahead. For each card that he can pay he plays the rest of the duel many times in his mind, as if he kept to his plan
/// afterwards, and takes the card that wins most often. Of the opponent he knows only what he has <see cref="Acquaintance">seen</see>.
/// </summary>
/// <param name="begin">Begins a duel against this opponent, with these dice.</param>
/// <param name="plan">A new player of the plan.</param>
public sealed class Thinker(Func<IDice, Contestant, IDuelWatcher?, Duel> begin, Contestant foe, Func<Hand> plan) : IHand
{
    private const int Glance = 8, Ways = 28, Promising = 2, Pass = -1;

    /// <summary>
    /// When the cards are compared, the card of the plan counts as if it had won this many duels more: a smaller difference may be chance.
    /// </summary>
    private const int Trust = 2;

    private readonly List<int> _played = [];
    private readonly List<long> _rolled = [];
    private Acquaintance _met = new(foe);
    private ulong _thoughts;

    public int Turns { get; private set; }

    /// <summary>Turns in which he played something else than his plan says.</summary>
    public int Surprises { get; private set; }

    /// <summary>The turns that he took while the opponent was preparing a great blow.</summary>
    public int Warnings { get; private set; }

    /// <summary>How often he has answered a warning with each of his five cards.</summary>
    public int[] Answers { get; } = new int[5];

    /// <summary>Fights one duel with these dice.</summary>
    public bool Wins(IDice dice)
    {
        _met = new(foe);
        var duel = begin(new Memory(dice, _rolled), foe, _met);
        Simulator.Play(duel, this);
        return duel.IsWon;
    }

    void IHand.Begin()
    {
        _played.Clear();
        _rolled.Clear();
    }

    int IHand.Choose(Duel duel)
    {
        var habit = Said(duel);
        // First each card is tried a few times, and only the two best are then thought through.
        var cards = Enumerable.Range(0, duel.Cards.Count).Where(card => duel.Cards[card] is { } art && duel.Hero.CanPay(art)).Append(Pass)
            .OrderByDescending(card => card == habit)
            .Select(card => (Card: card, Won: Won(duel, card, 0, Glance))).OrderByDescending(card => card.Won).Take(Promising).ToList();
        var best = cards.Count == 1 ? cards[0].Card : cards.MaxBy(card => card.Won + Won(duel, card.Card, Glance, Ways) + (card.Card == habit ? Trust : 0)).Card;

        Turns++;
        Surprises += best == habit ? 0 : 1;
        if (duel.Threat is not null)
        {
            Warnings++;
            if (best != Pass)
                Answers[best]++;
        }

        _thoughts += Ways;
        _played.Add(best);
        return best;
    }

    private int Said(Duel duel)
    {
        IHand hand = plan();
        hand.Begin();
        foreach (var card in _played)
            ((Hand)hand).Remember(card);
        return hand.Choose(duel);
    }

    private int Won(Duel now, int card, int from, int to)
    {
        var won = 0;
        for (var way = from; way < to; way++)
        {
            // Each card is tried with the same dice.
            var duel = begin(new WrittenDice(_rolled, _thoughts + (ulong)way), _met.Imagined(now, way), null);
            Simulator.Play(duel, new Imagined([.. _played, card], plan()));
            won += duel.IsWon ? 1 : 0;
        }

        return won;
    }

    /// <summary>Repeats the cards that have been played, and then follows the plan.</summary>
    private sealed class Imagined(int[] played, Hand plan) : IHand
    {
        private int _turn;

        public void Begin() => ((IHand)plan).Begin();

        public int Choose(Duel duel)
        {
            if (_turn == played.Length)
                return ((IHand)plan).Choose(duel);
            plan.Remember(played[_turn]);
            return played[_turn++];
        }
    }

    /// <summary>Writes each roll down as a duel file would have it.</summary>
    private sealed class Memory(IDice dice, List<long> rolled) : IDice
    {
        public int Roll(int lowest, int count)
        {
            var roll = dice.Roll(lowest, count);
            rolled.Add(roll - lowest + 1);
            return roll;
        }
    }
}
