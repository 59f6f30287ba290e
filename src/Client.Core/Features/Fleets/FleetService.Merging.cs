using System.Collections.Generic;
using OrvexLib.Shared;

namespace Vantro.OrvexServer.Services;

/// <summary>Takes in the server's records: always those of all ships, and of the fleets that it has news of.</summary>
public partial class FleetService
{
    readonly List<Officer?> _officerHelperList = new(FleetPlayerData.MAX_CREW_SIZE);
    readonly List<Job> _reusableJobList = [];

    void HandlePlayerShipsUpdate(GSModel model)
    {
        if (model is not PlayerShips { Ships: { } ships })
            return;

        foreach (var ship in _playerShipCacheList.FindAll(ship => !ships.ContainsKey(ship.ID)))
        {
            _eventsContainer.AddShipRemoved(ship);
            _playerShips.Remove(ship.ID);
            _playerShipCacheList.Remove(ship);
        }

        foreach (var (id, incoming) in ships)
        {
            if (!_playerShips.TryGetValue(id, out var ship))
                AddShip(ship = incoming);
            else if (!MergeShip(ship, incoming))
                continue;

            if (ship.Fleet == null)
                ship.DirtyFlagsObservable.TriggerReactiveEvent();
            else
                RateAndEvaluate(ship.Fleet);
        }

        _gateKeeper.ForceUpdateThisFrame = true;
    }

    bool MergeShip(Ship ship, Ship incoming)
    {
        var changes = ship.MergeFrom(incoming);
        if (changes == ShipReactiveFlags.None)
            return false;

        if (Has(ShipReactiveFlags.PROPERTY_LEVEL))
        {
            UpdateBonusRanks(ship);
            ship.Fleet?.UpdateOfficersCrewSize();
        }

        if (Has(ShipReactiveFlags.PROPERTY_TIER))
        {
            UpdateTierCosts(ship.Fleet, ship);
            _eventsContainer.AddShipUpgraded(ship);
        }

        if (Has(ShipReactiveFlags.PROPERTY_COMPONENTS | ShipReactiveFlags.PROPERTY_HULLID))
        {
            SpecService.ResolveReferences(ship);
            UpdateTierCosts(ship.Fleet, ship);
        }

        if (Has(ShipReactiveFlags.PROPERTY_COSMETICS))
            _eventsContainer.AddShipUpdatedCosmetics(ship);
        return true;

        bool Has(int flags) => (changes & flags) != 0;
    }

    void AddShip(Ship ship)
    {
        _playerShips.Add(ship.ID, ship);
        _playerShipCacheList.Add(ship);

        // A fleet takes only a ship whose hull is known.
        SpecService.ResolveReferences(ship);
        ResolveShipBonusSpecs(ship);
        FindFleetOf(ship.ID)?.UpdateShip(ship);
        UpdateTierCosts(ship.Fleet, ship);

        var isNew = true;
        if (_newFlagsHandler?.IsKnown(NewFlagType.PlayerShips, ship.ID, out isNew) == false)
            _newFlagsHandler.SetNew(NewFlagType.PlayerShips, ship.ID, showBreadcrumb: true);
        ship.IsNew = isNew;
        if (isNew)
            _eventsContainer.AddShipAdded(ship);
    }

    FleetPlayerData? FindFleetOf(long shipId)
    {
        foreach (var (id, record) in _playerFleetServerData)
        {
            if (record.ShipIds?.Contains(shipId) == true)
                return _playerFleets[id];
        }

        return null;
    }

    void HandlePlayerFleetsUpdate(GSModel model)
    {
        if (model is not PlayerFleets { Fleets: { } fleets })
            return;

        _reusableJobList.Clear();
        _reusableJobList.AddRange(JobService.GetJobs(JobType.ShipTierUp, isAllianceJobs: false));
        _reusableJobList.AddRange(JobService.GetJobs(JobType.RepairFleet, isAllianceJobs: false));
        foreach (var (id, incoming) in fleets)
        {
            incoming.ID = id;
            MergeFleet(incoming);
        }

        _playerFleetCacheList.Sort(static (one, other) => one.Index.CompareTo(other.Index));
        for (var i = 0; i < _playerFleetCacheList.Count; i++)
            _playerFleetCacheList[i].UiOrderIndex = i;
        _officerHelperList.Clear();
    }

    void MergeFleet(PlayerFleet incoming)
    {
        var isKnown = _playerFleetServerData.TryGetValue(incoming.ID, out var record);
        if (record != null ? !record.MergeFrom(incoming) : !TryAddFleet(incoming))
            return;

        var fleet = _playerFleets[incoming.ID];
        var deployedFleet = DeploymentService.GetDeployedFleet(fleet.ID);
        var ship = incoming.ShipIds is [var shipId, ..] ? GetShip(shipId) : null;
        if (fleet.UpdateShip(ship))
            _eventsContainer.AddFleetStateChanged(fleet);
        fleet.UpdateActivatedAbilityIds(ship);
        List<Officer?> crew = [.. fleet.FleetOfficersWithLockedCrew];
        fleet.UpdateOfficers(FindOfficers(incoming.OfficerIds));
        foreach (var officer in crew)
        {
            // A crew rates only those who are in it.
            if (officer != null && !_playerFleetCacheList.Exists(other => other.FleetOfficersWithLockedCrew.Contains(officer)))
                officer.ClearModifiers();
        }

        // A fleet that is under way hasn't come home because its crew changed.
        fleet.UpdatePositionData(deployedFleet ?? (ILocationData?)StarbaseService.PlayerStarbaseData);
        fleet.UpdateWaveDefenseState(GameWorldService.IsWaveDefenseSystem(fleet.Address.System));
        fleet.UpdateJobData(TakeJobOf(fleet));

        var isRated = fleet.UpdateForbiddenTechRating(incoming.ForbiddenTechRating);
        if (!isKnown && deployedFleet != null)
        {
            UpdateFleetWithDeploymentData(fleet, deployedFleet);
            EvaluateFleetState(fleet);
            if (!isRated)
                return;
        }

        RateAndEvaluate(fleet);
    }

    bool TryAddFleet(PlayerFleet record)
    {
        if (!DrydockIDConsts.DrydockIDToIndexMap.TryGetValue(record.DryDockID, out var index))
        {
            Debug.LogErrorFormat("[FleetService] Fleet {0} lies in {1}, which is no drydock.", record.ID, record.DryDockID);
            return false;
        }

        var fleet = new FleetPlayerData(record.ID, record.DryDockID, index, _localProfile, ResourcesService, WaveDefenseService);
        _playerFleetServerData.Add(record.ID, record);
        _playerFleets.Add(record.ID, fleet);
        _playerFleetCacheList.Add(fleet);
        _eventsContainer.AddFleetAdded(fleet);
        return true;
    }

    List<Officer?> FindOfficers(List<long?> ids)
    {
        _officerHelperList.Clear();
        foreach (var id in ids ?? [])
            _officerHelperList.Add(id.HasValue ? InventoryService.GetOfficerById(id.Value) : null);
        return _officerHelperList;
    }

    /// <summary>The last one that the fleet or its ship waits for. It leaves the list, so that no other fleet takes it.</summary>
    Job? TakeJobOf(FleetPlayerData fleet)
    {
        Job? found = null;
        for (var i = 0; i < _reusableJobList.Count; i++)
        {
            var job = _reusableJobList[i];
            if (job.Type == JobType.RepairFleet && job.TargetId == fleet.ID)
            {
                if (job.State == JobState.Collected)
                {
                    Debug.LogErrorFormat("[FleetService] HandlePlayerFleetsUpdate() - Failed to add Repair Job {0} to fleet {1} because job state was 'Collected'. Cleaning up this job!",
                        job.Uuid, job.TargetId);
                    _reusableJobList.RemoveAt(i--);
                    JobService.RemoveCollectedRepairJob(job, isAllianceJobs: false);
                }
                else
                    found = job;
            }
            else if (job.Type == JobType.ShipTierUp && job.TargetId == fleet.Ship?.ID)
                found = job;
        }

        if (found != null)
            _reusableJobList.Remove(found);
        return found;
    }

    void RateAndEvaluate(FleetPlayerData fleet)
    {
        UpdateFleetRatings(fleet, calcNextTier: false);
        EvaluateFleetState(fleet);
    }
}
