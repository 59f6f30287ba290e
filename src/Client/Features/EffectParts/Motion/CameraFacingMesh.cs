using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Shows its front to the camera, with one of its sides always upwards.</summary>
public class CameraFacingMesh : Behaviour
{
    /// <summary>The back in place of the front.</summary>
    [Stored] bool reverseFace;

    /// <summary>What points up in the picture that the camera shows.</summary>
    [Stored] Axis axis;

    Camera? _referenceCamera;

    public enum Axis
    {
        up = 0, down = 1, left = 2, right = 3, forward = 4, back = 5
    }

    public static Vector3 GetAxis(Axis refAxis) => refAxis switch
    {
        Axis.down => -Vector3.UnitY,
        Axis.left => -Vector3.UnitX,
        Axis.right => Vector3.UnitX,
        Axis.forward => Vector3.UnitZ,
        Axis.back => -Vector3.UnitZ,
        _ => Vector3.UnitY
    };

    protected override void OnLateUpdate()
    {
        if (_referenceCamera == null)
            _referenceCamera = Camera.Main;
        if (_referenceCamera == null)
            return;

        var view = _referenceCamera.Transform;
        Transform.Rotation = Turns.Look(reverseFace ? view.Forward : -view.Forward, Vector3.Transform(GetAxis(axis), view.Rotation));
    }
}
