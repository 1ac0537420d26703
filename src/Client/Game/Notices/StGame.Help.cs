/*
 * Opens hint and help pages under the game's own element. Hints are kept in a list so that one
 * call can remove them together, while a help page is closed by its own button.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>Hint texts of the guide, and help pages. They stand in front of every screen.</summary>
public sealed partial class StGame
{
    public readonly List<Element> nowyindaotext = [];
    public string yindaoTextColor = "#E82E2EFF";

    public void ShowYindaoText(string str, Vector3 pos)
    {
        var hint = Assets.Pages.Open("yindaotext", Element);
        nowyindaotext.Add(hint);
        // A position of (0, 0) leaves the hint where it opened; Z is not used.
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
        var page = Assets.Pages.Open("textshuoming", Element);
        // Set before the lookup, so that the page can be closed even when no help has this index.
        page.Find<Button>("Button").SetClick(page.Destroy);
        if (Assets.FindHelp(index) is not { } help)
            return;
        page.Find<Text>("title").Value = help.GetData(HelpWord.DataHeader.name);
        page.Find<Text>("Viewport/Content/Text").Value = TalkText.Unescape(help.GetData(HelpWord.DataHeader.world));
    }
}
