/*
 * Kinds of place a bookmark can mark; Bookmark stores them as integers, by position.
 */
namespace Vantro.Orvex.Bookmarks;

public enum BookmarkLocationType
{
    System, SystemSpace, PlayerStation, Planet, ResourceMine, MissionObject, TakeoverNode, CelestialObject, AllianceStarbase
}
