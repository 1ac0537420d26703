using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Gift = Mofeng.Rules.Tables.DataGift.DataHeader;
using Parameter = Mofeng.Rules.Tables.DataParameter.DataHeader;
using Trial = Mofeng.Rules.Tables.DataTrial.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>The numbers in the help of the pages, in the advice of the guide, and in what is told while the game loads, are those of the tables.</summary>
internal static class NumberRules
{
    public static void Check(GameContent content)
    {
        const string Cake = "34001", SecondRoom = "2";
        const int Minute = 60;
        var (tables, parameter) = (content.Tables, content.Tables.data_parameter);
        // For each number: the words before and after it in a text, and its real value.
        (string Before, string After, int Real)[] numbers =
        [
            ("每过", "分钟", parameter.GetInt(Parameter.huifu_cd) / Minute),
            ("攒满", "就", parameter.GetInt(Parameter.huoli_max)),
            ("可以闯", "回试炼", parameter.GetInt(Parameter.trial_free)),
            ("比武", "场", parameter.GetInt(Parameter.biwu_cnt)),
            ("擂台上一天", "场", parameter.GetInt(Parameter.biwu_cnt)),
            ("塔有", "层", tables.data_tower.Count),
            ("练功快上", "成", (Practice.FoodPercent(int.Parse(Cake), tables) ?? 0) / 10),
            ("静室要", "文", tables.date_liangongunlock.TryGetValue(SecondRoom, out var room) ? PriceBag.Of(room.GetData(DataLiangongUnlock.DataHeader.cost), tables).Coin : 0),
            ("一件抵得过", "件", tables.data_gift.Values.Select(LeastOfFavourite).DefaultIfEmpty().Min()),
        ];
        (string Before, string Days)[] trials = [.. tables.data_trial.Values.Select(static trial => ($"{trial.GetData(Trial.NAME)}逢", DaysOf(trial)))];
        foreach (var help in tables.data_helpWorld.Values)
            Compare(help, HelpWord.DataHeader.world);
        foreach (var tip in tables.data_Text.Values)
            Compare(tip, DataText.DataHeader.chs);
        foreach (var advice in tables.data_NeedStrong.Values)
        {
            Compare(advice, NeedStrong.DataHeader.text);
            Compare(advice, NeedStrong.DataHeader.next);
        }

        void Compare<TColumn>(Row<TColumn> row, TColumn column) where TColumn : struct, Enum
        {
            var text = row.GetData(column);
            foreach (var (before, after, real) in numbers)
                if (text.IndexOf(before, StringComparison.Ordinal) is var at and >= 0
                    && Numerals.Before(after, text).FirstOrDefault(told => told.At == at + before.Length) is { At: > 0 } said && said.Number != real)
                    content.Report.Stop(row, column, $"is not so: {before}…{after} is {real}.");
            foreach (var (before, days) in trials)
                if (text.IndexOf(before, StringComparison.Ordinal) is var at and >= 0 && !text.AsSpan(at + before.Length).StartsWith($"{days}开"))
                    content.Report.Stop(row, column, $"is not so: {before}…开 is {days}.");
        }
    }

    /// <summary>The days of the week on which a trial is open, as its help names them: 一、三、五.</summary>
    private static string DaysOf(DataTrial trial) =>
        string.Join('、', ListCell.Entries(trial.GetData(Trial.WEEKDAY)).Select(static day => "一二三四五六日".ElementAtOrDefault(day.Int(0) - 1)));

    /// <summary>How many other gifts the person's favourite one is worth, at least.</summary>
    private static int LeastOfFavourite(DataGift gift)
    {
        var joys = Enumerable.Range(0, 5).Select(place => ListCell.Single(gift.GetData(Gift.REWARD1 + (2 * place)), ';').Int(0)).ToList();
        return joys[0] / Math.Max(1, joys[1..].Max());
    }
}
