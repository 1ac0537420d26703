using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

// The game itself uses its room Tips.
public sealed partial class StGame
{
    public Queue<Element> tipsque => Tips.Lines;

    public int tipstime => Tips.WaitingTime;

    public void ShowTips(string str) => Tips.Show(str);

    public void Showtipsingame(string str, Element tempobj) => Tips.ShowNow(str, tempobj);
}
