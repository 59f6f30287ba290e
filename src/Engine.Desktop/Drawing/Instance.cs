using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>One of many equal things: where it stands, and its colour.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Instance
{
    public Vector4 X;
    public Vector4 Y;
    public Vector4 Z;
    public Vector4 Tint;

    public Instance(in Matrix4x4 place, Vector4 tint)
    {
        X = new Vector4(place.M11, place.M21, place.M31, place.M41);
        Y = new Vector4(place.M12, place.M22, place.M32, place.M42);
        Z = new Vector4(place.M13, place.M23, place.M33, place.M43);
        Tint = tint;
    }

    /// <summary>The same plane in the thing's own space; its normal has another length there.</summary>
    public readonly Plane ToOwn(in Plane world) => new(X * world.Normal.X + Y * world.Normal.Y + Z * world.Normal.Z + new Vector4(0, 0, 0, world.D));
}
