using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>Goals one below the other: for days of play in the first week, or for fights that the hero has won.</summary>
public sealed class ActiveQiRiPanel : ActivePage
{
    [Part("strip/info")] private readonly Text labInfo = null!;
    [Part("steps")] private readonly Rows _steps = null!;

    /// <summary>The colour of a goal that the player has yet to reach.</summary>
    [Setting]
    public Rgba Open { get; set; }

    [Setting]
    public Rgba Reached { get; set; }

    protected override Rows Steps => _steps;

    protected override void Fill()
    {
        labInfo.Value = active.Content;
        var isFight = active.ActivityType == ActivityConditionType.FightEnemy;
        _steps.Show(active.ActivityDetail, (row, step) =>
        {
            row.Get<Image>().Picture = Assets.Pages.Picture(isFight && step.DetailStatus == DetailStatus.Completed ? "row_on" : "row");
            var title = row.Find<Text>("title");
            title.Value = step.Content + (isFight ? $"　{step.HasCount}/{step.NeedItemCount}" : "");
            title.Colour = step.DetailStatus == DetailStatus.NotCompelete ? Open : Reached;
            row.Get<Button>().SetClick(() => Tell(step));
            row.Find("is").Active = step.DetailStatus != DetailStatus.NotCompelete;
            var button = row.Find<Button>("btnGet");
            ShowState(button, step, () => Claim(step, button));
            row.Find<Rows>("items").Show(step.Item, static (Thing cell, ActivityItem item) => cell.Show(item));
        });
    }
}
