using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Turns each copy another way, about the chosen axes.</summary>
public class RotateMe : Behaviour
{
    /// <summary>About its own axes, and not about the world's.</summary>
    [Stored] bool local = true;
    [Stored] bool randomStartRotationX;
    [Stored] bool randomStartRotationY;
    [Stored] bool randomStartRotationZ;

    protected override void OnCreated()
    {
        Turn(randomStartRotationX, Vector3.UnitX);
        Turn(randomStartRotationY, Vector3.UnitY);
        Turn(randomStartRotationZ, Vector3.UnitZ);
    }

    void Turn(bool isWanted, Vector3 axis)
    {
        if (!isWanted)
            return;

        var turn = Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(SharedDice.Range(0, 360)));
        Transform.Rotation = local ? Transform.Rotation * turn : turn * Transform.Rotation;
    }
}
