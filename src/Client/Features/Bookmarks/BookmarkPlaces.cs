using System.Numerics;

namespace Vantro.Orvex.Bookmarks;

/// <summary>Translates between the places of bookmarks and those of the map.</summary>
public static class BookmarkPlaces
{
    /// <summary>The map tells places as its scene has them; what is kept counts from the middle of the system.</summary>
    /// <returns>The same location, changed.</returns>
    public static Location ToKeep(this Location location)
    {
        if (SectionSceneChangeController.IsOnMap)
            location.SystemPosition = NavigationSectionManager.Instance.NavigationTransitionAnimator
                .WorldToDepth(location.NodeDepth == NodeDepth.Galaxy ? Vector3.Zero : location.SystemPosition, location.NodeDepth);
        return location;
    }

    /// <summary>Null when the galaxy has no such system. The very middle of a system stands for the system.</summary>
    public static Location? GetLocation(this Bookmark bookmark)
    {
        if (bookmark.KnownLocation != null)
            return bookmark.KnownLocation;

        bookmark.KnownLocation = bookmark is { XCoordinate: 0, YCoordinate: 0 }
            ? NavigationUtils.GetGalaxyLocation(bookmark.SystemID)
            : NavigationUtils.GetSystemLocation(bookmark.SystemID, bookmark.XCoordinate, bookmark.YCoordinate, 0);
        if (bookmark.KnownLocation == null)
            Debug.LogErrorFormat("Failed to get Location for Bookmark S:{0} X:{1} Y:{2}", bookmark.SystemID, bookmark.XCoordinate, bookmark.YCoordinate);
        return bookmark.KnownLocation;
    }
}
