using System.Collections.Generic;
using Google.Protobuf;

namespace Vantro.Orvex.NewFlags;

/// <summary>
/// What the player hasn't looked at yet. It lies in the cloud save, which gets changes by itself; nobody who sets a flag has to
/// think of that.
/// </summary>
public class NewFlagsManager : CloudSectionManager<NewFlagsManager>, INewFlagsHandler<NewFlagType>
{
    const string DeviceCache = "NewFlagsCache";
    const string UnsavedOwnerKey = "new_flags_unsaved_of";

    NewFlagsHandler _flags = null!;
    bool _isLoading;

    /// <summary>The last flags that were sent, until the server has them.</summary>
    byte[]? _sent;

    // Whose flags these are; none until they were loaded.
    string _owner = "";

    /// <summary>The player's flags are there.</summary>
    public HubEvent InitialisedEvent;

    public ref HubEvent<NewFlagType, long> NewFlagSetEvent => ref _flags.NewRaised;

    public ref HubEvent<NewFlagType, long> NewFlagClearedEvent => ref _flags.NewFlagClearedEvent;

    public ref HubEvent<NewFlagType, long, bool> BreadcrumbChangedEvent => ref _flags.BreadcrumbChangedEvent;

    protected override bool HasUnsavedChanges => IsLoaded && _flags.IsDirty;

    /// <summary>Also while they are on their way: the server may not get them.</summary>
    bool IsAheadOfCloud => IsLoaded && (_flags.IsDirty || _sent != null);

    NewFlagsHandler Flags
    {
        get
        {
            ForgetOtherPlayers();
            return _flags;
        }
    }

    bool IsLoaded
    {
        get
        {
            ForgetOtherPlayers();
            return _owner != "";
        }
    }

    /// <summary>Older versions kept all flags on the device. They count until the cloud has some.</summary>
    protected override void Initialize()
    {
        _flags = new NewFlagsHandler(DeviceCache);
        _flags.IsDirty = _flags.HasAny;
        base.Initialize();
    }

    /// <summary>No request gets through any more, so the last changes wait on the device for the next start.</summary>
    protected override void OnQuit()
    {
        if (IsAheadOfCloud)
        {
            _flags.ReserialiseCacheIndex();
            Preferences.SetText(UnsavedOwnerKey, _owner);
            Preferences.Save();
        }

        base.OnQuit();
    }

    public void SetNew(NewFlagType type, long id, bool showBreadcrumb) => Flags.SetNew(type, id, showBreadcrumb);

    public void SetBreadcrumb(NewFlagType type, long id) => Flags.SetBreadcrumb(type, id);

    public bool IsKnown(NewFlagType type, long id, out bool isNew) => Flags.IsKnown(type, id, out isNew);

    public bool ShowBreadcrumb(NewFlagType type, long id, out bool showBreadcrumb) => Flags.ShowBreadcrumb(type, id, out showBreadcrumb);

    public void ClearNew(NewFlagType type, long id, bool clearBreadcrumb) => Flags.ClearNew(type, id, clearBreadcrumb);

    public void ClearBreadcrumb(NewFlagType type, long id)
    {
        if (HasCategoryBeenCreated(type))
            Flags.ClearBreadcrumb(type, id);
    }

    /// <summary>Forgets the item, which is new again from then on.</summary>
    public bool ClearKnown(NewFlagType type, long id)
    {
        var wasKnown = IsKnown(type, id, out _);
        PurgeItems(type, [id]);
        return wasKnown;
    }

    /// <summary>Null for a category that has never had an item.</summary>
    public IEnumerator<KeyValuePair<long, int>>? GetItemsInCategory(NewFlagType type) => HasCategoryBeenCreated(type) ? Flags.GetItemsInCategory(type) : null;

    public int GetCountForCategory(NewFlagType type) => Flags.GetCountForCategory(type);

    public bool HasCategoryBeenCreated(NewFlagType type) => Flags.HasCategoryBeenCreated(type);

    public void PurgeItems(NewFlagType type, List<long> ids) => Flags.PurgeItems(type, ids);

    public bool PurgeAllExcept(NewFlagType type, ICollection<long> idsToKeep, List<long>? optPurgedIds) => Flags.PurgeAllExcept(type, idsToKeep, optPurgedIds);

    public void ReserialiseCacheIndex()
    {
        if (Flags.IsDirty)
            SaveToCloud();
    }

    protected override float SaveInterval(FeaturesConfig features) => features.FlagsCloudSaveInterval;

    /// <summary>Also takes over what the player has seen on another device.</summary>
    protected override void LoadFromCloud()
    {
        if (_isLoading)
            return;

        _isLoading = true;
        Cloud.Load(CloudFileType.Startup, CloudSectionType.NewFlags, new CallbackContainer<byte[]>(Take, _ => _isLoading = false));
    }

    protected override void SaveToCloud()
    {
        if (!Cloud.Ready)
        {
            Debug.LogError("NewFlagsManager: SaveNewFlagsToCloud - attempted to save new flags before SaveSystem was ready");
            return;
        }

        if (!IsLoaded)
        {
            Debug.LogError("NewFlagsManager: SaveNewFlagsToCloud - attempted to save before cloud file was loaded");
            return;
        }

        var (sent, before) = (_sent = _flags.ToByteArray(), _flags.InCloud);
        _flags.IsDirty = false;
        Cloud.Save(CloudFileType.Startup, CloudSectionType.NewFlags, sent, new CallbackContainer<int>(_ =>
        {
            if (_sent == sent)
                _sent = null;
            // Else what others had changed was put to it on the way.
            if (_flags.InCloud == before)
                _flags.InCloud = ByteString.CopyFrom(sent);
            RemoveFromDevice();
        }, _ => _flags.IsDirty = true), MergeFileStrategy.NoSaveBeforeLoad);
    }

    void ReadFromDevice()
    {
        _flags.InitCache();
        _flags.IsDirty = _flags.HasAny;
    }

    void RemoveFromDevice()
    {
        _flags.RemoveFromDevice();
        Preferences.Delete(UnsavedOwnerKey);
    }

    void Take(byte[] bytes)
    {
        var isAhead = IsAheadOfCloud;
        _isLoading = false;
        _owner = Cloud.Owner;

        try
        {
            // What this device has not saved yet is newer, if it is of the same player.
            var unsavedOwner = Preferences.GetText(UnsavedOwnerKey);
            if (!isAhead && unsavedOwner == _owner)
            {
                ReadFromDevice();
                isAhead = true;
            }

            if (isAhead)
                _flags.Join(ByteString.CopyFrom(bytes));
            else if (bytes.Length > 0 || unsavedOwner != "")
                _flags.Restore(NewFlagDataCache.Parser.ParseFrom(bytes));
        }
        catch (InvalidProtocolBufferException exception)
        {
            Debug.LogException(exception);
        }

        _flags.InCloud = ByteString.CopyFrom(bytes);
        InitialisedEvent.Raise();
    }

    /// <summary>The flags of one who signed out must not reach the file of the next.</summary>
    void ForgetOtherPlayers()
    {
        if (_owner == "" || _owner == Cloud.Owner)
            return;

        _flags.Restore(new NewFlagDataCache());
        _owner = "";
    }
}
