using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Missions;

/// <summary>What other features ask about missions.</summary>
public partial class MissionManager
{
    static readonly TimeSpan _newsTime = TimeSpan.FromMinutes(5);

    IEnumerable<IMission> Active => Service?.GetActiveMissions() ?? [];

    /// <summary>The list is the caller's own.</summary>
    public List<IMission> GetActiveMissions() => [.. Active];

    public ActiveMission? GetActiveMissionDataForObjective(long objectiveId) => Service?.GetActiveMissionDataForObjective(objectiveId);

    public bool TryGetActiveMissionData(long missionId, [NotNullWhen(true)] out ActiveMission? activeMission) =>
        (activeMission = Service?.GetActiveMissionData(missionId)) != null;

    public bool TryGetCachedMissionSpec(long missionSpecId, [NotNullWhen(true)] out Mission? missionSpec)
    {
        missionSpec = null;
        return Service?.TryGetCachedMissionSpec(missionSpecId, out missionSpec) == true;
    }

    readonly DateTime _begun = DateTimeUtils.UtcNow;

    /// <summary>Whether the mission has just begun, or the player has just come back. Whoever speaks of it may have had to wait, and by then the player knows it from their list.</summary>
    public bool IsNews(IMission? mission) => DateTimeUtils.UtcNow - _begun < _newsTime || Active.FirstOrDefault(active => active.SpecId == mission?.SpecId) is not ActiveMission { Created: { } begun } || DateTimeUtils.UtcNow - begun.ToDateTime() < _newsTime;

    public void GetMissionSpecs(long missionID, CallbackContainer<List<IMission>> callbacks) => Service?.GetMissionSpecs(missionID, callbacks);
    public void GetMissionSpecs(List<long> missionIDs, CallbackContainer<List<IMission>> callbacks) => Service?.GetMissionSpecs(missionIDs, callbacks);

    /// <summary>What can be begun at a place; null where nothing ever can.</summary>
    public void GetMissionsForNode(NodeAddress address, CallbackContainer<List<IMission>?> callbacks) => Service?.GetMissionsForNode(address, callbacks);

    /// <summary>Null when it isn't known where the mission takes place.</summary>
    public MissionLocationContainer? GetMissionLocationContainer(long missionID) => Service?.GetMissionLocationContainer(missionID);

    public bool IsNpcMissionFleet(long fleetId, out long associatedPlayerFleetId)
    {
        associatedPlayerFleetId = -1;
        return Service?.IsNpcMissionFleet(fleetId, out associatedPlayerFleetId) == true;
    }

    public int GetNumberOfActiveMissionsOfType(MissionType missionType) => Service?.GetNumberOfActiveMissionsOfType(missionType) ?? 0;
    public List<IMission> GetActiveMissionsWithMinigameObjectiveActive() => Service?.GetActiveMissionsWithMinigameObjectiveActive() ?? [];
    public bool IsMissionActive(long missionId) => Active.Any(mission => mission.Id == missionId);

    /// <summary>Lists the missions that lead the player there now.</summary>
    /// <param name="excludeArchived">Says the opposite: false leaves out those in the archive.</param>
    public List<IMission> GetSystemActiveMissions(long systemId, bool excludeArchived)
    {
        var missions = Service?.GetSystemActiveMissions(systemId) ?? [];
        if (!excludeArchived)
            missions.RemoveAll(static mission => mission.IsArchived);
        return missions;
    }

    /// <summary>Where in a system a fleet has to be for a mission; null when none leads there.</summary>
    public Vector3? PlaceIn(long systemId) => GetSystemActiveMissions(systemId, excludeArchived: false).OrderBy(static mission => mission.Priority)
        .Select(static mission => mission.ActiveObjective is { Type: ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination } step
            && step.TryGetTargetPosition(NodeDepth.SolarSystem, out var place) ? place : (Vector3?)null)
        .FirstOrDefault(static place => place != null);

    public LocaleTextContext TitleOf(IMission mission) =>
        new(_missionsLocaleSettings.MissionTitleIdFormat) { IdentifierParameters = [mission.Metadata.MissionIdRefs?.LocaId ?? mission.SpecId] };

    /// <summary>What a step asks for.</summary>
    public LocaleTextContext? TitleOf(IMissionObjective step)
    {
        LocaleTextContext? title = null, narrative = null;
        return _missionsLocaleSettings.TryGetElementInfo(step.ElementType, ObjectiveState.Active, ref title, ref narrative)
            ? new LocaleTextContext(title!) { IdentifierParameters = [step.IdRefs.LocaStringId] } : null;
    }

    /// <summary>Whether a mission waits for a ship like this one, and none is being built yet, or for an officer like this one to be trained or seated.</summary>
    public bool IsWanted(object thing) => Active.Where(static mission => !mission.IsComplete).Select(static mission => mission.ActiveObjective).Any(step => (step, thing) switch
    {
        ({ Type: ObjectiveType.BuildFromBlueprint, Attributes.BuildFromBlueprintAttribues.BlueprintId: var wanted }, InventoryItem { BlueprintSpec: { } plan }) => wanted == plan.Id && !IsBegun(step),
        // A higher tier isn't bought with the ship.
        ({ Type: ObjectiveType.UpgradeShip, Attributes.UpgradeShipAttributes: { ShipTier: <= 1, ShipGrade: var grade } }, InventoryItem { HullSpec: { } hull }) => hull.Grade >= grade,
        ({ Type: ObjectiveType.OfficerLevelAndRank } training, InventoryItem { Officer: { IsLocked: false } officer }) =>
            training.TryGetActionTargetId(out var wanted) ? wanted == officer.Id : officer.CanRise,
        ({ Type: ObjectiveType.AssignOfficerToDrydock } seating, Officer { IsLocked: false, AssignedFleet: null } officer) => !seating.TryGetActionTargetId(out var wanted) || wanted == officer.Id,
        _ => false
    });

    public List<IMission> GetUnarchivedMissions() => Active.Where(static mission => mission.Type != MissionType.Challenge && !mission.IsArchived).ToList();

    public List<IMission> GetArchivedMissions() =>
        _archivedMissions.MissionIds.Count == 0 ? [] : Active.Where(static mission => mission.Type != MissionType.Challenge && mission.IsArchived).ToList();
}
