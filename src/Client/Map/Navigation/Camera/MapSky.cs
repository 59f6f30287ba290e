using Vantro.Client.CameraController;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>Has the camera behind the map's own see the sky alone.</summary>
public class MapSky : Behaviour
{
    protected override void OnCreated() => GetComponent<Camera>().CullingMask = SkyCamController.SkyCameraLayerAll;
}
