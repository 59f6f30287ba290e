namespace Vantro.Client.Core.Systems;

/// <summary>Keeps the size of fleets on the galaxy map in step with the zoom.</summary>
public class NavigationFleetSettingsSystem : RuntimeSystem
{
    [Stored] NavigationFleetSettings sharedSettings = null!;
    [Stored] FloatVariable _currentScale = null!;

    public override void Update() => _currentScale.Value = sharedSettings.GalaxyScaleAt(MapView.NormalizedZoom);
}
