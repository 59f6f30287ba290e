using System;
using System.Numerics;

namespace Vantro.Client.Core;

public static class BoxColliderUtils
{
    /// <summary>Moves the second box over the ground until both touch along its two axes, whether they overlapped or stood apart.</summary>
    /// <param name="moveParent">Moves what the second one belongs to.</param>
    public static void AdjustDistance(BoxCollider a, BoxCollider b, bool moveParent)
    {
        var way = b.Transform.Position - a.Transform.Position;
        var reach = (a.Bounds.Size + b.Bounds.Size) / 2;
        var move = new Vector3(Adjust(way.X, reach.X), 0, Adjust(way.Z, reach.Z));
        var moved = moveParent && b.Transform.Parent != null ? b.Transform.Parent : b.Transform;
        moved.Position += Vector3.Transform(move, moved.Rotation);

        static float Adjust(float distance, float reach) => (reach - Math.Abs(distance)) * (distance < 0 ? -1 : 1);
    }
}
