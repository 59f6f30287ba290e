namespace Vantro.Orvex.Navigation;

/// <summary>A body, and its size before the zoom changes it.</summary>
public readonly record struct PlanetScaler(SceneObject Planet, float PlatformScale);
