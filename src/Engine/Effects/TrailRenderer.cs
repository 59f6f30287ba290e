using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>The way that the object took a short while ago, newest end first.</summary>
public sealed class TrailRenderer : RibbonRenderer
{
    [Stored] private float time = 1;
    [Stored] private float minimumStep = 0.1f;
    private readonly List<double> births = [];
    private int placed;

    /// <summary>Seconds that a place stays.</summary>
    public float Time { get => time; set => time = value; }

    public bool Emits { get; set; } = true;

    public override Matrix4x4 Space => Matrix4x4.Identity;

    /// <summary>Forgets the way, for an object that is put elsewhere.</summary>
    public void Clear()
    {
        Points.Clear();
        births.Clear();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected override void OnLateUpdate()
    {
        if (births.Count == 1 && Emits)
        {
            // The object rests, and so does its trail.
            if (placed == Transform.Version)
            {
                return;
            }

            births[0] = Clock.Time;
        }

        while (births.Count > 0 && births[^1] + time <= Clock.Time)
        {
            births.RemoveAt(births.Count - 1);
            Points.RemoveAt(Points.Count - 1);
        }

        if (!Emits)
        {
            return;
        }

        // The first point rides on the object; a step away from the second it stays and a new one takes over.
        var here = Transform.Position;
        placed = Transform.Version;
        var isAtRest = Points.Count == 1 && Points[0] == here;
        if (!isAtRest && (Points.Count < 2 || Vector3.DistanceSquared(Points[1], here) >= minimumStep * minimumStep))
        {
            Points.Insert(0, here);
            births.Insert(0, Clock.Time);
        }

        Points[0] = here;
        births[0] = Clock.Time;
    }
}
