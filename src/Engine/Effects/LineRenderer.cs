/*
 * Feeds a settable list of points to the band drawing of RibbonRenderer. The stored positions fill
 * that list on loading; after that SetPoint and SetPoints change only the list, and positions
 * stays as it was.
 */
using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>A line through given points.</summary>
public sealed class LineRenderer : RibbonRenderer
{
    [Stored] private Vector3[] positions = [];
    [Stored] private bool isInWorld = true;
    [Stored] private bool isClosed;

    public bool IsInWorld { get => isInWorld; set => isInWorld = value; }

    public bool Closed { get => isClosed; set => isClosed = value; }

    public int PointCount => Points.Count;

    public override Matrix4x4 Space => isInWorld ? Matrix4x4.Identity : Transform.LocalToWorld;

    protected override bool IsClosed => isClosed;

    /// <summary>Writing behind the last point adds one.</summary>
    public void SetPoint(int index, Vector3 point)
    {
        // With three points, index 3 appends and index 4 throws, as the list can't have gaps.
        if (index == Points.Count)
        {
            Points.Add(point);
        }
        else
        {
            Points[index] = point;
        }
    }

    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        Points.Clear();
        foreach (var p in points)
        {
            Points.Add(p);
        }
    }

    protected override void OnLoaded() => SetPoints(positions);
}
