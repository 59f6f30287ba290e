using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The star systems of the galaxy while the galaxy is shown, some more in each frame.</summary>
public class GalaxyDataSystem : MapDataSystem
{
    /// <summary>How many stars come in a frame, less one.</summary>
    [Stored] int _limit = 2;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalGalaxyNodeDataSet = null!;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _updatedGalaxyNodeDataSet = null!;

    readonly HashSet<IVisibleLocationData> _addedNodes = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _updatedNodes = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _shown = SameLocation.NewSet();
    readonly List<IVisibleLocationData> _dirty = new();
    bool _triggerClear;

    public override int Priority => 0;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref GameWorldEvents.GalaxyLoadedEvent, GameWorldEventsOnOnGalaxyLoaded);
        Hear(ref GameWorldEvents.GalaxyUpdatedEvent, UpdateAll);
        Hear(ref GameWorldEvents.SuperHighwaysMinLevelReachedEvent, UpdateAll);
        Hear(ref SystemEvents.VisitedSystemsUpdatedEvent, UpdateAll);
        Hear(ref SystemEvents.ConnectionRequirementsUpdatedEvent, UpdateAll);
    }

    public override void Update()
    {
        if (_triggerClear)
        {
            _triggerClear = false;
            _totalGalaxyNodeDataSet.RemoveAll();
            _shown.Clear();
            return;
        }

        if (!MapView.IsAt(NodeDepth.Galaxy))
            return;

        if (_addedNodes.Count > 0)
            Publish();

        if (_updatedNodes.Count == 0)
            return;

        foreach (var node in _updatedNodes)
            _updatedGalaxyNodeDataSet.Add(node);
        _updatedNodes.Clear();
    }

    public override void LateUpdate()
    {
        _totalGalaxyNodeDataSet.ClearTracked();
        _updatedGalaxyNodeDataSet.Clear();
    }

    public override void Destroy()
    {
        _totalGalaxyNodeDataSet.Clear();
        _updatedGalaxyNodeDataSet.Clear();
        _addedNodes.Clear();
        _updatedNodes.Clear();
        _shown.Clear();
        _triggerClear = false;
    }

    protected override void OnViewLeft() => _triggerClear = true;

    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth == NodeDepth.Galaxy && GameWorldManager.Instance.GalaxyLoaded)
            UpdateSet(_addedNodes);
    }

    void Publish()
    {
        _addedNodes.ExceptWith(_shown);
        foreach (var node in _addedNodes)
        {
            if (_dirty.Count > _limit)
                break;

            _totalGalaxyNodeDataSet.Add(node);
            _shown.Add(node);
            _dirty.Add(node);
        }

        foreach (var node in _dirty)
            _addedNodes.Remove(node);
        _dirty.Clear();
    }

    /// <summary>Any of them may have changed; those that are shown already don't come twice.</summary>
    void UpdateAll()
    {
        UpdateSet(_updatedNodes);
        UpdateSet(_addedNodes);
    }

    static void UpdateSet(HashSet<IVisibleLocationData> nodes)
    {
        var galaxy = GameWorldManager.Instance.Galaxy;
        if (galaxy == null)
            return;

        nodes.Clear();
        for (var i = 0; i < galaxy.NodesCount; i++)
            nodes.Add(galaxy.GetGalaxyNodeWithIndex(i));
    }

    void GameWorldEventsOnOnGalaxyLoaded() => UpdateSet(_addedNodes);
}
