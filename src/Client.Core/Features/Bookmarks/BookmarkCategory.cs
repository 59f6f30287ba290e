namespace Vantro.Orvex.Bookmarks;

/// <summary>How the player has marked a place. Saved as a number.</summary>
public enum BookmarkCategory
{
    /// <summary>Stands for all of them in the list; no bookmark has it.</summary>
    All,
    Favourite,
    Friend,
    Enemy
}
