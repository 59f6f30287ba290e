using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.FilterPredicates;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>
/// Leads to the hulls that can be built. It opens when each has its figures and the first pictures are there, and keeps the chosen order while
/// the player looks at a single one.
/// </summary>
public class ShipConstructionHullSelectionSectionDirector : SectionDirectorLoadAndShow
{
    const int None = -1;
    const int ThumbnailsNeededMin = 4;
    const int ThumbnailsBesideTheSelected = 3;
    const int ItemCapacity = 80;

    /// <summary>Seconds of a wait that nobody notices, and of one that everybody does.</summary>
    const double Unnoticed = 0.03, Noticed = 0.3;

    [Stored] SectionID _keepSortOptionWhenEntering = SectionID.ShipConstruction_Details;

    readonly Dictionary<long, FleetPlayerData> _syntheticFleetLookupData = [];
    readonly List<AssetBundleResource> _shipThumbnails = [];

    ShipConstructionInventorySectionContext? _data;
    SceneObject? _thumbnailsReferenceHolder;
    Routine? _fleetTask;
    Routine? _thumbnailTask;
    bool _fleetLookupComplete;
    double _begun;
    int _numberOfLoadedThumbnails;
    int _thumbnailsNeeded;

    public IDictionary<long, FleetPlayerData> FleetData => _syntheticFleetLookupData;

    protected override void OnUpdate()
    {
        if (_data == null || MyState != State.Active)
            return;

        if (_data.SortOptions != null)
            _data.SortOptions.TriggerUpdatedStateEvent();
        _data.TriggerUpdatedStateEvent();
    }

    /// <summary>The places around the selected one, in their order.</summary>
    public static List<int> GetIndexList(int startingIndex, int spread, int listCount)
    {
        var (first, last) = (Math.Max(0, startingIndex - spread), Math.Min(listCount - 1, startingIndex + spread));
        return last < first ? [] : [.. Enumerable.Range(first, last - first + 1)];
    }

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        if (MyState != State.Sleeping || _data == null)
            RefreshContext(storage);
        return _data;
    }

    protected override bool OnPreviousSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (TryPopulateSyntheticShips(status, storage))
            return base.OnPreviousSectionExitSleepOrDrop(status, storage, ref answer);

        answer = CheckFeedback.NotOk;
        return false;
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (_data == null)
            return Say(CheckFeedback.Ignore, ref answer);

        if (status.CurrentSection != _keepSortOptionWhenEntering)
        {
            _data.CurrentIndex = None;
            if (_data.SortOptions != null)
                _data.SortOptions.SelectedSortingOptionIndex = 0;
        }

        if (((status.isGoBackStep ? null : storage.LastTriggerArgs) ?? storage.GetState(MySectionId)) is long blueprint)
        {
            _data.CurrentIndex = _data.InventoryItemList.FindIndex(item => item.ID == blueprint);
            storage.RemoveState(MySectionId);
        }

        _begun = Clock.UnscaledTime;
        if (MyState != State.Sleeping || _shipThumbnails.Count == 0)
        {
            if (_thumbnailsReferenceHolder == null)
                _thumbnailsReferenceHolder = AssetBundleResource.CreateTrackerObject();
            StopRoutine(_thumbnailTask);
            _thumbnailTask = StartRoutine(LoadThumbnails(_data.InventoryItemList, _data.CurrentIndex));
        }

        return Say(CheckFeedback.Ignore, ref answer);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer))
            return false;
        if (_fleetLookupComplete && _numberOfLoadedThumbnails >= _thumbnailsNeeded)
            return true;

        // The pictures may have to come over a slow network.
        if (Clock.UnscaledTime - _begun > Noticed)
            ShowLoadingScreen(status, storage, TransitionMessagingType.Default);
        answer = CheckFeedback.NotOk;
        return false;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        RefreshContext(storage);
        _context = _data;
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        foreach (var item in _data?.InventoryItemList.Where(static item => !item.IsSynthetic) ?? [])
            NewFlagType.InventoryItemBlueprints.SetSeen(item.RefId);
        if (_data != null && status.NextSection != SectionID.ShipConstruction_Details)
            _data.CurrentIndex = None;

        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        ClearThumbnails();
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    protected override void OnDestroyed()
    {
        ClearThumbnails();
        base.OnDestroyed();
    }

    void RefreshContext(SectionStorage storage)
    {
        var job = Hub.JobsManager.GetJobsOfType(JobType.ShipConstruction, false).FirstOrDefault();
        var blueprints = Hub.ShipConstructionManager.GetAllHullBlueprints(true, true, true);
        if (storage.LastTriggerArgs is ShipConstructionInventorySectionContext context)
        {
            _data = context;
            _data.ConstructionJob = job;
            _data.UpdateInventoryList(blueprints, DateTime.MaxValue);
            _data.MarkAllDirty();
            return;
        }

        var (index, order) = (_data?.CurrentIndex ?? None, _data?.SortOptions == null ? 0 : _data.SortOptions.SelectedSortingOptionIndex);
        _data = ShipConstructionInventorySectionContext.GenerateShipConstructionContext(this, ItemCapacity, job);
        _data.UpdateSortOptions(GetOptions(), 0);
        if (_data.SortOptions != null)
            _data.SortOptions.SelectedSortingOptionIndex = order;
        _data.UpdateInventoryList(blueprints, DateTime.MaxValue);
        _data.CurrentIndex = index;
    }

    static List<SortComparer.ProcessingOption> GetOptions()
    {
        var standard = SortFunction.Generate("_standard", InventoryItemWanted, InventoryItemHullIndex);
        return
        [
            standard,
            SortFunction.Generate("_grade", InventoryItemHullGradeAscendingPredicate, InventoryItemHullIndex),
            Only("_explorer", "Explorer", InventoryItemBlueprintExplorersOnly),
            Only("_destroyer", "Destroyer", InventoryItemBlueprintDestroyersOnly),
            Only("_battleship", "Battleship", InventoryItemBlueprintBattleshipsOnly),
            Only("_survey", "Survey", InventoryItemBlueprintSurveysOnly),
            new("_level", null, SortFunction.Generate("_level", BlueprintInventoryItemShipyardLevel, InventoryItemHullIndex), "Level", false)
        ];

        SortComparer.ProcessingOption Only(string id, string icon, Predicate<object> filter) => new(id, FilterFunction.Generate(id, filter), standard, icon, false);
    }

    /// <summary>Makes as many at once as nobody notices, the others one a frame. A hull that the player has come to see since the last visit gets its fleet, too.</summary>
    /// <returns>Whether all are there.</returns>
    bool TryPopulateSyntheticShips(SectionStatus status, SectionStorage storage)
    {
        if (_data == null)
            InitializeLocalContext(storage);
        for (var begun = Clock.RealTime; Clock.RealTime - begun < Unnoticed && WithoutFleet().FirstOrDefault() is { } item;)
            MakeFleet(item);
        _fleetLookupComplete = WithoutFleet().FirstOrDefault() == null;
        if (_fleetLookupComplete)
            return true;

        if (_fleetTask is not { IsDone: false })
            _fleetTask = StartRoutine(MakeFleets());
        ShowLoadingScreen(status, storage, TransitionMessagingType.Default);
        return false;
    }

    IEnumerable<InventoryItem> WithoutFleet() => _data!.InventoryItemList.Where(item => !item.IsSynthetic && !_syntheticFleetLookupData.ContainsKey(item.ID));

    IEnumerator MakeFleets()
    {
        while (WithoutFleet().FirstOrDefault() is { } item)
        {
            MakeFleet(item);
            yield return null;
        }

        _fleetLookupComplete = true;
    }

    void MakeFleet(InventoryItem item) => _syntheticFleetLookupData[item.ID] = OrvexApp.Service<FleetService>().CreateSyntheticFleet(item.HullSpec);

    /// <summary>Loads those around the selected hull first, the others one a frame. A picture that can't be had counts as there.</summary>
    IEnumerator LoadThumbnails(List<InventoryItem> items, int current)
    {
        _shipThumbnails.ForEach(static picture => picture.Release(true));
        _shipThumbnails.Clear();
        List<AssetBundleResource> pictures = [];
        foreach (var item in items.Where(static item => !item.IsSynthetic))
        {
            if (AssetDefinition.Find<ShipThumbnailDefinition>(item.HullSpec?.IdRefs?.ArtId ?? None) is { } definition)
                pictures.Add(definition.Resource);
            else
                Debug.LogErrorFormat((int)OrvexLogGroups.Ships, "ShipConstructionHullSelectionSectionDirector::LoadThumbnails – {0} has no picture", item.HullSpec?.Name);
        }

        (_numberOfLoadedThumbnails, _thumbnailsNeeded) = (0, Math.Min(ThumbnailsNeededMin, pictures.Count));
        var first = GetIndexList(Math.Max(0, current), ThumbnailsBesideTheSelected, pictures.Count);
        first.ForEach(index => Load(pictures[index]));
        for (var i = 0; i < pictures.Count; i++)
        {
            if (first.Contains(i))
                continue;
            Load(pictures[i]);
            yield return null;
        }
    }

    void Load(AssetBundleResource picture)
    {
        _shipThumbnails.Add(picture);
        picture.DidCompleteLoadEvent += ShipThumbnailDidLoad;
        picture.DidFailLoadEvent += ShipThumbnailDidFail;
        picture.Load(null, _thumbnailsReferenceHolder, false);
        if (picture.IsLoaded)
            ShipThumbnailDidLoad(picture);
    }

    void ShipThumbnailDidFail(AssetBundleResource picture, string error) => ShipThumbnailDidLoad(picture);

    void ShipThumbnailDidLoad(AssetBundleResource picture)
    {
        picture.DidCompleteLoadEvent -= ShipThumbnailDidLoad;
        picture.DidFailLoadEvent -= ShipThumbnailDidFail;
        _numberOfLoadedThumbnails++;
    }

    void ClearThumbnails()
    {
        StopRoutine(_thumbnailTask);
        _thumbnailTask = null;
        foreach (var picture in _shipThumbnails)
        {
            picture.DidCompleteLoadEvent -= ShipThumbnailDidLoad;
            picture.DidFailLoadEvent -= ShipThumbnailDidFail;
            picture.Release(true);
        }

        _shipThumbnails.Clear();
        if (_thumbnailsReferenceHolder != null)
            _thumbnailsReferenceHolder.DestroyWithAssets();
        _thumbnailsReferenceHolder = null;
    }
}
