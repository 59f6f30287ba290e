/*
 * Offers the game its view of the missions, sends the player's actions to the server and takes in
 * the replies. RegisterEvents signs the service up for five entity types. Specs are parsed and
 * prepared in RequireDynamicTranslation, other groups are kept by the data container in
 * ParseBinaryObject, and HandleResponseData then starts the update of the active missions. That
 * order matters, since an active mission can only begin when its spec is cached. Queries read the
 * cached list, which is replaced with each update.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// The player's missions, those on offer, and those that are done. Each word of the server about them ends in <see cref="MissionEvents"/>.
/// </summary>
public partial class MissionsService : GSService, IBinaryDataContainer<EntityGroup, Type>
{
    const int LogGroup = (int)OrvexLogGroups.Missions;
    const int MissionsEventCapacity = 5;
    const int ObjectivesEventCapacity = 5;
    /// <summary>
    /// Sent as the fleet when a mission is accepted without one, and given out where no fleet is
    /// associated.
    /// </summary>
    const long NoFleet = -1;

    readonly MissionRequirementsValidator _requirementValidator;
    /// <summary>
    /// Holds what the latest replies brought; the service reads the missions, the specs and the
    /// completed IDs from here.
    /// </summary>
    readonly MissionsDataContainer _dataContainer = new();
    /// <summary>
    /// Gathers events while a reply is worked through; nothing is heard of them before FireEvents.
    /// </summary>
    readonly MissionsEventContainer _missionsEventContainer = new(MissionsEventCapacity, ObjectivesEventCapacity);
    readonly INewFlagsHandler<NewFlagType>? _newFlagsHandler;

    /// <summary>
    /// True from the sending of the question for completed missions until the dispatcher calls
    /// back.
    /// </summary>
    bool _isFetchingCompletedMissions;

    public MissionsService(ServerContext ctx) : base(ctx)
    {
        // Null when the host supplies no handler of this kind. Missions are then never marked as
        // new, and the rest works without it.
        _newFlagsHandler = ctx.Internals.NewFlagsHandler as INewFlagsHandler<NewFlagType>;
        // Mission gets the same validator that GetSatisfiedRequirements uses, so both go by the
        // same checks.
        Mission.Initialize(_requirementValidator = new MissionRequirementsValidator(ctx));
    }

    /// <summary>
    /// Looked up at first use and then kept, so the constructor doesn't need these services to be
    /// available yet.
    /// </summary>
    InventoryService InventoryService => field ??= Services.GetRequiredService<InventoryService>();
    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    FactionsService FactionsService => field ??= Services.GetRequiredService<FactionsService>();
    GameWorldService GameWorldService => field ??= Services.GetRequiredService<GameWorldService>();

    /// <summary>What is told now was so before the game started.</summary>
    public bool IsFirstSync { get; private set; } = true;

    /// <summary>Null until the server has told.</summary>
    public IList<long>? CompletedMissions => _dataContainer.CompletedMissions;
    /// <summary>
    /// 0 may also mean that the server hasn't told yet; CompletedMissions being null tells the two
    /// apart.
    /// </summary>
    public int CompletedMissionCount => CompletedMissions?.Count ?? 0;

    /// <summary>
    /// False, too, as long as the list hasn't come.
    /// </summary>
    public bool HasCompletedMission(long missionId) => CompletedMissions?.Contains(missionId) == true;

    /// <summary>The service's own list, which goes on changing: copy what you keep. Null until the server has told.</summary>
    public List<IMission>? GetActiveMissions() => _activeMissionCache;

    /// <summary>
    /// Searches the list one by one and gives null for an unknown ID, also before the first reply.
    /// </summary>
    public ActiveMission? GetActiveMissionData(long missionId) => ActiveMissions.FirstOrDefault(mission => mission.Id == missionId);
    public bool TryGetActiveMissionData(long missionId, [NotNullWhen(true)] out ActiveMission? activeMission) => (activeMission = GetActiveMissionData(missionId)) != null;
    /// <summary>
    /// Only the objective that is active now counts, not past or coming ones.
    /// </summary>
    public ActiveMission? GetActiveMissionDataForObjective(long objectiveId) => ActiveMissions.FirstOrDefault(mission => mission.ActiveObjective?.Id == objectiveId);
    public int GetNumberOfActiveMissionsOfType(MissionType missionType) => ActiveMissions.Count(mission => mission.Type == missionType);

    public List<IMission> GetActiveMissionsWithMinigameObjectiveActive() =>
        ActiveMissions.Where(static mission => mission.ActiveObjective is { Type: ObjectiveType.MinigameStage } objective && objective.State != ObjectiveState.Complete).ToList<IMission>();

    /// <summary>The missions that lead the player to the system now.</summary>
    public List<IMission> GetSystemActiveMissions(long systemId) =>
        ActiveMissions.Where(mission => mission.ActiveObjective is { } objective && objective.State != ObjectiveState.Complete && SystemOf(objective) == systemId).ToList<IMission>();

    /// <summary>
    /// A fleet that isn't the player's gives false, whatever the missions say.
    /// </summary>
    public bool HasPlayerFleetAnyMissions(long fleetId) =>
        Services.GetRequiredService<FleetService>().IsPlayerFleet(fleetId) && ActiveMissions.Any(mission => mission.AssignedFleet?.ID == fleetId);

    /// <summary>No server sends such fleets.</summary>
    public bool IsNpcMissionFleet(long fleetId, out long associatedPlayerFleetId)
    {
        associatedPlayerFleetId = NoFleet;
        return false;
    }

    /// <summary>False once the player is past it.</summary>
    public bool ObjectiveStillActive(IMission missionData, long objectiveId) => missionData is ActiveMission mission && !mission.ObjectiveHistory.Contains(objectiveId);

    /// <param name="fleetId">Plays no part in it.</param>
    public List<bool> GetSatisfiedRequirements(List<MissionRequirement> missionRequirements, long fleetId) => missionRequirements.ConvertAll(_requirementValidator.CheckRequirement);

    /// <summary>Each condition keeps for itself whether it is met.</summary>
    public void SetSatisfiedRequirements(IMission data, long fleetId)
    {
    }

    /// <summary>Tells what has waited until somebody listens.</summary>
    public void ForceFiringEvents() => _missionsEventContainer.FireEvents();

    /// <summary>
    /// Goes without a fleet: the server gets -1 as fleet_id.
    /// </summary>
    public void AcceptMission(long missionId, CallbackContainer<long> callback) => AcceptMission(missionId, NoFleet, callback);

    /// <summary>
    /// A successful answer carries 1, not the ID of the mission.
    /// </summary>
    public void AcceptMission(long missionId, long fleetId, CallbackContainer<long> callback) => Dispatch(
        Dispatcher.PostToGame(GameServerEndpoints.START_MISSION, SyncLevel.Regular, new Dictionary<string, long> { ["mission_id"] = missionId, ["fleet_id"] = fleetId }),
        new CallbackContainer<long>(answer =>
        {
            // The caller hears first, then the offer goes, then the event is raised. There is no
            // event if the mission isn't in the cache, for example because Begin found no spec for
            // it.
            callback?.OnSuccess?.Invoke(answer);
            ForgetOffer(missionId);
            if (GetActiveMissionData(missionId) is { } mission)
                MissionEvents.TriggerMissionAcceptedEvent(mission);
        }, callback?.OnError), static () => 1);

    /// <summary>Takes the reward.</summary>
    public void CompleteMission(long missionId, CallbackContainer<long> callback) => Dispatch(
        Dispatcher.PostToGame(GameServerEndpoints.COMPLETE_MISSION, SyncLevel.Regular, new Dictionary<string, long> { ["mission_id"] = missionId }),
        new CallbackContainer<long>(answer =>
        {
            // The event comes before the caller's callback here, the other way round than in
            // AcceptMission. New offers are asked for last.
            MissionEvents.TriggerMissionRewardCollectedEvent(missionId);
            callback?.OnSuccess?.Invoke(answer);
            AskForNewOffers();
        }, callback?.OnError), () => missionId);

    /// <param name="completionOption">Which of the ways that follow; -1 when there is no choice.</param>
    public void CompleteActiveObjective(long missionId, long completionOption, CallbackContainer<long> callback) => Dispatch(
        Dispatcher.PostToGame(GameServerEndpoints.COMPLETE_OBJECTIVE, SyncLevel.Regular,
            new Dictionary<string, long> { ["mission_id"] = missionId, ["completion_option"] = completionOption }), callback, static () => 1);

    /// <summary>
    /// On success the callback gets the very mission object that was passed in, not one read from
    /// the reply.
    /// </summary>
    public void DonateResource(IMission mission, ResourceData resource, CallbackContainer<IMission> callback)
    {
        var request = Dispatcher.PostToGame(GameServerEndpoints.DONATE_RESOURCES, SyncLevel.Regular);
        // The ID of the resource is the key in the JSON, so it stands in quotes while the amount
        // doesn't. Doubled braces come out as single ones: mission 7 with 50 of resource 12 gives
        // {"mission_id": 7,"resources": {"12": 50 } }.
        request.Body = string.Format("{{\"mission_id\": {0},\"resources\": {{\"{1}\": {2} }} }}", mission.Id, resource.ID, resource.Amount);
        Dispatch(request, callback, () => mission);
    }

    /// <returns>False when the question is under way already.</returns>
    public bool RequestCompletedMissionList()
    {
        // One question at a time: the update of active missions asks here as well, and may do so
        // while an earlier question is still open.
        if (_isFetchingCompletedMissions)
            return false;

        // Set before dispatching, so that a callback that comes at once isn't overwritten by it.
        _isFetchingCompletedMissions = true;
        var request = Dispatcher.PostToGame(GameServerEndpoints.GET_COMPLETED_MISSIONS, SyncLevel.None);
        request.Body = "{}";
        // This only clears the flag. The list itself arrives as a CompletedMissions group by way
        // of ParseBinaryObject.
        Dispatcher.DispatchRequest(request, _ => _isFetchingCompletedMissions = false);
        return true;
    }

    public void MissionSpecSync(CallbackContainer<int> callbacks) =>
        Query(Dispatcher.PostToGame(GameServerEndpoints.GET_USER_MISSION_SPECS, SyncLevel.None), callbacks, static () => 1);

    /// <summary>Descriptions are read at once, so that their texts can be fetched with the reply.</summary>
    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData)
    {
        // Other types are only passed on; whether they need texts is for the data container to
        // say.
        if (entityGroup.Type is not (Type.MissionSpecs or Type.NodeMissions))
            return _dataContainer.RequireDynamicTranslation(entityGroup, isPlayerData);
        _dataContainer.ParseBinaryObject(entityGroup, isPlayerData);
        // True only when there was a spec that wasn't cached yet, so known missions don't ask for
        // their texts again.
        return HandleMissionSpecUpdate();
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        // The two spec types were read in RequireDynamicTranslation already, and parsing them here
        // would do the work twice. A type that moves from one method to the other has to be
        // changed in both.
        if (entityGroup.Type is not (Type.MissionSpecs or Type.NodeMissions))
            _dataContainer.ParseBinaryObject(entityGroup, isPlayerData);
    }

    public void HandleResponseData(Type type)
    {
        // The other types need no step here: specs are prepared by now, and completed missions are
        // read straight from the container.
        if (type == Type.ActiveMissions)
            HandleActiveMissionUpdate();
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        var registry = (GameServerModelRegistry)ctx.Internals.ModelRegistry;
        // A type missing from this list isn't registered for this service, so a new one needs an
        // entry here besides its handling above.
        foreach (var type in new[] { Type.ActiveMissions, Type.MissionSpecs, Type.NodeMissions, Type.AvailableMissions, Type.CompletedMissions })
            registry.TryRegisterDataContainer(this, type);
        Hear(ref GameWorldEvents.SystemNodeLoadedEvent, SystemNodeLoadedEventHandler);
    }

    /// <summary>
    /// Meant for questions that are answered with missions; readAnswer makes the list for the
    /// callback.
    /// </summary>
    void Ask<T>(string path, T body, CallbackContainer<List<IMission>?> callback, System.Func<List<IMission>?> readAnswer) =>
        Query(Dispatcher.PostToGame(path, SyncLevel.None, body), callback, readAnswer);

    /// <summary>
    /// Both the type and its matching attributes have to be there. A DefeatNpcGlobal objective
    /// without its attributes gives null, as does a type not listed, and null equals no system ID,
    /// so GetSystemActiveMissions leaves it out.
    /// </summary>
    static long? SystemOf(IMissionObjective objective) => (objective.Type, objective.Attributes) switch
    {
        (ObjectiveType.TargetDestination, { TargetDestinationAttributes.TargetSystem: var system }) => system,
        (ObjectiveType.PlanetDestination, { PlanetDestinationAttributes.TargetSystem: var system }) => system,
        (ObjectiveType.DefeatNpcInstantiated, { DefeatNpcInstantiatedAttribues.TargetSystem: var system }) => system,
        (ObjectiveType.DefeatNpcGlobal, { DefeatNpcGlobalAttribues.TargetSystem: var system }) => system,
        (ObjectiveType.DefeatChallengeNpcInstantiated, { DefeatChallengeNpcInstantiatedAttributes.TargetSystem: var system }) => system,
        _ => null
    };
}
