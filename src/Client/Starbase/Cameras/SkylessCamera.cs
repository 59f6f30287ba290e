using Vantro.Client.CameraController;
using Vantro.Engine;

namespace Vantro.Orvex.Starbase;

/// <summary>Leaves stars and planets to the camera of the sky.</summary>
public class SkylessCamera : Behaviour
{
    protected override void OnCreated() => GetComponent<Camera>()!.CullingMask = ~SkyCamController.SkyCameraLayerAll;
}
