using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Flies a shot in a curve: out to the side, and in from the side. The way stays as it was at the launch.</summary>
public class CurvedTransformInterpolator(Vector3 scaledLaunchVectorNormal, Vector3 scaledHitVectorNormal) : TransformInterpolator
{
    Vector3[] _controlPoints = [];

    public Vector3 ScaledLaunchVectorNormal => scaledLaunchVectorNormal;
    public Vector3 ScaledHitVectorNormal => scaledHitVectorNormal;

    public Vector3[] GetControlPoints() => _controlPoints;

    public Vector3 EvaluateCurvePosition(float t)
    {
        var along = Math.Clamp(t, 0, 1) * (_controlPoints.Length - 3);
        var first = (int)along;
        return CatmullRom.At(along - first, Point(first), Point(first + 1), Point(first + 2), Point(first + 3));

        Vector3 Point(int index) => _controlPoints[CatmullRom.Wrap(index, _controlPoints.Length)];
    }

    protected override void Begin(Vector3 start, Vector3 end) => _controlPoints = [start + scaledLaunchVectorNormal, start, end, end + scaledHitVectorNormal];

    protected override Vector3 PositionAt(float share, Vector3 start, Vector3 end) => EvaluateCurvePosition(share);
}
