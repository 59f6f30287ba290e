using System;
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Flies to and fro in a box, like a moth in a lamp.</summary>
public class FX_Vantro_RandomMoveInBox : Behaviour
{
    /// <summary>Units that it moves in a second.</summary>
    [Stored] float xspeed = 1;
    [Stored] float yspeed = 1.5f;
    [Stored] float zspeed = 2;

    /// <summary>Some copies are slower by this, each axis for itself.</summary>
    [Stored] float speedDeviation;

    /// <summary>Half of the box along each axis.</summary>
    [Stored] float xDim = 0.3f;
    [Stored] float yDim = 0.3f;
    [Stored] float zDim = 0.3f;

    Vector3 _speed;

    protected override void OnStarted()
    {
        Transform.LocalPosition = Vector3.Zero;
        _speed = new Vector3(xspeed + Deviation(), yspeed + Deviation(), zspeed + Deviation());

        float Deviation() => speedDeviation * SharedDice.Range(-1, 1);
    }

    protected override void OnUpdate()
    {
        var place = Transform.LocalPosition + Vector3.Transform(_speed * Clock.Delta, Transform.LocalRotation);
        Transform.LocalPosition = place;
        var half = new Vector3(xDim, yDim, zDim);
        for (var axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(place[axis]) > half[axis])
                _speed[axis] = -MathF.CopySign(_speed[axis], place[axis]);
        }
    }
}
