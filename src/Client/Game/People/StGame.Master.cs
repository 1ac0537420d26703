using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What the hero owes to his school: a visit a day, and in the end a farewell.</summary>
public sealed partial class StGame
{
    private const string LastWarning = "是否接取出师任务？出师以后将不能学习此门派武功！也不能再次加入此门派！";

    private const int None = -1;

    /// <summary>The letter that makes its bearer a pupil.</summary>
    private const string Introduction = "35010";

    /// <summary>Every school would take the hero, and he has none.</summary>
    public bool CanJoinSchool => bp_user.Menpai == 0 && GetBagSomeItemnum(Introduction) > 0;

    /// <summary>The master has not been visited today. A day that cannot be read counts as long past.</summary>
    public bool CanGreetMaster => LastGreeting is not { } last || last.Date < GetDateTime(Gametime).Date;

    /// <summary>Where the master is whom the hero can visit today; null when he has been there, or has none.</summary>
    public DataMapEvent? MasterToGreet => CanGreetMaster ? SchoolMaster : null;

    /// <summary>The task that ends the apprenticeship; null when the school has none.</summary>
    public BpTask? Farewell => OfSchool(DataSchool.DataHeader.chushi) is { } task ? GetTask(KeyOf(task)) : null;

    /// <summary>Where the master of his school is: of all its people he is the one who lets the pupils go.</summary>
    public DataMapEvent? SchoolMaster =>
        Tables.GetDataQuest(KeyOf(Farewell?.Id ?? 0)) is { } farewell ? Tables.data_mapEvemt.GetValueOrDefault(farewell.GetData(DataQuest.DataHeader.ENDNPC)) : null;

    /// <summary>Whether this task would cost the hero his school.</summary>
    public bool EndsApprenticeship(int task) => bp_user.Menpai > 0 && Apprenticeship.LeftBy(task, Tables) == bp_user.Menpai;

    /// <summary>Nobody leaves his school without having been told that he cannot come back, and what stays there.</summary>
    public void AskToLeaveSchool(Action leave, Action? stay = null) =>
        AskForGood(LastWarning + (bp_user.Gongxian > 0 ? $"\n没用完的{bp_user.Gongxian}贡献也带不走。" : ""), leave, stay);

    private DateTime? LastGreeting => GameDate.Read(bp_user.QingandayTime)
        ?? (DateTime.TryParse(bp_user.QingandayTime, CultureInfo.CurrentCulture, out var older) ? older : null);

    /// <summary>Pays the master a visit, which brings something once a day. Whatever becomes of the answer, the visit was made.</summary>
    public void GreetMaster()
    {
        if (!CanGreetMaster)
            return;
        Link.Together(() =>
        {
            if (OfSchool(DataSchool.DataHeader.qingan) is { } bag)
                SendItembagToService([bag], true, (int)AddItemType.qingan, bag);
            bp_user.QingandayTime = GameDate.Text(GetDateTime(Gametime));
        });
        OnPraticeIRefesh?.Invoke();
    }

    private int? OfSchool(DataSchool.DataHeader cell) =>
        Tables.GetDataSchool(KeyOf(bp_user.Menpai))?.GetInt(cell) is { } id and not (None or 0) ? id : null;
}
