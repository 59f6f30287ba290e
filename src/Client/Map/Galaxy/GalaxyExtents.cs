/*
 * Stores the bounds of the galaxy on the X and Z axes and derives its rectangle, centre, size and
 * radius from them.
 */
using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>How far the galaxy reaches on the map.</summary>
public struct GalaxyExtents
{
    public float MinX { get; set; }
    public float MaxX { get; set; }
    public float MinZ { get; set; }
    public float MaxZ { get; set; }
    public float LengthX { get; set; }
    public float LengthZ { get; set; }

    /// <summary>
    /// Keeps the lengths in step with the bounds; setting a bound alone doesn't.
    /// </summary>
    public void Set(float xMin, float xMax, float zMin, float zMax)
    {
        (MinX, MaxX, MinZ, MaxZ) = (xMin, xMax, zMin, zMax);
        (LengthX, LengthZ) = (MathF.Abs(xMax - xMin), MathF.Abs(zMax - zMin));
    }

    public readonly Rect GetRect() => new(MinX, MinZ, LengthX, LengthZ);
    public readonly Vector3 Centre() => new(MinX + LengthX / 2, 0, MinZ + LengthZ / 2);
    public readonly Vector3 Size() => new(LengthX, 0, LengthZ);
    /// <summary>
    /// Half the longer side, so a circle of this radius leaves out the corners.
    /// </summary>
    public readonly float Radius() => MathF.Max(LengthX / 2, LengthZ / 2);
}
