#nullable enable
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Ships;

/// <summary>The part of a screen on which the player drags the ship around.</summary>
public class ShipTurner : Behaviour, IDragHandler
{
    const float DegreesAUnit = 0.25f;

    public void OnDrag(PointerEvent e)
    {
        if (ShipAssetPreviewComponent.Newest.OrNull() is { } stage)
            stage.Turn(new Vector2(-e.Delta.X, e.Delta.Y) * DegreesAUnit);
    }
}
