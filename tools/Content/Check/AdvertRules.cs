/*
 * Compares what the server's advert table pays with the promise the client shows for each advert
 * place. Check walks the places, looks up the row by the place's number, reads the promised number
 * through Number and lays out the payments of a full day. Differences are reported as stops on the
 * advert row.
 */
using System.Text.RegularExpressions;
using Mofeng.Client.Game;
using Mofeng.Rules.Texts;
using Advert = Mofeng.Rules.Tables.DataAdvert.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>What a page promises for its adverts is what the server pays, which the page never sees before.</summary>
internal static partial class AdvertRules
{
    private const string InAll = "总计", Hours = "小时";
    private const int HourSeconds = 3600;

    public static void Check(GameContent content)
    {
        foreach (var (place, (aDay, promise, _)) in Adverts.Places)
        {
            if (!content.Server.Advert.TryGetValue($"{(int)place}", out var row) || ListCell.Ids(row.GetData(Advert.amounts)) is not { Length: > 0 } cells)
                continue; // reported already
            if (row.GetInt(Advert.limit) != aDay)
                content.Report.Stop(row, Advert.limit, $"is not so on the page: {nameof(Adverts)}.cs has {aDay} a day for '{promise}'");

            // When there are more adverts than amounts, the last amount comes again.
            var paid = Enumerable.Range(0, aDay).Select(advert => int.TryParse(cells[Math.Min(advert, cells.Length - 1)], out var amount) ? amount : 0).ToList();
            // Promised hours are compared as seconds: "2小时" has to match an amount of 7200.
            var told = Number(promise) * (promise.Contains(Hours, StringComparison.Ordinal) ? HourSeconds : 1);
            // A promise with 总计 is held against the day's sum, any other against every single
            // payment. Four adverts with the amounts 10 and 20 pay 10, 20, 20, 20, so the total
            // has to be 70.
            if (promise.Contains(InAll, StringComparison.Ordinal) ? paid.Sum() != told : paid.Exists(amount => amount != told))
                content.Report.Stop(row, Advert.amounts, $"is not so on the page: {nameof(Adverts)}.cs says '{promise}'");
        }
    }

    private static int Number(string promise) => Digits().Match(promise) is { Success: true } digits ? int.Parse(digits.Value) : Numerals.In(promise).First().Number;

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();
}
