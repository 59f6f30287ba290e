namespace Vantro.Orvex.Navigation;

/// <summary>Of the map as a whole.</summary>
public enum SceneState
{
    NotLoaded,
    Loading,
    Active
}
