using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>Finds out where the hero has to go for a task.</summary>
public sealed partial class StTask
{
    /// <summary>The place of the person who has the next task of the main story; null while one is under way, and when all are done.</summary>
    public DataMapEvent? NextOfStory() =>
        NextQuest() is { } quest && quest.GetData(SERIAL) is var id
            ? Tables.data_mapEvemt.Values.FirstOrDefault(place => Tables.data_questList.TryGetValue(place.GetData(DataMapEvent.DataHeader.TASK), out var offered)
                && ListCell.Ids(offered.GetData(DataQuestList.DataHeader.QUEST1), ':').Contains(id))
            : null;

    /// <summary>
    /// The place on the world map where a task goes on. Without one it is where the next task of the main story begins; 0 for none.
    /// </summary>
    /// <param name="task">Null for the one that the player follows.</param>
    public int GoalPlace(BpTask? task = null)
    {
        if ((task ?? Game.GetTask(Key(Game.GetUser().CurrentTask))) is { } wanted && PlaceOf(wanted) is not 0 and var place)
            return place;
        return NextOfStory() is { } giver && Tables.GetDataMap(giver.GetData(DataMapEvent.DataHeader.MAPID)) is { } map
            ? map.GetInt(DataMap.DataHeader.MAPGROUP)
            : 0;
    }

    /// <summary>Whether a goal asks for a piece of equipment that the hero wears. He only has to take it off, so no way leads there.</summary>
    public static bool IsWorn(BpTarget target) =>
        Tables.GetDataTARGET(Key(target.Id)) is { } goal && goal.Kind == BpTargetType.Huode && goal.GetData(DataTARGET.DataHeader.TARGETID) is var piece
        && Game.GetUser().Item.Any(worn => Key(worn.Id) == piece) && Game.Bag.Count(piece) < goal.Count;

    private static int PlaceOf(BpTask task)
    {
        if (Tables.GetDataQuest(Key(task.Id)) is not { } quest || !UnderWay.Contains(task.Status))
            return 0;
        if (task.Status == BpTaskStatus.Ing && task.Targrt.FirstOrDefault(static target => IsLeft(target) && !IsWorn(target)) is { } open && Tables.GetDataTARGET(Key(open.Id)) is { } goal)
        {
            // The goal may be to finish another task, which the hero has taken already and which goes on elsewhere.
            if (goal.Kind == BpTargetType.Completetask)
                foreach (var id in ListCell.Ids(goal.GetData(DataTARGET.DataHeader.TARGETID), '|'))
                    if (Game.GetTask(id) is { } through && PlaceOf(through) is not 0 and var there)
                        return there;
            if (goal.GetInt(DataTARGET.DataHeader.TARGETGROUP) is not 0 and var place)
                return place;
        }

        return quest.GetInt(EDNGROUP);
    }
}
