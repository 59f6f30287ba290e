using System.Globalization;

namespace Vantro.Orvex.Bookmarks;

/// <summary>A kept place in the list, with what can be done with it.</summary>
public class BookmarkListWidget : Widget<Bookmark>
{
    /// <summary>One icon for each category; the first has none.</summary>
    [Stored] SceneObject[] _icons = [];
    [Stored] Label _name = null!;
    [Stored] TextLocalizer _systemName = null!;
    [Stored] TextLocalizer _coordinates = null!;

    /// <summary>Leads there like its sign.</summary>
    [Stored] Button _row = null!;
    [Stored] Button _locateAction = null!;
    [Stored] Button _shareAction = null!;
    [Stored] Button _editButton = null!;
    [Stored] Button _deleteButton = null!;

    static BookmarksManager Bookmarks => BookmarksManager.Instance;

    protected override void OnCreated()
    {
        _row.Clicked.Add(Locate);
        _locateAction.Clicked.Add(Locate);
        _shareAction.Clicked.Add(Share);
        _editButton.Clicked.Add(Edit);
        _deleteButton.Clicked.Add(Delete);
    }

    protected override void OnDidBindContext() => RefreshAppearance();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        for (var i = 0; i < _icons.Length; i++)
            _icons[i].SetActive(i == Context.Category);
        _name.Text = string.IsNullOrWhiteSpace(Context.Name) ? BookmarksManager.Instance.GetDefaultBookmarkName(Context) : Context.Name;
        _systemName.SetIdentifierParams(Context.SystemID);
        ShowCoordinates(_coordinates, Context);
    }

    /// <summary>Whole numbers as the player's language has them.</summary>
    public static void ShowCoordinates(TextLocalizer label, Bookmark bookmark)
    {
        var culture = (CultureInfo)LocaleUtilities.GetCurrentCulture();
        label.SetTextParameters(bookmark.XCoordinate.ToString("N0", culture), bookmark.YCoordinate.ToString("N0", culture));
    }

    void Locate()
    {
        if (Context != null)
            Bookmarks.ViewLocation(Context.GetLocation());
    }

    void Share()
    {
        if (Context != null)
            Bookmarks.ShareBookmarkLocation(Context);
    }

    void Edit()
    {
        if (Context != null)
            Bookmarks.ViewBookmark(Context);
    }

    void Delete()
    {
        if (Context != null)
            Bookmarks.DeleteBookmark(Context);
    }
}
