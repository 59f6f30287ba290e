using System;

namespace Vantro.Client.UI;

/// <summary>An ability of a ship that costs something, before the player has agreed.</summary>
public class ActionCostContext(long fleetId, long targetFleetId, bool isTargetOwnedShip, ActivatedAbilityType activatedAbilityType, ResourceCostData abilityActivationCost,
    long abilityDuration, long abilityId, Action<int>? onActivation)
{
    public long FleetId => fleetId;
    public long TargetFleetId => targetFleetId;
    public bool IsTargetOwnedShip => isTargetOwnedShip;
    public ActivatedAbilityType ActivatedAbilityType => activatedAbilityType;
    public ResourceCostData AbilityActivationCost => abilityActivationCost;

    /// <summary>Seconds for which the ability works.</summary>
    public long AbilityDuration => abilityDuration;
    public long AbilityId => abilityId;

    /// <summary>Gets 1 when the player agreed, otherwise 0.</summary>
    public Action<int>? OnActivation => onActivation;
}
