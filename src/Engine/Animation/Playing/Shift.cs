using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vantro.Engine;

/// <summary>
/// How far animators have moved an object from its place. The place is wherever others put it, also later: a layout may find it only after the animator was made.
/// </summary>
internal sealed class Shift
{
    // All animators of an object share one, or each would take what another has added for its place.
    private static readonly ConditionalWeakTable<Transform, Shift> Known = [];

    private readonly Transform moved;
    private Vector3 place, last;

    private Shift(Transform moved)
    {
        this.moved = moved;
        place = last = Position;
    }

    public Vector3 Value
    {
        get => Position - Place;
        set => Position = last = Place + value;
    }

    private Vector3 Place
    {
        get
        {
            if (Position != last)
            {
                place = last = Position;
            }

            return place;
        }
    }

    private Vector3 Position
    {
        get => moved is RectTransform rect ? new(rect.AnchoredPosition, 0) : moved.LocalPosition;
        set
        {
            if (moved is RectTransform rect)
            {
                rect.AnchoredPosition = new(value.X, value.Y);
            }
            else
            {
                moved.LocalPosition = value;
            }
        }
    }

    public static Shift Of(Transform moved) => Known.GetValue(moved, static moved => new(moved));
}
