using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A battle or a strike on the map. It is where its attacker is.</summary>
public class BattleInstanceData : IVisibleLocationData
{
    public BattleInstanceData(FleetDeployedData attacker, Vector3 position) =>
        (Attacker, AttackerId, AttackerTier, Position) = (attacker, attacker.ID, attacker.Tier, position);

    public BattleInstanceData(FleetDeployedData attacker, Vector3 position, long defenderId, bool isStrike, bool strikeTargetDestroyed) : this(attacker, position) =>
        (DefenderId, IsStrike, StrikeTargetDestroyed) = (defenderId, isStrike, strikeTargetDestroyed);

    public IVisibleLocationData Attacker { get; private set; }

    /// <summary>A fleet, a station or something else on the map.</summary>
    public IVisibleLocationData? Defender { get; private set; }
    [AllowNull] public SteeringCombatConfiguration AttackerWeaponConfig { get; private set; }
    [AllowNull] public SteeringCombatConfiguration DefenderWeaponConfig { get; private set; }
    public int AttackerTier { get; private set; }
    public int DefenderTier { get; private set; }

    /// <summary>Seconds that the battle takes.</summary>
    public float Duration { get; private set; }

    /// <summary>Where in the system it began.</summary>
    public Vector3 Position { get; private set; }
    public bool IsStrike { get; private set; }
    public bool StrikeTargetDestroyed { get; private set; }
    public long AttackerId { get; private set; }

    /// <summary>-1 for what isn't a fleet.</summary>
    public long DefenderId { get; private set; }

    public long ID => AttackerId;
    public Vector3 GalaxyPosition => Attacker.GalaxyPosition;
    public Vector3 SystemPosition => Attacker.SystemPosition;
    public NodeAddress Address => Attacker.Address;
    public bool Static => Attacker.Static;
    public bool MinorData => Attacker.MinorData;

    public void Initialise(IVisibleLocationData? defenderData, SteeringCombatConfiguration? attackerConfig, SteeringCombatConfiguration? defenderConfig, float battleDuration)
    {
        Defender = defenderData;
        (DefenderId, DefenderTier) = defenderData is FleetDeployedData fleet ? (fleet.ID, fleet.Tier) : (-1, 0);
        (AttackerWeaponConfig, DefenderWeaponConfig, Duration) = (attackerConfig, defenderConfig, battleDuration);
    }

    public Vector3 GetRelativePosition(NodeDepth depth) => Attacker.GetRelativePosition(depth);

    /// <summary>An attacker's earlier and later battle are equal as places, but not the same object: a set lets go of exactly the one it is told.</summary>
    public bool Equals(ILocationData? other) => other != null && other.ID == AttackerId;
}
