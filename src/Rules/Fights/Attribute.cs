namespace Mofeng.Rules.Fights;

/// <summary>The numbers of the attributes that decide a duel.</summary>
internal static class Attribute
{
    public const int TrueQi = (int)BpAttributeName.Zhenqizhi;
    public const int Health = (int)BpAttributeName.Chp;
    public const int MostHealth = (int)BpAttributeName.Hp;
    public const int MostTrueQi = (int)BpAttributeName.Zhengqi;
    public const int Force = (int)BpAttributeName.Atk;
    public const int Defence = (int)BpAttributeName.Def;
    public const int Swiftness = (int)BpAttributeName.Dex;
    public const int Dodge = (int)BpAttributeName.Eva;
    public const int Parry = (int)BpAttributeName.Par;
    public const int Critical = (int)BpAttributeName.Cri;
    public const int Inner = (int)BpAttributeName.Nei;
    public const int MoreDamage = (int)BpAttributeName.Diall;
    public const int LessDamage = (int)BpAttributeName.Drall;
    public const int CriticalDamage = (int)BpAttributeName.Cripct;

    /// <summary>
    /// The number of the attribute for damage of this element (1 to 5). The number after it is the resistance to the element.
    /// </summary>
    public static int ElementDamage(int element) => (int)BpAttributeName.Dimetal - 2 + 2 * element;

    /// <inheritdoc cref="ElementDamage"/>
    public static int ElementResistance(int element) => ElementDamage(element) + 1;
}
