using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>What the galaxy map marks at a star. The lists go by the node's index and are made when somebody asks for one.</summary>
public partial class GameWorldService
{
    const int NoNode = -1;
    const int InitialCapacity = 100;

    readonly List<bool> _systemAllianceMembersCache = new(InitialCapacity);
    readonly List<bool> _systemActiveMissionsCache = new(InitialCapacity);
    readonly List<bool> _systemActiveArmadasCache = new(InitialCapacity);
    readonly List<long> _systemSignificantArmadasCache = new(InitialCapacity);
    List<int>? _systemHostilesCache;
    long _galaxyNodeIndexWithActiveInProgressChallenge = NoNode;
    long _challenge;

    /// <summary>How many reasons there are to mark the hostiles of each system. Whoever has one adds it here and takes it away again.</summary>
    public List<int> SystemHostilesCache
    {
        get
        {
            if (_systemHostilesCache is not { Count: > 0 })
                _systemHostilesCache = new List<int>(new int[Galaxy?.NodesCount ?? 0]);
            return _systemHostilesCache;
        }
    }

    ArmadaService ArmadaService => field ??= Services.GetRequiredService<ArmadaService>();
    AllianceStarbaseService? AllianceStarbaseService => field ??= Services.GetService<AllianceStarbaseService>();
    AllianceMemberService AllianceMemberService => field ??= Services.GetRequiredService<AllianceMemberService>();

    /// <summary>-1 while it lies nowhere.</summary>
    public long CommonStationSystem => (AllianceStarbaseService?.GetStarbaseAddress() ?? NodeAddress.InvalidAddress).System is > 0 and var system ? system : -1;

    public bool HasSystemAllianceMembers(int index) => Read(_systemAllianceMembersCache, index, RefreshSystemAllianceMembers, nameof(HasSystemAllianceMembers));
    public bool HasSystemActiveMissions(int index) => Read(_systemActiveMissionsCache, index, RefreshSystemActiveMissions, nameof(HasSystemActiveMissions));
    public bool HasSystemActiveArmada(int index) => Read(_systemActiveArmadasCache, index, RefreshSystemActiveArmadas, nameof(HasSystemActiveArmada));

    public ArmadaAttack? GetMostSignificantArmadaInSystem(int index)
    {
        long armada = Read(_systemSignificantArmadasCache, index, RefreshSystemActiveArmadas, nameof(GetMostSignificantArmadaInSystem));
        return index < _systemSignificantArmadasCache.Count ? ArmadaService.GetArmada(armada) : null;
    }

    public bool HasSystemActiveInProgressChallengeMission(int index) =>
        index == _galaxyNodeIndexWithActiveInProgressChallenge && UserProfileService.IsLocalUserAtHomeServer();

    public bool HasHostilesHighlight(int index) =>
        _systemHostilesCache != null && index >= 0 && index < _systemHostilesCache.Count && _systemHostilesCache[index] > 0;

    /// <summary>Called when the places of the alliance's members may have changed.</summary>
    public void RefreshSystemAllianceMembers()
    {
        Fill(_systemAllianceMembersCache, AllianceMemberService.IsAllianceInSystem);
        GalaxyNode.TriggerGalaxyNodeChangedEvent();
    }

    void ListenToHighlights()
    {
        Hear(ref MissionEvents.ObjectiveStartedEvent, OnObjectiveChanged);
        Hear(ref MissionEvents.ObjectiveCompletedEvent, OnObjectiveChanged);
        Hear(ref MissionEvents.MissionArchivedEvent, OnMissionArchiveChanged);
        Hear(ref MissionEvents.MissionUnarchivedEvent, OnMissionArchiveChanged);
        Hear(ref MissionEvents.MissionStartedEvent, OnMissionStarted);
        Hear(ref MissionEvents.MissionCompletedEvent, OnMissionEnded);
        Hear(ref MissionEvents.MissionFailedEvent, OnMissionEnded);
        Hear(ref MissionEvents.MissionRewardCollectedEvent, OnMissionRewardCollected);
        Hear(ref ArmadaEvents.AllianceAttackingArmadasUpdatedEvent, OnArmadasUpdated);
        Hear(ref ArmadaEvents.AllianceDefendingArmadasUpdatedEvent, OnArmadasUpdated);
        Hear(ref SystemEvents.ActiveSystemChangedEvent, OnActiveSystemChanged);
        Hear(ref UserProfileEvents.OnLocalUserLevelChangedEvent, OnLocalUserLevelChanged);
        Hear(ref UserProfileService.OnAboutToSetLocalProfile, OnAboutToSetLocalProfile);
    }

    void RefreshSystemActiveMissions() => Fill(_systemActiveMissionsCache, system =>
        MissionsService.GetSystemActiveMissions(system).Exists(static mission => mission.Type != MissionType.Challenge && !mission.IsArchived));

    void RefreshSystemActiveArmadas()
    {
        Fill(_systemActiveArmadasCache, system => ArmadaService.GetAllianceAttackingArmadaInSystem(system) +
            ArmadaService.GetAllianceDefendingArmadaInSystem(system) + ArmadaService.GetSoloArmadasInSystem(system) > 0);
        Fill(_systemSignificantArmadasCache, ArmadaService.GetMostSignificantArmadaInSystem);
    }

    void OnArmadasUpdated()
    {
        RefreshSystemActiveArmadas();
        GalaxyNode.TriggerGalaxyNodeChangedEvent();
    }

    void Fill<T>(List<T> cache, Func<long, T> answer)
    {
        cache.Clear();
        if (Galaxy is not { } galaxy)
            return;
        for (int i = 0; i < galaxy.NodesCount; i++)
            cache.Add(answer(galaxy.NodeIds[i]));
    }

    static T? Read<T>(List<T> cache, int index, Action refresh, string question)
    {
        if (index >= cache.Count)
            refresh();
        if (index >= 0 && index < cache.Count)
            return cache[index];

        Debug.LogErrorFormat("{0}: Index out of bounds: {1}. Number of systems: {2}", question, index, cache.Count);
        return default;
    }

    void OnObjectiveChanged(IMission mission, IMissionObjective objective) => RefreshSystemActiveMissions();
    void OnMissionArchiveChanged(IMission mission) => RefreshSystemActiveMissions();

    void OnMissionStarted(IMission mission)
    {
        if (mission.Type == MissionType.Challenge && mission.ActiveObjective?.Attributes?.DefeatChallengeNpcInstantiatedAttributes is { } target &&
            TryGetGalaxyNode(target.TargetSystem, out var node))
            (_challenge, _galaxyNodeIndexWithActiveInProgressChallenge) = (mission.SpecId, node.Index);
    }

    void OnMissionEnded(IMission mission)
    {
        if (mission.SpecId == _challenge)
            _galaxyNodeIndexWithActiveInProgressChallenge = NoNode;
    }

    void OnMissionRewardCollected(long mission)
    {
        if (Galaxy?.UnlockMissionIds.Contains(mission) == true)
            _fulfilledConnectionRequirements.SetFulfilled(mission);
    }
}
