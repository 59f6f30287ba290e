/*
 * Keeps a set of flag bits for each item id within each category, and tells listeners of changes
 * through events. The constructor loads the cache with InitCache; later changes only mark it
 * dirty, and ReserialiseCacheIndex has to be called to bring them to the disk. InCloud is kept
 * beside the cache as the common base from which Join merges changes made here and in the cloud
 * save. InitCache, Restore and Join can replace the whole cache, so a category's dictionary must
 * not be held across them.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Linq;
using Google.Protobuf;

namespace Vantro.Orvex.NewFlags;

/// <summary>Keeps the new flags in a file of this device.</summary>
public class NewFlagsHandler : INewFlagsHandler<NewFlagType>
{
    const int CurrentVersion = 2;
    const int New = (int)NewFlagItemFlags.ShowNewFlag;
    const int Breadcrumb = (int)NewFlagItemFlags.ShowBreadcrumb;

    readonly DiskAccessor _diskAccessor;
    readonly string _fileName;
    readonly string _inCloudFileName;

    NewFlagDataCache _newCache;

    public NewFlagsHandler(string cacheName)
    {
        _diskAccessor = new DiskAccessor(cacheName);
        _fileName = $"{cacheName}_Index.bin";
        _inCloudFileName = $"{cacheName}_InCloud.bin";
        InitCache();
    }

    public HubEvent<NewFlagType, long> NewRaised;
    public HubEvent<NewFlagType, long> NewFlagClearedEvent;
    public HubEvent<NewFlagType, long, bool> BreadcrumbChangedEvent;

    /// <summary>
    /// Handed out by reference, so that callers through the interface work on the field itself and
    /// not on a copy.
    /// </summary>
    ref HubEvent<NewFlagType, long> INewFlagsHandler<NewFlagType>.NewFlagClearedEvent => ref NewFlagClearedEvent;
    ref HubEvent<NewFlagType, long, bool> INewFlagsHandler<NewFlagType>.BreadcrumbChangedEvent => ref BreadcrumbChangedEvent;

    /// <summary>Whether anything is different from what was read or written last.</summary>
    public bool IsDirty { get; set; }

    /// <summary>As the cloud save had them last. What differs was changed here since.</summary>
    public ByteString InCloud { get; set; } = ByteString.Empty;

    public bool HasAny => _newCache.Categories.Count > 0;

    [MemberNotNull(nameof(_newCache))]
    public void InitCache()
    {
        _newCache = Read();
        IsDirty = false;
        // A fresh cache already carries the current version and stops here. An older one is
        // converted and written at once, so that the next start doesn't convert it again.
        if (_newCache.Version >= CurrentVersion)
            return;

        Migrate();
        ReserialiseCacheIndex();
    }

    /// <summary>Takes over all flags from elsewhere. What was looked at there is told as if that had happened here.</summary>
    public void Restore(NewFlagDataCache flags)
    {
        // The swap comes before the loop because IsKnown and ShowBreadcrumb read _newCache: the
        // loop walks the old flags and asks the new ones.
        var before = _newCache;
        _newCache = flags;
        IsDirty = false;
        foreach (var (category, items) in before.Categories)
        {
            var type = (NewFlagType)category;
            foreach (var (id, flag) in items.ItemFlags)
            {
                // An item that is missing from the new flags counts as new there, so nothing is
                // raised for it; only one that is known and no longer new was looked at.
                if ((flag & New) != 0 && IsKnown(type, id, out var isNew) && !isNew)
                    NewFlagClearedEvent.Raise(type, id);
                if ((flag & Breadcrumb) != 0 && ShowBreadcrumb(type, id, out var isShown) && !isShown)
                    BreadcrumbChangedEvent.Raise(type, id, false);
            }
        }
    }

    /// <summary>Takes over what was changed in the cloud save, beside what was changed here.</summary>
    public void Join(ByteString flags)
    {
        // Restore sets IsDirty to false, which would hide that changes made here are still
        // unsaved, so the value is put back at the end.
        var isDirty = IsDirty;
        // InCloud is the base that shows which side changed an item. Without a merged result the
        // cache stays as it is.
        if (CloudLists.Merge(CloudSectionType.NewFlags, _newCache.ToByteString(), flags, InCloud) is { } joined)
            Restore(NewFlagDataCache.Parser.ParseFrom(joined));
        IsDirty = isDirty;
    }

    public void ClearCache()
    {
        _diskAccessor.WipeFolder();
        // Reads again from the wiped folder, so that the cache and InCloud in memory follow the
        // disk. No events are raised.
        InitCache();
    }

    public void ReserialiseCacheIndex()
    {
        // Both files are written together, since a later Join needs the flags and the base that
        // belongs to them. If a write throws, IsDirty keeps its value.
        _diskAccessor.WriteToDisk(ToByteArray(), _fileName);
        _diskAccessor.WriteToDisk(InCloud.ToByteArray(), _inCloudFileName);
        IsDirty = false;
    }

    /// <summary>
    /// The cache in memory stays, so a later ReserialiseCacheIndex creates the files again.
    /// </summary>
    public void RemoveFromDevice()
    {
        if (_diskAccessor.DoesFileExistOnDisk(_fileName))
            _diskAccessor.WipeFolder();
    }

    public byte[] ToByteArray() => _newCache.ToByteArray();

    public void SetNew(NewFlagType type, long id, bool showBreadcrumb)
    {
        // Replaces the item's flags, where SetBreadcrumb adds to them. The events follow the
        // write, so that listeners who ask back see the new state.
        Write(GetOrCreate(type), id, showBreadcrumb ? New | Breadcrumb : New);
        if (showBreadcrumb)
            BreadcrumbChangedEvent.Raise(type, id, true);
        NewRaised.Raise(type, id);
    }

    public void SetBreadcrumb(NewFlagType type, long id)
    {
        var items = GetOrCreate(type);
        // An unknown id gives 0, so the item is stored with the breadcrumb alone and from then on
        // is known and not new.
        items.TryGetValue(id, out var flags);
        Write(items, id, flags | Breadcrumb);
        BreadcrumbChangedEvent.Raise(type, id, true);
    }

    public bool IsKnown(NewFlagType type, long id, out bool isNew) => TryGetFlag(type, id, New, out isNew);

    public bool ShowBreadcrumb(NewFlagType type, long id, out bool showBreadcrumb) => TryGetFlag(type, id, Breadcrumb, out showBreadcrumb);

    public void ClearNew(NewFlagType type, long id, bool clearBreadcrumb)
    {
        var items = GetOrCreate(type);
        // An unknown item isn't stored, so it goes on counting as new, and no event is raised.
        if (!items.TryGetValue(id, out var flags))
            return;

        Write(items, id, flags & ~(clearBreadcrumb ? New | Breadcrumb : New));
        NewFlagClearedEvent.Raise(type, id);
        if (clearBreadcrumb)
            BreadcrumbChangedEvent.Raise(type, id, false);
    }

    public void ClearBreadcrumb(NewFlagType type, long id)
    {
        // Unlike ClearNew, this doesn't create a missing category but logs an error; a missing
        // item in an existing category is passed over silently.
        if (!TryGetItems(type, out var items))
        {
            Debug.LogErrorFormat("Trying to clear the new flag of something in a category that has never been created - Type:({0}) Id:({1})", type, id);
            return;
        }

        if (!items.TryGetValue(id, out var flags))
            return;
        Write(items, id, flags & ~Breadcrumb);
        BreadcrumbChangedEvent.Raise(type, id, false);
    }

    public IEnumerator<KeyValuePair<long, int>>? GetItemsInCategory(NewFlagType type)
    {
        // The enumerator walks the live cache, so the category must not gain or lose items until
        // the caller is done.
        if (TryGetItems(type, out var items))
            return items.GetEnumerator();

        Debug.LogErrorFormat("Trying to find items in a category that has never been created - Type:({0})", type);
        return null;
    }

    public int GetCountForCategory(NewFlagType type) => TryGetItems(type, out var items) ? items.Count : 0;

    public bool HasCategoryBeenCreated(NewFlagType type) => TryGetItems(type, out _);

    public void PurgeItems(NewFlagType type, List<long> ids)
    {
        if (!TryGetItems(type, out var items))
            return;
        // Only an id that was really there makes the cache dirty. No events tell of purged items.
        foreach (var id in ids)
            IsDirty |= items.Remove(id);
    }

    public bool PurgeAllExcept(NewFlagType type, ICollection<long> idsToKeep, List<long>? optPurgedIds)
    {
        if (!TryGetItems(type, out var items))
            return false;

        // Copied into a list first, because PurgeItems removes from the same dictionary, which
        // must not change while its keys are walked.
        var purged = items.Keys.Where(id => !idsToKeep.Contains(id)).ToList();
        optPurgedIds?.AddRange(purged);
        PurgeItems(type, purged);
        return purged.Count > 0;
    }

    NewFlagDataCache Read()
    {
        // A file that can't be parsed ends in the catch as well, since protobuf's
        // InvalidProtocolBufferException is an IOException. A missing or empty index file throws
        // nothing and falls through to the fresh cache.
        try
        {
            InCloud = ByteString.CopyFrom(_diskAccessor.GetBytes(_inCloudFileName) ?? []);
            if (_diskAccessor.GetBytes(_fileName) is { Length: > 0 } bytes)
                return NewFlagDataCache.Parser.ParseFrom(bytes);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Damaged, or without rights: put aside, so that the game starts and nothing is lost for good.
            Debug.LogException(exception);
            _diskAccessor.TryPutAside(_fileName);
        }

        return new NewFlagDataCache { Version = CurrentVersion };
    }

    /// <summary>The first version knew of each item only whether it was new. What has flags already keeps them.</summary>
    void Migrate()
    {
        foreach (var (type, category) in _newCache.Categories)
        {
            foreach (var (id, isNew) in category.Items)
            {
                // Items that aren't new are stored too, with 0: left out, they would be unknown
                // and count as new again.
                category.ItemFlags.TryAdd(id, isNew ? New | Breadcrumb : 0);
                if (isNew)
                    BreadcrumbChangedEvent.Raise((NewFlagType)type, id, true);
            }

            // Emptied only after the loop that walks it, so that the old form isn't saved again.
            category.Items.Clear();
        }

        _newCache.Version = CurrentVersion;
    }

    bool TryGetFlag(NewFlagType type, long id, int flag, out bool isSet)
    {
        // Needs a starting value because the && may skip TryGetValue. It doesn't affect the
        // result, as isSet looks at known first.
        var flags = flag;
        var known = TryGetItems(type, out var items) && items.TryGetValue(id, out flags);
        // With nothing stored, IsKnown returns false and isNew is true; with 0 stored, it returns
        // true and isNew is false.
        isSet = !known || (flags & flag) != 0;
        return known;
    }

    bool TryGetItems(NewFlagType type, [NotNullWhen(true)] out IDictionary<long, int>? items)
    {
        // Hands out the cache's own dictionary, so what is written to it changes the cache
        // directly and must set IsDirty, as Write does.
        items = _newCache.Categories.TryGetValue((int)type, out var category) ? category.ItemFlags : null;
        return items != null;
    }

    IDictionary<long, int> GetOrCreate(NewFlagType type)
    {
        if (!_newCache.Categories.TryGetValue((int)type, out var category))
        {
            _newCache.Categories.Add((int)type, category = new NewFlagCacheMap());
            // The empty category alone is a change worth saving, since HasCategoryBeenCreated is
            // true from now on.
            IsDirty = true;
        }

        return category.ItemFlags;
    }

    void Write(IDictionary<long, int> items, long id, int flags)
    {
        // Storing 0 for an unknown id counts as a change, because it makes the item known; writing
        // the same flags again doesn't. A cache that is already dirty stays so.
        IsDirty |= !items.TryGetValue(id, out var present) || present != flags;
        items[id] = flags;
    }
}
