/*
 * Holds a camera's state in stored fields behind getters, so whoever is handed this type can read
 * a view but not change it. EditableCameraFrame derives from it and writes the same protected
 * fields, so values seen through a kept reference can change later. CopyFrom carries a view from
 * one instance to another.
 */
using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Where a camera stands and how it sees, to be read only.</summary>
[Serializable]
public class CameraFrame
{
    [Stored] protected bool _cameraEnabled = true;
    [Stored] protected Vector3 _position;
    [Stored] protected Quaternion _rotation = Quaternion.Identity;

    /// <summary>Degrees from the lower to the upper edge.</summary>
    [Stored] protected float _FOV = 56;
    [Stored] protected float _nearPlane = 0.03f;
    [Stored] protected float _farPlane = 1000;
    [Stored] protected bool _orthographic;
    [Stored] protected float _orthographicSize = 5;
    [Stored] protected Rect _viewport = new(0, 0, 1, 1);

    /// <summary>
    /// Agrees with the defaults above: 56 degrees, near 0.03 and far 1000, at an aspect of 1. It is
    /// stored, not worked out when read, so changing _FOV or a plane leaves it as it was.
    /// </summary>
    protected Matrix4x4 _projectionMatrix = CameraOffsetUtils.Perspective(56, 1, 0.03f, 1000);

    // Filled by orbits only.
    protected Vector3 _velocity;
    protected Vector3 _deltaPosition;
    protected Quaternion _deltaRotation;
    protected Vector3 _deltaVelocity;

    /// <summary>Whether there is anything to film.</summary>
    public bool CameraEnabled => _cameraEnabled;

    public Vector3 Position => _position;
    public Quaternion Rotation => _rotation;
    public Rect Viewport => _viewport;
    public float FOV => _FOV;
    public float NearClipPlane => _nearPlane;
    public float FarClipPlane => _farPlane;
    public bool Orthographic => _orthographic;
    public float OrthographicSize => _orthographicSize;
    public Matrix4x4 ProjetionMatrix => _projectionMatrix;
    public Vector3 Velocity => _velocity;
    public Vector3 DeltaPosition => _deltaPosition;
    public Quaternion DeltaRotation => _deltaRotation;
    public Vector3 DeltaVelocity => _deltaVelocity;

    /// <summary>
    /// Leaves velocity and the deltas alone, so the receiver keeps its own motion. A new field that
    /// belongs to the view has to be added here, or copies and sums will lose it.
    /// </summary>
    protected void CopyFrom(CameraFrame source)
    {
        _cameraEnabled = source._cameraEnabled;
        _position = source._position;
        _rotation = source._rotation;
        _FOV = source._FOV;
        _nearPlane = source._nearPlane;
        _farPlane = source._farPlane;
        _orthographic = source._orthographic;
        _orthographicSize = source._orthographicSize;
        _projectionMatrix = source._projectionMatrix;
        _viewport = source._viewport;
    }
}
