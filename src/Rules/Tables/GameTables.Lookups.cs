/*
 * Gives callers rows by id, or a whole table, without their touching the fields. Each lookup hands
 * its table and the id to Find, Logged or Warned; the last two also get the words for a message
 * about a missing id. All lookups that take an id can return null, so the caller must check. The
 * rules in Mofeng.Rules.Sums use TryGetValue on the tables instead, where a missing key is an
 * ordinary case.
 */
namespace Mofeng.Rules.Tables;

// A method whose result cannot be null throws an exception for an unknown id. If the id comes from outside the tables, look it up in the
// table itself first.
public partial class GameTables
{
    public Table<DataText>? GetDataText() => Whole(data_Text);
    public DataTowerRank? GetDataTowerRank(string id) => Find(data_TowerRank, id);
    public DataSkillLv? GetDataSkillLv(string id) => Logged(date_skillLv, id, "DataSkillLv miss id = ");
    public DataSkillBuff? GetDataSkillBuff(string id) => Logged(date_skillBuff, id, "DataSkillBuff miss id = ");
    public DataLiangongUnlock? GetDataLiangongUnlock(string id) => Logged(date_liangongunlock, id, "DataSliangongunlock miss id = ");
    /// <summary>
    /// The id is the attribute's number as text. Scores.Of does not come through here, so a number
    /// without a row scores 0 there without this warning.
    /// </summary>
    public DataAttribute? GetDataAttribute(string id) => Warned(data_attribute, id, "data_attribute miss id = ");
    public DataGift? GetDataGift(string id) => Logged(data_gift, id, "DataGift miss id = ");
    public DataLike? GetDataLike(string id) => Logged(data_like, id, "DataLike miss id = ");
    public DataSkillTupo? GetDataSkillTupo(string id) => Logged(date_skillTupo, id, "DataSkillTupo miss id = ");
    public DataTP? GetDataTP(string id) => Logged(data_tp, id, "DataTP miss id = ");
    public DataSchool? GetDataSchool(string id) => Find(date_school, id);
    public DataSkill? GetDataSkill(string id) => Warned(data_skill, id, "DataSkill miss id =  ");
    public DataWorkSkill? GetDataWorkSkill(string id) => Find(data_workSkill, id);
    public DataShengWangDonate? getSWDonate(string id) => Find(data_SWDonate, id);
    public DataJingmai? GetDatajingmai(string id) => Warned(data_jingmai, id, "Datajingmai miss id =  ");
    public DataTrial? GetDataTrial(string id) => Warned(data_trial, id, "DataTrial miss id =  ");
    public DataSkillTexiao? GetDataSkillTexiao(string id) => Warned(data_skillTexiao, id, "DataSkillTexiao miss id =  ");
    public DataSkillQi? GetDataSkillQi(string id) => Warned(data_skillQi, id, "DataSkillQi miss id =  ");
    public DataJingmaiType? GetDatajingmaitype(string id) => Warned(data_jingmaiType, id, "Datajingmaitype miss id =  ");
    public DataItem? GetDataItem(string id) => Logged(data_item, id, "DataItem miss id = ");
    public DataLife? GetDataLife(string id) => Find(data_life, id);
    /// <summary>
    /// Items and equipment are separate tables, and this looks only in the second. For an id that
    /// may belong to either, ask the tables with TryGetValue as Recipe.Of does; otherwise a normal
    /// case is reported as a miss.
    /// </summary>
    public DataEquipment? GetDataEquipment(string id) => Logged(data_equipment, id, "DataEquipment miss id = ");
    public DataDropGroup? GetDataDropGroup(string id) => Logged(data_dropGroup, id, "DataDropGroup miss id = ");
    public DataItemBag? GetDataItemBag(string id) => Logged(data_itembag, id, "data_itembag miss id = ");
    public DataLiangong? GetDataLiangong(string id) => Logged(data_Liangong, id, "GetDataLiangong miss id = ");
    public DataTARGET? GetDataTARGET(string id) => Logged(data_target, id, "DataTARGET miss id = ");
    public DataQuest? GetDataQuest(string id) => Find(data_task, id);
    public DataQuestList? GetDataQuestList(string id) => Logged(data_questList, id, "GetDataTaskList miss id = ");
    public DataNode? GetDataNode(string id) => Logged(data_node, id, "DataNode miss id = ");
    public DataNPCMake? GetDataNPCmake(string id) => Logged(data_npcmake, id, "DatanpcMake miss id = ");
    public DataUnlock? GetDataUnlock(string id) => Find(data_Unlock, id);
    public DataTeach? GetDataTeach(string id) => Logged(data_teach, id, "DataTeach miss id = ");
    /// <summary>
    /// The three talk tables are searched separately: an id missing in this one is not looked for
    /// in the other two, so the caller must know which table it belongs to.
    /// </summary>
    public DataTalk? GetDataTalk_0(string id) => Logged(data_talk_0, id, "DataTalk miss id = ");
    public DataTalk? GetDataTalk_1(string id) => Logged(data_talk_1, id, "DataTalk miss id = ");
    public DataTalk? GetDataTalk_2(string id) => Logged(data_talk_2, id, "DataTalk miss id = ");
    public DataMap? GetDataMap(string id) => Logged(data_map, id, "DataMap miss id = ");
    /// <summary>
    /// Without an id this overload returns the whole table, which can also be null, and not a
    /// single map.
    /// </summary>
    public Table<DataMap>? GetDataMap() => Whole(data_map);
    public DataMapEvent? GetDataMapEvemt(string id) => Logged(data_mapEvemt, id, "DataMapEvemt miss id = ");
    public DataNPC? GetDataNPC(string id) => Logged(data_npc, id, "DataNPC miss id = ");
    /// <summary>
    /// Returns the one shared row itself and never null, even before Read, when it has no line yet.
    /// Read fills the same object, so a reference taken earlier sees the new values. The same holds
    /// for GetDataParameter.
    /// </summary>
    public DataDefaultUser GetDataDefaultUser() => data_defaultuser;
    public DataParameter GetDataParameter() => data_parameter;
}
