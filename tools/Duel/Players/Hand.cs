using Mofeng.Rules.Fights;

namespace Mofeng.Duels.Players;

/// <summary>Plays a member's cards: the blow that everybody knows, and then the school's arts in their order.</summary>
/// <param name="cards">He leaves alone what lies behind these.</param>
public sealed class Hand(Func<Hand, int> choose, int cards = 5) : IHand
{
    public const int Free = 0, First = 1, Second = 2, Third = 3, Inner = 4;

    /// <summary>The art that everybody knows. It costs nothing.</summary>
    public const int FreeBlow = 10201;

    private Duel _duel = null!;
    private int _previous = -1;

    /// <summary>What everybody taps who does not think: the second art, the third, and again; the free blow while he waits.</summary>
    public static Hand Usual => new(static hand => hand.Last == Second ? hand.Try(Third) : hand.Try(Second));

    /// <summary>Two cards in turn, whatever happens; the free blow while he waits.</summary>
    /// <param name="answer">A card for the turns in which he is warned, if he heeds that.</param>
    public static Hand InTurn(int one, int other, int? answer = null) =>
        new(hand => answer is { } card && hand.IsWarned && hand.Can(card) ? card : hand.Try(hand.Last == one ? other : one));

    /// <summary>All cards from left to right, and again, as the button plays them: what cannot be paid is waited for.</summary>
    public static Hand Row(int cards) => new(hand => (hand._previous + 1) % cards is var next && hand.Can(next) ? next : -1);

    /// <summary>The school's art that was used last.</summary>
    public int Last { get; private set; }

    public int Stamina => Pool(1);

    /// <summary>A sign over his opponent's head asks for an answer in this turn: a great blow comes, or a stance is in its way.</summary>
    public bool IsWarned => _duel.IsWarning;

    /// <summary>Of 1.</summary>
    public float Health => _duel.Hero.Health / _duel.Hero.FullHealth;

    /// <summary>Of 1.</summary>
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

    void IHand.Begin() => (Last, _previous) = (Free, -1);

    int IHand.Choose(Duel duel)
    {
        _duel = duel;
        var card = choose(this);
        Remember(card);
        return card;
    }

    /// <summary>This card has been played, whoever chose it.</summary>
    public void Remember(int card)
    {
        if (card is >= First and <= Inner)
            Last = card;
        if (card >= 0)
            _previous = card;
    }

    private static int Layers(Fighter side, int slot) => side.States.FirstOrDefault(state => state.Slot == slot)?.Layers ?? 0;
}
