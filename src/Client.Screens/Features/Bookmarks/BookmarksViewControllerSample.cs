/*
 * Builds a bookmarks context with three fixed entries for showing the list without real data. The
 * mine has an empty name, so its row falls back to the default name, and three entries are few
 * enough for the list to show its extra hint.
 */
using System.Numerics;

namespace Vantro.Orvex.Bookmarks;

/// <summary>A mine, somebody's planet and a spot in space, each with another mark.</summary>
public sealed class BookmarksViewControllerSample : ScreenSample
{
    const long Home = 1001;

    public override object Make() => new BookmarksContext
    {
        Owner = BookmarksManager.Instance,
        Bookmarks =
        {
            Keep(BookmarkLocationType.ResourceMine, BookmarkCategory.Favourite, "", 140, 5),
            Keep(BookmarkLocationType.Planet, BookmarkCategory.Friend, "Sister’s new station", -80, 0),
            Keep(BookmarkLocationType.SystemSpace, BookmarkCategory.Enemy, "Here they waited for us", 1212, 0)
        }
    };

    /// <summary>
    /// One number gives both coordinates: 140 becomes the position (140, 0, -140).
    /// </summary>
    static Bookmark Keep(BookmarkLocationType kind, BookmarkCategory mark, string name, float place, long resource) =>
        new(new Location(new NodeAddress(Home), Vector3.Zero, new Vector3(place, 0, -place), NodeDepth.SolarSystem, 0), kind)
        {
            CategoryEnum = mark, Name = name, ResourceLocaId = resource
        };
}
