using System.Globalization;

namespace Vantro.Orvex.Bookmarks;

/// <summary>A kept place in the list, with what can be done with it.</summary>
public class BookmarkListWidget : Widget<Bookmark>
{
    /// <summary>One mark for each category; the first has none.</summary>
    [Stored] SceneObject[] _icons = [];

    /// <summary>What is there: for a mine, what it gives.</summary>
    [Stored] ImageSelector _kind;
    [Stored] ColourSelector _kindColour;
    [Stored] Label _name;
    [Stored] TextLocalizer _systemName;
    [Stored] TextLocalizer _coordinates;

    /// <summary>Leads there like its sign.</summary>
    [Stored] Button _row;
    [Stored] Button _locateAction;
    [Stored] Button _shareAction;
    [Stored] Button _editButton;
    [Stored] Button _deleteButton;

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
        _kind.Identifier = Context is { LocationTypeEnum: BookmarkLocationType.ResourceMine, ResourceLocaId: > 0 and var resource } ? $"resource_{resource}" : $"place_{Context.LocationType}";
        _kindColour.Identifier = _kind.Identifier;
        ShowPlace(_systemName, Context);
        ShowCoordinates(_coordinates, Context);
    }

    /// <summary>The star, or the planet of a mine, which is called after what it gives.</summary>
    public static void ShowPlace(TextLocalizer label, Bookmark bookmark) =>
        label.SetIdentifierParams(bookmark is { LocationTypeEnum: BookmarkLocationType.ResourceMine, PlanetLocaId: > 0 } ? bookmark.PlanetLocaId : bookmark.SystemID);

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
