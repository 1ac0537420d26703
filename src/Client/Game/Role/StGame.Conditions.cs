/*
 * Each answer is read from the role's current data at the moment of the call. Lookups with a
 * nullable result give null when there is no such record, which differs from a real value of 0.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>Answers the conditions in the tables: they are checked against the role through this interface.</summary>
public sealed partial class StGame : IPlayerState
{
    int IPlayerState.School => bp_user.Menpai;

    int IPlayerState.Prestige => bp_user.Shengwang;

    int IPlayerState.Coins => bp_user.Coin;

    DateTime IPlayerState.Now => GetDateTime(Gametime);

    int? IPlayerState.TaskStatus(string task) => (int?)GetTask(task)?.Status;

    int IPlayerState.ItemCount(string item) => Bag.Count(item);

    int? IPlayerState.SkillLevel(string skill) => listSkill.GetValueOrDefault(skill)?.Level;

    int? IPlayerState.FavourLevel(string npc) => listNPC.GetValueOrDefault(npc)?.HaoganLV;

    int? IPlayerState.FavourPoints(string npc) => listNPC.GetValueOrDefault(npc)?.Haogan;

    /// <summary>
    /// A meridian without a record counts as layer 0, not as unknown.
    /// </summary>
    int IPlayerState.MeridianLayer(string meridian) => bp_user.Jingmai.FirstOrDefault(one => one.Id == meridian)?.Jingmaichong ?? 0;

    /// <summary>
    /// With 5 attributes, numbers 0 to 4 are answered; -1 and 5 give null.
    /// </summary>
    float? IPlayerState.Attribute(int number) =>
        number >= 0 && number < bp_user.Attributes.Count ? bp_user.Attributes.Of((BpAttributeName)number) : null;

    /// <summary>
    /// Gives 0 to 99, unlike MyRandom(100), which gives 1 to 100.
    /// </summary>
    int IPlayerState.Draw() => ro.Next(100);
}
