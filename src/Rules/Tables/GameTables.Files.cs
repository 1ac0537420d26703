/*
 * Holds the shared data as one field per table, which the rules query directly with TryGetValue
 * and other callers through the lookup methods of this class. The fields are readonly: the objects
 * stay the same and reading fills them. GameTables.Read runs base.Read first and then fills the
 * two single rows, data_defaultuser and data_parameter, itself; ReadTips reads data_Text alone.
 * Rows refer to each other by keys in their cells, so one question can lead through several
 * tables, as from a skill to its effects and their states.
 */
namespace Mofeng.Rules.Tables;

// Each table with its file, the line that is logged when the file is missing, and the line that is logged when the table was read before.
public partial class GameTables
{
    /// <summary>
    /// The keys come from the EFFECT cell of a skill. What EFFECT_VALUE means depends on the row:
    /// SkillLearning.Lays takes it as a key of date_skillBuff and passes over a step that finds no
    /// state there, while IsBreaking compares it with "1" in rows whose EFFECTTYPE is "3" and
    /// EFFECTTYPE2 is "2".
    /// </summary>
    public readonly Table<DataSkillEffect> date_skillEffect = new("Skilleffect.csv", "SkillType Data is Missing", "skillType Data Readed");
    public readonly Table<DataBagExpand> data_BagExpand = new("Bagexpand.csv", "DataBagExpand Data is Missing", "data_BagExpand Data Readed");
    public readonly Table<DataText> data_Text = new("Text.csv", "DataText Data is Missing", "data_Text Data Readed");
    public readonly Table<DataTowerShop> data_TowerShop = new("Towershop.csv", "DataTowerShop Data is Missing", "data_TowerShop Data Readed");
    public readonly Table<DataTowerRank> data_TowerRank = new("Towerrank.csv", "DataTowerRank Data is Missing", "data_TowerRank Data Readed");
    public readonly Table<DataSkillCollect> data_skillcollect = new("Skillcollect.csv", "data_skillcollect Data is Missing", "data_skillcollect Data Readed");
    public readonly Table<DataBuyTower> data_BuyTower = new("Buytower.csv", "DataBuyTower Data is Missing", "data_BuyTower Data Readed");
    public readonly Table<DataSkillLv> date_skillLv = new("SkillLv.csv", "skillLv Data is Missing", "skillLv Data Readed");
    public readonly Table<DataSkillBuff> date_skillBuff = new("Skillbuff.csv", "DataSkillBuff  is Missing", "Skillbuff Data Readed");
    public readonly Table<DataLiangongUnlock> date_liangongunlock = new("Liangong_unlock.csv", "date_liangongunlock Data is Missing", "date_liangongunlock Data Readed");
    public readonly Table<DataBuyBiwu> data_BuyBiwu = new("Buybiwu.csv", "data_BuyBiwu Data is Missing", "data_BuyBiwu Data Readed");
    public readonly Table<DataBuyCoin> data_BuyCoin = new("Buycoin.csv", "DataBuyCoin Data is Missing", "data_BuyCoin Data Readed");
    public readonly Table<DataAffixGroup> data_affixGroup = new("Affixgroup.csv", "data_affixGroup Data is Missing", "data_affixGroup Data Readed");
    public readonly Table<DataAffix> data_affix = new("Affix.csv", "data_affix Data is Missing", "data_affix Data Readed");
    /// <summary>
    /// The key is the attribute's number as text, "23" for attribute 23. Scores.Of multiplies the
    /// value by pingfen and cuts the product: 2.5 times 3 is 7.5 and counts as 7. A number without
    /// a row scores 0.
    /// </summary>
    public readonly Table<DataAttribute> data_attribute = new("Attribute.csv", "Attribute Data is Missing", "attribute Data Readed");
    public readonly Table<DataCharge> data_Charge = new("Charge.csv", "data_Charge Data is Missing", "charge Data Readed");
    public readonly Table<DataFame> data_fame = new("Fame.csv", "DataFame Data is Missing", "data_fame Data Readed");
    public readonly Table<DataSfx> data_sfx = new("Sfx.csv", "Sfx Data is Missing", "Sfx Data Readed");
    public readonly Table<DataGift> data_gift = new("gift.csv", "data_gift Data is Missing", "data_gift Data Readed");
    /// <summary>
    /// KeyCell says which cell of a row holds its key. It is set only here, to 0, and for
    /// data_Fishing, to 3; the other tables keep the setting of Table itself. If the columns of one
    /// of these two files move, the number must move with them.
    /// </summary>
    public readonly Table<NeedStrong> data_NeedStrong = new("Needstrong.csv", "data_NeedStrong Data is Missing", "data_NeedStrong Data Readed") { KeyCell = 0 };
    public readonly Table<Dailydo> data_DailyDo = new("Dailydo.csv", "data_DailyDo Data is Missing", "data_DailyDo Data Readed");
    public readonly Table<DataLike> data_like = new("Like.csv", "DataLike Data is Missing", "data_like Data Readed");
    public readonly Table<DataSkillTupo> date_skillTupo = new("Skilltupo.csv", "Skilltupo Data is Missing", "Skilltupo Data Readed");
    public readonly Table<DataTP> data_tp = new("TP.csv", "tp  Data is Missing", "data_tp  Readed");
    public readonly Table<DataSchool> date_school = new("School.csv", "School Data is Missing", "School Data Readed");
    /// <summary>
    /// TYPE decides how SkillLearning treats a row: 1 and 2 are for battle, and only 2 can count as
    /// a shield or healing art. PAS_ATTR is a pair of attribute and gain per level: with "23|1.5",
    /// three levels pass 4.5 of attribute 23 to Growth.Gain.
    /// </summary>
    public readonly Table<DataSkill> data_skill = new("Skill.csv", "Skill Data is Missing", "Skill Data Readed");
    public readonly Table<DataWorkSkill> data_workSkill = new("Workskill.csv", "WorkSkill Data is Missing", "WorkSkill Data Readed");
    public readonly Table<HelpWord> data_helpWorld = new("systemword.csv", "HelpWord Data is Missing", "data_helpWorld Data Readed");
    public readonly Table<DataShengWangUnlock> data_SWUnlock = new("SWunlock.csv", "data_SWUnlock Data is Missing", "data_SWUnlock Data Readed");
    public readonly Table<DataShengWangDonate> data_SWDonate = new("Shengwangdonate.csv", "DataShengWangDonate Data is Missing", "data_SWDonate Data Readed");
    public readonly Table<DataShengWangLevel> data_SWLevel = new("Shengwang.csv", "data_SWLevel Data is Missing", "data_SWLevel Data Readed");
    public readonly Table<DataShengWangShop> data_SWShop = new("ShengwangShop.csv", "data_SWShop Data is Missing", "data_SWShop Data Readed");
    public readonly Table<DataFishing> data_Fishing = new("Fishing.csv", "Fishing Data is Missing", "Fishing Data Readed") { KeyCell = 3 };
    public readonly Table<DataWorkingSkillLv> data_workSkillLv = new("WorkskillLv.csv", "WorkSkillLV Data is Missing", "WorkSkillLV Data Readed");
    public readonly Table<DataBiwuNpc> data_BiwuNpc = new("BiwuNpc.csv", "data_BiwuNpc Data is Missing", "data_BiwuNpc Data Readed");
    public readonly Table<DataJingmai> data_jingmai = new("Jingmai.csv", "datajingmai Data is Missing", "jingmai Data Readed");
    public readonly Table<DataTrial> data_trial = new("Trial.csv", "Trial Data is Missing", "Trial Data Readed");
    public readonly Table<DataSkillTexiao> data_skillTexiao = new("Skilltexiao.csv", "DataSkillTexiao is Missing", "skillTexiao Data Readed");
    public readonly Table<DataSkillQi> data_skillQi = new("Skillqi.csv", "DataSkillQi is Missing", "skillQi Data Readed");
    public readonly Table<DataDifficulty> data_difficulty = new("Difficulty.csv", "DataDifficulty is Missing", "data_difficulty Data Readed");
    public readonly Table<DataJingmaiTupo> data_jingmaitupo = new("Jingmai_tupo.csv", "datajingmaitupo Data is Missing", "jingmaitupo Data Readed");
    public readonly Table<DataJingmaiType> data_jingmaiType = new("Jingmai_type.csv", "datajingmaitype Data is Missing", "jingmaitype Data Readed");
    public readonly Table<DataServerlist> data_Serverlist = new("Serverlist.csv", "data_Serverlist Data is Missing", "data_Serverlist Data Readed");
    /// <summary>
    /// Recipe.Of asks this table before data_equipment. A row found here settles the matter: even
    /// if its recipe names no materials, the equipment is not searched, and the result is null.
    /// </summary>
    public readonly Table<DataItem> data_item = new("item.csv", "data_item is Missing", "data_item Readed");
    public readonly Table<DataLife> data_life = new("Life.csv", "Life is Missing", "data_life Readed");
    /// <summary>
    /// Recasts.Of goes from remake_group to a row of data_dropGroup, whose entries lead back to
    /// keys of this table. Entries with an unknown key, the same piece or another POSITION drop
    /// out.
    /// </summary>
    public readonly Table<DataEquipment> data_equipment = new("Equipment.csv", "data_equipment is Missing", "data_equipment Readed");
    /// <summary>
    /// In the ITEM cell Recasts.Of reads the first part of an entry as the key of a piece and the
    /// third as its weight. The weight must be above 0: "501|1|0" is left out, "501|1|30" can be
    /// offered.
    /// </summary>
    public readonly Table<DataDropGroup> data_dropGroup = new("DropGroup.csv", "DataDropGroup is Missing", "data_dropGroup Readed");
    public readonly Table<DataItemBag> data_itembag = new("itembag.csv", "data_itembag is Missing", "data_itembag Readed");
    public readonly Table<DataSkillCost> data_skillcost = new("Skillcost.csv", "data_skillcost is Missing", "data_skillcost Readed");
    public readonly Table<DataSell> data_sell = new("sell.csv", "data_sell is Missing", "data_sell Readed");
    public readonly Table<DataLiangong> data_Liangong = new("Liangong.csv", "data_Liangong is Missing", "data_Liangong Readed");
    public readonly Table<DataTARGET> data_target = new("target.csv", "data_target is Missing", "data_target Readed");
    public readonly Table<DataQuest> data_task = new("quest.csv", "data_task is Missing", "data_task Readed");
    public readonly Table<DataQuestList> data_questList = new("questlist.csv", "data_task_list is Missing", "data_task_list Readed");
    public readonly Table<DataNode> data_node = new("cfg_node.csv", "Node Data is Missing", "Node Data Readed");
    public readonly Table<DataNPCMake> data_npcmake = new("make.csv", "NpcMake Data is Missing", "NpcMake Data Readed");
    public readonly Table<DataUnlock> data_Unlock = new("Unlock.csv", "DataUnlock is Missing", "unlock Data Readed");
    public readonly Table<DataTeach> data_teach = new("teach.csv", "data_teach Data is Missing", "data_teach Data Readed");
    /// <summary>
    /// With Replaces, a later row takes the place of an earlier one with the same key, so the order
    /// of the rows in the file matters. The next two tables follow the same rule.
    /// </summary>
    public readonly Table<DataTalk> data_talk_0 = new("Talk.csv", "Talk Data is Missing", "data_talk Data Readed") { Repeated = RepeatedKey.Replaces };
    public readonly Table<DataTalk> data_talk_1 = new("Talk1.csv", "Talk Data is Missing", "data_talk Data Readed") { Repeated = RepeatedKey.Replaces };
    public readonly Table<DataTalk> data_talk_2 = new("Talk2.csv", "Talk Data is Missing", "data_talk Data Readed") { Repeated = RepeatedKey.Replaces };
    public readonly Table<DataMap> data_map = new("Map.csv", "data_map Data is Missing", "data_map Data Readed");
    /// <summary>
    /// Here a row with a repeated key is skipped and the earlier one stays, the opposite of the
    /// talk tables. To change an event, edit its first row; one appended with the same key has no
    /// effect.
    /// </summary>
    public readonly Table<DataMapEvent> data_mapEvemt = new("Mapevent.csv", "DataMapEvemt is Missing", "mapEvemt Readed") { Repeated = RepeatedKey.SkippedSilently };
    public readonly Table<DataTower> data_tower = new("Tower", "DataTower is Missing", "DataTower Readed") { Repeated = RepeatedKey.SkippedWithoutKey };
    public readonly Table<DataBuQian> data_buqian = new("Buqian.csv", "DataBuQian is Missing", "DataBuQian Readed") { Repeated = RepeatedKey.SkippedWithoutKey };
    public readonly Table<DataNPC> data_npc = new("Npc.csv", "data_npc is Missing", "data_npc Readed") { Repeated = RepeatedKey.SkippedWithoutKey };

    /// <summary>
    /// One row, not a table. GameTables.Read gives it the second line of cfg_user.csv and ignores
    /// the first and any later ones. If the file is missing or has fewer than two lines, the row
    /// stays as it was.
    /// </summary>
    public readonly DataDefaultUser data_defaultuser = new();
    /// <summary>
    /// Numbers for the formulas, filled in the same way from Parameter.csv. For example, with
    /// COM_TO_LEARNSUC at 4 and a comprehension of 10, SkillLearning.Chance gets (10 - 5) * 4 + 100
    /// = 120, which turns a base_suc of 50 into 60 percent. At a comprehension of 5 the parameter
    /// changes nothing.
    /// </summary>
    public readonly DataParameter data_parameter = new();

    // These two tables have no file, and stay empty. Pages that are written elsewhere may ask for them.
    public readonly Table<DataCard> data_card = new("");
    public readonly Table<DataTowerEnemies> data_towerEnemies = new("");
}
