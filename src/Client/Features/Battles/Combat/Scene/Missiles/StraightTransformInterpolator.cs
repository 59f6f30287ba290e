using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Flies a shot straight to its target, also when both ends move.</summary>
public class StraightTransformInterpolator : TransformInterpolator
{
    protected override Vector3 PositionAt(float share, Vector3 start, Vector3 end) => Vector3.Lerp(start, end, Math.Clamp(share, 0, 1));
}
