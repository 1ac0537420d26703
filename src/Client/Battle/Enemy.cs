namespace Mofeng.Client.Battle;

/// <summary>The other side.</summary>
public sealed class Enemy : Combatant;
