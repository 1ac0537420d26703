using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;
using Msg.Instancezone;
using static Mofeng.Rules.Tables.DataTrial.DataHeader;

namespace Mofeng.Server.Play.Travel;

/// <summary>Trials open on some days of the week. Beating the hardest open difficulty opens the next.</summary>
internal static class Trials
{
    /// <summary>
    /// The game asks for this list only when the hero is outside of all trials. So if he entered a trial and has not fought there, he has
    /// left it, and gets the entry back.
    /// </summary>
    public static InstanceZoneRet List(Player player, InstanceZoneInfo request)
    {
        if (CallOff(player))
            player.Push(Heartbeat.CountsOfToday(player));
        return new()
        {
            RestCount = EntriesLeft(player),
            TrialInfo = { player.Tables.data_trial.Values.Select(row => Describe(player, row)) },
        };
    }

    public static EnterInstanceZoneRet Enter(Player player, EnterInstanceZone request)
    {
        var (row, trial) = Find(player, request.Id);
        var place = Array.IndexOf(ListCell.Ids(row.GetData(MAP)), $"{request.Difficulty}");
        if (place < 0 || place > trial.Cleared || !IsOpen(player, row))
            throw Refusal.Condition;
        if (EntriesLeft(player) < 1)
            throw Refusal.DayLimit;

        player.Today.Trials++;
        player.Play.TrialRun = new() { Trial = request.Id, Difficulty = request.Difficulty, UnfoughtDay = player.World.Clock.Day };
        player.Play.Fight = null; // only a fight that begins from now on can win this trial
        return EnterAgain(player, request);
    }

    public static EnterInstanceZoneRet EnterAgain(Player player, EnterInstanceZone request) =>
        new() { Id = request.Id, Difficulty = request.Difficulty, RestCount = EntriesLeft(player) };

    public static FinishInstanceZoneRet Finish(Player player, FinishInstanceZone report)
    {
        var (row, trial) = Find(player, report.Id);
        if (report.Difficulty == 0 || player.Play.TrialRun is not { } run || (run.Trial, run.Difficulty) != (report.Id, report.Difficulty))
            throw Refusal.Invalid;

        OpenFight.Of(player).IsWon = true;
        var difficulties = ListCell.Ids(row.GetData(MAP));
        if (trial.Cleared < difficulties.Length - 1 && difficulties[trial.Cleared] == $"{report.Difficulty}")
            trial.Cleared++;
        return new();
    }

    public static FinishInstanceZoneRet FinishAgain(Player player, FinishInstanceZone report) => new();

    /// <summary>The hero is outside. If he entered a trial and left it before the first fight, he gets the entry back.</summary>
    public static bool CallOff(Player player)
    {
        if (player.Play.TrialRun is not { UnfoughtDay: not 0 } run)
            return false;

        // The entry was counted on that day. After a change of the clock that need not be today, so the day is searched for.
        var record = player.Record;
        foreach (var day in (DayRecord?[])[record.Today, record.DayBefore, .. record.ComingDay])
            if (day?.Day == run.UnfoughtDay)
                day.Trials = Math.Max(0, day.Trials - 1);
        run.UnfoughtDay = 0;
        return true;
    }

    private static TrialInfo Describe(Player player, DataTrial row)
    {
        var difficulties = ListCell.Ids(row.GetData(MAP));
        var (_, trial) = Find(player, row.GetInt(SERIAL));
        return new()
        {
            Id = row.GetInt(SERIAL),
            Name = row.GetData(NAME),
            Weekday = { Days(row) },
            Map = row.GetData(MAP),
            Tip = row.GetData(TIPS),
            IsActive = IsOpen(player, row),
            Difficulty = int.Parse(difficulties[Math.Min(trial.Cleared, difficulties.Length - 1)]),
        };
    }

    private static (DataTrial Row, Trial Trial) Find(Player player, int id)
    {
        if (!player.Tables.data_trial.TryGetValue($"{id}", out var row))
            throw Refusal.Invalid;
        if (player.Play.Trial.FirstOrDefault(one => one.Id == id) is not { } trial)
            player.Play.Trial.Add(trial = new() { Id = id });
        return (row, trial);
    }

    private static bool IsOpen(Player player, DataTrial row) => Days(row).Contains(GameDate.Weekday(player.World.Clock.Date));

    private static IEnumerable<int> Days(DataTrial row) => ListCell.Ids(row.GetData(WEEKDAY)).Select(int.Parse);

    private static int EntriesLeft(Player player) =>
        Math.Max(0, player.Tables.data_parameter.GetInt(DataParameter.DataHeader.trial_free) - player.Today.Trials);
}
