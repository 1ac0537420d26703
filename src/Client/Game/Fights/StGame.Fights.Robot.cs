using Mofeng.Engine.Robot;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>The robot begins fights of every kind by itself.</summary>
public sealed partial class StGame : IRobotArena
{
    bool IRobotArena.Fight(string kind, int opponent) => kind switch
    {
        "duel" => BeginDuel(GetNPCForTableid(KeyOf(opponent)) ?? MeetAtOnce(opponent)),
        "tower" => BeginTower(opponent),
        // With somebody as strong as one of the tables, who goes by another name.
        "rank" => Take(opponent, 0) is not null && BeginContest(new RoleInfo { Uid = -opponent, Name = enemy.Name, HeadId = KeyOf(enemy.HeadIcon) }, enemy, enemyskill),
        _ => false,
    };

    /// <summary>Somebody on whose map the hero has never been.</summary>
    private BpNPC? MeetAtOnce(int person)
    {
        if (Tables.data_mapEvemt.Values.FirstOrDefault(place => place.GetInt(DataMapEvent.DataHeader.NPCID) == person) is not { } place)
            return null;
        var npc = new BpNPC { Id = person, CfgId = person, MapEventID = place.GetData(DataMapEvent.DataHeader.SERIAL) };
        listNPC.Add(KeyOf(person), npc);
        return npc;
    }
}
