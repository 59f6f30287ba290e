namespace Vantro.Orvex.Bookmarks;

/// <summary>The bookmark that the player names and marks.</summary>
public class BookmarkDetailsContext(IActionHandler owner)
{
    public IActionHandler Owner { get; } = owner;

    public Bookmark? Bookmark
    {
        get;
        set => (field, Draft) = (value, null);
    }

    /// <summary>What the player has written and not saved yet, for whoever comes back from another page; null for nothing.</summary>
    public (string Name, BookmarkCategory Mark)? Draft { get; set; }
}
