using System;
using System.Collections.Generic;
using System.IO;
using System.Security.Cryptography;
using Google.Protobuf;

namespace Vantro.Orvex.Bookmarks;

/// <summary>Keeps the player's bookmarks in the cloud save, and leads to them.</summary>
public partial class BookmarksManager : MonoSingleton<BookmarksManager>, IActionHandler
{
    const int DefaultLimit = 100;

    BookmarksContext _bookmarksContext = null!;
    BookmarksSaveData _savedData = new();

    public static HubEvent<Bookmark> BookmarkSavedEvent;
    public static HubEvent<Bookmark> BookmarkDeletedEvent;
    public static HubEvent<Bookmark> BookmarkSaveFailedEvent;
    public static HubEvent<Bookmark> BookmarkDeleteFailedEvent;

    /// <summary>What the list shows.</summary>
    public BookmarksContext Context => _bookmarksContext;

    public static int BookmarksLimit => GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig?.BookmarksLimit ?? DefaultLimit;
    static OrvexApp App => Hub.App;

    protected override void Initialize()
    {
        _bookmarksContext = BookmarksContext.GenerateContext(this, _savedData.Bookmarks);
        CloudSaveModule.CloudFileLoadedEvent += OnCloudFileLoaded;
        App.ActionHandlerRegistry.RegisterHandler(Domain.Bookmarks, this);
    }

    /// <summary>Adds a place that isn't kept yet, or else takes over the name and mark for the one that is.</summary>
    public void SaveBookmark(Bookmark bookmark)
    {
        var stored = Find(bookmark);
        if (stored == null && _savedData.Bookmarks.Count >= BookmarksLimit)
        {
            MessageBoxContext.Message(new LocaleTextContext("bookmarks_limit_reached_title", Category),
                new LocaleTextContext("bookmarks_limit_reached_desc", Category)).ShowInTurn();
            return;
        }

        if (stored == null)
            _savedData.Bookmarks.Add(stored = bookmark);
        else
            (stored.Name, stored.Category) = (bookmark.Name, bookmark.Category);
        stored.ModifiedAt = bookmark.ModifiedAt = DateTimeUtils.ToUnix(DateTimeUtils.UtcNow);
        _bookmarksContext.BookmarksUpdated();
        SaveBookmarksToCloud(() => BookmarkSavedEvent.Raise(bookmark), () => BookmarkSaveFailedEvent.Raise(bookmark));
    }

    public void DeleteBookmark(Bookmark bookmark)
    {
        _savedData.Bookmarks.Remove(bookmark);
        _bookmarksContext.BookmarksUpdated();
        SaveBookmarksToCloud(() => BookmarkDeletedEvent.Raise(bookmark), () => BookmarkDeleteFailedEvent.Raise(bookmark));
    }

    public void ViewBookmarks() => SectionID.Bookmarks_Main.Enter(_bookmarksContext);

    public void ViewBookmark(Bookmark bookmark) => SectionID.Bookmarks_Details.Enter(new BookmarkDetailsContext(this) { Bookmark = bookmark });

    /// <summary>What is kept of this place, or else the place itself under a name that fits it.</summary>
    public void ViewExistingBookmark(Bookmark bookmark)
    {
        var stored = Find(bookmark);
        if (stored == null)
            bookmark.Name = GetDefaultBookmarkName(bookmark);
        ViewBookmark(stored ?? bookmark);
    }

    /// <summary>Null when the place isn't kept.</summary>
    public Bookmark? GetBookmarkForLocation(Location? location)
    {
        if (location == null)
            return null;

        foreach (var bookmark in _savedData.Bookmarks)
            if (bookmark.SystemID == location.Address.System && bookmark.XCoordinate == location.SystemPosition.X && bookmark.YCoordinate == location.SystemPosition.Z)
                return bookmark;
        return null;
    }

    public int GetIndexOfBookmark(Bookmark bookmark) => _savedData.Bookmarks.IndexOf(bookmark);

    /// <summary>Flies the map there.</summary>
    public void ViewLocation(Location? location)
    {
        if (location == null)
        {
            Debug.LogError("Attempted to view a null location");
            return;
        }

        // The player sees the star of a system that can't be looked into.
        var isStar = location.PoiId == 0 && GameWorldManager.Instance.TryGetGalaxyNode(location.Address, out var system) && !system.IsViewable;
        if (!isStar && location.PoiId == 0 && location.NodeDepth == NodeDepth.SolarSystem)
            NavigationManager.SetPlaceToMark(location.Address, location.SystemPosition);
        FleetsManager.Instance.OnViewLocationInSpace(location.Address, location.SystemPosition, false, location.NodeDepth == NodeDepth.Galaxy ? ZoomLevels.Near : null,
            isStar ? location.Address.System : location.PoiId, true);
    }

    public ActionStatus GetGenericActionStatus(IActionData? target, ActionType type, ActionBehaviour behaviourMask) =>
        target == null ? ActionStatus.Unknown : type == ActionType.View || type == ActionType.Manage || type == ActionType.Share ? ActionStatus.Ready : ActionStatus.Unsupported;

    public bool RequestAction(IActionData? target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, null, behaviourMask, callback);

    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (type == ActionType.View && (target is Location or Bookmark))
            ViewLocation(target as Location ?? ((Bookmark)target).GetLocation());
        else if (type == ActionType.Move && target is BookmarkSectionLinkData link)
            ViewSection(link);
        else if (type == ActionType.Share && target is Bookmark shared)
            ShareBookmarkLocation(shared);
        else if (type == ActionType.Manage && target is Bookmark bookmark)
            ViewExistingBookmark(bookmark);
        else
            return false;
        return true;
    }

    public void LoadBookmarksFromCloud()
    {
        if (!App.SaveSystem.Cloud.Ready)
        {
            Debug.LogError("Attempted to load bookmarks saved data before SaveSystem was ready");
            return;
        }

        App.SaveSystem.Cloud.Load(CloudFileType.Startup, CloudSectionType.Bookmarks, new CallbackContainer<byte[]>(Take, error =>
        {
            Debug.LogErrorFormat("Failed Loading Bookmarks {0}", error?.Message);
            Use(new BookmarksSaveData());
        }, CallbackErrorHandling.HandleError));
    }

    public void SaveBookmarksToCloud(Action? successCallback, Action? failureCallback)
    {
        if (!App.SaveSystem.Cloud.Ready)
        {
            Debug.LogError("Attempted to save bookmarks before SaveSystem was ready");
            failureCallback?.Invoke();
            return;
        }

        App.SaveSystem.Cloud.Save(CloudFileType.Startup, CloudSectionType.Bookmarks, _savedData.ToByteArray(),
            new CallbackContainer<int>(_ => successCallback?.Invoke(), _ => failureCallback?.Invoke(), CallbackErrorHandling.HandleError), MergeFileStrategy.NoSaveBeforeLoad);
    }

    /// <summary>A place whose system is unknown is at least itself.</summary>
    Bookmark? Find(Bookmark bookmark)
    {
        foreach (var stored in _savedData.Bookmarks)
            if (ReferenceEquals(stored, bookmark))
                return stored;
        return GetBookmarkForLocation(bookmark.GetLocation());
    }

    void OnCloudFileLoaded(CloudFileType file) => LoadBookmarksFromCloud();

    void Take(byte[] bytes)
    {
        try
        {
            Use(BookmarksSaveData.Parser.ParseFrom(bytes ?? []));
        }
        catch (InvalidProtocolBufferException exception)
        {
            Debug.LogErrorFormat("Failed Loading Bookmarks {0}", exception.Message);
            KeepUnreadable(bytes);
            Use(new BookmarksSaveData());
        }
    }

    /// <summary>The next bookmark replaces them in the cloud; on this device they stay, for whoever can still read them.</summary>
    static void KeepUnreadable(byte[] bytes)
    {
        try
        {
            File.WriteAllBytes(Path.Combine(AppInfo.DataFolder, $"bookmarks-{Convert.ToHexString(SHA256.HashData(bytes), 0, 4)}.unreadable"), bytes);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogErrorFormat("No copy of the unreadable bookmarks: {0}", exception.Message);
        }
    }

    void Use(BookmarksSaveData data)
    {
        _savedData = data;
        _bookmarksContext.Bookmarks = data.Bookmarks;
    }
}
