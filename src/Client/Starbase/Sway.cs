using System;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Orvex.Starbase;

/// <summary>Lets a ship sway a little around its place: nothing in space stands still.</summary>
public class Sway : Behaviour
{
    const float SecondsToAndFro = 17;

    [Stored] float _distance = 0.06f;
    [Stored] float _turn = 0.025f;

    Vector3 _place;
    Quaternion _attitude;

    protected override void OnStarted() => (_place, _attitude) = (Transform.LocalPosition, Transform.LocalRotation);

    protected override void OnUpdate()
    {
        // Three paces without a common beat never repeat.
        var time = (float)Clock.Time * MathF.Tau / SecondsToAndFro;
        Transform.LocalPosition = _place + new Vector3(MathF.Sin(time * 0.62f), MathF.Sin(time), 0) * _distance;
        Transform.LocalRotation = _attitude * Quaternion.CreateFromYawPitchRoll(0, MathF.Sin(time * 0.81f) * _turn, MathF.Sin(time + 1) * _turn * 2);
    }
}
