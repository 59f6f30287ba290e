namespace Vantro.Client.Core.Systems;

/// <summary>Keeps the size of the galaxy's stars in step with the zoom.</summary>
public class NavigationStarSettingsSystem : RuntimeSystem
{
    [Stored] NavigationStarSettings _sharedSettings = null!;
    [Stored] FloatVariable _currentScale = null!;

    public override void Update() =>
        _currentScale.Value = float.Lerp(_sharedSettings.NearScale, _sharedSettings.FarScale, MapView.NormalizedZoom);
}
