/*
 * Puts a ship on an open path whenever KeyedPath hands MoveTo a new place, and turns it along the
 * step from the position it had at the previous call.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Flies a ship through places of the scene, its bow ahead.</summary>
public class ShipManoeuvre : KeyedPath
{
    [Stored] List<Transform> controlPointsList = new();
    [Stored] Transform _ship;
    [Stored] bool alignRotationToTranslation = true;

    Vector3 _lastPosition;

    protected override int KeyCount => controlPointsList.Count;

    /// <summary>
    /// Five keys give two segments, so a t of 0.5 puts the ship exactly on the third key.
    /// </summary>
    public Vector3 EvaluateCurvePosition(float t, bool updateCamera) => _ship.Position = Evaluate(t, false, out _, out _);

    protected override Vector3 KeyPosition(int index) => controlPointsList[index].Position;

    protected override void MoveTo(float place)
    {
        var position = EvaluateCurvePosition(place, true);
        if (alignRotationToTranslation)
            _ship.Rotation = Turns.Look(position - _lastPosition);
        _lastPosition = position;
    }
}
