using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Turns an object about its upright axis.</summary>
public class Rotate : Behaviour
{
    [Stored] SceneObject ObjectToRotate;

    /// <summary>Degrees that it turns in a second.</summary>
    [Stored] float _speed = 1;

    protected override void OnUpdate()
    {
        ObjectToRotate.Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(_speed * Clock.Delta));
    }
}
