namespace Vantro.Orvex.Bookmarks;

/// <summary>How the player has marked a place. Saved as a number.</summary>
public enum BookmarkCategory
{
    /// <summary>Of the list only.</summary>
    All,
    Favourite,
    Friend,
    Enemy
}
