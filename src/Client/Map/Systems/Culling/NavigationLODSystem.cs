using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using EngineComponent = Vantro.Engine.Component;

namespace Vantro.Client.Core.Systems;

/// <summary>Tells entities in view, or their labels, how near the camera is.</summary>
public class NavigationLODSystem : RuntimeSystem, INavigationZoom
{
    public enum Mode
    {
        Widget = 0, Entity = 1
    }

    [Stored] Mode _mode = Mode.Entity;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityVisibleSet = null!;
    [Stored(Optional = true), AllowNull] UIEntityMappingSystem _mapper;

    readonly List<INavigationZoom> _navigationVisibilties = new();
    ZoomLevels _currentZoomLevel;
    ZoomLevels _newZoomLevel;

    public override void Initialize()
    {
        NavigationZoom.AddZoomListener(this);
        Hear(ref NavigationCameraEvents.DidChangeViewEvent, DidChangeViewEventHandler);
        _currentZoomLevel = _newZoomLevel = MapView.ZoomLevel;
    }

    public override void Update()
    {
        foreach (var entity in _entityVisibleSet.AddedItems)
            Toggle(entity, _newZoomLevel);

        if (_currentZoomLevel == _newZoomLevel)
            return;

        _currentZoomLevel = _newZoomLevel;
        foreach (var entity in _entityVisibleSet.Span)
            Toggle(entity, _newZoomLevel);
    }

    public override void Destroy()
    {
        NavigationZoom.RemoveZoomListener(this);
    }

    public void OnZoomChanged(ZoomLevels level) => _newZoomLevel = level;

    void DidChangeViewEventHandler(NodeAddress address) => _newZoomLevel = MapView.ZoomLevel;

    void Toggle(NavigationAbstractEntity entity, ZoomLevels level)
    {
        EngineComponent? teller = _mode == Mode.Entity ? entity : _mapper.GetWidget(entity);
        if (teller == null)
            return;

        teller.SceneObject.GetComponents(_navigationVisibilties);
        foreach (var component in _navigationVisibilties)
            component.OnZoomChanged(level);
        _navigationVisibilties.Clear();
    }
}
