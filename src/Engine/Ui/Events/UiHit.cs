using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>An element under a pointer.</summary>
/// <param name="Distance">From the camera, for raycasters that look into a scene; 0 on the screen.</param>
/// <param name="IsOverlay">Lies on a canvas that is drawn over everything.</param>
/// <param name="Layer">Place of its sorting layer in the order.</param>
/// <param name="Depth">Place in the drawing order of its canvas.</param>
/// <param name="IsLeaving">Still covers what lies behind it, but answers nothing any more.</param>
public readonly record struct UiHit(
    SceneObject Object, Vector2 ScreenPosition, bool IsOverlay, int Layer, int SortingOrder, int Depth,
    float Distance = 0, Raycaster? Raycaster = null, bool IsLeaving = false) : IComparable<UiHit>
{
    /// <summary>Who is told of the pointer; null for an element that leaves.</summary>
    public SceneObject? Target => IsLeaving ? null : Object;

    /// <summary>The front-most first.</summary>
    public int CompareTo(UiHit other)
    {
        var order = (other.IsOverlay, other.Layer, other.SortingOrder).CompareTo((IsOverlay, Layer, SortingOrder));
        return order != 0 ? order : (Distance, -Depth).CompareTo((other.Distance, -other.Depth));
    }
}
