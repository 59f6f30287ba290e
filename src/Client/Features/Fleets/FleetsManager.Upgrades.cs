using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.FleetManagement;

/// <summary>How many upgrades of a docked ship the player could pay for now, and what a fleet shows at a glance.</summary>
public partial class FleetsManager
{
    readonly Dictionary<FleetPlayerData, int> _shipUpgradeCount = new(6);

    public int ShipAvailableUpgradeCount(FleetPlayerData fleet)
    {
        if (fleet.IsDeployed)
            return 0;
        if (!_shipUpgradeCount.TryGetValue(fleet, out var count))
            _shipUpgradeCount[fleet] = count = CountUpgrades(fleet);
        return count;
    }

    /// <summary>Open seats for which there are officers without a ship. Nobody boards a ship that is out, or damaged.</summary>
    public static int CountSeatsToFill(FleetPlayerData fleet) => !fleet.CanPerformFleetAction ? 0
        : Math.Max(0, Math.Min(fleet.GetNumberOfCrewSlotsUnlocked() - fleet.GetNumberOfAssignedOfficers(), Hub.InventoryManager.GetNumberOfUnAssignedOfficers()));

    /// <summary>Listeners hear of it when the number has changed.</summary>
    public void RefreshShipUpgradeCount(FleetPlayerData fleet)
    {
        var count = CountUpgrades(fleet);
        if (_shipUpgradeCount.TryGetValue(fleet, out var known) && known == count)
            return;

        _shipUpgradeCount[fleet] = count;
        DidFleetUpgradeCountChanged.Raise(fleet, count);
    }

    public void RefreshShipUpgradeCount(Ship ship)
    {
        if (GetAllPlayerFleets()?.Find(fleet => fleet.HasShip && fleet.Ship.ID == ship.ID) is { } fleet)
            RefreshShipUpgradeCount(fleet);
    }

    public FleetPipType FleetPipTypeForFleet(FleetPlayerData fleet)
    {
        var cargo = fleet.CargoResourceFillLevel >= 1 ? FleetPipType.CargoFull : fleet.CargoResourceFillLevel > 0 ? FleetPipType.HasCargo : FleetPipType.None;
        return fleet.CurrentState switch
        {
            FleetState.IdleInSpace => Deployments.GetDeployedFleet(fleet.ID) is { ActiveArmadaAttack: { } armada } deployed ? PipOfArmada(armada, deployed)
                : cargo == FleetPipType.CargoFull ? cargo : FleetPipType.IdleInSpace,
            FleetState.Docked => fleet.HasAttribute(FleetStateAttributes.NoShip) ? FleetPipType.None
                : fleet.HasAttribute(FleetStateAttributes.NoCaptain) ? FleetPipType.NoOfficers
                : fleet.HasAttribute(FleetStateAttributes.Damaged) ? FleetPipType.Damaged
                : ShipAvailableUpgradeCount(fleet) > 0 ? FleetPipType.UpgradeAvailable : FleetPipType.Home,
            FleetState.Mining when fleet.HasAttribute(FleetStateAttributes.UnableToMine) || fleet.HasAttribute(FleetStateAttributes.MineDepleted) => FleetPipType.IdleInSpace,
            FleetState.Destroyed => FleetPipType.Destroyed,
            FleetState.WarpCharging => FleetPipType.WarpCharging,
            FleetState.Warping => FleetPipType.Warping,
            FleetState.Impulsing => fleet.HasAttribute(FleetStateAttributes.AttackingBase) || fleet.HasAttribute(FleetStateAttributes.AttackingMine)
                || fleet.HasAttribute(FleetStateAttributes.AttackingShip) ? FleetPipType.Targeting : FleetPipType.Impulse,
            FleetState.Capturing => !Territories.TryGetTerritoryForSystem(fleet.Address.System, out var territory)
                || !Territories.IsTerritoryTakeoverActive(territory.TerritoryId) ? FleetPipType.CaptureNodeNoTakeover
                : Territories.IsEmissaryAssignedToTerritory(territory.TerritoryId) ? FleetPipType.CaptureNodeTakeoverJoined : FleetPipType.CaptureNode,
            _ => cargo
        };
    }

    static FleetPipType PipOfArmada(ArmadaAttack armada, FleetDeployedData fleet)
    {
        var isEligible = armada.HasFleetAsEligible(fleet.ID);
        return armada.Target?.Type == ArmadaTargetType.AllianceStation ? isEligible ? FleetPipType.InAssaultArmadaEligible : FleetPipType.InAssaultArmadaNotEligible
            : armada.IsMtaCombat ? isEligible ? FleetPipType.InMtaEligible : FleetPipType.InMtaNotEligible
            : armada.Target?.Category == FleetArmadaCategory.Solo ? isEligible ? FleetPipType.InSoloArmadaEligible : FleetPipType.InSoloArmadaNotEligible
            : isEligible ? FleetPipType.InArmadaEligible : FleetPipType.InArmadaNotEligible;
    }

    /// <summary>No part can get better before the ship's next tier.</summary>
    public bool AreAllShipComponentsUpgraded(FleetPlayerData fleet) => fleet.HasShip && fleet.Ship is { Components: { Count: > 0 } parts } ship && ship.Tier < ship.MaxTier
        && parts.All(part => part == null || part.Tier > ship.Tier || part.UpgradeIds is not [var next, ..] || SpecService.SearchForSpec(next) == null);

    /// <summary>Counts its parts; when all are done, the next tier or level counts as one.</summary>
    int CountUpgrades(FleetPlayerData fleet)
    {
        if (!fleet.HasShip)
            return 0;

        var ship = fleet.Ship;
        var (count, allDone) = (0, true);
        for (var i = 0; i < (ship.Components?.Count ?? 0); i++)
        {
            if (ship.Components![i] is not { } part || part.Tier > ship.Tier || part.UpgradeIds is not [var next, ..] || SpecService.SearchForSpec(next) is not { } upgrade)
                continue;

            var isAffordable = SpecService.GetBlueprintSpecByOutputId(upgrade.Id) is { } blueprint && FleetService.GetBlueprintCosts(ship, blueprint, false) is { } costs
                && ResourcesUtilities.CanAfford(costs);
            count += isAffordable ? 1 : 0;
            allDone &= isAffordable;
        }

        return count > 0 ? count
            : allDone && CanTierUp(ship) ? 1
            : CanLevelUp(ship) ? 1 : 0;
    }

    static bool CanTierUp(Ship ship) => ship.Tier < ship.MaxTier && ship.Level >= ship.MaxLevel
        && ship.GetActionCost(ActionType.Promote) is { } costs && ResourcesUtilities.CanAfford([.. costs]);

    bool CanLevelUp(Ship ship) => ship.Level < ship.MaxLevel
        && _resourcesServiceCache.Required.TryGetResourceByID(SpecService.GetFleetConfig()?.XpResourceId ?? 0, out var experience) && experience.Amount >= ship.GetRequiredXPForNextLevel();

    void OnPlayerResourceUpdated(PlayerResources resources)
    {
        foreach (var fleet in GetAllPlayerFleets() ?? [])
            RefreshShipUpgradeCount(fleet);
    }

    void UserJobsStateChangedEventHandler(List<IJob> jobs)
    {
        foreach (var job in jobs.Where(static job => job.Type == JobType.ShipTierUp))
        {
            if (GetAllPlayerFleets()?.Find(fleet => fleet.HasShip && fleet.Ship.ID == job.TargetId) is { } fleet)
                RefreshShipUpgradeCount(fleet);
        }
    }

    /// <summary>Wherever the player had the work finished, the ship is shown.</summary>
    void OnJobFinished(Job job)
    {
        if (job is { Type: JobType.ShipTierUp } && GetAllPlayerFleets()?.Find(fleet => fleet.HasShip && fleet.Ship.ID == job.TargetId) is { } fleet)
            ShipManagementUpgradeViewController.OpenWithNewTier(fleet);
    }
}
