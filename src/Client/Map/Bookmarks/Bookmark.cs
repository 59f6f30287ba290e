using Vantro.Client.Core;

namespace Vantro.Orvex.Bookmarks;

/// <summary>A place that the player may keep.</summary>
public partial class Bookmark
{
    [NotBuilt]
    public Bookmark(Location location, BookmarkLocationType locationType)
    {
    }
}
