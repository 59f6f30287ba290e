using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Keeps one kind of what stands in the system on view, as long as it is on view.</summary>
public abstract class SystemContentsDataSystem : MapDataSystem
{
    const long None = -1;

    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    long _activeSystem = None;
    bool _triggerClear;

    protected abstract IVisibleLocationDataSet Shown { get; }

    protected abstract IReadOnlyCollection<NodeSystem> ContentsOf(NodeSystem system);

    /// <param name="place">Of the system in the galaxy.</param>
    protected abstract IVisibleLocationData Describe(TreeNode node, Vector3 place, StaticNodeType type);

    public override void Update()
    {
        if (_added.Count > 0 && MapView.Address?.NodeDepth != NodeDepth.SolarSystem)
            _added.Clear();

        if (_triggerClear)
        {
            _triggerClear = false;
            _activeSystem = None;
            RemoveShown();
        }

        Shown.Apply(_removed, _added);
    }

    public override void LateUpdate() => Shown.ClearTracked();

    public override void Destroy()
    {
        Shown.Clear();
        _added.Clear();
        _removed.Clear();
        (_activeSystem, _triggerClear) = (None, false);
    }

    protected override void OnViewLeft() => _triggerClear = true;

    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth == NodeDepth.SolarSystem)
            HandleActiveSystemChange(address.System);
    }

    void HandleActiveSystemChange(long systemId)
    {
        if (systemId < 0 || systemId == _activeSystem)
            return;

        RemoveShown();
        var world = GameWorldManager.Instance;
        var system = world.GetSolarSystem(systemId);
        if (system == null)
        {
            Debug.LogErrorFormat("NavigationPlanetEntityView:AddPlanetEntity() Failed to find SolarSystem {0}", systemId);
            return;
        }

        var place = world.GetGalaxyNode(systemId).GalaxyPosition;
        foreach (var child in ContentsOf(system))
            _added.Add(Describe(child.NodeData, place, world.GetStaticTreeNodeType(child.NodeData)));

        _activeSystem = systemId;
    }

    void RemoveShown()
    {
        foreach (var shown in Shown.Span)
            _removed.Add(shown);
    }
}
