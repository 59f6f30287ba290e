using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>A cylinder with round ends along one axis.</summary>
public sealed class CapsuleCollider : Collider
{
    [Stored] private Vector3 center;
    [Stored] private float radius = 0.5f;
    [Stored] private float height = 2;
    [Stored] private int axis = 1;

    public Vector3 Center { get => center; set => center = value; }

    public float Radius { get => radius; set => radius = value; }

    /// <summary>From end to end, the round parts included.</summary>
    public float Height { get => height; set => height = value; }

    /// <summary>0, 1 or 2 for x, y or z.</summary>
    public int Axis { get => axis; set => axis = value; }

    protected override Bounds LocalBounds => new(center, new Vector3(radius * 2) + Along * (HalfLength * 2));

    private Vector3 Along => axis == 0 ? Vector3.UnitX : axis == 1 ? Vector3.UnitY : Vector3.UnitZ;

    private float HalfLength => MathF.Max(0, height / 2 - radius);

    protected override float Meet(Vector3 origin, Vector3 way)
    {
        var (along, half) = (Along, HalfLength);
        var ends = Nearer(MeetSphere(origin, way, center + along * half, radius), MeetSphere(origin, way, center - along * half, radius));
        // The wall: the same as a circle once the axis is taken out.
        var o = origin - center;
        var flatOrigin = o - along * Vector3.Dot(o, along);
        var flatWay = way - along * Vector3.Dot(way, along);
        var wall = flatWay.LengthSquared() > 0
            ? MeetSphere(flatOrigin, flatWay, default, radius)
            : flatOrigin.LengthSquared() <= radius * radius ? 0 : -1;
        if (wall >= 0 && MathF.Abs(Vector3.Dot(o + way * wall, along)) > half)
        {
            wall = -1;
        }

        return Nearer(ends, wall);
    }

    private static float Nearer(float a, float b) => a < 0 ? b : b < 0 ? a : MathF.Min(a, b);
}
