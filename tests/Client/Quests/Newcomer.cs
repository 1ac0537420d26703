using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Robot;

namespace Mofeng.Tests.Client.Quests;

/// <summary>
/// A player who plays for the first time. He only sees the screen and presses on it. He closes or answers what covers the map, and else
/// follows the list of tasks, the signs above people, and the strokes at the hero's feet. He never looks into a table, so a real player
/// would be stuck wherever he is.
/// </summary>
/// <param name="game">The game that he plays.</param>
/// <param name="answer">The answer that he gives where the story lets him choose its ending. Other offers he declines.</param>
/// <param name="isTaught">Whether he follows the guide. If not, he closes it, and plays a woman.</param>
internal sealed partial class Newcomer(PlayedGame game, string answer, bool isTaught)
{
    private const string Over = "已完成当前版本所有主线任务";

    /// <summary>Elements that can cover the map, apart from pages.</summary>
    private static readonly string[] Fronts =
    [
        "StGame/Mask", "StGame/Notice", "StGame/textshuoming", "StGame/Guide", "StGame/video", "StGame/Chapter", "Battle", "MAIN/Busy", "MAIN/CityMap/TalkAndTask",
        "MAIN/CityMap/NPCs", "MAIN/CityMap/LastLine", "MAIN/Confirm", "MAIN/WorldMap", "MAIN/CityMap/MiniMap", "MAIN/Board",
    ];

    /// <summary>
    /// In seconds. After a talk or a fight, buttons and lists fade in again, and then cover ground that could be pressed before.
    /// </summary>
    private const double FrameIsBack = 0.4;

    private readonly List<string> _diary = [];
    private readonly List<string> _heard = [];
    private string _chapter = "-";
    private int _misses;
    private int _unread;

    /// <summary>When his task or its goals last changed, in seconds of play.</summary>
    private double _since;

    public string Diary => string.Join("; ", _diary.TakeLast(12));

    /// <summary>The tasks that he has read about in the log, by their names.</summary>
    public List<string> Tasks { get; } = [];

    public int Defeats { get; private set; }

    /// <summary>How often he had to sell things because the bag was too full for the story.</summary>
    public int Clearances { get; private set; }

    /// <summary>He only presses the list of tasks and 前往, and lets the hero find the way.</summary>
    public bool TrustsTheList { get; init; }

    /// <summary>How often he had to press 对话 himself.</summary>
    public int TalksAskedFor { get; private set; }

    /// <summary>Other answers that he gives whenever they are offered.</summary>
    public string[] Opinions { get; init; } = [];

    private bool IsSomethingInFront => Array.Exists(Fronts, path => game.See(path) is not null) || OpenPage() is not null;

    /// <summary>Plays until the story is over, or until he has read the card of this chapter.</summary>
    public void PlayTo(string chapter = "")
    {
        while (chapter != _chapter && game.Read("MAIN/CityMap/Tasks/Jingli/zhuxian/Tile") != Over || IsSomethingInFront)
            GoOn(FollowStory);
    }

    /// <summary>Plays until he has read the card of the next chapter.</summary>
    /// <returns>Whether there was another one.</returns>
    public bool PlayChapter()
    {
        var chapter = _chapter;
        while ((chapter == _chapter && game.Read("MAIN/CityMap/Tasks/Jingli/zhuxian/Tile") != Over) || IsSomethingInFront)
            GoOn(FollowStory);
        game.Wait(3); // the last reward may also bring a card
        while (IsSomethingInFront)
            GoOn(static () => { });
        return chapter != _chapter;
    }

    /// <param name="onFreeMap">What he does when nothing covers the map.</param>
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

    /// <returns>Whether something had to be closed or answered.</returns>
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

    /// <summary>Presses through the login and the making of a hero, up to the first map.</summary>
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
        _tried.Remove(_partner); // the guide has interrupted him, so he will try this person again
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

    /// <summary>The card of a chapter unrolls first, and cannot be closed before.</summary>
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
        // The last answer declines or says goodbye. If his task has led him to this person, another answer may be needed, so he tries the
        // next one at his next visit.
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
            game.Wait(FrameIsBack); // until the buttons and the list of tasks are back
            if (end == "lose")
            {
                game.Practise();
                Defeats++;
                _tried.Clear();
            }

            return;
        }

        // As soon as the hero can fight by himself, he is allowed to.
        if (game.See("Battle/Btns/Button_AI/Image") is null && game.See("Battle/Btns/Button_AI/Checkmark") is null && game.See("Battle/Btns/Button_AI") is { } auto)
            Press(auto);
        else if (Enumerable.Range(1, 5).Select(card => game.See($"Battle/CardGroup/content/{card}/Image/Image_light")).FirstOrDefault(light => light is not null) is { } lit)
            game.Press(lit.Parent!.Find("Image_icon")); // the turn may end at the same moment, so the press need not succeed
        else
            game.Look();
    }

    private void Press(string path)
    {
        if (game.See(path) is { } wanted)
            Press(wanted);
    }

    /// <summary>Presses an element. If something comes up in front of it, he does that first and tries again later.</summary>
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
