using System.Text.RegularExpressions;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// How many a task wants is told in the words of the goal, and often in its name, in the log and by whoever offers it. All have to mean the
/// same number.
/// </summary>
internal static partial class CountRules
{
    private const int Beat = 1, Hold = 2, Gather = 4, Fight = 7;

    /// <summary>Nobody has to beat so many. Whoever tells a higher number speaks of something else.</summary>
    private const int Crowd = 10;

    public static void Check(GameContent content)
    {
        foreach (var quest in content.Tables.data_task.Values)
            foreach (var goal in ListCell.Ids(quest.GetData(Quest.TARGET), ':').Select(content.Tables.data_target.GetValueOrDefault).OfType<DataTARGET>())
                if (goal.GetInt(Goal.TYPE) is Beat or Hold or Gather or Fight)
                    CheckGoal(quest, goal, content);
    }

    private static void CheckGoal(DataQuest quest, DataTARGET goal, GameContent content)
    {
        var (tables, report) = (content.Tables, content.Report);
        var (kind, count, words, what) = (goal.GetInt(Goal.TYPE), goal.GetInt(Goal.COUNT), goal.GetData(Goal.DESC), goal.GetData(Goal.TARGETID));
        var stand = tables.data_mapEvemt.GetValueOrDefault(what);
        var name = kind == Hold ? tables.data_item.GetValueOrDefault(what)?.GetData(DataItem.DataHeader.NAME)
            : tables.data_npc.GetValueOrDefault(stand?.GetData(DataMapEvent.DataHeader.NPCID) ?? "")?.GetData(DataNPC.DataHeader.NAME);
        var counted = Counted(name is { Length: > 1 } ? words.Replace(name, "") : words); // one of them is called 一把清
        if (Denies(counted))
            report.Stop(goal, Goal.DESC, $"is not so: it takes {count}.");

        var lines = ListCell.Ids(quest.GetData(Quest.START)).Select(tables.data_talk_0.GetValueOrDefault).OfType<DataTalk>().ToList();
        var offer = string.Join('。', lines.Select(static line => line.GetData(DataTalk.DataHeader.TEXT_MAN)));
        if (kind == Hold)
            Compare(counted.Count > 0 ? InItsMeasure : ByItself);
        else if (kind == Beat && stand?.IsRandom() == true // whoever has a place of his own is beaten once, however many others are spoken of
            && Denies(Heads($"{quest.GetData(Quest.NAME)}。{quest.GetData(Quest.INDEX)}。{offer}")))
            Compare(text => Heads(text).FindAll(static one => one.Number is > 1 and < Crowd && (one.IsAlone || one.IsOfPeople)));

        bool Denies(List<Count> told) => told.Count > 0 && told.TrueForAll(one => one.Number != count);

        // With "四坛米酒" in the goal, whatever else is told in 坛 means the same.
        List<Count> InItsMeasure(string text) => Counted(text).FindAll(one => one.Measure == counted[0].Measure);

        List<Count> ByItself(string text)
        {
            var told = Counted(text).FindAll(one => one.IsAlone || (name is { Length: > 1 } && text.AsSpan(one.End).StartsWith(name)));
            return told.Exists(static one => one.Number > 1) ? told : [];
        }

        void Compare(Func<string, List<Count>> read)
        {
            foreach (var column in new[] { Quest.NAME, Quest.INDEX, Quest.DESC }.DistinctBy(column => quest.GetData(column)))
                if (Denies(read(quest.GetData(column))))
                    report.Stop(quest, column, $"is not so: '{words}' takes {count}.");
            if (Denies(read(offer)))
                report.Stop(lines.Find(line => read(line.GetData(DataTalk.DataHeader.TEXT_MAN)).Count > 0) ?? lines[0], DataTalk.DataHeader.TEXT_MAN, $"is not so: '{words}' takes {count}.");
        }
    }

    private static List<Count> Heads(string text) => Counted(text).FindAll(static one => one.Measure is "个" or "人");

    private static List<Count> Counted(string text) =>
        [.. Measured().Matches(text).Select(static told =>
            new Count(Numerals.In(told.Groups[1].Value).First().Number, told.Groups[2].Value, told.Groups["alone"].Success, told.Groups["people"].Success, told.Index + told.Length))];

    /// <summary>"三块条石", "三块，" (alone), "四个人", "两个收账的。" (people); not "第三块".</summary>
    [GeneratedRegex("(?<![第零一二两三四五六七八九十百千万])([零一二两三四五六七八九十百千万]+)([个人只把块坛袋份条根捆串支包本张盏株颗枚朵瓶壶碗件场])((?=(?<alone>[，。！？、]|$)|(?<people>人|都|[^，。！？、]{1,4}的[，。！？])))?")]
    private static partial Regex Measured();

    private readonly record struct Count(int Number, string Measure, bool IsAlone, bool IsOfPeople, int End);
}
