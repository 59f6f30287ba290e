using System;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Makes fleets of what the server sends, and rates them.</summary>
public partial class DeploymentService
{
    Action<FleetDeployedData>? _rate;

    [return: NotNullIfNotNull(nameof(deployedFleet))]
    public FleetDeployedData? GenerateFleetDeployedDataAndUpdateRatings(IDeployedFleet? deployedFleet)
    {
        if (deployedFleet == null)
            return null;
        var fleet = CreateFleetDeployedData(deployedFleet);
        UpdateFleetRating(fleet);
        return fleet;
    }

    /// <summary>Makes a record that isn't kept among the fleets in space, as reports and scans need it.</summary>
    public FleetDeployedData CreateFleetDeployedData(IDeployedFleet deployedFleet) => CreateFleetDeployedData(deployedFleet, deployedFleet.RefId);

    public FleetDeployedData CreateFleetDeployedData(IDeployedFleet deployedFleet, IdRefs? refIds)
    {
        var localProfile = UserProfileService?.GetLocalUserProfile();
        return new FleetDeployedData(GameWorldService, SpecService, ArmadaService, ResourcesService, localProfile != null && deployedFleet.Uid == localProfile.UserId,
            GetFleetUserProfile(deployedFleet.FleetType, deployedFleet.Uid, refIds), SpecService.GetHulls(deployedFleet.FleetHullIds), deployedFleet, localProfile);
    }

    /// <summary>Each ship of a station's fleet counts as a fleet of its own.</summary>
    public Station CreateStation(IDeployedFleet? deployedFleet)
    {
        var platforms = deployedFleet == null ? [] : (deployedFleet.FleetShipIds ?? [])
            .Select(shipId => GenerateFleetDeployedDataAndUpdateRatings(new DeployedFleet(deployedFleet, deployedFleet.Ships[shipId])))
            .ToArray();
        return deployedFleet?.FleetType == DeployedFleetType.Alliance ? new AllianceStation(platforms) : new Station(platforms);
    }

    /// <summary>Who the fleet belongs to, if that is anybody with a name.</summary>
    public UserProfile? GetFleetUserProfile(DeployedFleetType type, string userId, IdRefs? refIds)
    {
        if (UserProfileService == null)
        {
            Debug.LogError("[DEPLOYMENT SERVICE] UserProfileService is NULL");
            return null;
        }

        switch (type)
        {
            case DeployedFleetType.Player or DeployedFleetType.Sentinel:
                return UserProfileService.GetUserProfile(userId);
            case DeployedFleetType.Marauder or DeployedFleetType.NpcInstantiated or DeployedFleetType.Challenge:
                return UserProfileService.CreateNonPlayerUserProfile(userId, type, refIds?.LocaId ?? -1);
            case DeployedFleetType.Alliance:
                return null;
            default:
                Debug.LogErrorFormat("[DEPLOYMENT SERVICE] DeployedFleetType {0} not supported.", type);
                return null;
        }
    }

    public void UpdateFleetRatings(long playerFleetId, long targetFleetId)
    {
        if (TryGetDeployedFleet(playerFleetId, out var playerFleet))
            UpdateFleetRating(playerFleet);
        if (TryGetDeployedFleet(targetFleetId, out var target))
            UpdateFleetRating(target);
    }

    public void UpdateFleetRating(FleetDeployedData fleet)
    {
        RateWhenAsked(fleet);
        fleet.RateNow();
    }

    /// <summary>Thousands may enter a system at once, and few of them are ever looked at.</summary>
    void RateWhenAsked(FleetDeployedData fleet)
    {
        fleet.Captain?.CaptainsManeuver?.UpdateSynergy([fleet.LeftSynergyLevel, fleet.RightSynergyLevel]);
        fleet.UpdateBuffs(SpecService);
        fleet.RateWith(_rate ??= rated => FleetService.UpdateFleetRating(rated, false));
    }
}
