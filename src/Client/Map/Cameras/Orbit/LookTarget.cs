/*
 * Works out a point from an optional object and an offset, afresh at each read, so that it follows
 * the object as it moves.
 */
using System;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Client.CameraController;

/// <summary>A point beside an object.</summary>
[Serializable]
public class LookTarget
{
    [Stored(Optional = true)] protected Transform? _targetTransform;
    [Stored] protected Vector3 _positionOffset;

    /// <summary>The point turns with the object.</summary>
    [Stored] protected bool _relativeOffset;

    public Transform? TargetTransform => _targetTransform;
    public Vector3 PositionOffset => _positionOffset;
    public bool RelativeOffset => _relativeOffset;

    /// <summary>
    /// For an object at (10, 0, 0) turned 90 degrees about Y, an offset of (0, 0, 2) gives (12, 0,
    /// 0) if relative and (10, 0, 2) if not.
    /// </summary>
    public Vector3 Position => _targetTransform == null ? _positionOffset
        : _targetTransform.Position + (_relativeOffset ? Vector3.Transform(_positionOffset, _targetTransform.Rotation) : _positionOffset);

    public static LookTarget Create(Transform? target, Vector3 positionOffset = default, bool relativeOffset = false) =>
        new() { _targetTransform = target, _positionOffset = positionOffset, _relativeOffset = relativeOffset };
}
