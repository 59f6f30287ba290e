using System;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

/// <summary>Lets ships of all sizes look as large.</summary>
public static class ShipFit
{
    /// <summary>The largest of a ship's measures.</summary>
    /// <returns>Null while a worker still builds the hull, which has no size before.</returns>
    public static float? Measure(SceneObject ship)
    {
        var largest = 0f;
        foreach (var renderer in ship.GetComponentsInChildren<DetailRenderer>())
        {
            if (renderer.Meshes is [var mesh, ..])
                largest = Math.Max(largest, Math.Max(mesh.Bounds.Size.X, Math.Max(mesh.Bounds.Size.Y, mesh.Bounds.Size.Z)));
        }

        return largest > 0 ? largest : null;
    }

    /// <param name="size">What the largest of its measures becomes.</param>
    /// <returns>False while the ship has no size yet.</returns>
    public static bool TryFit(SceneObject ship, float size)
    {
        if (Measure(ship) is not { } largest)
            return false;
        ship.Transform.LocalScale = new Vector3(size / largest);
        return true;
    }
}
