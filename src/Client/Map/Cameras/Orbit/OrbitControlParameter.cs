using System;

namespace Vantro.Client.CameraController;

/// <summary>What of an orbit the player's hands may change.</summary>
[Flags]
public enum OrbitControlParameter
{
    None = 0,
    ElevationAngle = 1,
    RotationAngle = 2,
    RollAngle = 4,
    Radius = 8,
    TargetOffset = 16,
}
