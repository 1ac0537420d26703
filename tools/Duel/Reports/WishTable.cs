using Mofeng.Duels.Heroes;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Duels.Reports;

/// <summary>What there is to want: whatever a chapter is the first to offer, and the titles on the way.</summary>
public sealed class WishTable(GameTables tables, ServerTables server)
{
    /// <summary>So many duels more, of 1, are felt.</summary>
    public const double Felt = 0.02;

    /// <summary>The chapter in which there is first somewhere to go.</summary>
    public const int First = 2;

    /// <summary>So many things are named, the best first.</summary>
    private const int Things = 3;

    private const int Times = 400;
    private const double Share = 1 / 3.0, DaysOfMonth = 30;
    private const string SecondRoom = "第二间静室";

    /// <param name="Chapter"><see cref="Ages.AfterStory"/> for what comes later.</param>
    /// <param name="Evenings">So long one earns for it. A title comes by itself, and after the story in so many days.</param>
    /// <param name="Won">So many duels more, of 1; nothing for a title.</param>
    /// <param name="IsThing">To be had once. Else it is a way to grow, and goes on.</param>
    public sealed record Wish(int Chapter, string What, double Evenings, double? Won = null, bool IsThing = false);

    /// <param name="What">A way to grow. A thing tells its name when he gets it.</param>
    /// <param name="Before">What he has done already.</param>
    private sealed record Offered(Market.Way Way, string? What, IReadOnlyList<Market.Offer> List, IReadOnlyList<Market.Offer> Before, double Share = 1);

    public static void Write(GameTables tables, ServerTables server, TextWriter output)
    {
        output.WriteLine("| chapter | new | evenings | wins |");
        output.WriteLine("|--:|---|--:|--:|");
        foreach (var wish in new WishTable(tables, server).Read())
            output.WriteLine(FormattableString.Invariant(
                $"| {(wish.Chapter == Ages.AfterStory ? "after" : $"{wish.Chapter}")} | {wish.What} | {(wish.Evenings > 0 ? $"{wish.Evenings:0.0}" : "")} | {(wish.Won is { } won ? $"{won * 100:+0;-0;0}" : "title")} |"));
    }

    public IEnumerable<Wish> Read()
    {
        var known = new HashSet<string>();
        var titles = Titles().ToLookup(title => title.Chapter);
        for (var chapter = First; chapter < Ages.AfterStory; chapter++)
        {
            var felt = New(chapter, known).OrderByDescending(wish => wish.Won).ToLookup(wish => wish.IsThing);
            foreach (var wish in felt[false].Concat(felt[true].Take(Things)).Concat(titles[chapter]))
                yield return wish;
        }

        foreach (var title in titles[Ages.AfterStory])
            yield return title;
    }

    /// <summary>What he gets when he grows this way on an evening in a chapter.</summary>
    public IReadOnlyList<string> Done(Market.Way way, int chapter)
    {
        var market = new Market(tables, server, chapter);
        return [.. Offers(market).Where(offer => offer.Way == way).SelectMany(offer => Done(offer, market))];
    }

    private List<string> Done(Offered offer, Market market)
    {
        return Bought(offer.List)[Bought([]).Count..];

        List<string> Bought(IReadOnlyList<Market.Offer> list)
        {
            var shopping = Shop(offer, list, market);
            _ = StoryTable.Lines(tables, null, new(0, Shopping: shopping)).TakeWhile(line => line.Chapter <= market.Chapter).Count();
            return shopping.Bought;
        }
    }

    private static Shopping Shop(Offered offer, IReadOnlyList<Market.Offer> list, Market market) => new(market, [.. offer.Before, .. list], Share: offer.Share);

    private List<Wish> New(int chapter, HashSet<string> known)
    {
        var market = new Market(tables, server, chapter);
        var offered = Offers(market).Select(offer => (Offer: offer, What: Done(offer, market).FirstOrDefault() is { } what ? offer.What ?? what : null))
            .Where(one => one.What is not null && !known.Contains(one.What)).DistinctBy(one => one.What).ToList();

        var duels = new EvenDuels(tables, chapter, Times);
        List<Wish> wishes = [.. offered.AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(one =>
        {
            var (with, without) = (Shop(one.Offer, one.Offer.List, market), Shop(one.Offer, [], market));
            var won = duels.Gain(with) - (one.Offer.Before.Count > 0 ? duels.Gain(without) : 0);
            return new Wish(chapter, one.What!, Evenings(with), won, one.Offer.What is null);
        })];
        // A thing is new once. A way to grow may be open before it is felt.
        known.UnionWith(wishes.Where(wish => wish.IsThing || wish.Won >= Felt).Select(wish => wish.What));
        return [.. wishes.Where(wish => wish.Won >= Felt)];

        // The story brings more experience than lessons take.
        double Evenings(Shopping shopping) =>
            market.Purse.Zip(shopping.Paid).Where((purse, kind) => kind != (int)Money.Lilian && purse.First > 0).Max(purse => purse.Second / purse.First);
    }

    private static IEnumerable<Offered> Offers(Market market)
    {
        foreach (var (way, offers) in market.Offers)
            switch (way)
            {
                case Market.Way.Piece or Market.Way.Friend:
                    foreach (var offer in offers)
                        yield return new(way, null, [offer], []);
                    break;
                case Market.Way.Lesson:
                    foreach (var lesson in offers)
                        yield return new(way, null, [hero => hero.StudyAndPractise(lesson)], []);
                    break;
                case Market.Way.Breakthrough:
                    yield return new(way, EveningTable.Names[way], [hero => hero.BreakThroughBest()], [hero => hero.MasterBest()]);
                    break;
                default:
                    yield return new(way, EveningTable.Names[way], [.. offers], [], Share);
                    break;
            }

        yield return new(Market.Way.Practice, SecondRoom, [hero => hero.PractiseLeastKnown()], [hero => hero.PractiseLeastKnown()]);
    }

    /// <summary>When the ordinary player is called by a new title.</summary>
    private IEnumerable<Wish> Titles()
    {
        var (chapter, score) = (1, 0);
        foreach (var (task, hero) in Wanderer.Travel(tables))
        {
            foreach (var title in Passed(hero.Attributes))
                yield return new(chapter, title, 0);
            if (ListCell.Single(task.GetData(DataQuest.DataHeader.chapter)) is { Count: > 1 } card)
                chapter = card.Int(0);
        }

        var ages = new Ages(tables);
        for (var day = 1; Ages.End + day / DaysOfMonth <= Ages.QuarterLater; day++)
            foreach (var title in Passed(ages.At(Ages.End + day / DaysOfMonth)[0].Hero.Attributes))
                yield return new(Ages.AfterStory, title, day);

        List<string> Passed(IReadOnlyList<float> attributes)
        {
            var (before, now) = (score, attributes.Select((value, attribute) => Scores.Of(attribute, value, tables)).Sum());
            score = Math.Max(before, now);
            return [.. tables.data_fame.Values.Where(row => row.GetInt(DataFame.DataHeader.EXP) is > 0 and var asked && asked > before && asked <= now)
                .Select(row => row.GetData(DataFame.DataHeader.NAME))];
        }
    }
}
