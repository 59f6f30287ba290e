namespace Vantro.Orvex.Combat;

/// <summary>Something was fired or has exploded.</summary>
public class CombatFireEvent : RuntimeEvent<CombatVisualEntity>;
