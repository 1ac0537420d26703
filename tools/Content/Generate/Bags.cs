/*
 * Turns the short text of a reward or price into table rows in two passes. Add only stores the
 * text in a new itembag row and hands back the id, which the caller puts into its own row. Write
 * then parses the text of each itembag row, so it must run after the last Add: a bag added later
 * would keep its raw text.
 */
namespace Mofeng.Content.Generate;

/// <summary>
/// Rewards and prices are written as people say them: <c>coin 50; 34001 2; 31011 1 30%</c> is fifty coins, two of one thing
/// and, three times in ten, one of another. They become itembag and DropGroup rows with the same number.
/// </summary>
public static class Bags
{
    private static readonly Dictionary<string, string> Purses = new()
    {
        ["coin"] = "COIN",
        ["gold"] = "GOLD",
        ["exp"] = "LILIAN",
        ["fame"] = "SHENGWANG",
        ["merit"] = "GONGXIAN",
        ["courage"] = "yongqi",
    };

    public static string Add(Book book, string id, string gives, string comment)
    {
        book.Add("itembag", "SERIAL", id, "gives", gives, "COMMENT", comment);
        return id;
    }

    public static void Write(Book book)
    {
        // Fill adds rows to DropGroup only, so the itembag list does not grow while it is walked.
        foreach (var bag in book.Each("itembag"))
            Fill(book, bag);
    }

    private static void Fill(Book book, Row bag)
    {
        var sure = new List<string>();
        var maybe = new List<string>();
        foreach (var part in bag.Take("gives").Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length is < 2 or > 3)
                throw bag.Fault($"'{part}' is neither a purse with an amount nor a thing with a count");
            if (Purses.TryGetValue(words[0], out var purse))
                bag[purse] = words[1];
            else if (words.Length == 2)
                sure.Add($"{words[0]}|{words[1]}|1");
            else
                maybe.Add(Chance(book, bag, words, maybe.Count + 1));
        }
        if (maybe.Count > 0)
            bag["DROPRND"] = string.Join(';', maybe);
        // Chances are stored by now. A bag without sure things gets no DROPITEM and no group under
        // its own number.
        if (sure.Count == 0)
            return;
        bag["DROPITEM"] = bag["SERIAL"];
        book.Add("DropGroup", "SERIAL", bag["SERIAL"], "ITEM", string.Join(';', sure));
    }

    private static string Chance(Book book, Row bag, string[] words, int place)
    {
        // The second chance of bag 234 gets group 2342.
        var group = $"{bag["SERIAL"]}{place}";
        // "31011/31012 1 30%" draws one of several things.
        book.Add("DropGroup", "SERIAL", group, "ITEM", string.Join(';', words[0].Split('/').Select(thing => $"{thing}|{words[1]}|1")));
        if (!int.TryParse(words[2].TrimEnd('%'), System.Globalization.CultureInfo.InvariantCulture, out var percent) || percent is < 1 or > 100)
            throw bag.Fault($"'{words[2]}' is no chance between 1% and 100%");
        // Two digits keep 5% at 0.05 instead of 0.5. Certainty is written as 100, which Worth
        // counts as 1.
        return percent == 100 ? $"{group}|100" : $"{group}|0.{percent:00}";
    }
}
