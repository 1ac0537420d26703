// The schema uses the same short names in several packages (Item, Reward, Task, Skill...). This file decides what each record is called in
// the game's code. All projects that work with records compile this file. Requests and replies keep their full names: Msg.Bag.ConsumeItem.

global using Mofeng.Protocol;
// What the server keeps beside the role.
global using ActivityConditionType = Data.Activity.ActivityConditionType;
global using ActivityDetail = Data.Activity.ActivityDetail;
global using ActivityItem = Data.Activity.Item;
global using ActivityRecord = Data.Activity.Activity;
// What is given and taken.
global using AttrChange = Msg.Attr.Attr;
// The whole-role bundle and its parts.
global using BagPart = Msg.Role.Bag;
// What a role is and owns.
global using BpAttribute = Data.Playerinfo.BpAttribute;
global using BpAttributeName = Data.Playerinfo.BpAttribute.Types.BpAttributeName;
global using BpBagData = Data.Playerinfo.bpBagData;
global using BpItem = Data.Playerinfo.BpItem;
global using BpItemBag = Data.Playerinfo.BpItemBag;
global using BpItemType = Data.Playerinfo.BpItemType;
global using BpJingmai = Data.Playerinfo.BpJingmai;
// Tasks and the world.
global using BpMap = Data.Playerinfo.BpMap;
global using BpNode = Data.Playerinfo.BpNode;
global using BpNPC = Data.Playerinfo.BpNPC;
global using BpPosition = Data.Playerinfo.BpPosition;
global using BpQuality = Data.Playerinfo.BpQuality;
global using BpSchool = Data.Playerinfo.BpSchool;
global using BpSchoolRelation = Data.Playerinfo.BpSchool.Types.BpSchoolRelation;
global using BpSell = Data.Playerinfo.BpSell;
global using BpSkill = Data.Playerinfo.BpSkill;
global using BpTarget = Data.Playerinfo.BpTarget;
global using BpTargetStatus = Data.Playerinfo.BpTarget.Types.BpTargetStatus;
global using BpTargetType = Data.Playerinfo.BpTarget.Types.BpTargetType;
global using BpTask = Data.Playerinfo.BpTask;
global using BpTaskStatus = Data.Playerinfo.BpTask.Types.BpTaskStatus;
global using BpTaskType = Data.Playerinfo.BpTask.Types.BpTaskType;
global using BpUser = Data.Playerinfo.BpUser;
// The two envelopes and what nearly every reply begins with.
global using C2GS = Msg.C2GS;
global using ChargeCard = Data.Datainfo.ChargeCard;
global using ChargeInfo = Data.Datainfo.ChargeInfo;
global using ClientData = Msg.Role.ClientData;
global using DetailStatus = Data.Activity.ActivityDetail.Types.DetailStatus;
global using DiamondGoods = Msg.Shop.DiamondGoods;
global using GS2C = Msg.GS2C;
global using ItemPart = Msg.Role.Item;
global using LGInfo = Data.Datainfo.LGInfo;
global using LoginRoleInfo = Msg.Role.LoginRoleInfo;
global using NodePart = Msg.Role.Node;
global using NodeType = Data.Playerinfo.BpNode.Types.NodeType;
global using NpcPart = Msg.Role.NPC;
global using NPCType = Data.Playerinfo.BpNPC.Types.NPCType;
global using PlayerDataDailyChange = Data.Datainfo.PlayerDataDailyChange;
global using PlayerDataInfo = Data.Datainfo.PlayerDataInfo;
global using Popularity = Data.Datainfo.Popularity;
global using PopularityInfo = Data.Datainfo.PopularityInfo;
global using ResultType = Msg.Common.ResultType;
global using RewardBundle = Data.Reward.Reward;
global using RewardItem = Data.Reward.Item;
global using RewardMail = Data.Reward.RewardCenter;
global using RewardPart = Msg.Role.Reward;
// A role's standing in the contests and the tower.
global using RoleInfo = Msg.Pvpserver.RoleInfo;
global using SchoolPart = Msg.Role.School;
global using Sex = Data.Playerinfo.BpUser.Types.Sex;
global using SkillCollection = Data.Datainfo.SkillCollection;
global using SkillPart = Msg.Role.Skill;
global using SubScriptType = Data.Playerinfo.SubScriptType;
global using SyncDataField = Msg.Role.SyncDataField;
global using TaskPart = Msg.Role.Task;
global using TowerReward = Data.Reward.TowerReward;
global using UnlockTool = Msg.Role.Unlock_Tool;
global using UserPart = Msg.Role.User;
global using WorkSkill = Msg.Role.WorkSkill;
