using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>A simple player for a member of a school. His first card is the free blow, the next ones are the school's arts in their order.</summary>
/// <param name="cards">How many of the cards he uses.</param>
public sealed class Hand(Func<Hand, int> choose, int cards = 5) : IHand
{
    public const int Free = 0, First = 1, Second = 2, Third = 3, Inner = 4;

    /// <summary>The art that everybody knows. It costs nothing.</summary>
    public const int FreeBlow = 10201;

    private Duel _duel = null!;
    private int _previous = -1;

    /// <summary>A player who does not think: he plays the second and the third art in turn, and the free blow when he cannot pay.</summary>
    public static Hand Usual => new(static hand => hand.Last == Second ? hand.Try(Third) : hand.Try(Second));

    /// <summary>Plays two cards in turn, whatever the opponent does, and the free blow when he cannot pay.</summary>
    /// <param name="answer">A card to play when a sign warns him; null if he ignores signs.</param>
    /// <param name="keeps">The stamina that he does not spend on the two cards.</param>
    public static Hand InTurn(int one, int other, int? answer = null, int keeps = 0) =>
        new(hand => answer is { } card && hand.IsWarned && hand.Can(card) ? card : hand.TryKeeping(keeps, hand.Last == one ? other : one));

    /// <summary>Plays all cards from left to right, again and again, like the game's auto-fight. If he cannot pay the next one he waits.</summary>
    public static Hand Row(int cards) => new(hand => (hand._previous + 1) % cards is var next && hand.Can(next) ? next : -1);

    /// <summary>The school's art that was used last.</summary>
    public int Last { get; private set; }

    public int Stamina => Pool(1);

    /// <summary>
    /// A sign over the opponent's head asks for an answer in this turn: a great blow is about to come, or the opponent has taken a stance.
    /// </summary>
    public bool IsWarned => _duel.IsWarning;

    /// <summary>The share of his full health (0 to 1) that the hero still has.</summary>
    public float Health => _duel.Hero.Health / _duel.Hero.FullHealth;

    /// <summary>The share of his full health (0 to 1) that the opponent still has.</summary>
    public float FoesHealth => _duel.Foe.Health / _duel.Foe.FullHealth;

    public int Pool(int kind) => _duel.Hero.Pools[kind];

    /// <summary>Layers of a state on the hero.</summary>
    public int Mine(int slot) => Layers(_duel.Hero, slot);

    /// <summary>Layers of a state on the opponent.</summary>
    public int His(int slot) => Layers(_duel.Foe, slot);

    public bool Can(int card) => card < cards && _duel.Cards[card] is { } art && _duel.Hero.CanPay(art);

    /// <summary>The first of these cards that he can pay, or else the free blow.</summary>
    public int Try(params ReadOnlySpan<int> cards)
    {
        foreach (var card in cards)
            if (Can(card))
                return card;
        return Free;
    }

    /// <summary>This card, if he can pay for it and then still has so much stamina, or else the free blow.</summary>
    public int TryKeeping(int stamina, int card) =>
        _duel.Cards[card] is { CostPool: 1 } art && (art.TakesAll ? 0 : Stamina - art.CostAmount) < stamina ? Free : Try(card);

    void IHand.Begin() => (Last, _previous) = (Free, -1);

    int IHand.Choose(Duel duel)
    {
        _duel = duel;
        var card = choose(this);
        Remember(card);
        return card;
    }

    /// <summary>Notes that a card has been played, by this player or by another one.</summary>
    public void Remember(int card)
    {
        if (card is >= First and <= Inner)
            Last = card;
        if (card >= 0)
            _previous = card;
    }

    private static int Layers(Fighter side, int slot) => side.States.FirstOrDefault(state => state.Slot == slot)?.Layers ?? 0;
}
