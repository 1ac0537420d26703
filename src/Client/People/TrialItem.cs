/*
 * Shows a trial's name, its days and whether it is open. The open mark is the server's IsActive
 * and is not worked out from the days.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Msg.Instancezone;

namespace Mofeng.Client.People;

/// <summary>A trial in the list, and on which days it is open.</summary>
public sealed class TrialItem : ChoiceRow
{
    /// <summary>
    /// Sunday stands at both ends, so day 0 and day 7 both read 日.
    /// </summary>
    private const string Days = "日一二三四五六日";

    [Part("Name")] private readonly Text _name = null!;
    [Part("Days")] private readonly Text _days = null!;
    [Part("Open")] private readonly Element _isOpen = null!;

    /// <summary>
    /// Days 1, 3 and 7 give 每周一、周三、周日开启. Shilian shows the same text when a closed trial is tried.
    /// </summary>
    public static string Opening(TrialInfo trial) =>
        $"每{string.Join('、', trial.Weekday.Select(static day => $"周{Days.ElementAtOrDefault(day)}"))}开启";

    public void Show(TrialInfo trial)
    {
        _name.Value = Tables.GetDataTrial($"{trial.Id}")?.GetData(DataTrial.DataHeader.NAME) ?? "";
        _days.Value = Opening(trial);
        _isOpen.Active = trial.IsActive;
    }
}
