using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>How far a camera may go round an object, and how near. Offsets say how far it may swing beyond.</summary>
public class CameraConstraints : Behaviour
{
    [Stored] public bool RestrictY = true;
    [Stored] public float MinLimitY;
    [Stored] public float MaxLimitY;
    [Stored] public float LimitOffsetY = 5;

    [Stored] public bool RestrictX;
    [Stored] public float MinLimitX;
    [Stored] public float MaxLimitX;
    [Stored] public float LimitOffsetX = 5;

    [Stored] public float ZoomMinDistance;
    [Stored] public float ZoomMaxDistance;
    [Stored] public float ZoomLimitOffset = 15;
}
