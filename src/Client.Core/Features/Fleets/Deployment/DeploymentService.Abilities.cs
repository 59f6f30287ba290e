/*
 * Answers which warp drive abilities a fleet has, whether its state and place allow their use, how
 * long they last and what they cost, and sends the orders to the server. WarpOf finds the drive's
 * spec on which the Has, duration and cost methods rest; the Can methods look only at state, place
 * and target, so a caller needs both answers. Prices run from the spec's base cost through the
 * fleet's efficiency, where one applies, to a ResourceCostData that also holds what the player
 * owns. That object can then go into SetUseFleetSkillRequest.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.OrvexServer.Services;

/// <summary>What a fleet can do with its warp drive besides flying, how long and for what. Costs round down.</summary>
public partial class DeploymentService
{
    /// <summary>
    /// Stands for a missing research id as well as for a skill used without a target.
    /// </summary>
    const long NoId = -1;

    public bool HasInstantWarpAbility(FleetPlayerData? fleet) => WarpOf(fleet)?.InstantWarpSpec != null;
    /// <summary>
    /// Towing needs the instant warp spec too, because GetTowCostData takes the resource and the
    /// base cost from it.
    /// </summary>
    public bool HasTowingAbility(FleetPlayerData? fleet) => WarpOf(fleet) is { InstantWarpSpec: not null, TowingSpec: not null };
    public bool HasCloakingAbility(FleetPlayerData fleet) => WarpOf(fleet)?.CloakingSpec != null;
    public bool HasDisruptAbility(FleetPlayerData fleet) => WarpOf(fleet)?.DebuffShipSpec != null;

    public bool CanTow(FleetPlayerData towingFleet) => IsIn(towingFleet, FleetState.CanEngage);

    /// <summary>
    /// Towing joins fleets in different systems, so one in the same system is refused. The state of
    /// the towing fleet isn't looked at here but in CanTow.
    /// </summary>
    public bool CanBeTowed(FleetPlayerData towedFleet, FleetPlayerData towingFleet) =>
        !towedFleet.Address.InSameSystem(towingFleet.Address) && WayPlanner.ObstacleOf(towedFleet) == WayObstacle.None
        && !towingFleet.IsInWaveDefense && !towedFleet.IsInWaveDefense;

    public bool CanUseCloaking(FleetPlayerData fleet) => IsIn(fleet, FleetState.CanActivateAbility);
    public bool CanSupport(FleetPlayerData fleet) => IsIn(fleet, FleetState.CanActivateAbility);
    public bool CanDisrupt(FleetPlayerData fleet) => IsIn(fleet, FleetState.CanActivateAbility);
    public bool CanBeSupported(FleetDeployedData supportedFleet, FleetPlayerData supportingFleet) => CanBeAimedAt(supportedFleet, supportingFleet);
    public bool CanBeDisrupted(FleetDeployedData disruptedFleet, FleetPlayerData disruptingFleet) => CanBeAimedAt(disruptedFleet, disruptingFleet);

    /// <summary>
    /// Gives -1 both for a fleet without a cloaking drive and for one without a ship.
    /// </summary>
    public long GetCloakingResearchId(FleetPlayerData fleet) => WarpOf(fleet)?.CloakingSpec?.UnlockResearchId ?? NoId;

    /// <summary>
    /// The modifier multiplies here: a duration of 60 with a modifier of 1.25 gives 75. A fleet
    /// that isn't deployed has a modifier of 1 and gets the plain 60. The cast cuts off fractions.
    /// </summary>
    public long GetCloakingDuration(FleetPlayerData fleet) => WarpOf(fleet)?.CloakingSpec is { } cloaking
        ? (long)(ModifierOf(fleet, ClientModifierType.ModSkillCloakingDuration) * cloaking.Duration)
        : 0;

    /// <summary>The modifier is added, and 1 stands for none.</summary>
    public long GetDisruptDuration(FleetPlayerData fleet) => WarpOf(fleet)?.DebuffShipSpec is { } disruption
        ? (long)(ModifierOf(fleet, ClientModifierType.ModSkillDebuffDuration) + disruption.Duration - 1)
        : 0;

    /// <summary>
    /// Null has three causes: no instant warp on the drive, an efficiency that isn't above 0, or a
    /// resource without a spec. Callers must not read it as free.
    /// </summary>
    public ResourceCostData? GetInstantWarpCostData(FleetPlayerData fleet, float warpDistance) => WarpOf(fleet)?.InstantWarpSpec is { } warp
        ? CostOf(warp.CostResourceId, BaseCost(warp, warpDistance), fleet, StatType.JumpAndTowCostEff)
        : null;

    /// <summary>
    /// The multiplier applies to the whole instant warp cost, before efficiency divides it. A base
    /// cost of 25 with a multiplier of 2 and an efficiency of 1.25 gives 50 / 1.25 = 40.
    /// </summary>
    public ResourceCostData? GetTowCostData(FleetPlayerData? fleet, float warpDistance) => fleet != null && WarpOf(fleet) is { InstantWarpSpec: { } warp, TowingSpec: { } towing }
        ? CostOf(warp.CostResourceId, BaseCost(warp, warpDistance) * towing.CostMultiplier, fleet, StatType.JumpAndTowCostEff)
        : null;

    public ResourceCostData? GetCloakingCostData(FleetPlayerData fleet) => WarpOf(fleet)?.CloakingSpec is { } cloaking
        ? CostOf(cloaking.CostResourceId, cloaking.BaseCost, fleet, StatType.CloakingCostEff)
        : null;

    /// <summary>
    /// No efficiency stat enters here, so the spec's cost is the price, and an unknown efficiency
    /// can't make it null.
    /// </summary>
    public ResourceCostData? GetDisruptCostData(FleetPlayerData fleet) => WarpOf(fleet)?.DebuffShipSpec is { } disruption
        ? CostOf(disruption.CostResourceId, disruption.BaseCost)
        : null;

    public void DeployFleet(long fleetId, CallbackContainer<int>? callbacks) =>
        Order(GameServerEndpoints.DEPLOY_FLEET, new DeployementRequest { FleetId = fleetId }, callbacks);

    /// <param name="targetId">-1 for none.</param>
    public void SetUseFleetSkillRequest(long fleetId, int skillId, ResourceCostData costData, CallbackContainer<int> callbacks, long targetId) =>
        Order(GameServerEndpoints.USE_SKILL, new UseFleetSkillRequest
        {
            EntityId = fleetId.ToString(CultureInfo.InvariantCulture),
            EntityType = "DeployedFleet",
            SkillId = skillId,
            ClientSkillCost = AsPrice(costData),
            TargetParams = targetId == NoId ? null : new Dictionary<string, long> { ["target_fleet_id"] = targetId },
        }, callbacks);

    /// <summary>
    /// Sends the complete new order. Nothing is rearranged locally in this method.
    /// </summary>
    public void ModifyDeployedFleetOrder(long fleetId, List<long> fleetOrder, CallbackContainer<int> callbacks) =>
        Order(GameServerEndpoints.REORDER_FLEET, new DeploymentLayoutRequest { FleetId = fleetId, FleetLayout = fleetOrder }, callbacks);

    /// <summary>
    /// The second argument may combine several states; sharing a single flag with it is enough.
    /// </summary>
    static bool IsIn(FleetPlayerData fleet, FleetState states) => (fleet.CurrentState & states) != 0;

    /// <summary>
    /// A gap anywhere on the way, from the fleet to its warp part, gives null. That is why the
    /// methods above answer false, 0, -1 or null for a fleet without a ship and need no checks of
    /// their own.
    /// </summary>
    static WarpSpec? WarpOf(FleetPlayerData? fleet) => fleet?.Ship?.Parts?[ComponentType.Warp]?.WarpSpec;

    static bool CanBeAimedAt(FleetDeployedData target, FleetPlayerData acting)
    {
        // Both fleets must be in the same system, so a target without an address is out.
        if (target?.Address == null || !target.Address.InSameSystem(acting.Address))
            return false;
        // Cloaking hides only the fleets of others; the player can still aim at a cloaked fleet of
        // his own.
        if (!target.IsLocalPlayer && target.HasActiveStatusEffect(StatusEffectType.Cloaked))
            return false;
        // A mining fleet qualifies whatever its state.
        return target.CurrentState is DeployedFleetState.Idle or DeployedFleetState.Moving or DeployedFleetState.Recall || target.IsMining;
    }

    /// <summary>Only a fleet in space has modifiers. Rounded to seven figures, as the server does.</summary>
    double ModifierOf(FleetPlayerData fleet, ClientModifierType modifier) =>
        fleet.IsDeployed && TryGetDeployedFleet(fleet.ID, out var deployed) ? (double)(decimal)deployed.GetStatModifier(modifier) : 1;

    /// <summary>
    /// Cost grows with the logarithm of the distance: base 10 and multiplier 5 give 10 + 3 * 5 = 25
    /// at distance 8. At distance 10 the 16.6 is cut to 16, which makes 26. Distances below 1 are
    /// raised to 1, whose logarithm is 0, so the base cost is the least and the logarithm never
    /// turns negative.
    /// </summary>
    static double BaseCost(InstantWarpSpec warp, float distance) => warp.BaseCost + Math.Truncate(Math.Log2(Math.Max(distance, 1)) * warp.CostMultiplier);

    /// <summary>Null for a fleet whose efficiency isn't known yet: there is no price to show.</summary>
    ResourceCostData? CostOf(long resourceId, double amount, FleetPlayerData fleet, StatType efficiency) =>
        fleet.GetStat(efficiency).CurrentValue is > 0 and var share ? CostOf(resourceId, (long)(amount / share)) : null;

    ResourceCostData? CostOf(long resourceId, long amount)
    {
        // Without a spec there is nothing to describe the resource by, so there is no price
        // either.
        if (SpecService.GetResourceSpec(resourceId) is not { } spec)
            return null;
        // The price is built whether or not the player's stock has this resource.
        ResourcesService.TryGetResourceByID(resourceId, out var owned);
        return new ResourceCostData(new ResourceData(spec, amount), owned);
    }
}
