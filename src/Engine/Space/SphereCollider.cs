using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Stays round under an uneven scale: the largest one counts.</summary>
public sealed class SphereCollider : Collider
{
    [Stored] private Vector3 center;
    [Stored] private float radius = 0.5f;

    public Vector3 Center { get => center; set => center = value; }

    public float Radius { get => radius; set => radius = value; }

    protected override Bounds LocalBounds => new(center, LocalReach * 2);

    private Vector3 LocalReach
    {
        get
        {
            var scale = Vector3.Abs(Transform.WorldScale);
            var largest = MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
            return new Vector3(radius * largest) / Vector3.Max(scale, new(1e-6f));
        }
    }

    protected override float Meet(Vector3 origin, Vector3 way)
    {
        // Measured in units of the ellipsoid that the world sees as a ball.
        var reach = LocalReach;
        return MeetSphere((origin - center) / reach, way / reach, default, 1);
    }
}
