using System;

namespace Vantro.Orvex.Bookmarks;

/// <summary>A button that keeps the place of its panel, or opens what the player has noted there. It may say where the place is.</summary>
public class BookmarkWidget : Widget<Bookmark>
{
    const long NoSystem = -1;

    [Stored(Optional = true)] Button? _button;
    [Stored(Optional = true)] TextLocalizer? _coordinateText;

    /// <summary>Says of a place in a system its number and where it is.</summary>
    [Stored] LocaleTextContext _systemTextContext = new();

    /// <summary>Describes a system on the galaxy map.</summary>
    [Stored] LocaleTextContext _galaxyTextContext = new();
    [Stored(Optional = true)] ActionElementWidget? _actionElementWidget;

    /// <summary>Says that the place is kept already.</summary>
    [Stored(Optional = true)] SceneObject? _kept;

    public HubEvent BookmarkClickedEvent;

    protected override void OnCreated()
    {
        if (_button == null)
            _button = GetComponent<Button>();
        if (_button != null)
            _button.Clicked.Add(Open);
    }

    public void TriggerBookmarkClickedEvent() => BookmarkClickedEvent.Raise();

    protected override void OnDidBindContext()
    {
        Hear(ref BookmarksManager.BookmarkSavedEvent, OnBookmarksChanged);
        Hear(ref BookmarksManager.BookmarkDeletedEvent, OnBookmarksChanged);
        ShowWhetherKept();
        if (_coordinateText == null)
            return;

        _coordinateText.SetContext(m_context.SystemID == NoSystem
            ? new LocaleTextContext("coordinate_share_invalid", "navigation")
            : new LocaleTextContext(m_context.LocationTypeEnum == BookmarkLocationType.System ? _galaxyTextContext : _systemTextContext)
            {
                TextParameters = [m_context.SystemID, Whole(m_context.XCoordinate), Whole(m_context.YCoordinate)]
            });
        if (_actionElementWidget != null)
            _actionElementWidget.BindDataContext(DataProvider, m_context);

        static string Whole(float coordinate) => MathF.Truncate(coordinate).ToString("0", LocaleUtilities.GetCurrentCulture());
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_actionElementWidget != null)
            _actionElementWidget.ReleaseDataContext();
    }

    void OnBookmarksChanged(Bookmark bookmark) => ShowWhetherKept();

    void ShowWhetherKept()
    {
        if (_kept != null)
            _kept.SetActive(m_context.SystemID != NoSystem && BookmarksManager.Instance.GetBookmarkForLocation(m_context.GetLocation()) != null);
    }

    void Open()
    {
        if (Context == null)
            return;

        TriggerBookmarkClickedEvent();
        BookmarksManager.Instance.ViewExistingBookmark(Context);
    }
}
