namespace Vantro.Orvex.Bookmarks;

/// <summary>What is at a place. Saved as a number.</summary>
public enum BookmarkLocationType
{
    System, SystemSpace, PlayerStation, Planet, ResourceMine, MissionObject, TakeoverNode, CelestialObject, AllianceStarbase
}
