using System;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Keeps what each change of the section has loaded, and how long that took. It forgets everything when the next section comes.</summary>
public class AssetLoadingRecorder : Behaviour
{
    static Action? _forceClear;
    static Action? _forceRefresh;

    readonly Dictionary<string, AssetLoadingEntry> _entriesDictionary = [];
    readonly List<AssetLoadingEntry> _entriesList = [];
    bool _dirty;
    SectionID _leaving;
    SectionID _entering;

    /// <summary>Once a frame, when there is something new. The list stays the recorder's.</summary>
    public static HubEvent<List<AssetLoadingEntry>> OnAssetLoadingListUpdated;

    static SectionManager Sections => Hub.SectionManager;

    public static void TriggerForceClear() => _forceClear?.Invoke();

    /// <summary>Tells the whole list once more.</summary>
    public static void TriggerForceRefresh() => _forceRefresh?.Invoke();

    protected override void OnCreated()
    {
        _forceClear += ClearCollections;
        _forceRefresh += ForceRefresh;
        Sections.OnLeaveSection += OnLeaveSection;
        Sections.OnEnterSection += OnEnterSection;
        StreamingLoadingScreenManager.OnBlockingItemAdded += BlockingItemAdded;
        StreamingLoadingScreenManager.OnAllItemAdded += AllItemAdded;
    }

    protected override void OnUpdate()
    {
        if (_dirty)
            OnAssetLoadingListUpdated.Raise(_entriesList);
        _dirty = false;
    }

    protected override void OnDestroyed()
    {
        _forceClear -= ClearCollections;
        _forceRefresh -= ForceRefresh;
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._01_CheckingIfOkToLeave)
            AddChange(AssetLoadingEntryType.StartSectionChange, status);
        return CheckFeedback.Ignore;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase != SectionEnterPhases._01_PrepareSectionActivation)
            return CheckFeedback.Ignore;

        ClearCollections();
        AddChange(AssetLoadingEntryType.EndSectionChange, status);
        return CheckFeedback.Ignore;
    }

    void AddChange(AssetLoadingEntryType type, SectionStatus status)
    {
        (_leaving, _entering) = (status.CurrentSection, status.NextSection);
        _entriesList.Add(new AssetLoadingEntry { EntryType = type, LeavingSection = _leaving, EnteringORCurrentSection = _entering });
        _dirty = true;
    }

    void AllItemAdded(AssetBundleResource resource) => Add(resource, AssetLoadingEntryType.AllAssetLoad);

    void BlockingItemAdded(AssetBundleResource resource) => Add(resource, AssetLoadingEntryType.BlockingAssetLoad);

    void Add(AssetBundleResource resource, AssetLoadingEntryType type)
    {
        if (!_entriesDictionary.ContainsKey(resource.Guid))
        {
            var entry = new AssetLoadingEntry
            {
                EntryType = type, AssetPath = resource.ResourcePath, LoadingStartTime = (float)Clock.Time, LoadingProgress = resource.Progress,
                HeapBefore = Heap(), LeavingSection = _leaving, EnteringORCurrentSection = _entering
            };
            _entriesDictionary.Add(resource.Guid, entry);
            _entriesList.Add(entry);
        }

        _dirty = true;
        Unfollow(resource);
        if (resource.IsLoaded)
        {
            End(resource, false);
            return;
        }

        resource.DidCompleteLoadEvent += OnLoaded;
        resource.DidFailLoadEvent += OnFailed;
    }

    void OnLoaded(AssetBundleResource resource) => End(resource, false);

    void OnFailed(AssetBundleResource resource, string error) => End(resource, true);

    void End(AssetBundleResource resource, bool failed)
    {
        Unfollow(resource);
        if (!_entriesDictionary.TryGetValue(resource.Guid, out var entry))
            return;

        (entry.LoadingEndTime, entry.LoadingProgress, entry.LoadingOver, entry.LoadingError) = ((float)Clock.Time, resource.Progress, resource.IsLoaded, failed);
        (entry.AssetBundle, entry.AssetName) = (BundleOf(resource), resource.LoadedAssetName);
        entry.AssetSize = TextureStats.CalculateTextureSizeBytes(resource.LoadedResource as Texture);
        entry.HeapAfter = Heap();
        entry.MemoryAllocatedAfter = DeviceInfo.UsedMemory;
        _dirty = true;
    }

    void Unfollow(AssetBundleResource resource)
    {
        resource.DidCompleteLoadEvent -= OnLoaded;
        resource.DidFailLoadEvent -= OnFailed;
    }

    void ClearCollections()
    {
        _entriesDictionary.Clear();
        _entriesList.Clear();
        _dirty = true;
    }

    void ForceRefresh() => _dirty = true;

    static string BundleOf(AssetBundleResource resource) =>
        resource.IsLoaded ? Hub.AssetBundles.AssetBundleManager.FindAssetIndex(resource.HashedGUID, resource.Guid, false)?.Bundle.Name ?? "" : "";

    /// <summary>Megabytes that the heap uses.</summary>
    static double Heap() => NativeStatsWrapper.Instance.MonoHeapUsedInMB;
}
