using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core.Systems;

/// <summary>
/// Lets only those star systems through that the camera sees, and from far away only the large ones, those where the player has a fleet or sends one, the one to which a
/// mission has led, and those that the chosen view is about. Few appear in one frame, all may go.
/// </summary>
public class GalaxyDataFilterSystem : RuntimeSystem, INavigationZoom
{
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _totalGalaxyNodeDataSet = null!;
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _updatedGalaxyNodeDataSet = null!;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalGalaxyNodeFilterDataSet = null!;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _updatedGalaxyFilterNodeDataSet = null!;
    [Stored] CameraVariable _navigationCamera = null!;

    /// <summary>How far around its place a system can be seen.</summary>
    [Stored] int _radius = 5;

    /// <summary>How many appear in a frame.</summary>
    [Stored] int _stride = 1;

    readonly HashSet<IVisibleLocationData> _isVisible = SameLocation.NewSet();

    /// <summary>Has for each sphere the place of its system among all.</summary>
    readonly List<int> _activeDataIndexes = new();
    readonly HashSet<long> _systemsWithFleets = new();
    [AllowNull] CullingGroup _cullingGroup;
    BoundingSphere[] _boundingSpheres = [];
    ZoomLevels _targetLevel;
    ZoomLevels _currentLevel;
    bool _cullingDirty;

    public override void Initialize()
    {
        _cullingGroup = new CullingGroup();
        (_targetLevel, _currentLevel, _cullingDirty) = (ZoomLevels.None, ZoomLevels.None, false);
        NavigationZoom.AddZoomListener(this);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnPlayerFleetsChanged);
        Hear(ref GalaxyNode.GalaxyNodeChangedEvent, OnGalaxyNodeChanged);
        Hear(ref MissionEvents.MissionStartedEvent, MissionStartedEventHandler);
        Hear(ref TournamentStaticEvents.EventHighlightsAddedEvent, EventHighlightsChangedEventHandler);
        Hear(ref TournamentStaticEvents.EventHighlightsRemovedEvent, EventHighlightsChangedEventHandler);
        Hear(ref AllianceEvents.LocalAllianceSyncedEvent, LocalAllianceSyncedEventHandler);
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED.Subscribe(OnGalaxyViewChanged);
    }

    public override void Update()
    {
        if (!MapView.IsAt(NodeDepth.Galaxy))
        {
            // Nodes leave on the way to another view, and are others after the way back.
            foreach (var node in _totalGalaxyNodeDataSet.RemovedItems)
                Withdraw(node);
            _cullingDirty |= _totalGalaxyNodeDataSet.RemovedItems.Count > 0;
            return;
        }

        if (_totalGalaxyNodeDataSet.AddedItems.Count == 0 && _totalGalaxyNodeDataSet.RemovedItems.Count == 0 && !_cullingDirty)
        {
            if (_targetLevel == _currentLevel)
            {
                LetThrough();
                return;
            }

            _currentLevel = _targetLevel;
        }

        RebuildCullingGroup();
    }

    public override void LateUpdate()
    {
        _totalGalaxyNodeFilterDataSet.ClearTracked();
        _updatedGalaxyFilterNodeDataSet.Clear();
    }

    public override void Destroy()
    {
        NavigationZoom.RemoveZoomListener(this);
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED.Unsubscribe(OnGalaxyViewChanged);
        _totalGalaxyNodeFilterDataSet.Clear();
        _updatedGalaxyFilterNodeDataSet.Clear();
        _cullingGroup?.Dispose();
        _cullingGroup = null;
        _isVisible.Clear();
        _activeDataIndexes.Clear();
    }

    public void OnZoomChanged(ZoomLevels level) => _targetLevel = level;

    void LetThrough()
    {
        var nodes = _totalGalaxyNodeDataSet.Span;
        var admitted = 0;
        for (var k = 0; k < _activeDataIndexes.Count; k++)
        {
            var i = _activeDataIndexes[k];
            if (i >= nodes.Length)
            {
                Debug.LogErrorFormat("[GalaxyDataFilterSystem] data Index {0} at bounds Index {1} out of range {2}", i, k, nodes.Length);
                continue;
            }

            if (k >= _boundingSpheres.Length)
            {
                Debug.LogErrorFormat("[GalaxyDataFilterSystem] bounds Index {0} out of range {1}", k, _boundingSpheres.Length);
                continue;
            }

            var isSeen = _cullingGroup.IsVisible(k);
            if (isSeen == _isVisible.Contains(nodes[i]))
                continue;

            if (!isSeen)
                Withdraw(nodes[i]);
            else if (admitted < _stride)
            {
                _totalGalaxyNodeFilterDataSet.Add(nodes[i]);
                _isVisible.Add(nodes[i]);
                admitted++;
            }
        }

        foreach (var node in _updatedGalaxyNodeDataSet.Span)
            if (_isVisible.Contains(node))
                _updatedGalaxyFilterNodeDataSet.Add(node);
    }

    void RebuildCullingGroup()
    {
        _cullingGroup.TargetCamera = _navigationCamera.Value;
        var nodes = _totalGalaxyNodeDataSet.Span;
        if (_boundingSpheres.Length < nodes.Length)
            _boundingSpheres = new BoundingSphere[nodes.Length];
        _activeDataIndexes.Clear();

        foreach (var node in _totalGalaxyNodeDataSet.RemovedItems)
            Withdraw(node);

        _systemsWithFleets.Clear();
        foreach (var fleet in MapServices.Fleets?.GetAllPlayerFleets() ?? [])
        {
            if (fleet is { IsDeployed: true, Address: { } address })
                _systemsWithFleets.Add(address.System);
            if (fleet.ActiveCourse?.TargetNode is { } goal)
                _systemsWithFleets.Add(goal.Address.System);
        }

        for (var i = 0; i < nodes.Length; i++)
        {
            if (ShouldFilter((GalaxyNode)nodes[i]))
            {
                Withdraw(nodes[i]);
                continue;
            }

            _boundingSpheres[_activeDataIndexes.Count] = new BoundingSphere(MapView.Data.Place(nodes[i], NodeDepth.Galaxy), _radius);
            _activeDataIndexes.Add(i);
        }

        _cullingGroup.SetSpheres(_boundingSpheres);
        _cullingGroup.SetCount(_activeDataIndexes.Count);
        _cullingDirty = false;
    }

    void Withdraw(IVisibleLocationData node)
    {
        if (_isVisible.Remove(node))
            _totalGalaxyNodeFilterDataSet.Remove(node);
    }

    bool ShouldFilter(GalaxyNode node) => _currentLevel == ZoomLevels.Far && node.MinorData && !_systemsWithFleets.Contains(node.ID) && MissionManager.Instance.GoalAt(node.ID) == null && !GameWorldManager.Instance.IsSought(node);

    void OnPlayerFleetsChanged(List<FleetPlayerData> fleets) => _cullingDirty |= _currentLevel == ZoomLevels.Far;

    void OnGalaxyViewChanged(HashedGameEvent gameEvent, object? data) => _cullingDirty = true;

    void OnGalaxyNodeChanged() => _cullingDirty |= _currentLevel == ZoomLevels.Far;

    void MissionStartedEventHandler(IMission mission) => _cullingDirty = true;

    void EventHighlightsChangedEventHandler(IList<EventHighlights> highlights) => _cullingDirty = true;

    void LocalAllianceSyncedEventHandler(AllianceProfile alliance) => _cullingDirty = true;
}
