using Mofeng.Engine.Robot;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>Lets the test robot begin fights of every kind.</summary>
public sealed partial class StGame : IRobotArena
{
    bool IRobotArena.Fight(string kind, int opponent) => kind switch
    {
        "duel" => BeginDuel(GetNPCForTableid(KeyOf(opponent)) ?? MeetAtOnce(opponent)),
        "tower" => BeginTower(opponent),
        "rank" => Against(opponent, FightKind.Contest) is { } like && BeginContestLike(like),
        _ => false,
    };

    /// <summary>A contest with another role that is as strong as a person of the tables.</summary>
    private bool BeginContestLike(Fight like) => BeginContest(
        new RoleInfo { Uid = -like.Opponent.Id, Name = like.Opponent.Name, HeadId = KeyOf(like.Opponent.HeadIcon) },
        like.Opponent,
        like.Contestant.Arts.Select(static art => new BpSkill { Serial = art }));

    /// <summary>Makes a record of a person on whose map the hero has never been.</summary>
    private BpNPC? MeetAtOnce(int person)
    {
        if (Tables.data_mapEvemt.Values.FirstOrDefault(place => place.GetInt(DataMapEvent.DataHeader.NPCID) == person) is not { } place)
            return null;
        var npc = new BpNPC { Id = person, CfgId = person, MapEventID = place.GetData(DataMapEvent.DataHeader.SERIAL) };
        listNPC.Add(KeyOf(person), npc);
        return npc;
    }
}
