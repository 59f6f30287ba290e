using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.ActivatedAbilities;

/// <summary>
/// What ships do on command: which fleet can do what, when and for how much. The server decides what comes of it. Leaping and towing
/// belong to the warp drive and have the ids 1 and 2.
/// </summary>
public partial class ActivatedAbilityManager : MonoSingleton<ActivatedAbilityManager>
{
    const long NoId = -1;
    const long InstantWarp = (long)ActivatedAbilityType.InstantWarp;
    const long Towing = (long)ActivatedAbilityType.Towing;

    /// <summary>Up to here an id is the number of its type, also where no table describes it.</summary>
    const long LastIdThatIsType = (long)ActivatedAbilityType.DebuffShip;

    [Stored] ActivatedShipAbilitiesSettings _shipAbilitiesSettings;

    CachedService<ActivatedAbilityService> _abilityService;
    CachedService<SpecService> _specService;
    CachedService<ResourcesService> _resourcesService;
    CachedService<ResearchService> _researchService;

    ActivatedAbilityService Abilities => _abilityService.Required;
    static FleetsManager Fleets => FleetsManager.Instance;
    static DeploymentManager Deployments => DeploymentManager.Instance;

    /// <summary>The ids stand in the order in which abilities are shown.</summary>
    public bool TryGetActivatedAbilityIds(FleetPlayerData? fleet, out long[] activatedAbilityIds)
    {
        activatedAbilityIds = fleet == null ? [] :
        [
            .. HasTowingAbility(fleet) ? [Towing] : Array.Empty<long>(),
            .. HasInstantWarpAbility(fleet) ? [InstantWarp] : Array.Empty<long>(),
            .. fleet.ActivatedAbilityIds
        ];
        return activatedAbilityIds.Length > 0;
    }

    public bool HasInstantWarpAbility(FleetPlayerData selectedFleet) => Deployments.HasInstantWarpAbility(selectedFleet);
    public bool HasTowingAbility(FleetPlayerData selectedFleet) => Deployments.HasTowingAbility(selectedFleet);

    public bool HasAbility(FleetPlayerData fleet, long abilityId) =>
        fleet.ActivatedAbilityIds.Count > 0 ? fleet.ActivatedAbilityIds.Contains(abilityId) : HasOfDrive(fleet, GetActivatedAbilityType(abilityId));

    public bool HasAbility(FleetPlayerData? fleet, ActivatedAbilityType abilityType) =>
        fleet != null && (GetActivatedAbilityId(abilityType, fleet) != NoId || HasOfDrive(fleet, abilityType));

    /// <summary>What a ship has to be taught counts from then on.</summary>
    public bool HasAbility(HullSpec? hullSpec, ActivatedAbilityType abilityType) => hullSpec?.ActivatedAbilitiesIds
        .Any(id => SpecOf(id)?.AbilityType == abilityType && (!hullSpec.AbilityUnlockResearchIds.TryGetValue(id, out var project) || IsResearched(project))) == true;

    /// <summary>-1 for none. Those of the warp drive don't count.</summary>
    public long GetActivatedAbilityId(ActivatedAbilityType abilityType, FleetPlayerData? fleet)
    {
        foreach (var id in fleet?.ActivatedAbilityIds ?? [])
        {
            if (SpecOf(id)?.AbilityType == abilityType)
                return id;
        }

        return NoId;
    }

    public ActivatedAbilityType GetActivatedAbilityType(long abilityId) =>
        SpecOf(abilityId)?.AbilityType ?? (abilityId is > 0 and <= LastIdThatIsType ? (ActivatedAbilityType)abilityId : ActivatedAbilityType.Invalid);

    public bool IsAbilityUnlocked(FleetPlayerData? fleet, long abilityId)
    {
        if (fleet is not { HasShip: true })
            return false;
        if (fleet.Hull.AbilityUnlockResearchIds is { Count: > 0 } projects)
            return !projects.TryGetValue(abilityId, out var project) || IsResearched(project);

        return GetActivatedAbilityType(abilityId) switch
        {
            ActivatedAbilityType.InstantWarp => HasInstantWarpAbility(fleet),
            ActivatedAbilityType.Towing => IsTowingUnlocked(fleet),
            _ => true
        };
    }

    public bool IsAbilityUnlocked(FleetPlayerData? fleet, ActivatedAbilityType abilityType) =>
        fleet != null && IsAbilityUnlocked(fleet, GetActivatedAbilityId(abilityType, fleet) is var id and not NoId ? id : (long)abilityType);

    public bool IsTowingUnlocked(FleetPlayerData selectedFleet) => Deployments.IsTowingUnlocked(selectedFleet);

    /// <summary>A fleet that leaps or tows leaves its dock by itself.</summary>
    public bool WorksInDock(long abilityId) => GetActivatedAbilityType(abilityId) is ActivatedAbilityType.InstantWarp or ActivatedAbilityType.Towing;

    public bool IsInCooldown(EntityType entityType, long entityId, long activatedAbilityId) =>
        Abilities.TryGetActivatedAbilityCooldown(entityType, entityId, GetActivatedAbilityType(activatedAbilityId), out var cooldown) && cooldown.IsCooldownActive;

    public bool CanUseAbility(FleetPlayerData? fleet, long abilityId) => fleet?.Ship is { } ship && IsAbilityUnlocked(fleet, abilityId) && IsStateRight(fleet, abilityId)
        && !IsInCooldown(EntityType.DeployedFleet, ship.ID, abilityId) && HasTarget(fleet, abilityId);

    /// <summary>Whether there is a fleet to choose for an ability that another one gets. Those of others are known where the player looks.</summary>
    public bool HasTarget(FleetPlayerData fleet, long abilityId)
    {
        var own = Fleets.GetAllPlayerFleets().Where(other => other.ID != fleet.ID && other.HasShip);
        return GetActivatedAbilityType(abilityId) switch
        {
            ActivatedAbilityType.SupportShip or ActivatedAbilityType.ArmadaSupport =>
                own.Any(other => CanAbilityBeActivatedOnTarget(abilityId, true, other.CurrentState, other.Address.InSameSystem(fleet.Address), null))
                || Deployments.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).Any(other => other.FleetType == DeployedFleetType.Player && Deployments.CanBeSupported(other, fleet)),
            ActivatedAbilityType.Towing => own.Any(other => Deployments.CanBeTowed(other, fleet)),
            _ => true
        };
    }

    public bool CanUseAbility(FleetPlayerData? fleet, ActivatedAbilityType abilityType) =>
        GetActivatedAbilityId(abilityType, fleet) is var id and not NoId && CanUseAbility(fleet, id);

    public bool CanAbilityBeActivatedOnTarget(long abilityId, bool isTargetPlayer, FleetState targetFleetState, bool isTargetSameSystem, TargetData? targetData)
    {
        var isReachable = isTargetPlayer && isTargetSameSystem && (targetFleetState & FleetState.CanBeTargetedByAbility) != 0;
        var aim = GetAbilityBuffTarget(abilityId);
        return GetActivatedAbilityType(abilityId) switch
        {
            ActivatedAbilityType.SupportShip or ActivatedAbilityType.ArmadaSupport => isReachable && (aim == BuffTarget.SelfShip || aim == BuffTarget.EnemyShip),
            ActivatedAbilityType.DebuffShip or ActivatedAbilityType.DeepScan => isReachable && aim == BuffTarget.EnemyShip,
            ActivatedAbilityType.CuttingBeam => GetActivatedShipAbilityConfig(ActivatedAbilityType.CuttingBeam) is { } config && targetData?.FleetDeployedData is { } fleet
                && (fleet.IsArmadaAttackable ? config.Targetable.Armada : config.Targetable.DeployedFleetTypes.Contains((int)fleet.FleetType)),
            _ => false
        };
    }

    /// <summary>-1 for an ability that isn't known.</summary>
    public BuffTarget GetAbilityBuffTarget(long abilityId) => (BuffTarget)(SpecOf(abilityId)?.TargetCode ?? -1);

    public ActivatedShipAbilityConfig? GetActivatedShipAbilityConfig(ActivatedAbilityType type) => _specService.Required.GetActivatedShipAbilityConfig(type);
    public StatusEffectType GetStatusEffectType(long abilityId) => (StatusEffectType)(SpecOf(abilityId)?.StatusEffect ?? 0);

    /// <summary>The number of its texts; -1 when there are none.</summary>
    public long GetActivatedAbilityLocaId(long abilityId) => SpecOf(abilityId)?.IdRefs?.LocaId ?? NoId;

    /// <inheritdoc cref="GetActivatedAbilityLocaId(long)"/>
    public long GetActivatedAbilityLocaId(ActivatedAbilityType abilityType) =>
        _specService.Required.GetFirstActivatedAbilitySpecOfType(abilityType)?.IdRefs?.LocaId ?? NoId;

    /// <returns>Whether anything acts on any fleet; of this one there may be none.</returns>
    public bool TryGetActiveStatusEffects(EntityType entityType, long entityId, out List<StatusEffect> statusEffects) =>
        Abilities.TryGetActiveStatusEffects(entityType, entityId, out statusEffects);

    public bool DoesEntityHaveActiveStatusEffects(long entityId) => Abilities.DoesEntityHaveActiveStatusEffects(entityId);
    public int GetActiveStatusCount(long entityId) => Abilities.GetActiveStatusCount(entityId);
    public bool TryGetStatusEffectEndingSoonest(long entityId, [NotNullWhen(true)] out StatusEffect? data) => Abilities.TryGetStatusEffectEndingSoonest(entityId, out data);

    /// <summary>What an ability found out. It is told once.</summary>
    public bool TryGetActiveAbilityMetaData(EntityType entityType, long entityId, [NotNullWhen(true)] out AbilityMetaData? metaData) =>
        Abilities.TryGetActiveAbilityMetaData(entityType, entityId, out metaData, true);

    static bool HasOfDrive(FleetPlayerData fleet, ActivatedAbilityType type) => type switch
    {
        ActivatedAbilityType.InstantWarp => Deployments.HasInstantWarpAbility(fleet),
        ActivatedAbilityType.Towing => Deployments.HasTowingAbility(fleet),
        _ => false
    };

    bool IsStateRight(FleetPlayerData fleet, long abilityId) => GetActivatedAbilityType(abilityId) switch
    {
        ActivatedAbilityType.InstantWarp or ActivatedAbilityType.Towing => (fleet.CurrentState & FleetState.CanDisco) != 0 && !fleet.IsInWaveDefense
            && WayPlanner.ObstacleOf(fleet) == WayObstacle.None,
        ActivatedAbilityType.CuttingBeam => (fleet.CurrentState & FleetState.CanActivateAbility) != 0 && HaveEnoughCounterForAbility(fleet, fleet.ID, abilityId),
        ActivatedAbilityType.Cloaking => (fleet.CurrentState & FleetState.CanActivateAbility) != 0 && !fleet.HasAttribute(FleetStateAttributes.IsCloaking),
        _ => (fleet.CurrentState & FleetState.CanActivateAbility) != 0
    };

    bool IsResearched(long project)
    {
        var (researched, maximum) = (0, 0);
        _researchService.Required.GetResearchLevel(project, ref researched, ref maximum);
        return researched > 0;
    }

    ActivatedAbilitySpec? SpecOf(long abilityId) => _specService.Required.GetActivatedAbilitySpec(abilityId);
}
