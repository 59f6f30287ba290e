namespace Vantro.Orvex.Navigation;

/// <summary>How large planets and other bodies of a system are.</summary>
public class NavigationPlanetSettings : SettingsAsset
{
    [Stored] float _planetScaleMultiplier = 6;
    [Stored] float _nearScalePlanet = 1;
    [Stored] float _farScalePlanet = 2.25f;
    [Stored] float _starScaleMultiplier = 7;
    [Stored] float _orbitThiknessNear = 1;
    [Stored] float _orbitThiknessFar = 3;

    public float PlanetScaleMultiplier => _planetScaleMultiplier;
    public float NearScalePlanet => _nearScalePlanet;
    public float FarScalePlanet => _farScalePlanet;
    public float StarScaleMultiplier => _starScaleMultiplier;
    public float OrbitThiknessNear => _orbitThiknessNear;
    public float OrbitThiknessFar => _orbitThiknessFar;
}
