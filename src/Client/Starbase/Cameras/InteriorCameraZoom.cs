using System;
using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>Lets the floor under the pointer stay there while the player comes nearer or goes away.</summary>
public class InteriorCameraZoom : Behaviour
{
    /// <summary>More in one frame is a jump to another view.</summary>
    const float LongestStep = 150;

    /// <summary>Flatter rays meet the floor too far away.</summary>
    const float Flattest = -0.2f;

    [Stored] OrbitFrameProvider _view;
    [Stored] TransformTargetController _pivot;

    float _lastRadius;

    protected override void OnEnabled() => _lastRadius = _view.Radius;

    protected override void OnLateUpdate()
    {
        var nearer = _lastRadius - _view.Radius;
        _lastRadius = _view.Radius;
        var camera = CameraUtility.CurrentPrimaryCamera;
        if (nearer == 0 || MathF.Abs(nearer) > LongestStep || !_view.FrameProviderInUse || camera == null)
            return;

        var (ahead, pointed) = (camera.Transform.Forward, camera.ScreenRay(Mouse.Position).Direction);
        if (pointed.Y < Flattest)
            _pivot.UpdateTarget(nearer * (pointed * (ahead.Y / pointed.Y) - ahead), Quaternion.Identity, true);
    }
}
