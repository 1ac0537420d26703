using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Robot;

namespace Mofeng.Tests.Client.Quests;

/// <summary>
/// Somebody who plays the game for the first time. He sees the screen and presses on it, and does what whoever wants to know how
/// the story goes on would do: what lies in front is dealt with first, then the tracker, the marks and the strokes at his feet lead him.
/// No table tells him anything. Where he is stuck, a player would be too.
/// </summary>
/// <param name="game">What he plays.</param>
/// <param name="answer">What he says when the story asks. Any other offer he declines.</param>
/// <param name="isTaught">He presses where the guide points. Otherwise it is a woman, who sends the guide away.</param>
internal sealed partial class Newcomer(PlayedGame game, string answer, bool isTaught)
{
    private const string Over = "已完成当前版本所有主线任务";

    /// <summary>What can lie over the map, beside pages.</summary>
    private static readonly string[] Fronts =
    [
        "StGame/Mask", "StGame/Notice", "StGame/textshuoming", "StGame/Guide", "StGame/video", "StGame/Chapter", "Battle", "MAIN/Busy", "MAIN/CityMap/TalkAndTask",
        "MAIN/CityMap/NPCs", "MAIN/CityMap/LastLine", "MAIN/Confirm", "MAIN/WorldMap", "MAIN/CityMap/MiniMap", "MAIN/Board",
    ];

    /// <summary>Seconds. After a talk or a fight the buttons and the list of tasks fade in, over ground that looked free.</summary>
    private const double FrameIsBack = 0.4;

    private readonly List<string> _diary = [];
    private readonly List<string> _heard = [];
    private string _chapter = "-";
    private int _misses;
    private int _unread;

    /// <summary>When the tracker changed.</summary>
    private double _since;

    public string Diary => string.Join("; ", _diary.TakeLast(12));

    /// <summary>Tasks of the main line, by the names that stood in the tracker.</summary>
    public List<string> Tasks { get; } = [];

    public int Defeats { get; private set; }

    /// <summary>How often the bag was too full for the story to go on.</summary>
    public int Clearances { get; private set; }

    /// <summary>What else he says whenever he can.</summary>
    public string[] Opinions { get; init; } = [];

    private bool IsSomethingInFront => Array.Exists(Fronts, path => game.See(path) is not null) || OpenPage() is not null;

    /// <summary>Plays until the tracker has no more to tell, or until the card of a chapter has been read.</summary>
    public void PlayTo(string chapter = "")
    {
        while (chapter != _chapter && game.Read("MAIN/CityMap/Tasks/Jingli/zhuxian/Tile") != Over || IsSomethingInFront)
            GoOn(FollowStory);
    }

    /// <summary>Plays until the next card has been read.</summary>
    /// <returns>Whether there was one.</returns>
    public bool PlayChapter()
    {
        var chapter = _chapter;
        while ((chapter == _chapter && game.Read("MAIN/CityMap/Tasks/Jingli/zhuxian/Tile") != Over) || IsSomethingInFront)
            GoOn(FollowStory);
        game.Wait(3); // the last reward may bring a card, too
        while (IsSomethingInFront)
            GoOn(static () => { });
        return chapter != _chapter;
    }

    /// <param name="onFreeMap">What he does when nothing lies in front.</param>
    private void GoOn(Action onFreeMap)
    {
        const int LongestTask = 600;
        if (game.Time - _since > LongestTask)
            throw Stuck("nothing that he tries brings him on");
        if (game.See("MAIN/CityMap/Tasks/Jingli/zhuxian/Tile") is { } story)
            _begun.TryAdd(PlayedGame.Read(story), _place);
        if (!DealWithWhatLiesInFront())
            onFreeMap();
    }

    /// <returns>Whether there was something.</returns>
    private bool DealWithWhatLiesInFront()
    {
        if (game.See("StGame/Mask") is not null || game.See("StGame/Notice/Slider") is not null || game.See("MAIN/Busy") is not null || game.See("MAIN/CityMap/LastLine") is not null)
            game.Look();
        else if (game.See("StGame/Notice/tips") is not null)
            Press("StGame/Notice/tips/btnlist/1");
        else if (game.See("StGame/textshuoming/Button") is { } understood)
            Press(understood);
        else if (game.See("StGame/Guide/target") is { } spot)
            Learn(spot);
        else if (game.See("StGame/video/pass") is not null)
            WatchFilm();
        else if (game.See("StGame/Chapter") is { } card)
            ReadCard(card);
        else if (game.See("Battle") is not null)
            Fight();
        else if (game.See("MAIN/CityMap/MiniMap/Image") is { } map)
            Press(map);
        else if (game.See("MAIN/CityMap/TalkAndTask/Talk") is { } line)
            Hear(line);
        else if (game.See("MAIN/CityMap/TalkAndTask/Task/Content") is { } answers)
            Answer(answers);
        else if (game.See("MAIN/CityMap/NPCs") is { } ring)
            ChooseFromRing(ring);
        else if (game.See("MAIN/Confirm/Button_tanshuo") is not null)
            Depart();
        else if (game.See("MAIN/WorldMap") is not null)
            ChoosePlace();
        else if (game.See("MAIN/Board/board/Close") is { } close)
            Press(close);
        else if (OpenPage() is { } page)
            ReadPage(page);
        else if (game.See("MAIN") is null)
            Enter();
        else
            return false;
        return true;
    }

    /// <summary>The way from the first window to the first map.</summary>
    private void Enter()
    {
        if (game.See("FirstUIforGame/gonggao/return") is { } news)
            Press(news);
        else if (game.See("FirstUIforGame/node/Button") is { } join)
            Press(join);
        else if (game.See("Profile/CreateList/Create_1") is { } create)
            Press(create);
        else if (game.See("Entergame/att/random") is { } dice)
        {
            if (!isTaught)
                Press("Entergame/headimg/rolebtn_2");
            Press(dice);
            Press("Entergame/EntergameBtn");
        }

        game.Wait(0.5);
    }

    private void Learn(Element spot)
    {
        _tried.Remove(_partner); // he may have come for something else
        if (isTaught)
            Press(spot);
        else
            game.Type(Key.Escape);
        game.Wait(0.3);
    }

    private void WatchFilm()
    {
        const int LongestFilm = 180;
        if (!game.WaitFor(() => game.See("StGame/video/pass") is null, LongestFilm))
            throw Stuck("the film does not end");
    }

    /// <summary>It cannot be put away before it has unrolled.</summary>
    private void ReadCard(Element card)
    {
        Note(_chapter = PlayedGame.Read(card.Find("Image/main/title")));
        game.Wait(2.6);
        Press(card);
        if (!game.WaitFor(() => game.See("StGame/Chapter") is null))
            throw Stuck("the chapter's card does not go");
    }

    private void Hear(Element line)
    {
        _heard.Add(PlayedGame.Read(line.Find("Name/Text")) + "：" + PlayedGame.Read(line.Find("Image/Text")));
        Press(line);
    }

    private void Answer(Element answers)
    {
        Element[] rows = [.. answers.Children.Where(row => row.Active)];
        // The last one declines or says goodbye. When a task has led here that may not be the end of it, so he comes back for another.
        var chosen = _isHelpful ? Promise(rows) ?? rows[^1]
            : Array.Find(rows, row => Words(row) == answer || Opinions.Contains(Words(row))) ?? Array.FindLast(rows, row => _tried.Add(_partner + Words(row))) ?? rows[0];
        if (_goals.Length > 0 && _visited.Length == 0)
            _tried.Remove(_partner + "Talking");
        Note("“" + Words(chosen) + "”");
        Press(chosen);
    }

    private static string Words(Element answer) => PlayedGame.Read(answer.Find("Text"));

    private void Fight()
    {
        foreach (var end in (string[])["win", "lose"])
        {
            if (game.See($"Battle/settlement/{end}/Image_bg1") is not { } way)
                continue;
            Note(end);
            game.Wait(3.2);
            Press(way);
            game.WaitFor(() => game.See("Battle") is null);
            game.Wait(FrameIsBack); // with what he has still to do
            if (end == "lose")
            {
                game.Practise();
                Defeats++;
                _tried.Clear();
            }

            return;
        }

        // Once it can be left to the hero, nobody plays every card himself.
        if (game.See("Battle/Btns/Button_AI/Image") is null && game.See("Battle/Btns/Button_AI/Checkmark") is null && game.See("Battle/Btns/Button_AI") is { } auto)
            Press(auto);
        else if (Enumerable.Range(1, 5).Select(card => game.See($"Battle/CardGroup/content/{card}/Image/Image_light")).FirstOrDefault(light => light is not null) is { } lit)
            game.Press(lit.Parent!.Find("Image_icon")); // the turn may end under his finger
        else
            game.Look();
    }

    private void Press(string path)
    {
        if (game.See(path) is { } wanted)
            Press(wanted);
    }

    /// <summary>Something else may come up before his finger is there. He sees to that first.</summary>
    private void Press(Element wanted)
    {
        const int MostMisses = 5;
        if (game.Press(wanted) is not { } reason)
            _misses = 0;
        else if (++_misses == MostMisses)
            throw Stuck(reason);
    }

    private void Note(string what) => _diary.Add(what);

    private Exception Stuck(string why) =>
        new RobotFault($"{why} (task {_title} {string.Join(" ", _goals)}; on {game.Read(MapName)}; after {Diary}; told {game.LastTip}; seen: {game.Describe()})");
}
