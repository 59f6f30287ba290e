using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Moves the map's camera to places, as long as no change of view has it.</summary>
public class NavigationCamera : Behaviour
{
    const float DefaultAutoZoomDuration = 0.1f;

    static NavigationViewData _viewData = null!;

    [Stored] NavigationZoom _mainZoomCam;
    [Stored] NavigationPan _mainPanCam;
    [Stored] float _animDuration = 0.4f;

    bool _busy;
    Routine? _zoomRoutine;

    public Camera SceneCamera => _mainPanCam.SceneCamera;
    public NavigationZoom NavZoomCamera => _mainZoomCam;

    protected override void OnCreated() => _viewData = GetComponent<NavigationManager>()!.ViewData;

    public static bool CanMoveCamera() => _viewData.FirstTimeChangingView || !_viewData.ChangeViewData.ChangingView;

    public void SetSystemViewSizeData(float radius, Vector3 systemPos, NodeDepth depth)
    {
        _mainPanCam.SetViewParameters(radius, systemPos);
        _mainZoomCam.SetViewParameters(radius, depth);
    }

    public void SetGalaxyViewSizeData(GalaxyExtents extents, NodeDepth depth)
    {
        _mainPanCam.SetGalaxyViewExtends(extents);
        _mainZoomCam.SetViewParameters(extents.Radius(), depth);
    }

    /// <param name="depthPosition">In the coordinates of the depth on view.</param>
    public void SetFocusPosition(Vector3 depthPosition)
    {
        if (CanMoveCamera())
            _mainPanCam.SetFocusPosition(depthPosition);
    }

    public void SetFocusPositionNow(Vector3 depthPosition)
    {
        if (CanMoveCamera())
            _mainPanCam.SetFocusPositionNow(depthPosition);
    }

    public void SetFocusPositionAndZoom(Vector3 depthPosition, ZoomLevels zoom)
    {
        if (_viewData.ChangeViewData.ChangingView)
            return;

        _mainZoomCam.ChangeToLevel(zoom, animate: false, DefaultAutoZoomDuration);
        SetFocusPositionNow(depthPosition);
    }

    public void SetFocusPositionAndZoomToRatio(Vector3 depthPosition, NodeDepth depth)
    {
        if (_viewData.ChangeViewData.ChangingView)
            return;

        _mainZoomCam.ZoomToRadiusRatio(depth, animate: false, DefaultAutoZoomDuration);
        SetFocusPositionNow(depthPosition);
    }

    public void SnapToDistance(float targetDistance)
    {
        SetControlsEnabled(false);
        _mainZoomCam.Distance = targetDistance;
        SetControlsEnabled(true);
    }

    /// <param name="force">Takes the place of a zoom that is under way.</param>
    public void CameraZoom(float targetDistance, bool force, Action? callback)
    {
        if (_busy && !force)
            return;

        StopRoutine(_zoomRoutine);
        _busy = true;
        _zoomRoutine = StartRoutine(Zoom(targetDistance, callback));
    }

    /// <summary>Flies there while coming closer.</summary>
    public IEnumerator AnimateToPoint(Vector3 position, Action? callback)
    {
        var start = _mainPanCam.Transform.Position;
        var distance = _mainZoomCam.IsInFarRange ? _mainZoomCam.Middle - 2 : _mainZoomCam.Minimum;
        return Animate(distance, share => _mainPanCam.Transform.Position = Vector3.Lerp(start, position, Math.Clamp(share, 0, 1)), callback);
    }

    /// <summary>Eases from 0 to 1, fast at first.</summary>
    public static float CustomLerp(float currentLerpTime, float lerpTime) => MathF.Sin(currentLerpTime / lerpTime * MathF.PI * 0.5f);

    IEnumerator Zoom(float targetDistance, Action? callback) => Animate(targetDistance, null, callback);

    IEnumerator Animate(float targetDistance, Action<float>? move, Action? callback)
    {
        SetControlsEnabled(false);
        try
        {
            var start = _mainZoomCam.Distance;
            for (var time = 0f; time <= 1; time += Clock.Delta / _animDuration)
            {
                var share = CustomLerp(time, 1);
                move?.Invoke(share);
                _mainZoomCam.Distance = MathUtils.Lerp(start, targetDistance, share);
                yield return null;
            }

            _mainZoomCam.Distance = targetDistance;
            _mainZoomCam.ReportZoomChange();
        }
        finally
        {
            SetControlsEnabled(true);
            _busy = false;
        }

        yield return null;
        callback?.Invoke();
    }

    void SetControlsEnabled(bool enabled) => (_mainPanCam.Enabled, _mainZoomCam.Enabled) = (enabled, enabled);
}
