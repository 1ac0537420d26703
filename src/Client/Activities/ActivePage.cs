using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>A page of the activity hub that shows the steps of one activity below its picture.</summary>
public abstract class ActivePage : GamePart, IMessageObserver
{
    [Part("banner/picture")] private readonly Image _picture = null!;

    protected ActivityRecord active = new();

    /// <summary>The list of steps, for pages where it can be scrolled.</summary>
    protected virtual Rows? Steps => null;

    public void InitShow(ActivityRecord activity)
    {
        if (activity.ActivityId != active.ActivityId)
            Steps?.ToTop();
        active = activity;
        Element.Active = true;
        Game.GetActiveImage(activity.TitleIcon, picture => _picture.Picture = picture);
        Fill();
        if (activity.ActivityDetail.Index().FirstOrDefault(static step => step.Item.DetailStatus == DetailStatus.Completed) is { Item: not null } waiting)
            Steps?.ScrollTo(waiting.Index);
    }

    /// <summary>
    /// The answer to a claim changes the activity in view, and the pressed button has been switched on again. So all is drawn anew.
    /// </summary>
    public bool Read(GS2C message)
    {
        if (message.Field is not (GS2C.DailyPunchRetFieldNumber or GS2C.BuQianRetFieldNumber or GS2C.DailyTotalRewardRetFieldNumber or GS2C.ActivityRewardRetFieldNumber))
            return false;
        if (Element.ActiveInTree)
            Fill();
        return true;
    }

    protected abstract void Fill();

    /// <summary>Asks the server for the reward of a step.</summary>
    protected void Claim(ActivityDetail step, C2GS request, Button by) => Link.Ask(this, request, about: new Claim(active, step), by: by);

    /// <summary>Asks for the reward of a step in the way that most activities share.</summary>
    protected void Claim(ActivityDetail step, Button by) => Claim(step, new C2GS
    {
        ActivityReward = new() { ActivityId = active.ActivityId, Id = step.Id, Type = active.ActivityType, NeedItemId = step.NeedItemId },
    }, by);

    /// <summary>
    /// Writes on the button whether the reward waits, was taken, or has yet to be earned. In the last two cases a press tells more.
    /// </summary>
    protected void ShowState(Button button, ActivityDetail step, Action claim)
    {
        button.Refused = () => Tell(step);
        button.Interactable = step.DetailStatus == DetailStatus.Completed;
        button.SetClick(claim);
        button.Element.Find<Text>("Text").Value = step.DetailStatus switch
        {
            DetailStatus.Completed => "领取",
            DetailStatus.HasGetted => "已领取",
            _ => "未完成",
        };
    }

    /// <summary>Tells the player what is left to do for a step.</summary>
    protected void Tell(ActivityDetail step) => Game.Tips.Show((step.DetailStatus, active.ActivityType) switch
    {
        (DetailStatus.HasGetted, _) => "这份已经领过了。",
        (DetailStatus.Completed, _) => "可以领了，点右边的“领取”。",
        (_, ActivityConditionType.MapActive) => $"{step.Content}，就能来领。",
        (_, ActivityConditionType.FightEnemy) => $"再赢{step.NeedItemCount - step.HasCount}场，就能来领。",
        _ => $"来玩满{step.NeedItemCount}天就能领，还差{step.NeedItemCount - step.HasCount}天。",
    });
}
