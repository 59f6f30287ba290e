namespace Vantro.Client.CameraController;

/// <summary>How far a view may be turned, in degrees, and how near the camera may come. Beyond its limits it gives way softly.</summary>
public class CameraConstraints : Behaviour
{
    // Up and down.
    [Stored] public bool RestrictY = true;
    [Stored] public float MinLimitY;
    [Stored] public float MaxLimitY;
    [Stored] public float LimitOffsetY = 5;

    // Around.
    [Stored] public bool RestrictX;
    [Stored] public float MinLimitX;
    [Stored] public float MaxLimitX;
    [Stored] public float LimitOffsetX = 5;

    [Stored] public float ZoomMinDistance;
    [Stored] public float ZoomMaxDistance;
    [Stored] public float ZoomLimitOffset = 15;
}
