namespace Mofeng.Duels.Heroes;

/// <summary>What a hero is to buy on one evening, and afterwards what he has bought.</summary>
/// <param name="IsTrial">His journey ends there if he cannot buy everything on the list.</param>
/// <param name="Share">The part of each purse that he may spend.</param>
public sealed record Shopping(Market Market, IReadOnlyList<Market.Offer> List, bool IsTrial = false, double Share = 1)
{
    public List<string> Bought { get; } = [];

    /// <summary>The sum of the shares that he has spent of each purse; null if he could not buy everything on the list.</summary>
    public double? Spent { get; set; }

    /// <summary>How much he has spent of each kind of money.</summary>
    public IReadOnlyList<double> Paid { get; set; } = [];
}
