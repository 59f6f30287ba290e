using Vantro.Client.CameraController;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>Has the camera behind the map's own see the sky alone.</summary>
public class MapSky : Behaviour
{
    /// <summary>The clouds around the galaxy, behind everything. A system has a sky of its own.</summary>
    public bool ShowsDeepSpace { set => GetComponent<Camera>()!.Clear = value ? CameraClear.Sky : CameraClear.Color; }

    protected override void OnCreated() => GetComponent<Camera>()!.CullingMask = SkyCamController.SkyCameraLayerAll;
}
