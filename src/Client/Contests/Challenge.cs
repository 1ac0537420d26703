using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Contests;

/// <summary>Asked before a fight: if the hero has no art in his loadout, the player may want to change that first.</summary>
internal static class Challenge
{
    /// <param name="page">The page that asks; the page of martial arts opens beside it.</param>
    /// <param name="fight">Begins the fight.</param>
    /// <param name="fightUnready">Begins the fight without arts in the loadout, if that needs something else.</param>
    public static void Begin(Component page, Action fight, Action? fightUnready = null)
    {
        var game = StGame.GetInstance();
        if (game.Loadouts.IsReady)
            fight();
        else
            game.Ask("当前套路没有武功，是否前往设置", "确认", "取消", () => PageOpener.Open("SkillScr", page.Element.Parent!, (ArtPages.Loadouts, "")), fightUnready ?? fight);
    }

    /// <summary>Begins the fight for a floor of the tower.</summary>
    public static void Begin(Component page, DataTower floor) => Begin(page, () => StGame.GetInstance().BeginTower(floor.GetInt(DataTower.DataHeader.NPC)));
}
