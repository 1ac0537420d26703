namespace Mofeng.Rules.Tables;

public sealed class DataQuest : Row<DataQuest.DataHeader>
{
    public enum DataHeader
    {
        SERIAL = 1, NAME, DESC, TYPE, LiMITL_SEX, LiMITL_TASK, LiMITL_ITEM, LiMITL_TASK2, LiMITL_TASK3, LiMITL_TASK4,
        EDNGROUP, ENDMAP, ENDNPC, START, COMPLETE, REWARD, TARGET, TARGETEND, GETITEM, YINDAO, YES, NO, COST, GETTTP,
        YESTEXT, NOTEXT, INDEX, CLEARCARD, GETMAP, mapid, shengwang, node, chapter, taskingfailed, taskoverfailed
    }

    public BpTaskType Kind => (BpTaskType)GetInt(DataHeader.TYPE);

    /// <summary>Whether the task belongs to the main story.</summary>
    public bool IsMain => Kind == BpTaskType.Zhuxian;
}

public sealed class DataQuestList : Row<DataQuestList.DataHeader>
{
    public enum DataHeader { SERIAL = 1, QUEST1, QUEST2, TALK1, TALK2 }
}

public sealed class DataTARGET : Row<DataTARGET.DataHeader>
{
    public enum DataHeader { SERIAL = 1, TYPE, TARGETID, DESC, COUNT, TARGETGROUP, TARGETMAP, TARGETNPC, AFTER }

    public BpTargetType Kind => (BpTargetType)GetInt(DataHeader.TYPE);

    /// <summary>How often the deed has to be done, or how many of the thing the hero has to hold.</summary>
    public int Count => GetInt(DataHeader.COUNT);
}

public sealed class DataTalk : Row<DataTalk.DataHeader>
{
    public enum DataHeader { SERIAL = 1, NPCID, TEXT_MAN, KUANG, TEXT_WOMEN }
}
