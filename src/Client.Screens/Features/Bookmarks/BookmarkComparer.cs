/*
 * Sorts bookmarks by ModifiedAt, latest first; nulls come before them, as false precedes true.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Bookmarks;

/// <summary>The newest first.</summary>
public class BookmarkComparer : IComparer<Bookmark>
{
    public int Compare(Bookmark? x, Bookmark? y) => x == null || y == null ? (x != null).CompareTo(y != null) : y.ModifiedAt.CompareTo(x.ModifiedAt);
}
