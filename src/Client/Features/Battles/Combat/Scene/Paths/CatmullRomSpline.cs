using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Flies a camera through others, whose places, turns and angles of view it takes over. It can tell when it passes named points.</summary>
public class CatmullRomSpline : KeyedPath
{
    const float BeforeStart = -1;

    [Stored] Camera cameraToMove;
    [Stored] bool interpolateFOV;
    [Stored] bool interpolateRotation = true;
    [Stored] List<Camera> controlPointsList = new();

    /// <summary>Closed through all keys.</summary>
    [Stored] bool isLooping;

    /// <summary>Places on the path, from 0 to 1, with their names.</summary>
    [Stored] FloatStringTuple[] notificationPoints = [];

    float _lastEvaluationPoint = BeforeStart;

    /// <summary>Gets the name of a point that was passed, and whether forwards.</summary>
    public Action<string, bool>? OnUpdateCallback { get; set; }

    protected override int KeyCount => controlPointsList.Count;

    public override void Play(bool forward)
    {
        base.Play(forward);
        _lastEvaluationPoint = BeforeStart;
    }

    public Vector3 EvaluateCurvePosition(float t, bool updateCamera)
    {
        var position = Evaluate(t, isLooping, out var second, out var along);
        if (!updateCamera)
            return position;

        var (from, to) = (controlPointsList[second], controlPointsList[Wrap(second + 1)]);
        if (interpolateRotation)
            cameraToMove.Transform.Rotation = Quaternion.Slerp(from.Transform.Rotation, to.Transform.Rotation, along);
        if (interpolateFOV)
            cameraToMove.FieldOfView = float.Lerp(from.FieldOfView, to.FieldOfView, along);
        return cameraToMove.Transform.Position = position;
    }

    protected override Vector3 KeyPosition(int index) => controlPointsList[index].Transform.Position;

    protected override void MoveTo(float place)
    {
        foreach (var point in notificationPoints)
            if (_lastEvaluationPoint < point.First && place >= point.First)
                OnUpdateCallback?.Invoke(point.Second, playForward);
        EvaluateCurvePosition(place, true);
        _lastEvaluationPoint = place;
    }
}
