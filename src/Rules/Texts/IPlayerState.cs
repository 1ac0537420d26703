namespace Mofeng.Rules.Texts;

/// <summary>What the conditions of the tables ask about a player. Null means that he has none of it; then no comparison is met.</summary>
public interface IPlayerState
{
    int? TaskStatus(string task);
    int ItemCount(string item);
    int? SkillLevel(string skill);

    /// <summary>The favour level of a person, 1 to 10.</summary>
    int? FavourLevel(string npc);

    /// <summary>The favour points within that level.</summary>
    int? FavourPoints(string npc);

    /// <summary>The layer that a meridian has reached; 0 when it was never begun.</summary>
    int MeridianLayer(string meridian);

    float? Attribute(int number);
    int School { get; }
    int Prestige { get; }
    int Coins { get; }

    /// <summary>The time of the game's clock.</summary>
    DateTime Now { get; }

    /// <summary>A fresh whole number from 0 to 99.</summary>
    int Draw();
}
