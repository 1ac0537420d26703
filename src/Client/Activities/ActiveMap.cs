using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>An activity that rewards the hero's first visit to some places. They are shown side by side.</summary>
public sealed class ActiveMap : ActivePage
{
    [Part("info")] private readonly Text title = null!;
    [Part("steps")] private readonly Rows _steps = null!;

    protected override Rows Steps => _steps;

    protected override void Fill()
    {
        title.Value = active.Content;
        _steps.Show(active.ActivityDetail, (row, step) =>
        {
            row.Find<Text>("Text").Value = step.Content;
            row.Get<Button>().SetClick(() => Tell(step));
            var button = row.Find<Button>("Button");
            ShowState(button, step, () => Claim(step, button));
            if (step.Item.Count > 0)
                row.Find<Thing>("item").Show(step.Item[0]);
        });
    }
}
