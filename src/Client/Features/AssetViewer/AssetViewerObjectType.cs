namespace Vantro.Orvex.AssetViewer;

/// <summary>What a picture shows, and by which place of the viewer.</summary>
public enum AssetViewerObjectType
{
    /// <summary>The place where things wait that aren't shown.</summary>
    None = 0, Background = 1, Actor = 2, Module = 3, UniverseObject = 4, Ship = 5, MissionProp = 6, SystemProp = 7, Starbase = 8, AnimatedActor = 9
}
