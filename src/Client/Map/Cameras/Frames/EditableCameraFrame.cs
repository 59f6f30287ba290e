/*
 * Opens the inherited fields for writing and does the arithmetic that lays effects over a view.
 * Zero makes a frame the neutral start, as FrameProvider needs before each effect pass, and Add or
 * the + operator then puts such a frame on top of a base. Add changes the frame it is called on,
 * while + builds a new one.
 */
using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>The frame in the hands of whoever makes it.</summary>
[Serializable]
public class EditableCameraFrame : CameraFrame
{
    public EditableCameraFrame()
    {
    }

    public EditableCameraFrame(CameraFrame source) => CopyFrom(source);

    /// <summary>
    /// These hide the getters of CameraFrame rather than override them, but both reach the same
    /// field, so a write shows at once through a CameraFrame reference. No setter here touches the
    /// projection matrix.
    /// </summary>
    public new bool CameraEnabled { get => _cameraEnabled; set => _cameraEnabled = value; }
    public new Vector3 Position { get => _position; set => _position = value; }
    public new Quaternion Rotation { get => _rotation; set => _rotation = value; }
    public new Rect Viewport { get => _viewport; set => _viewport = value; }
    public new float FOV { get => _FOV; set => _FOV = value; }
    public new float NearClipPlane { get => _nearPlane; set => _nearPlane = value; }
    public new float FarClipPlane { get => _farPlane; set => _farPlane = value; }
    public new bool Orthographic { get => _orthographic; set => _orthographic = value; }
    public new float OrthographicSize { get => _orthographicSize; set => _orthographicSize = value; }
    public new Vector3 Velocity { get => _velocity; set => _velocity = value; }
    public new Vector3 DeltaPosition { get => _deltaPosition; set => _deltaPosition = value; }
    public new Quaternion DeltaRotation { get => _deltaRotation; set => _deltaRotation = value; }
    public new Vector3 DeltaVelocity { get => _deltaVelocity; set => _deltaVelocity = value; }

    /// <summary>Adds two frames; the turn of the right one comes after that of the left one.</summary>
    public static EditableCameraFrame operator +(EditableCameraFrame lhs, EditableCameraFrame rhs)
    {
        // The copy keeps both operands unchanged. It starts without the left frame's motion, which
        // CopyFrom skips.
        var sum = new EditableCameraFrame(lhs);
        sum.Add(rhs);
        return sum;
    }

    /// <summary>All but the motion.</summary>
    public void CopyValues(CameraFrame source) => CopyFrom(source);

    /// <inheritdoc cref="CopyValues"/>
    public void Snapshot(CameraFrame? source)
    {
        // With no source the last values stay.
        if (source != null)
            CopyFrom(source);
    }

    /// <summary>Adds an effect's part, as the sum of two frames does.</summary>
    public void Add(CameraFrame effect)
    {
        // An effect holds differences: a view of 56 degrees plus an effect of -6 gives 50.
        // Viewport, projection and orthographic settings stay those of this frame.
        _nearPlane += effect.NearClipPlane;
        _farPlane += effect.FarClipPlane;
        _FOV += effect.FOV;
        _position += effect.Position;
        // The right factor of a quaternion product acts first, so the effect turns the already
        // turned view about the outer axes, not the camera's own. Swapping the factors would
        // change that.
        _rotation = effect.Rotation * _rotation;
    }

    /// <summary>What changes nothing when it is added.</summary>
    public void Zero()
    {
        _position = Vector3.Zero;
        _rotation = Quaternion.Identity;
        // A new frame starts at 56 degrees, so adding one that wasn't zeroed to a default view
        // would give 112.
        _FOV = _nearPlane = _farPlane = _orthographicSize = 0;
        _orthographic = false;
        _projectionMatrix = Matrix4x4.Identity;
        _viewport = new Rect(0, 0, 1, 1);
    }
}
