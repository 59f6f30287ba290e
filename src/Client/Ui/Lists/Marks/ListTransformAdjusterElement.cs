using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Lets one adjusted rectangle differ from the others.</summary>
public class ListTransformAdjusterElement : Behaviour
{
    /// <summary>Units that are added to the element's size.</summary>
    [Stored] public Vector2 ScalerOffset;
    [Stored] public ListTransformScaleMode ScaleModeOverride = ListTransformScaleMode.IgnoreScaleOverride;
    [Stored] public ListTransformMovementMode MovementModeOverride = ListTransformMovementMode.IgnoreMovementOverride;
}
