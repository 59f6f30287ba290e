using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Where the player's missions lead to in the system on view.</summary>
public class MissionDataSystem : MapDataSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalMissionDataSet = null!;

    /// <summary>Shows places where the player has arrived and still has something to do, in place of all others.</summary>
    [Stored] bool _deliveries;

    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();

    /// <summary>What is seen of each mission, by its id.</summary>
    readonly Dictionary<long, IVisibleLocationData> _cache = new();

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref MissionEvents.ObjectiveStartedEvent, OnObjectiveStarted);
        Hear(ref MissionEvents.ObjectiveProgressEvent, OnObjectiveProgress);
        Hear(ref MissionEvents.ObjectiveCompletedEvent, OnObjectiveComplete);
        Hear(ref MissionEvents.MissionArchivedEvent, MissionArchivedEventManager);
        Hear(ref MissionEvents.MissionUnarchivedEvent, MissionUnarchivedEventHandler);
    }

    public override void Update()
    {
        if (_added.Count == 0 && _removed.Count == 0)
            return;

        // A marker that is wanted again before it went keeps its entity.
        foreach (var record in _added)
            _totalMissionDataSet.Add(record);
        _added.Clear();
        _totalMissionDataSet.Apply(_removed, _added);
    }

    public override void LateUpdate() => _totalMissionDataSet.ClearTracked();

    public override void Destroy()
    {
        _totalMissionDataSet.Clear();
        _added.Clear();
        _removed.Clear();
        _cache.Clear();
    }

    protected override void OnViewLeft()
    {
        foreach (var shown in _totalMissionDataSet.Span)
            _removed.Add(shown);
    }

    protected override void OnViewShown(NodeAddress address)
    {
        _added.Clear();
        _removed.Clear();
        _cache.Clear();
        OnViewLeft();
        if (Hub.SectionManager.Activation.NextSection != SectionID.Navigation_System)
            return;

        foreach (var mission in MissionManager.Instance.GetActiveMissions())
            OnObjectiveStarted(mission, mission.ActiveObjective);
    }

    void OnObjectiveStarted(IMission mission, IMissionObjective? objective)
    {
        if (objective == null || _cache.ContainsKey(mission.Id) || mission.IsComplete || mission.IsArchived ||
            objective.Type is not (ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination) || IsDelivery(objective) != _deliveries)
            return;

        if (!objective.TryGetTargetAddress(out var address) || !objective.TryGetTargetPosition(NodeDepth.SolarSystem, out var position) ||
            MapView.Address?.InSameSystem(address) != true || !GameWorldManager.Instance.TryGetGalaxyNode(address, out var node))
            return;

        var record = new MissionIconData(mission, objective, address.System, position, node.GalaxyPosition);
        if (!_removed.Remove(record))
            _added.Add(record);
        _cache.Add(mission.Id, record);
    }

    /// <summary>Only the last of several things is left: what has to be done there.</summary>
    internal static bool IsDelivery(IMissionObjective objective) => objective.Progress is { MaxValue: > 1 } progress && progress.CurrentValue >= progress.MaxValue - 1;

    void OnObjectiveProgress(IMission mission, IMissionObjective objective)
    {
        RemoveData(mission);
        OnObjectiveStarted(mission, mission.ActiveObjective);
    }

    void OnObjectiveComplete(IMission mission, IMissionObjective objective)
    {
        if (!_cache.ContainsKey(mission.Id))
            return;

        RemoveData(mission);
        OnObjectiveStarted(mission, mission.ActiveObjective);
    }

    void RemoveData(IMission mission)
    {
        if (_cache.Remove(mission.Id, out var record) && !_added.Remove(record))
            _removed.Add(record);
    }

    void MissionArchivedEventManager(IMission mission) => RemoveData(mission);

    void MissionUnarchivedEventHandler(IMission mission)
    {
        if (mission?.ActiveObjective is { } objective)
            OnObjectiveStarted(mission, objective);
    }
}
