using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Bookmarks;

/// <summary>The places that the player keeps, the newest first, all or those with one mark.</summary>
public class BookmarksViewController : ViewController<BookmarksContext>
{
    /// <summary>How many free places are worth mentioning.</summary>
    const int _numLeftBeforeLimitShown = 10;

    static readonly Color _limitColor = new(0.8f, 0.8f, 0.8f);
    static readonly Color _limitReachedColor = new(1, 0.49f, 0.49f);

    /// <summary>So many rows leave room to tell how there could be more.</summary>
    const int Few = 3;

    [Stored] SmartScroller _bookmarksScroller;
    [Stored] SceneObject _more;

    /// <summary>One tab for each <see cref="BookmarkCategory"/>, in that order, and the sign that it is the chosen one.</summary>
    [Stored] Button[] _tabs = [];
    [Stored] SceneObject[] _chosenTabs = [];
    [Stored] Button _searchCoordinatesButton;
    [Stored] TextLocalizer _limitLocale;
    [Stored] Label _limitText;

    readonly BookmarkComparer _comparer = new();
    readonly LocaleTextContext _limitContext = new("bookmarks_limit", "bookmarks") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _limitReachedContext = new("bookmarks_limit_reached", "bookmarks") { OverrideBaseIdentifier = true };
    CoordinateSearchContext? _coordinateSearchContext;
    BookmarkCategory _filter;

    protected override void OnCreated()
    {
        base.OnCreated();
        for (var i = 0; i < _tabs.Length; i++)
        {
            var tab = i;
            _tabs[i].Clicked.Add(() => CanvasContext.SelectedTabIndex = tab);
        }

        _searchCoordinatesButton.Clicked.Add(Search);
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnChanged);
        Fill((BookmarkCategory)m_context.SelectedTabIndex);
    }

    protected override void AboutToShow()
    {
        if (CanvasContext != null)
            Fill(_filter);
    }

    /// <summary>Another tab begins at its top, also with places that are in both.</summary>
    void OnChanged(int flags)
    {
        var category = (BookmarkCategory)m_context.SelectedTabIndex;
        if (category != _filter)
            _bookmarksScroller.SetStartingPositionIndex(0);
        Fill(category);
    }

    void Fill(BookmarkCategory category)
    {
        _filter = category;
        List<Bookmark> shown = [.. m_context.Bookmarks.Where(bookmark => category == BookmarkCategory.All || bookmark.CategoryEnum == category).Order(_comparer)];
        _bookmarksScroller.ClearAndGenerateContents(this, shown);
        _more.SetActive(shown.Count is > 0 and <= Few);
        for (var i = 0; i < _chosenTabs.Length; i++)
            _chosenTabs[i].SetActive(i == (int)category);
        UpdateLimit();
    }

    void UpdateLimit()
    {
        var (count, limit) = (m_context.Bookmarks.Count, BookmarksManager.BookmarksLimit);
        _limitText.SceneObject.SetActive(limit - count <= _numLeftBeforeLimitShown);
        var context = count >= limit ? _limitReachedContext : _limitContext;
        context.TextParameters = [count, limit];
        _limitLocale.SetContext(context);
        _limitText.Color = count >= limit ? _limitReachedColor : _limitColor;
    }

    void Search()
    {
        _coordinateSearchContext ??= new CoordinateSearchContext();
        SectionID.Bookmarks_Search_Coordinates.Enter(_coordinateSearchContext);
    }
}
