namespace Mofeng.Rules.Texts;

/// <summary>What a field of a clause means. The content check follows the references among them.</summary>
public enum Field { Task, Status, Item, Skill, Npc, Attribute, Meridian, School, Comparison, Number, Time, Percent }
