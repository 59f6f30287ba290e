using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Gives each new battle on the map the objects of those who fight, and lets it begin.</summary>
public class InjectBattleEntitySystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityTotalSet = null!;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _fleetEntitySet = null!;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _starbaseEntitySet = null!;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _allianceStarbaseEntitySet = null!;

    readonly Dictionary<NavigationAbstractEntity, long> _fleetIds = new(300);
    readonly Dictionary<long, NavigationFleetEntity> _fleets = new(300);
    readonly Dictionary<string, NavigationStarbaseEntity> _stations = new(100);
    readonly Dictionary<long, NavigationAllianceStarbaseEntity> _allianceStations = new(50);

    public static bool HasInjectedStarbase(FleetDeployedData attacker) =>
        attacker?.ActiveArmadaAttack is { IsAttacking: true, Target.Type: ArmadaTargetType.Station or ArmadaTargetType.AllianceStation } attack &&
        attack.CurrentEligibleFleets?.Contains(attacker) == true;

    public override void Update()
    {
        // Whoever leaves has no record any more, and so no id.
        foreach (var entity in _fleetEntitySet.RemovedItems)
            if (_fleetIds.Remove(entity, out var id) && _fleets.TryGetValue(id, out var fleet) && ReferenceEquals(fleet, entity))
                _fleets.Remove(id);
        foreach (var entity in _fleetEntitySet.AddedItems)
            _fleets[_fleetIds[entity] = entity.ID] = (NavigationFleetEntity)entity;

        foreach (var entity in _starbaseEntitySet.RemovedItems)
            _stations.Remove(((NavigationStarbaseEntity)entity).PlayerId ?? "");
        foreach (var entity in _starbaseEntitySet.AddedItems)
            _stations[((NavigationStarbaseEntity)entity).PlayerId ?? ""] = (NavigationStarbaseEntity)entity;

        // One that has gone keeps its place here: nobody can attack it, and when it comes back it takes that place.
        foreach (var entity in _allianceStarbaseEntitySet.AddedItems)
            if (entity is NavigationAllianceStarbaseEntity { Data.AllianceProfile.Id: var alliance } station)
                _allianceStations[alliance] = station;

        foreach (var entity in _entityTotalSet.Span)
            if (entity is NavigationBattleEntity { IsNew: true } battle)
                Inject(battle);
    }

    public override void Destroy()
    {
        _fleetIds.Clear();
        _fleets.Clear();
        _stations.Clear();
        _allianceStations.Clear();
    }

    void Inject(NavigationBattleEntity entity)
    {
        if (entity.Data is not { } battle)
        {
            Debug.LogErrorFormat("InjectBattleEntitySystem: battleEntity with id {0} does not have an associated battle instance", entity.ID);
            return;
        }

        (entity.InjectedFleet, entity.InjectedOtherFleet, entity.InjectedOtherStarbase, entity.InjectedOtherAllianceStarbase) = (null, null, null, null);
        if (battle.Attacker is FleetDeployedData { DeployedFleet: { } deployment } attacker && _fleets.TryGetValue(deployment.FleetId, out var fleet))
        {
            entity.InjectedFleet = fleet;
            if ((battle.IsStrike ? battle.DefenderId : deployment.ClientBattleOpponentFleetId) is { } opponent)
                entity.InjectedOtherFleet = _fleets.GetValueOrDefault(opponent);
            else if (HasInjectedStarbase(attacker) && attacker.ActiveArmadaAttack is { } armada)
                InjectStation(entity, armada.Target);
            else
                FindStation(entity, attacker);
            attacker.StationOnMap = entity switch
            {
                { InjectedOtherStarbase.Data.ID: var station } => station,
                { InjectedOtherAllianceStarbase.Data.ID: var station } => station,
                _ => 0
            };
        }
        else
            HalvanePlatform.LeaveErrorReportingBreadcrumb("If StartCombat() has a nullref this system has one or more broken marauders");

        entity.StartCombat();
    }

    /// <summary>
    /// Whoever attacks a station alone names nobody, but has flown exactly to it. An armada is forgotten within a second once it attacks, and its fights may be
    /// shown later; whoever comes to the map only then has never heard of it.
    /// </summary>
    void FindStation(NavigationBattleEntity entity, FleetDeployedData attacker)
    {
        if (FindStationAt(attacker.SystemPosition) is { } station)
            entity.InjectedOtherStarbase = station;
        else if (attacker.LastArmadaAttack is { Target: { Type: ArmadaTargetType.Station or ArmadaTargetType.AllianceStation } target })
            InjectStation(entity, target);
        else if (Enemies.BesiegesHome(attacker))
            entity.InjectedOtherStarbase = _stations.GetValueOrDefault(LocalPlayer.Profile?.UserId ?? "");
        else if (Enemies.BesiegesAlliance(attacker))
            entity.InjectedOtherAllianceStarbase = _allianceStations.GetValueOrDefault(LocalPlayer.AllianceId);
        else
            FindNearestStation(entity, attacker);
    }

    /// <summary>Since the game was started anew nobody has told whom the armada attacks, but it has gathered right beside.</summary>
    void FindNearestStation(NavigationBattleEntity entity, FleetDeployedData attacker)
    {
        var nearest = Enemies.Siege;
        foreach (var station in _stations.Values)
            if (station.Data is { } data && data.PlayerId != attacker.User?.UserId && IsNearest(data.SystemPosition, data.UserData.AllianceId))
                entity.InjectedOtherStarbase = station;
        foreach (var station in _allianceStations.Values)
            if (station.Data is { } data && IsNearest(data.SystemPosition, data.AllianceProfile.Id))
                (entity.InjectedOtherStarbase, entity.InjectedOtherAllianceStarbase) = (null, station);

        bool IsNearest(Vector3 place, long alliance)
        {
            var distance = Vector3.Distance(place, attacker.SystemPosition);
            if (distance >= nearest || alliance != 0 && alliance == attacker.User?.AllianceId)
                return false;
            nearest = distance;
            return true;
        }
    }

    NavigationStarbaseEntity? FindStationAt(Vector3 place)
    {
        foreach (var station in _stations.Values)
            if (station.Data is { } data && Vector3.DistanceSquared(data.SystemPosition, place) < 1)
                return station;
        return null;
    }

    void InjectStation(NavigationBattleEntity entity, ArmadaTargetInfo target)
    {
        if (target.Type == ArmadaTargetType.AllianceStation)
            entity.InjectedOtherAllianceStarbase = _allianceStations.GetValueOrDefault(target.TargetRef?.EntityId ?? 0);
        else
            entity.InjectedOtherStarbase = _stations.GetValueOrDefault(target.TargetRef?.EntityIdStr ?? "");
    }
}
