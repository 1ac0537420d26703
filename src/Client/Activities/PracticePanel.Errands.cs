using Mofeng.Client.Game;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Activities;

/// <summary>Below the duties of the day: what else the hero can do today. Only what is open to him and not done yet is listed.</summary>
public sealed partial class PracticePanel
{
    private const int MeridianFunction = 4, TowerFunction = 8;

    private readonly StTask _tasks = new();

    private IEnumerable<(string Name, string Content, Action Go)> Errands()
    {
        if (_tasks.NearestGate() is { } gate && btnList!.Reaches(gate))
            yield return ("拜师", $"荐书还在身上，可以去拜师了。{StTask.PlaceNameOf(gate)}最近。", WayTo(gate));
        if (Game.MasterToGreet is { } master && btnList!.Reaches(master))
            yield return ("请安", $"今天还没去看过{Who(master)}。", WayTo(master));
        if (_tasks.SchoolErrand() is { } pupil && btnList!.Reaches(pupil))
            yield return ("门派", $"{Who(pupil)}有事找你。", WayTo(pupil));
        if (_tasks.Boards().FirstOrDefault(btnList!.Reaches) is { } board)
            yield return ("悬赏", $"{StTask.PlaceNameOf(board)}的告示板上有新的悬赏，今天还能接{Bounties.Left}个。", WayTo(board));
        if (Game.GetfunctionIsOpen(TowerFunction) && Game.TowerClimb.Floor > 0 && Game.TowerClimb.Standing.TowerResetCount > 0)
            yield return ("引魂塔", $"今天还能重置{Game.TowerClimb.Standing.TowerResetCount}次。扫荡能一口气回到原来那层，铜币和勇气再领一次。", WayTo(TowerFunction, static menu => menu.TowerOnclick()));
        if (Game.GetfunctionIsOpen(TowerFunction) && Game.TowerClimb.Standing.Uid == Game.GetUser().Id && Game.TowerClimb.BestFloor == 0)
            yield return ("引魂塔", "一层一盏灯，第一盏还等着你去点。", WayTo(TowerFunction, static menu => menu.TowerOnclick()));
        if (Game.PracticeSeats.HasResult || Game.PracticeSeats.CanBegin)
            yield return ("练功", Game.PracticeSeats.HasResult ? "静室里有一门练成了，去看看长进。" : "静室空着，空一天少练一天。", WayTo(-1, static menu => menu.SkillBtnOnClick(ArtPages.Practice, "")));
        if (Game.GetfunctionIsOpen(MeridianFunction) && Game.Meridians.IsTrueQiWasted)
            yield return ("经脉", "真气满了，再多就白流了。", WayTo(MeridianFunction, static menu => menu.jingmaiBtnOnClick()));
        if (!_tasks.AfterDark(now: true).Any(CanBeReached) && _tasks.AfterDark().FirstOrDefault(CanBeReached) is { Who: { } nightly, Hour: var hour })
            yield return ("夜话", $"有些话，{Who(nightly)}过了{hour}点才开口。", WayTo(nightly));
    }

    /// <summary>
    /// People whom the player could miss come first: those who speak only at this hour, and those who have something to say after the end
    /// of the story.
    /// </summary>
    private IEnumerable<(string Name, string Content, Action Go)> Tonight()
    {
        if (_tasks.AfterDark(now: true).FirstOrDefault(CanBeReached).Who is { } nightly)
            yield return ("夜话", $"天黑了，{Who(nightly)}有话要说。", WayTo(nightly));
        // Of these people, the page names another one each day.
        if (_tasks.AfterTheStory().Where(btnList!.Reaches).ToList() is { Count: > 0 } friends
            && friends[DateOnly.FromDateTime(Game.GetDateTime(Game.Gametime)).DayNumber % friends.Count] is var friend)
            yield return ("故人", $"{Who(friend)}在等你，有空去坐坐。", WayTo(friend));
    }

    private bool CanBeReached((DataMapEvent Who, int Hour) nightly) => btnList!.Reaches(nightly.Who);

    /// <summary>Closes the page. The hero walks to this person, or to where the way there begins.</summary>
    private Action WayTo(DataMapEvent who) => () =>
    {
        Element.Destroy();
        Game.Scenes.City.Get<Map.MyAStar>().GoTo(who, toTalk: true);
    };

    private static string Who(DataMapEvent place) =>
        StTask.PlaceNameOf(place) + "的" + Tables.GetDataNPC(place.GetData(DataMapEvent.DataHeader.NPCID))?.GetData(DataNPC.DataHeader.NAME);
}
