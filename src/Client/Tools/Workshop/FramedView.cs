using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>Keeps all in view that lies under an object, seen from where the camera began.</summary>
public sealed class FramedView : Behaviour
{
    [Stored] SceneObject framed;

    Vector3 _from;

    protected override void OnCreated() => _from = Transform.Position;

    protected override void OnLateUpdate()
    {
        if (framed.Transform.Children.Count == 0)
            return;

        (Transform.Position, Transform.Rotation) = (_from, Quaternion.Identity);
        CameraUtility.FocusCameraOnGameObject(GetComponent<Camera>(), framed);
    }
}
