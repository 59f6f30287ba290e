using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>The smooth way through points. The outer two only shape it.</summary>
static class CatmullRom
{
    public static Vector3 At(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) =>
        0.5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * (t * t) + (3 * p1 - p0 - 3 * p2 + p3) * (t * t * t));

    /// <summary>The index of a point in a closed list, also from behind its last and before its first one.</summary>
    public static int Wrap(int index, int count) => index < 0 ? count - 1 : index > count ? 1 : index == count ? 0 : index;
}
