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
    private const int TipDelay = 800;
    private const int MostTips = 3;
    private const float TipHeight = 70, TipPadding = 170;

    public readonly Queue<Element> tipsque = new();
    public int tipstime;
    /// <summary>The bars of the open pages; the last one is in front.</summary>
    internal List<PageTitle> Titles { get; } = [];

    /// <summary>When the way back of a page was pressed last, in real seconds.</summary>
    internal double WentBackAt { get; set; } = double.NegativeInfinity;

    /// <summary>Where a page without a bar has room for lines: the first one stands there, older ones sink. Null: above what one looks at.</summary>
    internal Vector2? TipPlace { get; set; }

    public readonly List<Element> nowyindaotext = [];
    public string yindaoTextColor = "#E82E2EFF";

    /// <summary>Whether a line can be read, or is about to come.</summary>
    public bool ShowsTips => tipstime > 0 || tipsque.Any(static line => !line.IsDestroyed);

    /// <summary>Lines asked for together appear one after the other.</summary>
    public void ShowTips(string str)
    {
        var line = Element.Find("Tips").Copy(Element, active: false);
        tipstime += TipDelay;
        TickManage.DeaultTick.Invoke(_ => ShowNextTip(str, line), tipstime, null);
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

    private void ShowNextTip(string str, Element line)
    {
        if (tipsque.Count >= MostTips)
            tipsque.Dequeue().Destroy();
        Showtipsingame(str, line);
        if (Titles.LastOrDefault() is { } title)
        {
            PutBeside(title, line);
        }
        else
        {
            line.Position = TipPlace ?? line.Position;
            foreach (var older in tipsque)
                if (!older.IsDestroyed)
                    older.Position += new Vector2(0, TipPlace is null ? TipHeight : -TipHeight);
        }

        tipsque.Enqueue(line);
        tipstime -= TipDelay;
    }

    /// <summary>On a page the bar at the top has room for a line; others take the next free place below it.</summary>
    private void PutBeside(PageTitle title, Element line)
    {
        line.LayoutNow();
        var bar = title.Element.WorldPosition + title.Element.LocalMin;
        Vector2?[] places = [title.RoomFor(line.ActualSize.X - (2 * TipPadding)), .. Enumerable.Range(0, 2 * MostTips).Select(row => new Vector2(0, bar.Y - (TipHeight * (row + 0.5f))))];
        line.Position = places.OfType<Vector2>().First(place => !tipsque.Any(older => !older.IsDestroyed && Math.Abs(older.Position.Y - place.Y) < TipHeight));
    }
}
