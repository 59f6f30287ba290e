/*
 * Lets rays hit a box given by its centre and full size in local space; a ray that starts inside
 * meets it at 0.
 */
using System.Numerics;

namespace Vantro.Engine;

public sealed class BoxCollider : Collider
{
    [Stored] private Vector3 center;
    [Stored] private Vector3 size = Vector3.One;

    public Vector3 Center { get => center; set => center = value; }

    public Vector3 Size { get => size; set => size = value; }

    protected override Bounds LocalBounds => new(center, size);

    protected override float Meet(Vector3 origin, Vector3 way) => MeetBox(origin, way, LocalBounds);
}
