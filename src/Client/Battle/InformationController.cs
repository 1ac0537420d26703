namespace Mofeng.Client.Battle;

/// <summary>The hero's side.</summary>
public sealed class InformationController : Combatant;
