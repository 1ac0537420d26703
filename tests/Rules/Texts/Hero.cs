using Mofeng.Rules.Texts;

namespace Mofeng.Tests.Rules.Texts;

/// <summary>
/// A hero who has finished task 10001, has 5 of item 1001, art 7 at level 3, person 10101 as a friend at level 2 with 40 points, meridian
/// 108 at layer 2, 20.9 of attribute 23, school 8, 500 prestige and 20,000,000 coins. A random number is always 49.
/// </summary>
internal sealed class Hero : IPlayerState
{
    public DateTime Now { get; init; } = new(2024, 1, 1, 9, 5, 0);
    public int School => 8;
    public int Prestige => 500;
    public int Coins => 20_000_000;

    public int? TaskStatus(string task) => task == "10001" ? 2 : null;
    public int ItemCount(string item) => item == "1001" ? 5 : 0;
    public int? SkillLevel(string skill) => skill == "7" ? 3 : null;
    public int? FavourLevel(string npc) => npc == "10101" ? 2 : null;
    public int? FavourPoints(string npc) => npc == "10101" ? 40 : null;
    public int MeridianLayer(string meridian) => meridian == "108" ? 2 : 0;
    public float? Attribute(int number) => number == 23 ? 20.9f : null;
    public int Draw() => 49;
}
