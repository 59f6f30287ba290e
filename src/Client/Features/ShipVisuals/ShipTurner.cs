using System.Numerics;

namespace Vantro.Orvex.Ships;

/// <summary>The part of a screen on which the player drags the ship around, and brings it nearer with the wheel.</summary>
public class ShipTurner : Behaviour, IDragHandler, IScrollHandler
{
    const float DegreesAUnit = 0.25f;

    public void OnDrag(PointerEvent e)
    {
        if (ShipStage.Newest.OrNull() is { } stage)
            stage.Turn(new Vector2(-e.Delta.X, e.Delta.Y) * DegreesAUnit);
    }

    public void OnScroll(PointerEvent e)
    {
        if (ShipStage.Newest.OrNull() is { } stage)
            stage.Approach(e.Scroll.Y);
    }
}
