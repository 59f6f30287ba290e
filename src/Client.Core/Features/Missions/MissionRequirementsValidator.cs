using System;
using System.Collections.Generic;
using System.Linq;
using Params = Vantro.OrvexServer.Models.MissionRequirement.Types;

namespace Vantro.OrvexServer.Services;

/// <summary>Judges what a mission asks for before it can be taken, by what the player has now.</summary>
public class MissionRequirementsValidator(ServerContext ctx)
{
    const string SENSOR_COMPONENT_NAME = "SENSOR";

    readonly GSServiceRegistry _services = ctx.Api.Services;

    IEnumerable<FleetPlayerData> Fleets => _services.GetRequiredService<FleetService>().GetAllPlayerFleets();

    /// <summary>Also those in the hangar.</summary>
    IEnumerable<Ship> Ships => _services.GetRequiredService<FleetService>().GetAllPlayerShips();

    public bool CheckRequirement(IMissionRequirement requirement) => requirement.Type switch
    {
        MissionRequirementType.SAllOfficersCoreStatTotal => CombinedOfficerStateMet(requirement),
        MissionRequirementType.SAtLeastOneOfficerWithCoreStat => OfficerStateMet(requirement),
        MissionRequirementType.SStarbaseModuleLevel => ModuleLevelMet(requirement),
        MissionRequirementType.SPreviouslyCompletedMission => HasCompletedMission(requirement),
        MissionRequirementType.SHullType => ShipTypeMet(requirement),
        MissionRequirementType.SHullGrade => ShipGradeMet(requirement),
        MissionRequirementType.SComponentValue => ComponentValueMet(requirement),
        MissionRequirementType.SPlayerLevelRange => PlayerLevelRangeMet(requirement),
        MissionRequirementType.SFactionStanding => FactionStandingMet(requirement),
        _ => IsUnknown(requirement)
    };

    /// <summary>The crew of one ship; crews don't count together.</summary>
    public bool CombinedOfficerStateMet(IMissionRequirement requirement) => Has<Params.AllOfficersCoreStatTotalParams>(requirement, wanted =>
        Fleets.Any(fleet => FleetOfficerStatValues(fleet, wanted.Type).Sum() >= wanted.Value));

    public bool OfficerStateMet(IMissionRequirement requirement) => Has<Params.AtLeastOneOfficerWithCoreStatParams>(requirement, wanted =>
        Fleets.Any(fleet => FleetOfficerStatValues(fleet, wanted.Type).Append(-1).Max() >= wanted.Value));

    public bool ModuleLevelMet(IMissionRequirement requirement) => Has<Params.StarbaseModuleLevelParams>(requirement, wanted =>
        _services.GetRequiredService<StarbaseService>().GetCurrentLevel(wanted.Type) >= wanted.Value);

    public bool HasCompletedMission(IMissionRequirement requirement) => Has<Params.PreviouslyCompletedMissionParams>(requirement, wanted =>
        _services.GetRequiredService<MissionsService>().HasCompletedMission(wanted.Value));

    public bool ShipTypeMet(IMissionRequirement requirement) =>
        Has<Params.HullTypeParams>(requirement, wanted => Ships.Count(ship => ship.Hull?.Type == wanted.Type) >= Math.Max(1, wanted.Value));

    public bool ShipGradeMet(IMissionRequirement requirement) =>
        Has<Params.HullGradeParams>(requirement, wanted => Ships.Count(ship => ship.Hull?.Grade >= wanted.Grade) >= Math.Max(1, wanted.Value));

    public bool ComponentValueMet(IMissionRequirement requirement) => Has<Params.ComponentValueParams>(requirement, wanted =>
        wanted.Type == SENSOR_COMPONENT_NAME && Ships.Any(ship => ship.Sensor?.SensorSpec?.SensorRating > wanted.Value));

    /// <summary>A bound below 1 is none.</summary>
    public bool PlayerLevelRangeMet(IMissionRequirement requirement) => Has<Params.PlayerLevelRangeParams>(requirement, wanted =>
        _services.GetRequiredService<UserProfileService>().GetLocalUserProfile()?.Level is { } level &&
        (wanted.MinValue < 1 || level >= wanted.MinValue) && (wanted.MaxValue < 1 || level <= wanted.MaxValue));

    public bool FactionStandingMet(IMissionRequirement requirement) => Has<Params.FactionStandingParams>(requirement, wanted =>
        _services.GetRequiredService<FactionsService>().TryGetFaction(wanted.Id, out var faction) && faction.CurrentTierIndex >= wanted.Amount);

    /// <summary>Yields a value for each officer on the ship.</summary>
    public static IEnumerable<int> FleetOfficerStatValues(FleetPlayerData fleet, OfficerCoreStatType statType) => fleet.FleetOfficers
        .Where(officer => officer != null || statType == OfficerCoreStatType.Unassigned)
        .Select(officer => statType switch
        {
            // Every seat counts here, also an empty one.
            OfficerCoreStatType.Unassigned => 0,
            OfficerCoreStatType.Attack => officer?.CoreStats?.Attack ?? 0,
            OfficerCoreStatType.Defense => officer?.CoreStats?.Defense ?? 0,
            OfficerCoreStatType.Health => officer?.CoreStats?.Health ?? 0,
            _ => throw new ArgumentOutOfRangeException(nameof(statType), statType, null)
        });

    static bool Has<T>(IMissionRequirement requirement, Predicate<T> isMet) where T : class
    {
        if (requirement.TryGetRequirementParams<T>(out var wanted))
            return isMet(wanted);
        Debug.LogError("MISSING PARAM!", (int)OrvexLogGroups.Missions);
        return false;
    }

    /// <summary>A kind that only newer games know is never met.</summary>
    static bool IsUnknown(IMissionRequirement requirement)
    {
        Debug.LogErrorFormat((int)OrvexLogGroups.Missions, "MissionRequirementsValidator - Unknown kind of condition: {0}", requirement.Type);
        return false;
    }
}
