namespace Vantro.Client.Core.Systems;

/// <summary>Keeps the size of planets in step with the zoom.</summary>
public class NavigationPlanetSettingsSystem : RuntimeSystem
{
    [Stored] NavigationPlanetSettings _sharedSettings = null!;
    [Stored] FloatVariable _currentScale = null!;

    public override void Update() =>
        _currentScale.Value = float.Lerp(_sharedSettings.NearScalePlanet, _sharedSettings.FarScalePlanet, MapView.NormalizedZoom);
}
