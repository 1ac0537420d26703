namespace Mofeng.Duels.Heroes;

/// <summary>What a hero shall do with his money on one evening, and what has come of it.</summary>
/// <param name="IsTrial">Whether his journey ends there if he cannot do all of it.</param>
/// <param name="Share">The part of each purse that he may spend.</param>
public sealed record Shopping(Market Market, IReadOnlyList<Market.Offer> List, bool IsTrial = false, double Share = 1)
{
    public List<string> Bought { get; } = [];

    /// <summary>What he has spent, each purse counting 1; nothing when he could not do all that is on the list.</summary>
    public double? Spent { get; set; }

    /// <summary>The same by the kind of money.</summary>
    public IReadOnlyList<double> Paid { get; set; } = [];
}
