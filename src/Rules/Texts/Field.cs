namespace Mofeng.Rules.Texts;

/// <summary>The meaning of each part of a condition. By these the content check knows which parts refer to other tables.</summary>
public enum Field { Task, Status, Item, Skill, Npc, Attribute, Meridian, School, Comparison, Number, Time, Percent }
