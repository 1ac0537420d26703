using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Contests;

/// <summary>The last question before a fight: who has put no martial art into his loadout may want to change that.</summary>
internal static class Challenge
{
    private const int Loadouts = 1;

    /// <param name="page">Lies beside the page of martial arts that the hero may go to.</param>
    /// <param name="fight">Begins the fight.</param>
    /// <param name="fightUnready">In its place when he fights all the same.</param>
    public static void Begin(Component page, Action fight, Action? fightUnready = null)
    {
        var game = StGame.GetInstance();
        if (game.Loadouts.IsReady)
            fight();
        else
            game.Ask("当前套路没有武功，是否前往设置", "确认", "取消", () => PageOpener.Open("SkillScr", page.Element.Parent!, (Loadouts, "")), fightUnready ?? fight);
    }

    /// <summary>The same for a floor of the tower.</summary>
    public static void Begin(Component page, DataTower floor) => Begin(page, () => StGame.GetInstance().BeginTower(floor.GetInt(DataTower.DataHeader.NPC)));
}
