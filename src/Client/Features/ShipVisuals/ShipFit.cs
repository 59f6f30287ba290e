using System;
using System.Numerics;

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

    /// <summary>Fits all that isn't only a ship. It is measured without its turn, as large as it is in the scene.</summary>
    /// <param name="isSeenAslant">What is nearly as broad as long becomes smaller, or its wings would leave the picture.</param>
    /// <returns>False while the model has no size yet.</returns>
    public static bool TryFitAny(SceneObject model, float size, bool isSeenAslant = false)
    {
        var extent = Vector3.Zero;
        foreach (var renderer in model.GetComponentsInChildren<Renderer>())
        {
            extent = Vector3.Max(extent, renderer switch
            {
                DetailRenderer { Meshes: [var mesh, ..] } => mesh.Bounds.Size * renderer.Transform.WorldScale,
                MeshRenderer => renderer.Bounds.Size,
                _ => Vector3.Zero
            });
        }

        var largest = Math.Max(extent.X, Math.Max(extent.Y, extent.Z));
        if (largest <= 0)
            return false;
        if (isSeenAslant)
            largest = Math.Max(largest, (extent.X + extent.Z) / 1.5f);
        model.Transform.LocalScale *= size / largest;
        return true;
    }
}
