#nullable enable
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>How large planets and stars are on a system's map, near by and from afar.</summary>
public class NavigationPlanetSettings : SettingsAsset
{
    [Stored] public float _planetScaleMultiplier = 1;
    [Stored] public float _nearScalePlanet = 1;
    [Stored] public float _farScalePlanet = 1;
    [Stored] public float _starScaleMultiplier = 1;
    [Stored] public float _nearOrbitThickness = 1;
    [Stored] public float _farOrbitThickness = 1;
}
