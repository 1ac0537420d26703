using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>The hero and the master of his school: a greeting each day, and at the end the farewell.</summary>
public sealed partial class StGame
{
    private const string LastWarning = "是否接取出师任务？出师以后将不能学习此门派武功！也不能再次加入此门派！";

    private const int None = -1;

    /// <summary>The letter with which the hero can enter a school.</summary>
    private const string Introduction = "35010";

    /// <summary>The hero has no school, and a letter with which any of them accepts him.</summary>
    public bool CanJoinSchool => bp_user.Menpai == 0 && Bag.Count(Introduction) > 0;

    /// <summary>Some rewards make the hero a member of a school, if he is in none.</summary>
    public bool GiveRewardsinSchool(DataItemBag itembag)
    {
        if (bp_user.Menpai != 0 || RewardBag.School(itembag) is not { } school)
            return true;
        if (!bp_user.Chushimenpai.Contains(school.Id))
            Tips.Show($"恭喜加入{Getmenpai(school.Id)}!");
        bp_user.Menpai = school.Id;
        return true;
    }

    public string Getmenpai(int menpai) => Tables.GetDataSchool(KeyOf(menpai))?.GetData(DataSchool.DataHeader.NAME) ?? "江湖";

    /// <summary>The hero has not greeted his master today. A date that cannot be read counts as long ago.</summary>
    public bool CanGreetMaster => LastGreeting is not { } last || last.Date < GetDateTime(Gametime).Date;

    /// <summary>The place of the master whom the hero can greet today; null when he has done so, or has no master.</summary>
    public DataMapEvent? MasterToGreet => CanGreetMaster ? SchoolMaster : null;

    /// <summary>The task with which the hero leaves his school; null when the school has none.</summary>
    public BpTask? Farewell => OfSchool(DataSchool.DataHeader.chushi) is { } task ? GetTask(KeyOf(task)) : null;

    /// <summary>The place of the school's master: the person to whom the task of farewell is handed in.</summary>
    public DataMapEvent? SchoolMaster =>
        Tables.GetDataQuest(KeyOf(Farewell?.Id ?? 0)) is { } farewell ? Tables.data_mapEvemt.GetValueOrDefault(farewell.GetData(DataQuest.DataHeader.ENDNPC)) : null;

    /// <summary>Whether the hero would have to leave his school for this task.</summary>
    public bool EndsApprenticeship(int task) => bp_user.Menpai > 0 && Apprenticeship.LeftBy(task, Tables) == bp_user.Menpai;

    /// <summary>
    /// Before the hero leaves his school, the player reads that he cannot come back, what is lost, and what is not: each teacher takes the
    /// contribution that was earned in any school.
    /// </summary>
    public void AskToLeaveSchool(Action leave, Action? stay = null) =>
        AskForGood(LastWarning + "\n门规是这么写的。往后带着别派的贡献来，师父照样教。" + (bp_user.Gongxian > 0 ? $"\n没用完的{bp_user.Gongxian}贡献带不走。" : ""), leave, stay);

    private DateTime? LastGreeting => GameDate.Read(bp_user.QingandayTime)
        ?? (DateTime.TryParse(bp_user.QingandayTime, CultureInfo.CurrentCulture, out var older) ? older : null);

    /// <summary>
    /// The hero greets his master, who gives him something once a day. The greeting counts for today even if the answer gets lost.
    /// </summary>
    public void GreetMaster()
    {
        if (!CanGreetMaster)
            return;
        Link.Together(() =>
        {
            if (OfSchool(DataSchool.DataHeader.qingan) is { } bag)
                Income.AskFor([bag], AddItemType.qingan, bag);
            bp_user.QingandayTime = GameDate.Text(GetDateTime(Gametime));
        });
        OnPraticeIRefesh?.Invoke();
    }

    private int? OfSchool(DataSchool.DataHeader cell) =>
        Tables.GetDataSchool(KeyOf(bp_user.Menpai))?.GetInt(cell) is { } id and not (None or 0) ? id : null;
}
