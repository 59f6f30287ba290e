using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The lanes of the galaxy that ask for something.</summary>
public class PathInfoDataSystem : MapDataSystem
{
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _dataTotalSet = null!;
    [Stored(Optional = true)][RuntimePropertyWrite][RuntimePropertyOptional] IVisibleLocationDataSet? _dataUpdatedSet;

    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _shown = SameLocation.NewSet();
    List<GalaxyNodeConnection> _galaxyNodeConnections = new();

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref GameWorldEvents.GalaxyLoadedEvent, OnGalaxyChanged);
        Hear(ref GameWorldEvents.GalaxyUpdatedEvent, OnGalaxyChanged);
        Hear(ref SystemEvents.ConnectionRequirementsUpdatedEvent, OnGalaxyChanged);
    }

    public override void Update()
    {
        if (MapView.Address?.NodeDepth != NodeDepth.Galaxy || _added.Count == 0 && _removed.Count == 0)
            return;

        _shown.ExceptWith(_removed);
        _shown.UnionWith(_added);
        _dataTotalSet.Apply(_removed, _added);
    }

    public override void LateUpdate() => _dataTotalSet.ClearTracked();

    public override void Destroy()
    {
        _dataTotalSet.Clear();
        if (_dataUpdatedSet != null)
            _dataUpdatedSet.Clear();
        _added.Clear();
        _removed.Clear();
        _shown.Clear();
    }

    protected override void OnViewLeft() => _removed.UnionWith(_shown);

    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth == NodeDepth.Galaxy)
            OnGalaxyChanged();
    }

    /// <summary>Begins anew: a lane may have opened. What goes and comes at once stays as it is.</summary>
    void OnGalaxyChanged()
    {
        if (GameWorldManager.Instance.Galaxy is not { } galaxy)
            return;

        _removed.UnionWith(_shown);
        _added.Clear();
        galaxy.GetUniqueConnectionsWithRequirements(ref _galaxyNodeConnections);
        foreach (var connection in _galaxyNodeConnections)
            _added.Add(connection);
        _galaxyNodeConnections.Clear();
    }
}
