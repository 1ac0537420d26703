using Mofeng.Client.Net;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>
/// Short messages to the player, in front of every page. Those that are asked for together wait here for their turn and appear one after the
/// other. The place of each on the screen is the matter of <see cref="UItips"/>.
/// </summary>
public sealed class Tips : GamePart
{
    private const int MostLines = 3;

    /// <summary>
    /// In tenths of a millisecond, as <see cref="TickManage.DeaultTick"/> counts: the time between two tips, and the time that the player gets to
    /// read tips that were held back. While that lasts no further tip comes, since it would take the place of an older one.
    /// </summary>
    private const int Delay = 800, ReadingTime = 15000;

    private readonly List<Func<string>> _heldBack = [];

    /// <summary>The lines shown last, the oldest first. Some may have disappeared already.</summary>
    public Queue<Element> Lines { get; } = new();

    /// <summary>Until the last of the waiting tips appears, in the same unit as <see cref="Delay"/>. It is 0 when none waits.</summary>
    public int WaitingTime { get; private set; }

    /// <summary>Whether a tip can be seen, or is about to come.</summary>
    public bool AreShown => WaitingTime > 0 || _heldBack.Count > 0 || LinesInView.Any();

    /// <summary>
    /// While this is true, tips wait. During a fight the game knows the gains before the player has seen the last blow, and a tip would
    /// give away how the fight ends.
    /// </summary>
    public bool AreHeldBack
    {
        get;
        set
        {
            field = value;
            if (!value)
                ShowHeldBack();
        }
    }

    /// <summary>The places at which open pages have room for tips. The last one belongs to the page in front, and is used.</summary>
    internal List<TipPlace> Places { get; } = [];

    internal IEnumerable<UItips> LinesInView => Lines.Where(static line => !line.IsDestroyed).Select(static line => line.Get<UItips>());

    public void Show(string words) => Show(() => words);

    /// <param name="words">Asked for at the moment when the tip appears.</param>
    internal void Show(Func<string> words, int delay = Delay)
    {
        if (AreHeldBack)
        {
            _heldBack.Add(words);
            return;
        }

        var line = Element.Find("Tips").Copy(Element, active: false);
        WaitingTime += delay;
        TickManage.DeaultTick.Invoke(_ =>
        {
            WaitingTime -= delay;
            ShowNext(words(), line);
        }, WaitingTime, null);
    }

    /// <summary>Shows this line at once.</summary>
    internal void ShowNow(string words, Element line)
    {
        line.Active = true;
        line.Get<UItips>().tipsopen(words);
        Element.ToFront();
    }

    private void ShowHeldBack()
    {
        var tips = _heldBack.ToList();
        _heldBack.Clear();
        for (var i = 0; i < tips.Count; i++)
            Show(tips[i], i > 0 && i % MostLines == 0 ? ReadingTime : Delay);
    }

    private void ShowNext(string words, Element line)
    {
        if (Lines.Count >= MostLines)
            Lines.Dequeue().Destroy();
        Lines.Enqueue(line);
        ShowNow(words, line);
        line.Get<UItips>().Settle();
    }
}
