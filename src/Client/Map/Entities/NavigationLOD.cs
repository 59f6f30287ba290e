using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Shows other children at each zoom level. It follows the map's camera, unless its entity has pinned it. What two levels share stays as it is
/// when one follows the other.
/// </summary>
public class NavigationLOD : Behaviour, INavigationZoom
{
    [Stored] NavigationLODGroup _nearZoomLevel = new();
    [Stored] NavigationLODGroup _middleZoomLevel = new();
    [Stored] NavigationLODGroup _farZoomLevel = new();

    /// <summary>Otherwise a new level waits until somebody asks for it, so that it can be faded over.</summary>
    [Stored] bool _reactive = true;

    /// <summary>The children that show stay, whatever the camera does.</summary>
    [NonSerialized] public bool IgnoreChanges;

    NavigationZoom? _zoomCamera;
    CanvasController? _canvasController;

    /// <summary>Other children show now.</summary>
    public HubEvent OnLODChanged;

    /// <summary>The level that shows.</summary>
    public ZoomLevels CurrentLevel { get; set; }

    /// <summary>The level last announced.</summary>
    public ZoomLevels TargetLevel { get; set; }

    protected override void OnCreated()
    {
        _zoomCamera = MapView.Zoom;
        _nearZoomLevel.Init(ZoomLevels.Near);
        _middleZoomLevel.Init(ZoomLevels.Middle);
        _farZoomLevel.Init(ZoomLevels.Far);
    }

    protected override void OnEnabled()
    {
        if (_canvasController == null)
            _canvasController = MapView.EntityCanvas;
        // What is pinned still shows its own level.
        if (_zoomCamera == null || IgnoreChanges)
            return;

        UpdateLOD(_zoomCamera.CurrentZoomLevel);
        CurrentLevel = TargetLevel = _zoomCamera.ZoomLevel;
    }

    protected override void OnDisabled() => StopListening();

    protected override void OnDestroyed() => StopListening();

    public void OnZoomChanged(ZoomLevels level)
    {
        TargetLevel = level;
        if (_reactive)
            UpdateLOD(level);
    }

    public void UpdateLOD(ZoomLevels level)
    {
        if (IgnoreChanges)
            return;

        var (previous, active) = (LODGroupForZoomLevel(CurrentLevel), LODGroupForZoomLevel(level));
        NavigationLODGroup.Toggle(previous, active);
        if (!Equals(previous, active))
            OnLODChanged.Raise();
        if (_canvasController != null)
            _canvasController.RefreshAppearance();
        CurrentLevel = level;
    }

    /// <summary>Shows the level last announced.</summary>
    public void ForceUpdate()
    {
        if (_zoomCamera != null && CurrentLevel != TargetLevel)
            UpdateLOD(TargetLevel);
    }

    /// <summary>Takes up the camera's level, to be shown at the next update.</summary>
    public void TargetCameraLOD()
    {
        if (_zoomCamera != null)
            TargetLevel = _zoomCamera.ZoomLevel;
    }

    /// <summary>Whether the level last announced looks otherwise than the present one.</summary>
    public bool NeedTransition() => NeedTransition(CurrentLevel, TargetLevel);

    public bool NeedTransition(ZoomLevels currentLevel, ZoomLevels targetLevel) =>
        !Equals(LODGroupForZoomLevel(currentLevel), LODGroupForZoomLevel(targetLevel));

    public NavigationLODGroup? LODGroupForZoomLevel(ZoomLevels level) => level switch
    {
        ZoomLevels.Near => _nearZoomLevel,
        ZoomLevels.Middle => _middleZoomLevel,
        ZoomLevels.Far => _farZoomLevel,
        _ => null
    };

    void StopListening() => NavigationZoom.RemoveZoomListener(this);

    /// <summary>The children of a level. Groups of the same children are equal.</summary>
    [Serializable]
    public class NavigationLODGroup
    {
        [Stored] SceneObject[] _activeNodes = [];

        ZoomLevels _myLevel;

        public IReadOnlyList<SceneObject> ActiveNodes => _activeNodes;

        /// <summary>Leaves shown what both levels have.</summary>
        public static void Toggle(NavigationLODGroup? previous, NavigationLODGroup? active)
        {
            foreach (var node in previous?._activeNodes ?? [])
                if (node != null && (active == null || Array.IndexOf(active._activeNodes, node) < 0))
                    node.SetActive(false);
            active?.SetActive(true);
        }

        public void Init(ZoomLevels level)
        {
            _myLevel = level;
            SetActive(false);
        }

        public void SetActive(bool enabled)
        {
            foreach (var node in _activeNodes)
                if (node != null)
                    node.SetActive(enabled);
        }

        public override bool Equals(object? other) =>
            other is NavigationLODGroup group && _activeNodes != null && group._activeNodes != null && _activeNodes.AsSpan().SequenceEqual(group._activeNodes);

        public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

        public override string ToString() => $"{_myLevel}: {_activeNodes?.Length ?? 0}";
    }
}
