using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Tests many spheres against one camera. The answers are those of the end of the last frame, so that all who ask within a
/// frame hear the same.
/// </summary>
public sealed class CullingGroup : IDisposable
{
    private BoundingSphere[] spheres = [];
    private bool[] visible = [];
    private int count;

    public CullingGroup() => Loop.Add(FramePhase.Drawing, Test);

    public Camera? TargetCamera { get; set; }

    public bool Enabled { get; set; } = true;

    /// <summary>The array is read at the end of each frame; it may change in between.</summary>
    public void SetSpheres(BoundingSphere[] array)
    {
        spheres = array;
        count = Math.Min(count, array.Length);
    }

    /// <summary>How many of the array's spheres count.</summary>
    public void SetCount(int value) => count = value;

    /// <summary>False for a sphere that has not been through a test yet.</summary>
    public bool IsVisible(int index) => index < visible.Length && visible[index];

    public void Dispose() => Loop.Remove(FramePhase.Drawing, Test);

    private void Test()
    {
        if (TargetCamera == null || !Enabled)
        {
            return;
        }

        Span<Plane> planes = stackalloc Plane[6];
        Frustum.FindPlanes(TargetCamera!, planes);
        if (visible.Length < count)
        {
            Array.Resize(ref visible, spheres.Length);
        }

        for (var i = 0; i < visible.Length; i++)
        {
            visible[i] = i < count && i < spheres.Length && Frustum.Sees(planes, spheres[i].Position, spheres[i].Radius);
        }
    }
}
