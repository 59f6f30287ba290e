#nullable enable
using Vantro.Engine;

namespace Vantro.Client.CameraController;

/// <summary>How far a view may be turned, in degrees. Beyond its limits it gives way softly.</summary>
public class CameraConstraints : Behaviour
{
    // Up and down.
    [Stored] public bool RestrictY;
    [Stored] public float MinLimitY;
    [Stored] public float MaxLimitY;
    [Stored] public float LimitOffsetY;

    // Around.
    [Stored] public bool RestrictX;
    [Stored] public float MinLimitX;
    [Stored] public float MaxLimitX;
    [Stored] public float LimitOffsetX;
}
