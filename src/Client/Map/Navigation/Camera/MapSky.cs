namespace Vantro.Orvex.Navigation;

/// <summary>Has the camera behind the map's own see the map's sky, and the light of its stars. The station's sky has the same place.</summary>
public class MapSky : Behaviour
{
    public static readonly int Layer = Layers.IndexOf("MapSky");

    /// <summary>The clouds around the galaxy, behind everything. A system has a sky of its own.</summary>
    public bool ShowsDeepSpace { set => GetComponent<Camera>()!.Clear = value ? CameraClear.Sky : CameraClear.Color; }

    protected override void OnCreated() => GetComponent<Camera>()!.CullingMask = 1 << Layer | Layers.Mask(BuildingBlock.UniverseBodyLayer);
}
