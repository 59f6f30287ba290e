namespace Vantro.Orvex.Combat;

/// <summary>What the effects of a ship have to know.</summary>
public class ShipEffectsData
{
    public required CombatShip CombatShip { get; set; }
    public bool EnginesShouldBeOn { get; set; }
}
