using Mofeng.Duels.Heroes;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Duels.Reports;

/// <summary>
/// What each chapter offers for the first time: things and ways to grow that help in duels, and the titles that an ordinary player gets on
/// the way.
/// </summary>
public sealed class WishTable(GameTables tables, ServerTables server)
{
    /// <summary>A thing or a way to grow is listed if it wins at least this share of duels (0 to 1) more.</summary>
    public const double Felt = 0.02;

    /// <summary>In the first chapter there is nothing to buy yet.</summary>
    public const int First = 2;

    /// <summary>How many things are listed for a chapter at most, the best first.</summary>
    private const int Things = 3;

    private const int Times = 400;
    private const double Share = 1 / 3.0, DaysOfMonth = 30;
    private const string SecondRoom = "第二间静室";

    /// <param name="Chapter"><see cref="Ages.AfterStory"/> for what comes later.</param>
    /// <param name="Evenings">
    /// How many evenings the hero earns for it. 0 for a title during the story; for one after the story, how many days it takes.
    /// </param>
    /// <param name="Won">The share of duels (0 to 1) that the hero wins more often with it; null for a title.</param>
    /// <param name="IsThing">True for what the hero gets once: a piece, an art or a friend. False for a way to grow that goes on, and for a title.</param>
    public sealed record Wish(int Chapter, string What, double Evenings, double? Won = null, bool IsThing = false);

    /// <param name="What">The name of a way to grow; null for a thing, whose name is known when the hero gets it.</param>
    /// <param name="Before">What the hero has bought and done before. What he gains by it is subtracted.</param>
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

    /// <summary>
    /// What this way to grow offers on the evening before a chapter. Each offer is tried by itself, so the hero could not always pay for all of
    /// them together.
    /// </summary>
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
        // A thing is listed once. A way to grow is listed in the first chapter in which it helps enough.
        known.UnionWith(wishes.Where(wish => wish.IsThing || wish.Won >= Felt).Select(wish => wish.What));
        return [.. wishes.Where(wish => wish.Won >= Felt)];

        // Experience is left out: the story brings more of it than lessons cost.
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

    /// <summary>When an ordinary player without a school gets each new title.</summary>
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
