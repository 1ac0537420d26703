namespace Mofeng.Rules.Tables;

// A lookup without a question mark fails on an unknown id: test the table first where the id comes from outside.
public partial class GameTables
{
    public DataSkillEffect? GetDataSkillEffect(string id) => Logged(date_skillEffect, id, "DataSkillType miss id = ");
    public Table<DataSkillEffect>? GetDataSkillEffect() => Guarded(date_skillEffect, "DataSkillType is null");

    public DataBagExpand? GetDataBagExpand(string id) => Find(data_BagExpand, id);
    public Table<DataBagExpand>? GetDataBagExpand() => Whole(data_BagExpand);

    public DataText? GetDataText(string id) => Find(data_Text, id);
    public Table<DataText>? GetDataText() => Whole(data_Text);

    public DataTowerShop? GetDataTowerShop(string id) => Find(data_TowerShop, id);
    public Table<DataTowerShop>? GetDataTowerShop() => Whole(data_TowerShop);

    public DataTowerRank? GetDataTowerRank(string id) => Find(data_TowerRank, id);
    public Table<DataTowerRank>? GetDataTowerRank() => Whole(data_TowerRank);

    public DataSkillCollect? GetDataSkillCollect(string id) => Find(data_skillcollect, id);
    public Table<DataSkillCollect>? GetDataSkillCollect() => Whole(data_skillcollect);

    public DataBuyTower? GetDataBuyTower(string id) => Find(data_BuyTower, id);
    public Table<DataBuyTower>? GetDataBuyTower() => Whole(data_BuyTower);

    public DataSkillLv? GetDataSkillLv(string id) => Logged(date_skillLv, id, "DataSkillLv miss id = ");
    public Table<DataSkillLv>? GetDataSkillLv() => Guarded(date_skillLv, "DataSkillLv is null");

    public DataSkillBuff? GetDataSkillBuff(string id) => Logged(date_skillBuff, id, "DataSkillBuff miss id = ");
    public Table<DataSkillBuff>? GetDataSkillBuff() => Guarded(date_skillBuff, "DataSkillBuff is null");

    public DataLiangongUnlock? GetDataLiangongUnlock(string id) => Logged(date_liangongunlock, id, "DataSliangongunlock miss id = ");
    public Table<DataLiangongUnlock>? GetDataLiangongUnlock() => Guarded(date_liangongunlock, "DataSliangongunlock is null");

    public DataBuyBiwu? GetDataBuyBiwu(string id) => Logged(data_BuyBiwu, id, "data_BuyBiwu miss id = ");
    public Table<DataBuyBiwu>? GetDataBuyBiwu() => Guarded(data_BuyBiwu, "data_BuyBiwu is null");

    public DataBuyCoin? GetDataBuyCoin(string id) => Logged(data_BuyCoin, id, "GetDataBuyCoin miss id = ");
    public Table<DataBuyCoin>? GetDataBuyCoin() => Guarded(data_BuyCoin, "GetDataBuyCoin is null");

    public DataAffixGroup? GetDataAffixGroup(string id) => Warned(data_affixGroup, id, "data_affixGroup miss id = ");
    public Table<DataAffixGroup>? GetDataAffixGroup() => Guarded(data_affixGroup, "data_affixgroup is null");

    public DataAffix? GetDataAffix(string id) => Warned(data_affix, id, "data_affix miss id = ");
    public Table<DataAffix>? GetDataAffix() => Guarded(data_affix, "data_affix is null");

    public DataAttribute? GetDataAttribute(string id) => Warned(data_attribute, id, "data_attribute miss id = ");
    public Table<DataAttribute>? GetDataAttribute() => Guarded(data_attribute, "DataAttribute is null");

    public DataCharge? GetDataCharge(string id) => Warned(data_Charge, id, "data_Charge miss id = ");
    public Table<DataCharge>? GetDataCharge() => Guarded(data_Charge, "DataCharge is null");

    public DataFame? GetDataFame(string id) => Logged(data_fame, id, "DataFame miss id = ");
    public Table<DataFame>? GetDataFame() => Guarded(data_fame, "DataFame is null");

    public DataSfx? GetDataSfx(string id) => Logged(data_sfx, id, "DataSfx miss id = ");
    public Table<DataSfx>? GetDataSfx() => Whole(data_sfx);

    public DataGift? GetDataGift(string id) => Logged(data_gift, id, "DataGift miss id = ");
    public Table<DataGift>? GetDataGift() => Guarded(data_gift, "DataGift is null");

    public Table<NeedStrong>? getNeedStrongData() => Whole(data_NeedStrong);

    public Dailydo getDailydoData(string type) => data_DailyDo[type];
    public Table<Dailydo>? getDailydoData() => Whole(data_DailyDo);

    public DataLike? GetDataLike(string id) => Logged(data_like, id, "DataLike miss id = ");
    public Table<DataLike>? GetDataLike() => Guarded(data_like, "DataLike is null");

    public DataSkillTupo? GetDataSkillTupo(string id) => Logged(date_skillTupo, id, "DataSkillTupo miss id = ");
    public Table<DataSkillTupo>? GetDataSkillTupo() => Guarded(date_skillTupo, "DataSkillTupo is null");

    public DataTP? GetDataTP(string id) => Logged(data_tp, id, "DataTP miss id = ");
    public Table<DataTP>? GetDataTP() => Guarded(data_tp, "DataTP is null");

    public DataSchool? GetDataSchool(string id) => Find(date_school, id);
    public Table<DataSchool>? GetDataSchool() => Guarded(date_school, "DataSchool is null");

    public DataSkill? GetDataSkill(string id) => Warned(data_skill, id, "DataSkill miss id =  ");
    public Table<DataSkill>? GetDataSkill() => Whole(data_skill);

    public DataWorkSkill? GetDataWorkSkill(string id) => Find(data_workSkill, id);
    public Table<DataWorkSkill>? GetDataWorkSkill() => Whole(data_workSkill);

    public HelpWord getHelpWorld(string type) => data_helpWorld[type];

    public Table<DataShengWangUnlock>? getSWUnlock() => Whole(data_SWUnlock);

    public DataShengWangDonate? getSWDonate(string id) => Find(data_SWDonate, id);
    public Table<DataShengWangDonate>? getSWDonate() => Whole(data_SWDonate);

    public Table<DataShengWangLevel>? getSWLevel() => Whole(data_SWLevel);

    public Table<DataShengWangShop>? getSWShop() => Whole(data_SWShop);

    public DataFishing GetDataFishing(string id) => data_Fishing[id];

    public DataWorkingSkillLv GetDataWorkSkillLv(string id) => data_workSkillLv[id];

    public DataBiwuNpc? GetDataBiwunpc(string id) => Find(data_BiwuNpc, id);
    public Table<DataBiwuNpc>? GetDataBiwunpc() => Whole(data_BiwuNpc);

    public DataJingmai? GetDatajingmai(string id) => Warned(data_jingmai, id, "Datajingmai miss id =  ");
    public Table<DataJingmai>? GetDatajingmai() => Whole(data_jingmai);

    public DataTrial? GetDataTrial(string id) => Warned(data_trial, id, "DataTrial miss id =  ");
    public Table<DataTrial>? GetDataTrial() => Whole(data_trial);

    public DataSkillTexiao? GetDataSkillTexiao(string id) => Warned(data_skillTexiao, id, "DataSkillTexiao miss id =  ");
    public Table<DataSkillTexiao>? GetDataSkillTexiao() => Whole(data_skillTexiao);

    public DataSkillQi? GetDataSkillQi(string id) => Warned(data_skillQi, id, "DataSkillQi miss id =  ");
    public Table<DataSkillQi>? GetDataSkillQi() => Whole(data_skillQi);

    public DataDifficulty? GetDataDifficulty(string id) => Warned(data_difficulty, id, "DataDifficulty miss id =  ");
    public Table<DataDifficulty>? GetDataDifficulty() => Whole(data_difficulty);

    public DataJingmaiTupo? GetDatajingmaitupo(string id) => Warned(data_jingmaitupo, id, "Datajingmaitupo miss id =  ");
    public Table<DataJingmaiTupo>? GetDatajingmaitupo() => Whole(data_jingmaitupo);

    public DataJingmaiType? GetDatajingmaitype(string id) => Warned(data_jingmaiType, id, "Datajingmaitype miss id =  ");
    public Table<DataJingmaiType>? GetDatajingmaitype() => Whole(data_jingmaiType);

    public DataServerlist? GetDataServerlist(string id) => Warned(data_Serverlist, id, "data_Serverlist miss id =  ");
    public Table<DataServerlist>? GetDataServerlist() => Whole(data_Serverlist);

    public DataItem? GetDataItem(string id) => Logged(data_item, id, "DataItem miss id = ");
    public Table<DataItem>? GetDataItem() => Whole(data_item);

    public DataLife? GetDataLife(string id) => Find(data_life, id);
    public Table<DataLife>? GetDataLife() => Whole(data_life);

    public DataEquipment? GetDataEquipment(string id) => Logged(data_equipment, id, "DataEquipment miss id = ");
    public Table<DataEquipment>? GetDataEquipment() => Whole(data_equipment);

    public DataDropGroup? GetDataDropGroup(string id) => Logged(data_dropGroup, id, "DataDropGroup miss id = ");
    public Table<DataDropGroup>? GetDataDropGroup() => Whole(data_dropGroup);

    public DataItemBag? GetDataItemBag(string id) => Logged(data_itembag, id, "data_itembag miss id = ");
    public Table<DataItemBag>? GetDataItemBag() => Whole(data_itembag);

    public DataSkillCost? GetDataSkillCost(string id) => Logged(data_skillcost, id, "DataSkillCost miss id = ");
    public Table<DataSkillCost>? GetDataSkillCost() => Whole(data_skillcost);

    public DataSell GetDataSell(string id) => data_sell[id];
    public Table<DataSell>? GetDataSell() => Whole(data_sell);

    public DataLiangong? GetDataLiangong(string id) => Logged(data_Liangong, id, "GetDataLiangong miss id = ");
    public Table<DataLiangong>? GetDataLiangong() => Whole(data_Liangong);

    public DataTARGET? GetDataTARGET(string id) => Logged(data_target, id, "DataTARGET miss id = ");
    public Table<DataTARGET>? GetDataTARGET() => Guarded(data_target, "DataTARGET is null");

    public DataQuest? GetDataQuest(string id) => Find(data_task, id);
    public Table<DataQuest>? GetDataQuest() => Whole(data_task);

    public DataQuestList? GetDataQuestList(string id) => Logged(data_questList, id, "GetDataTaskList miss id = ");
    public Table<DataQuestList>? GetDataQuestList() => Whole(data_questList);

    public DataNode? GetDataNode(string id) => Logged(data_node, id, "DataNode miss id = ");
    public Table<DataNode>? GetDataNode() => Guarded(data_node, "DataNode is null");

    public DataNPCMake? GetDataNPCmake(string id) => Logged(data_npcmake, id, "DatanpcMake miss id = ");
    public Table<DataNPCMake>? GetDataNPCmake() => Guarded(data_npcmake, "DatanpcMake is null");

    public DataUnlock? GetDataUnlock(string id) => Find(data_Unlock, id);
    public Table<DataUnlock>? GetDataUnlock() => Guarded(data_Unlock, "DataUnlock is null");

    public DataTeach? GetDataTeach(string id) => Logged(data_teach, id, "DataTeach miss id = ");
    public Table<DataTeach>? GetDataTeach() => Guarded(data_teach, "DataTeach is null");

    public DataTalk? GetDataTalk_0(string id) => Logged(data_talk_0, id, "DataTalk miss id = ");
    public Table<DataTalk>? GetDataTalk_0() => Guarded(data_talk_0, "DataTalk is null");

    public DataTalk? GetDataTalk_1(string id) => Logged(data_talk_1, id, "DataTalk miss id = ");
    public Table<DataTalk>? GetDataTalk_1() => Guarded(data_talk_1, "DataTalk is null");

    public DataTalk? GetDataTalk_2(string id) => Logged(data_talk_2, id, "DataTalk miss id = ");
    public Table<DataTalk>? GetDataTalk_2() => Guarded(data_talk_2, "DataTalk is null");

    public DataMap? GetDataMap(string id) => Logged(data_map, id, "DataMap miss id = ");
    public Table<DataMap>? GetDataMap() => Whole(data_map);

    public DataMapEvent? GetDataMapEvemt(string id) => Logged(data_mapEvemt, id, "DataMapEvemt miss id = ");
    public Table<DataMapEvent>? GetDataMapEvemt() => Guarded(data_mapEvemt, "DataMapEvemt is null");

    public DataTower? GetDataTower(string id) => Logged(data_tower, id, "DataTower miss id = ");
    public Table<DataTower>? GetDataTower() => Guarded(data_tower, "DataTower is null");

    public DataBuQian GetBuQian(string day) => data_buqian[day];

    public DataNPC? GetDataNPC(string id) => Logged(data_npc, id, "DataNPC miss id = ");
    public Table<DataNPC>? GetDataNPCs() => Whole(data_npc);
    public Table<DataNPC>? GetDataNPC() => Whole(data_npc);

    public void SetDataNPC(IReadOnlyDictionary<string, DataNPC> dic_dataNpc) => data_npc.Replace(dic_dataNpc);

    public DataCard GetDataCard(string id) => data_card[id];
    public Table<DataCard>? GetDataCard() => Whole(data_card);

    public DataTowerEnemies? GetDataTowerEnemies(string id) => Logged(data_towerEnemies, id, "DataTowerEnemies miss id = ");
    public Table<DataTowerEnemies>? GettDataTowerEnemies() => Guarded(data_towerEnemies, "DataTowerEnemies is null");

    public DataDefaultUser GetDataDefaultUser() => data_defaultuser;
    public DataParameter GetDataParameter() => data_parameter;
}
