using System.Numerics;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>Short messages, hint texts of the guide, and help pages. All of them stand in front of every screen.</summary>
public sealed partial class StGame
{
    private const int MostTips = 3;

    /// <summary>
    /// In tenths of a millisecond, as <see cref="TickManage.DeaultTick"/> counts: the time between two tips, and the time that the player gets to
    /// read tips that have waited. While that lasts no further tip comes, since it would take the place of an older one.
    /// </summary>
    private const int TipDelay = 800, ReadingTime = 15000;

    private readonly List<Func<string>> _keptTips = [];

    public readonly Queue<Element> tipsque = new();
    public int tipstime;

    /// <summary>The places at which open pages have room for tips. The last one belongs to the page in front, and is used.</summary>
    internal List<TipPlace> TipPlaces { get; } = [];

    /// <summary>When the player has last pressed the back button of a page, in seconds of real time.</summary>
    public double WentBackAt { get; internal set; } = double.NegativeInfinity;

    public readonly List<Element> nowyindaotext = [];
    public string yindaoTextColor = "#E82E2EFF";

    /// <summary>Whether a tip is shown, or is about to come.</summary>
    public bool ShowsTips => tipstime > 0 || _keptTips.Count > 0 || tipsque.Any(static line => !line.IsDestroyed);

    /// <summary>
    /// While this is true, tips wait. During a fight the game knows the gains before the player has seen the last blow, and a tip would
    /// give away how the fight ends.
    /// </summary>
    public bool KeepsTips { get; private set; }

    public void KeepTips() => KeepsTips = true;

    public void ShowKeptTips()
    {
        KeepsTips = false;
        var kept = _keptTips.ToList();
        _keptTips.Clear();
        for (var i = 0; i < kept.Count; i++)
            ShowTips(kept[i], i > 0 && i % MostTips == 0 ? ReadingTime : TipDelay);
    }

    /// <summary>Shows a short message. If several are shown at the same time, they appear one after the other.</summary>
    public void ShowTips(string str) => ShowTips(() => str);

    internal void ShowTips(Func<string> words, int delay = TipDelay)
    {
        if (KeepsTips)
        {
            _keptTips.Add(words);
            return;
        }

        var line = Element.Find("Tips").Copy(Element, active: false);
        tipstime += delay;
        TickManage.DeaultTick.Invoke(_ =>
        {
            tipstime -= delay;
            ShowNextTip(words(), line);
        }, tipstime, null);
    }

    public void Showtipsingame(string str, Element tempobj)
    {
        tempobj.Active = true;
        tempobj.Get<UItips>().tipsopen(str);
        Element.ToFront();
    }

    public void ShowYindaoText(string str, Vector3 pos)
    {
        var hint = StResource.GetInstance().Pages.Open("yindaotext", Element);
        nowyindaotext.Add(hint);
        if (pos.X != 0 || pos.Y != 0)
            hint.Position = new Vector2(pos.X, pos.Y);
        hint.Find<Text>("text").Value = str;
    }

    public void HideYindaoText()
    {
        foreach (var hint in nowyindaotext)
            hint.Destroy();
        nowyindaotext.Clear();
    }

    public void ShowShuoming(int index, bool isConfig)
    {
        var page = StResource.GetInstance().Pages.Open("textshuoming", Element);
        page.Find<Button>("Button").SetClick(page.Destroy);
        if (StResource.GetInstance().FindHelp(index) is not { } help)
            return;
        page.Find<Text>("title").Value = help.GetData(HelpWord.DataHeader.name);
        page.Find<Text>("Viewport/Content/Text").Value = TalkText.Unescape(help.GetData(HelpWord.DataHeader.world));
    }

    /// <summary>The tips that are still shown, the oldest first.</summary>
    internal IEnumerable<UItips> TipLines => tipsque.Where(static line => !line.IsDestroyed).Select(static line => line.Get<UItips>());

    private void ShowNextTip(string str, Element line)
    {
        if (tipsque.Count >= MostTips)
            tipsque.Dequeue().Destroy();
        tipsque.Enqueue(line);
        Showtipsingame(str, line);
        line.Get<UItips>().Settle();
    }
}
