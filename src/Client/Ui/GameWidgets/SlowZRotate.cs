using System;
using System.Numerics;

namespace Vantro.Orvex;

/// <summary>Turns slowly in the plane of the picture.</summary>
public class SlowZRotate : Behaviour
{
    const float DegreesPerSecond = 20;

    protected virtual int Direction => -1;

    protected override void OnUpdate() =>
        Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Direction * DegreesPerSecond * Clock.Delta * MathF.PI / 180);
}
