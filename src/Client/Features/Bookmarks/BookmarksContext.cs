using System.Diagnostics.CodeAnalysis;
using Google.Protobuf.Collections;

namespace Vantro.Orvex.Bookmarks;

/// <summary>The player's bookmarks as the list screen shows them.</summary>
public class BookmarksContext : IReactiveObservable
{
    public static class DirtyFlagConsts
    {
        public const int Tab = 1;
        public const int Bookmarks = 2;
    }

    RepeatedField<Bookmark> _bookmarks = new();

    public required IActionHandler Owner { get; init; }
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>The manager's own list.</summary>
    public RepeatedField<Bookmark> Bookmarks
    {
        get => _bookmarks;
        set
        {
            _bookmarks = value;
            BookmarksUpdated();
        }
    }

    /// <summary>A <see cref="BookmarkCategory"/>.</summary>
    public int SelectedTabIndex { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagConsts.Tab); }

    /// <summary>Null without a manager.</summary>
    [return: NotNullIfNotNull(nameof(manager))]
    public static BookmarksContext? GenerateContext(BookmarksManager? manager, RepeatedField<Bookmark> allBookmarks) =>
        manager == null ? null : new BookmarksContext { Owner = manager, Bookmarks = allBookmarks };

    public void BookmarksUpdated() => DirtyFlagsObservable.SetFlag(DirtyFlagConsts.Bookmarks);
}
