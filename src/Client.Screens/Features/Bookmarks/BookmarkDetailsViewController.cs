/*
 * Edits the name and mark of one bookmark. Binding fills the field and the tags from the context's
 * draft if there is one, otherwise from the bookmark, and hiding writes the current input back as
 * the draft, so it is there when the same context is bound again. The bookmark itself keeps its
 * old values until saving, which copies both into it, hands it to BookmarksManager and goes back.
 */
using System.Collections;

namespace Vantro.Orvex.Bookmarks;

/// <summary>Names a place, marks it and keeps it.</summary>
public class BookmarkDetailsViewController : ViewController<BookmarkDetailsContext>
{
    const int _characterLimit = 25;

    [Stored] TextLocalizer _systemName;
    [Stored] TextLocalizer _coordinates;
    [Stored] TextField _nameInputField;

    /// <summary>How many characters a name may have.</summary>
    [Stored] TextLocalizer _characterLimitText;

    /// <summary>Favourites, friends, enemies.</summary>
    [Stored] Button[] _tagButtons = [];
    [Stored] SceneObject[] _chosenTags = [];
    [Stored] Button _saveButton;
    [Stored] Button _shareButton;

    BookmarkCategory _selectedCategory;

    protected override void OnCreated()
    {
        base.OnCreated();
        for (var i = 0; i < _tagButtons.Length; i++)
        {
            // The first button gives 1 and the third gives 3, so no button chooses value 0.
            // Declared inside the loop, the variable is a separate one for each handler.
            var category = (BookmarkCategory)(i + 1);
            _tagButtons[i].Clicked.Add(() => SelectTag(category));
        }

        _characterLimitText.SetTextParameters(_characterLimit);
        _nameInputField.Validate += TextInputUtils.AlphaNumericPunctuationInputValidation;
        _saveButton.Clicked.Add(OnSaveBookmarkClick);
        _shareButton.Clicked.Add(Share);
    }

    protected override void OnDidBindCanvasContext()
    {
        if (m_context.Bookmark is not { } bookmark)
            return;

        BookmarkListWidget.ShowPlace(_systemName, bookmark);
        BookmarkListWidget.ShowCoordinates(_coordinates, bookmark);
        // The dots of a name that was cut are beyond the limit.
        _nameInputField.Limit = 0;
        _nameInputField.Text = m_context.Draft?.Name ?? StringUtils.Truncate(bookmark.Name, _characterLimit);
        _nameInputField.Limit = _characterLimit;
        // A draft's mark wins. A bookmark under All opens with Favourite chosen, so saving it
        // without a change stores Favourite.
        SelectTag(m_context.Draft?.Mark ?? (bookmark.CategoryEnum == BookmarkCategory.All ? BookmarkCategory.Favourite : bookmark.CategoryEnum));
    }

    protected override void AboutToShow() => StartRoutine(FocusName());

    protected override void AboutToHide() => CanvasContext?.Draft = (_nameInputField.Text, _selectedCategory);

    /// <summary>Nothing takes the keyboard while the screen still appears.</summary>
    IEnumerator FocusName()
    {
        // Asks once per frame and ends as soon as the field reports focus.
        while (!_nameInputField.IsFocused)
        {
            _nameInputField.Focus();
            yield return null;
        }
    }

    void SelectTag(BookmarkCategory category)
    {
        _selectedCategory = category;
        // Entry 0 lights up for category 1, the same offset that the buttons use.
        for (var i = 0; i < _chosenTags.Length; i++)
            _chosenTags[i].SetActive(i + 1 == (int)category);
    }

    void Share()
    {
        if (CanvasContext?.Bookmark is { } bookmark)
            BookmarksManager.Instance.ShareBookmarkLocation(bookmark);
    }

    void OnSaveBookmarkClick()
    {
        if (CanvasContext?.Bookmark is not { } bookmark)
            return;

        (bookmark.Name, bookmark.CategoryEnum) = (_nameInputField.Text, _selectedCategory);
        BookmarksManager.Instance.SaveBookmark(bookmark);
        SectionManager.GoBack();
    }
}
