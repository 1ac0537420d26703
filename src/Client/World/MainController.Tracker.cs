using Mofeng.Client.Quests;
using Mofeng.Engine.Core;

namespace Mofeng.Client.World;

/// <summary>The tasks that the player follows stand beside the map.</summary>
public sealed partial class MainController
{
    [Part("CityMap/Tasks/Jingli")] private readonly TaskTracker _tracker = null!;

    /// <summary>Shows the tasks as they stand now, and writes the role's files with them.</summary>
    public void UpdateBombUI()
    {
        Game.Saving.Soon();
        _tracker.Refresh();
    }

    public void ShowAndRightBomb() => _tracker.SlideIn();

    public void LeftBomb() => _tracker.SlideOut();

    /// <summary>
    /// With no task under way, the player has pressed the tracker: the hero goes to the person who has the next one. If the story is over,
    /// the page with today's practice opens.
    /// </summary>
    private void SeekNext()
    {
        if (sttask.NextOfStory() is not { } giver)
            _menu.PracticeOnClick();
        else
            astar.GoTo(giver, toTalk: true);
    }

    private void BindTracker()
    {
        _tracker.Asked += NoteBtnOnClick;
        _tracker.Sought += SeekNext;
        btn_btns_world.Refused = RefuseToLeave;
        _tasks.LetsThrough = IsSeenThroughTasks;
        _menu.btn_note.SetClick(() => NoteBtnOnClick(User.CurrentTask));
    }
}
