using Mofeng.Client.Game;
using Msg.Pvpserver;

namespace Mofeng.Client.Contests;

/// <summary>The ways from here into a fight. Each says at once what kind it is and who stands on the other side.</summary>
internal static class Fights
{
    private const int NoMaster = -1;

    private static StGame Game => StGame.GetInstance();

    public static void BeginTower(int person, int master = NoMaster)
    {
        Game.GetUser().Duijuduishou = person;
        Game.MingwangNowindex = master;
        Begin(isTower: true);
    }

    public static void BeginContest(RoleInfo rival)
    {
        (Game.enemyRoleInfo, Game.enemy, Game.enemyskill, Game.enemyMusic) = (rival, rival.BaseInfo, [.. rival.Skill], "Battle01");
        Begin(isTower: false);
    }

    private static void Begin(bool isTower)
    {
        (Game.Tower, Game.rank, Game.IsNormalFight) = (isTower, !isTower, true);
        Game.SetScene(StGame.GameScene.Battle);
    }
}
