using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Two rings that turn against each other, also while the game's time stands still. Escape takes them down.</summary>
public class BlockingSpinner : Behaviour
{
    [Stored] SceneObject _antiClockWise;
    [Stored] SceneObject _clockWise;

    /// <summary>Degrees; only that of the last axis is one a second.</summary>
    [Stored] Vector3 _anticlockwiseSpeed = new(0, 0, 80);

    /// <inheritdoc cref="_anticlockwiseSpeed"/>
    [Stored] Vector3 _clockwiseSpeed = new(0, 0, 100);

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Escape))
            ScreenManager.GiveUp();
        Turn(_antiClockWise.Transform, _anticlockwiseSpeed with { Z = _anticlockwiseSpeed.Z * Clock.UnscaledDelta });
        Turn(_clockWise.Transform, _clockwiseSpeed with { Z = -_clockwiseSpeed.Z * Clock.UnscaledDelta });
    }

    static void Turn(Transform ring, Vector3 degrees)
    {
        var turn = degrees * (MathF.PI / 180);
        ring.LocalRotation *= Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
    }
}
