#nullable disable
using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>Is visible at some zoom levels. With links above it, it stands in for them: it shows where one of them doesn't.</summary>
public class NavigationZoomEventHandler : BaseNavigationEventHandler, INavigationZoom, INavigationSetZoomLevels, INavigationPoolingState
{
    [Stored(Optional = true)] protected NavigationLOD _navigationLod;
    [Stored] List<ZoomLevels> _allowedZoomLevels = [ZoomLevels.Near];

    ZoomLevels _currentZoomLevel;
    protected ZoomLevels _targetZoomLevel;

    public void OnZoomChanged(ZoomLevels level)
    {
        (_currentZoomLevel, _targetZoomLevel) = (_targetZoomLevel, level);
        if (_currentZoomLevel == ZoomLevels.None || _navigationLod == null || _navigationLod.NeedTransition(_currentZoomLevel, _targetZoomLevel))
            Evaluate();
    }

    public override void Evaluate()
    {
        if (!_allowedZoomLevels.Contains(_targetZoomLevel))
            (_currentZoomLevel, IsVisible) = (_targetZoomLevel, false);
        else if (_targetZoomLevel == _currentZoomLevel)
            return;
        else if (HasHandlers && AreAllHandlersVisible)
            IsVisible = false;
        else
            (_currentZoomLevel, IsVisible) = (_targetZoomLevel, true);
    }

    public void AddZoomLevel(ZoomLevels level)
    {
        if (_allowedZoomLevels.Contains(level))
            return;

        _allowedZoomLevels.Add(level);
        // It may be the level on view, at which this was hidden until now.
        _currentZoomLevel = ZoomLevels.None;
        Evaluate();
    }

    public void RemoveZoomLevel(ZoomLevels level)
    {
        if (_allowedZoomLevels.Remove(level))
            Evaluate();
    }

    public void PoolingStateChanged(bool isActive)
    {
        if (!isActive)
            _currentZoomLevel = _targetZoomLevel = ZoomLevels.None;
    }
}
