namespace Vantro.Orvex.Combat;

/// <summary>The last shot of a replayed battle and the last ship that changed, for whoever films or tells it.</summary>
public class AttackDataBlackboardAccess : Behaviour
{
    public AttackData? LastAttackData { get; set; }
    public ShipEffectsData? ShipEffectsData { get; set; }
}
