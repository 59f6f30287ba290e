using System;
using System.Collections;
using System.Numerics;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Navigation;

/// <summary>The switches, step by step.</summary>
public partial class NavigationTransitionAnimator
{
    const float DiveDuration = 0.45f;

    IEnumerator TriggerZoomIn()
    {
        ViewTransitioning = true;
        try
        {
            while (!Map.ResourcesLoaded)
                yield return null;

            Begin();
            TransitionAnimatorEvents.OnMoveDownBegin.Raise(CurrentDepth);
            yield return Dive();
            while (!_dataReceived)
                yield return null;

            _zoomInPositions[Math.Max(0, IndexOf(CurrentDepth))] = CurrentPosition;
            ShowDepth(NodeDepth.SolarSystem);
            _zoomInMarker.Position = OriginOf(NodeDepth.SolarSystem);
            TransitionAnimatorEvents.OnViewChanged.Raise(CurrentDepth);
            _mainPanCam.Transform.LocalPosition = Vector3.Zero;
        }
        finally
        {
            Release();
        }
    }

    IEnumerator TriggerZoomOut()
    {
        ViewTransitioning = true;
        try
        {
            while (!Map.ResourcesLoaded)
                yield return null;

            Begin();
            TransitionAnimatorEvents.OnMoveUpBegin.Raise(CurrentDepth);
            // A frame at least: who asked for the switch goes on before it is over.
            yield return null;
            while (!_dataReceived)
                yield return null;

            ShowDepth(NodeDepth.Galaxy);
            _mainZoomCam.OverridePosition(GameWorldManager.Instance.GetHomePosition());
            TransitionAnimatorEvents.OnViewChanged.Raise(CurrentDepth);
            _zoomInMarker.Position = OriginOf(NodeDepth.Galaxy);
        }
        finally
        {
            Release();
        }
    }

    IEnumerator TriggerSnapToDepth(NodeDepth depth, bool resetCamlocalPosition)
    {
        while (!Map.ResourcesLoaded)
            yield return null;

        ViewTransitioning = true;
        try
        {
            _mainPanCam.ClearInput();
            _mainZoomCam.ClearInput();
            NavigationPan.BlockPan = true;
            yield return null;
            while (!_dataReceived)
                yield return null;

            ShowDepth(depth);
            if (resetCamlocalPosition)
                _mainPanCam.Transform.LocalPosition = Vector3.Zero;
        }
        finally
        {
            Release();
        }

        TransitionAnimatorEvents.OnViewChanged.Raise(CurrentDepth);
    }

    /// <summary>Hides the jump from one system to another behind a blurred view.</summary>
    public IEnumerator DoBlur()
    {
        if (Rig.Initialized)
            Rig.Instance.EffectController.BlurFrame();
        var blur = Hub.UI.LoadingManager!.BlurController;
        blur.SetBlur();
        while (blur.IsTweeningBlur())
        {
            blur.TickBlurTransition();
            yield return null;
        }
    }

    public IEnumerator ClearBlur()
    {
        var blur = Hub.UI.LoadingManager!.BlurController;
        blur.SetClear();
        while (blur.IsTweeningClear())
        {
            blur.TickBlurTransition();
            yield return null;
        }
    }

    /// <summary>Takes the camera to the star, and closer.</summary>
    IEnumerator Dive()
    {
        var (start, end, distance) = (_mainPanCam.Transform.Position, _zoomInMarker.Position, _mainZoomCam.Distance);
        for (var time = 0f; time < 1; time += Clock.UnscaledDelta / DiveDuration)
        {
            _mainPanCam.Transform.Position = Vector3.Lerp(start, end, NavigationCamera.CustomLerp(time, 1));
            _mainZoomCam.Distance = MathUtils.Lerp(distance, _mainZoomCam.Minimum, time * time);
            yield return null;
        }

        _mainPanCam.Transform.Position = end;
    }

    void Begin()
    {
        _mainPanCam.ClearInput();
        _mainZoomCam.ClearInput();
        Hold(true);
    }

    void ShowDepth(NodeDepth depth)
    {
        CurrentDepth = depth;
        SetLayer(depth);
        _mainPanCam.Transform.Parent!.LocalPosition = RootOf(depth)?.LocalPosition ?? Vector3.Zero;
    }
}
