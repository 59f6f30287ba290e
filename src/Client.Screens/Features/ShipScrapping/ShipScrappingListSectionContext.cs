using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.FilterPredicates;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.ShipScrapping;

/// <summary>The player's ships as the scrapyard lists them, and the one that it works on.</summary>
public class ShipScrappingListSectionContext(ShipScrappingSectionDirector? director)
{
    const int None = -1;

    readonly List<FleetPlayerData> _rawFleetList = [];

    CachedService<FleetService> _fleetService;
    IJob? _scrappingJob;

    /// <summary>Other ships, or in another order.</summary>
    public HubEvent FleetsChangedEvent;

    /// <summary>Comes also when the same job has got further.</summary>
    public HubEvent JobChangedEvent;

    public ShipScrappingSectionDirector? ScrappingSectionDirector { get; } = director;

    /// <summary>The fleets on view, in the chosen order. A ship that is in no fleet has one made up for it.</summary>
    public List<FleetPlayerData> Fleets { get; } = [];

    public SortComparer? SortComparer { get; private set; }

    public IJob? ScrappingJob
    {
        get => _scrappingJob;
        set
        {
            _scrappingJob = value;
            JobChangedEvent.Raise();
        }
    }

    /// <summary>The entry to bring into view, or -1.</summary>
    public int FocusListId { get; set; } = None;

    /// <param name="drydockId">-1 for a ship in the hangar. Only those can be taken apart.</param>
    public static ScrappingEligibilityStatus GetScrappingEligibilityStatus(long hullId, long drydockId)
    {
        if (drydockId != None)
            return ScrappingEligibilityStatus.CannotScrap_Assigned;
        if (StarbaseManager.Instance.GetScrapyardModuleData() is not { CurrentLevel: > 0 } scrapyard
            || SpecManager.Instance.GetBlueprintSpecByOutputId(hullId) is not { ScrapLevel: not 0 } blueprint)
            return ScrappingEligibilityStatus.CannotScrap_ScrappingLocked;
        return scrapyard.CurrentLevel < blueprint.ScrapLevel ? ScrappingEligibilityStatus.CannotScrap_LevelTooLow : ScrappingEligibilityStatus.CanScrap;
    }

    /// <summary>The choice of an order outlasts a visit.</summary>
    public void InitSortComparer()
    {
        if (SortComparer == null)
            SortComparer = new SortComparer(GenerateProcessingOptionsForScrapping(), selectFirst: true);
        SortComparer.OnUpdatedEvent += OnSortComparerUpdated;
    }

    public void UpdateScrappingShips(List<Ship> newPlayerShips)
    {
        _rawFleetList.Clear();
        _rawFleetList.AddRange(newPlayerShips.Select(ship => ship.Fleet ?? _fleetService.Required.CreateSyntheticFleet(ship)));
        Sort();
    }

    public void Sort()
    {
        Fleets.Clear();
        if (_rawFleetList.Count > 0)
            IListSorterHelper.AddRangeWithFilter(Fleets, _rawFleetList, SortComparer);
        if (SortComparer != null)
            Fleets.SafeSort(SortComparer);
        FleetsChangedEvent.Raise();
    }

    /// <summary>Looks for the first ship that yields this when it is taken apart.</summary>
    public void SetFocusShipIndexByScrappedResourceId(long resourceId) => FocusListId = Fleets.FindIndex(fleet =>
        fleet.Ship is { } ship && ShipScrappingManager.Instance.GetScrappingRewards(ship)?.Exists(reward => reward.ResourceSpec?.Id == resourceId) == true);

    static List<SortComparer.ProcessingOption> GenerateProcessingOptionsForScrapping()
    {
        var strength = SortFunction.Generate("_strength", FleetPlayerDataShipStrengthAscendingPredicate, FleetPlayerDataShipHullIndex);
        return
        [
            Only("_scrappable", "Scrappable", FleetPlayerDataScrappableOnly),
            strength,
            SortFunction.Generate("_rarity", FleetPlayerDataShipHullRarityAscendingPredicate, FleetPlayerDataShipStrengthAscendingPredicate, FleetPlayerDataShipHullIndex),
            SortFunction.Generate("_grade", FleetPlayerDataShipHullGradeAscendingPredicate, FleetPlayerDataShipStrengthAscendingPredicate, FleetPlayerDataShipHullIndex),
            Only("_explorer", "Explorer", FleetPlayerDataExplorersOrInvalidOnly),
            Only("_interceptor", "Destroyer", FleetPlayerDataDestroyersOrInvalidOnly),
            Only("_battleship", "Battleship", FleetPlayerDataBattleshipsOrInvalidOnly),
            Only("_survey", "Survey", FleetPlayerDataSurveysOrInvalidOnly)
        ];

        SortComparer.ProcessingOption Only(string id, string icon, System.Predicate<object> filter) => new(id, FilterFunction.Generate(id, filter), strength, icon, false);
    }

    void OnSortComparerUpdated(int dirtyFlag) => Sort();
}
