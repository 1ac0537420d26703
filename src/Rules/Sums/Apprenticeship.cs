using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

/// <summary>Which tasks lead into a school and out of it. A pupil can join no second school, and leaves his own only by its own last task.</summary>
public static class Apprenticeship
{
    /// <summary>The school that takes the hero in at the end of this task.</summary>
    public static int? JoinedBy(DataQuest task, GameTables tables) =>
        tables.data_itembag.TryGetValue(task.GetData(DataQuest.DataHeader.REWARD), out var reward) ? RewardBag.School(reward)?.Id : null;

    /// <summary>The school that lets its pupil go at the end of this task.</summary>
    public static int? LeftBy(int task, GameTables tables) =>
        tables.date_school.Values.FirstOrDefault(school => school.GetInt(DataSchool.DataHeader.chushi) == task)?.GetInt(DataSchool.DataHeader.SERIAL);

    /// <summary>Whether a hero of this school, 0 for none, may take the task.</summary>
    public static bool IsOpen(DataQuest task, int school, GameTables tables) =>
        (school == 0 || JoinedBy(task, tables) is null)
        && (LeftBy(task.GetInt(DataQuest.DataHeader.SERIAL), tables) is not { } left || left == school);
}
