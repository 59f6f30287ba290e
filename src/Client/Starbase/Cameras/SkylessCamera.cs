namespace Vantro.Orvex.Starbase;

/// <summary>Leaves stars and planets to the camera of the sky, and the map to its own.</summary>
public class SkylessCamera : Behaviour
{
    protected override void OnCreated() => GetComponent<Camera>()!.CullingMask = ~(SkyCamController.SkyCameraLayerAll | NavigationTransitionAnimator.MapLayers);
}
