namespace Vantro.Orvex.Navigation;

/// <summary>How large the places of missions are.</summary>
public class NavigationMissionLocationSettings : SettingsAsset
{
    [Stored] float _nearScaleSystem = 0.5f;
    [Stored] float _farScaleSystem = 5;
    [Stored] float _nearScaleGalaxy = 0.2f;
    [Stored] float _farScaleGalaxy = 5;
    [Stored] float _galaxyViewMulti = 0.25f;

    public float NearScaleSystem => _nearScaleSystem;
    public float FarScaleSystem => _farScaleSystem;
    public float NearScaleGalaxy => _nearScaleGalaxy;
    public float FarScaleGalaxy => _farScaleGalaxy;
    public float GalaxyViewMultiplier => _galaxyViewMulti;
}
