using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>An element under a pointer.</summary>
/// <param name="Distance">From the camera, for raycasters that look into a scene; 0 on the screen.</param>
/// <param name="IsOverlay">Lies on a canvas that is drawn over everything.</param>
/// <param name="Layer">Place of its sorting layer in the order.</param>
/// <param name="Depth">Place in the drawing order of its canvas.</param>
public readonly record struct UiHit(
    SceneObject Object, Vector2 ScreenPosition, bool IsOverlay, int Layer, int SortingOrder, int Depth,
    float Distance = 0, Raycaster? Raycaster = null) : IComparable<UiHit>
{
    /// <summary>The front-most first.</summary>
    public int CompareTo(UiHit other)
    {
        var order = (other.IsOverlay, other.Layer, other.SortingOrder).CompareTo((IsOverlay, Layer, SortingOrder));
        return order != 0 ? order : (Distance, -Depth).CompareTo((other.Distance, -other.Depth));
    }
}
