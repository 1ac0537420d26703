/*
 * Looks up each answer at the moment it is asked, from the role, the uploaded data or the clock,
 * and stores nothing itself. Callers must keep null apart from zero where an answer can be null.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play;

/// <summary>Answers the conditions of the tables for a role. What the game decides (tasks, favour, school) may be some minutes old here.</summary>
internal sealed class PlayerState(Player player) : IPlayerState
{
    public int School => player.User.Menpai;
    public int Prestige => player.User.Shengwang;
    public int Coins => player.User.Coin;
    public DateTime Now => player.World.Clock.Date;

    /// <summary>
    /// Null means that the tables have no such task. A known task that is missing from the upload
    /// counts as Non.
    /// </summary>
    public int? TaskStatus(string task) =>
        !player.Tables.data_task.ContainsKey(task) ? null
        : (int)(player.Uploaded.Tasks.Value.BpTask.FirstOrDefault(one => $"{one.Id}" == task)?.Status ?? BpTaskStatus.Non);

    public int ItemCount(string item) => int.TryParse(item, out var id) ? player.Held(id) : 0;

    /// <summary>
    /// Null for an art unknown to the tables, 0 for one that the hero has not learned.
    /// </summary>
    public int? SkillLevel(string skill) =>
        player.Tables.data_skill.ContainsKey(skill) ? player.Skills.FirstOrDefault(art => $"{art.Serial}" == skill)?.Level ?? 0 : null;

    public int? FavourLevel(string npc) => Person(npc)?.HaoganLV;

    public int? FavourPoints(string npc) => Person(npc)?.Haogan;

    public int MeridianLayer(string meridian) => player.User.Jingmai.FirstOrDefault(one => one.Id == meridian)?.Jingmaichong ?? 0;

    public float? Attribute(int number) =>
        number >= 0 && number < player.User.Attributes.Count ? player.User.Attributes.Of((BpAttributeName)number) : null;

    /// <summary>
    /// Gives 0 to 99, so a test for less than 30 holds in 30 of 100 cases.
    /// </summary>
    public int Draw() => player.Random.Next(100);

    private BpNPC? Person(string npc) => player.Uploaded.People.Value.BpNpc.FirstOrDefault(one => $"{one.Id}" == npc);
}
