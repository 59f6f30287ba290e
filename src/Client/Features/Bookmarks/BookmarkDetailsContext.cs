namespace Vantro.Orvex.Bookmarks;

/// <summary>The bookmark that the player names and marks.</summary>
public class BookmarkDetailsContext(IActionHandler owner)
{
    public IActionHandler Owner { get; } = owner;
    public Bookmark? Bookmark { get; set; }
}
