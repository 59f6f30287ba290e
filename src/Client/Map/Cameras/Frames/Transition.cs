using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>How the camera gets from one view to the next. Two blends at once need two of these.</summary>
public class Transition : SettingsAsset
{
    [Stored] TransitionType _type;
    [Stored] float _duration = 1;

    /// <summary>Has to end at 1, or the blend never does.</summary>
    [Stored] Curve _curve = new(Ease.Linear);

    EditableCameraFrame? _cameraFrame;

    public enum TransitionType
    {
        Instant,
        TimeDriven,
        SpeedDriven,
    }

    /// <summary>Seconds that the change of view takes.</summary>
    public float Duration => _type == TransitionType.Instant ? 0 : _duration;

    /// <summary>The blend as of the last update.</summary>
    public CameraFrame? CameraFrame => _cameraFrame;

    public static Transition Create(float duration, Curve curve)
    {
        var transition = Create<Transition>();
        (transition._type, transition._duration, transition._curve) = (TransitionType.TimeDriven, duration, curve);
        return transition;
    }

    /// <summary>How far the blend is after so many seconds.</summary>
    public float EvaluateNormalizedTime(float currentTimer) => _type switch
    {
        TransitionType.Instant => 1,
        TransitionType.TimeDriven or TransitionType.SpeedDriven => _curve.At(Math.Clamp(currentTimer / _duration, 0, 1)),
        _ => 0,
    };

    /// <returns>Whether it has reached the target.</returns>
    public bool UpdateFrame(CameraFrame? source, CameraFrame? target, float normalizedTime)
    {
        _cameraFrame ??= new EditableCameraFrame();
        if (normalizedTime < 1)
        {
            if (source != null && target != null && _type is TransitionType.TimeDriven or TransitionType.SpeedDriven)
                Lerp(_cameraFrame, source, target, normalizedTime);
            return false;
        }

        if (target != null)
            Lerp(_cameraFrame, target, target, 1);
        return true;
    }

    static void Lerp(EditableCameraFrame into, CameraFrame source, CameraFrame target, float t)
    {
        t = Math.Clamp(t, 0, 1);
        into.Position = Vector3.Lerp(source.Position, target.Position, t);
        into.Rotation = Quaternion.Lerp(source.Rotation, target.Rotation, t);
        into.FOV = float.Lerp(source.FOV, target.FOV, t);
        into.NearClipPlane = float.Lerp(source.NearClipPlane, target.NearClipPlane, t);
        into.FarClipPlane = float.Lerp(source.FarClipPlane, target.FarClipPlane, t);
        into.Orthographic = target.Orthographic;
        into.OrthographicSize = float.Lerp(source.OrthographicSize, target.OrthographicSize, t);
    }
}
