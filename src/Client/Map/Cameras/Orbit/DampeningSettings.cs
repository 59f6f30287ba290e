/*
 * Moves a value, at each call, by a share of the distance left to its target, worked out from the
 * time passed. It keeps no state: the caller hands in its last result as the source.
 */
using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>How values follow their targets.</summary>
public class DampeningSettings : SettingsAsset
{
    [Stored] DampenType _type;

    /// <summary>Seconds, about, until the value has arrived.</summary>
    [Stored] float _smoothTime;
    [Stored] Curve _curve = new(Ease.Linear);
    [Stored] bool _rotation = true;

    public enum DampenType
    {
        SmoothTime,
        Curve,
    }

    public Vector3 SmoothPosition(Vector3 source, Vector3 target, float dT)
    {
        // With a smooth time of 0.5 and a dT of 0.1 the share is 0.2, a fifth of the distance
        // left.
        var t = _smoothTime > 0 ? dT / _smoothTime : dT;
        return _type switch
        {
            DampenType.SmoothTime => Vector3.Lerp(source, target, Math.Clamp(t, 0, 1)),
            DampenType.Curve => Vector3.Lerp(source, target, Math.Clamp(_curve.At(t), 0, 1)),
            _ => target,
        };
    }

    /// <summary>Smooths angles, where that is wanted.</summary>
    public Vector3 SmoothRotation(Vector3 source, Vector3 target, float dT) => _rotation ? SmoothPosition(source, target, dT) : target;
}
