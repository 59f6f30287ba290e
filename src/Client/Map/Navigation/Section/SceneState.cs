namespace Vantro.Orvex.Navigation;

/// <summary>What the map as a whole does.</summary>
public enum SceneState
{
    NotLoaded,
    Loading,
    Active
}
