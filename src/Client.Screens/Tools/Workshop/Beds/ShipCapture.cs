using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Turns the last of the ships below it while keys are held: Q and A, W and S, E and D.</summary>
public sealed class ShipCapture : Behaviour
{
    /// <summary>Degrees that the ship turns in a second.</summary>
    [Stored] float rotationSpeed = 5;

    Vector3 _angles;

    protected override void OnUpdate()
    {
        var way = new Vector3(Way(Key.Q, Key.A), Way(Key.W, Key.S), Way(Key.E, Key.D));
        if (way == Vector3.Zero || Transform.Children.Count == 0)
            return;

        _angles += way * Clock.SmoothDelta * rotationSpeed;
        Transform.Children[^1].LocalRotation = Turn(Vector3.UnitX, _angles.X) * Turn(Vector3.UnitY, _angles.Y) * Turn(Vector3.UnitZ, _angles.Z);
    }

    static int Way(Key on, Key back) => Keyboard.IsDown(on) ? 1 : Keyboard.IsDown(back) ? -1 : 0;

    static Quaternion Turn(Vector3 axis, float degrees) => Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(degrees));
}
