using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.SortingPredicates;
using ProcessingOption = Vantro.Client.Sorting.SortComparer.ProcessingOption;

namespace Vantro.Orvex.OfficerAssignment;

/// <summary>The crew of one ship, as it is and as the player would have it, and how the list of those who could join it is ordered.</summary>
public class OfficerAssignmentViewContext : IBackButtonContext, IFilteredList
{
    const string LocaleCategory = "officers";
    const string NotOnShips = "notOnShips";
    const string NotOnDeployedShips = "notOnDeployedShips";
    const string NotOnAwayTeamAssigment = "notOnAwayTeamAssigment";

    /// <summary>The filters stand in the order of their toggles.</summary>
    readonly (string Key, Predicate<object> IsPassed)[] _filtersPredicates;

    /// <summary>What the player has chosen since the filters were opened.</summary>
    readonly Dictionary<string, bool> _tempFiltersStatus = [];

    Comparison<object>? _sortByGroupPredicate;

    OfficerAssignmentViewContext(FleetPlayerData fleet)
    {
        CurrentFleet = fleet;
        _filtersPredicates =
        [
            (NotOnShips, OfficerNotOnOurShip), (NotOnDeployedShips, OfficerNotOnDeployedShips), (NotOnAwayTeamAssigment, OfficerNotOnAwayTeamAssigment)
        ];
        for (var i = 0; i < _filtersPredicates.Length; i++)
        {
            var key = _filtersPredicates[i].Key;
            OptionContext.AddChild(new ToggleOptionContext
            {
                LabelContext = new LocaleTextContext($"officer_assignment_filter_label_{i + 1}", LocaleCategory) { OverrideBaseIdentifier = true },
                GetCallback = { Callback = () => _tempFiltersStatus.TryGetValue(key, out var isOn) ? isOn : IsOn(key) },
                SetCallback = { Callback = isOn => UpdateFilter(isOn, key) },
            });
        }

        UpdateSelectedFiltersAmount();
    }

    /// <summary>Effects to play, as bits of <see cref="OfficerAssignmentViewController.VFXFlags"/>.</summary>
    public HubEvent<int> OnVFXRequired;

    public HubEvent OnModifiedFleetModifiedEvent;
    public HubEvent<bool> OnScreenDirtinessChanged;

    /// <summary>The fleet with the crew that the server knows.</summary>
    public FleetPlayerData CurrentFleet { get; }

    /// <summary>The fleet with the crew that the player has put together.</summary>
    public FleetPlayerData? ModifiedFleet { get; set; }

    /// <summary>A fleet with copies of the present crew, to compare with.</summary>
    public FleetPlayerData? SyntheticOfficersFleet { get; set; }

    public SortComparer? SortComparer { get; set; }

    /// <summary>A saved crew that is to take its seats, by seat.</summary>
    public Officer?[]? OfficerPresetApplied { get; set; }

    /// <summary>Who is shown from close by, and what the crew was worth before the player left to train them.</summary>
    public OfficerDetailPoupContext? DetailPopup { get; set; }

    public ContainerOptionContext OptionContext { get; } = new();

    /// <summary>How many filters count.</summary>
    public int SelectedFiltersAmount { get; private set; }

    public GenericButtonContext? ButtonContext => null;
    public Action? OnBackButtonClicked { get; set; }

    /// <summary>The player has changed something that isn't sent yet.</summary>
    public bool ScreenDirty
    {
        get;
        set
        {
            field = value;
            OnScreenDirtinessChanged.Raise(value);
        }
    }

    static IReadOnlyDictionary<string, bool> Applied => OfficerManager.Instance.FiltersStatus;

    /// <param name="last">If the player left the same fleet in the middle, its crew is still the one that they had put together.</param>
    public static OfficerAssignmentViewContext CreateContext(FleetPlayerData fleet, OfficerAssignmentViewContext? last = null) =>
        new(fleet) { ModifiedFleet = last is { ScreenDirty: true } && last.CurrentFleet == fleet ? last.ModifiedFleet : null };

    /// <summary>The strongest first, unless the player wants something else.</summary>
    /// <param name="sortByGroup">Puts those first who go with the captain.</param>
    public void InitSortComparer(Comparison<object> sortByGroup)
    {
        if (SortComparer != null)
            return;

        _sortByGroupPredicate = sortByGroup;
        SortComparer = SettingsAsset.Create<SortComparer>();
        SortComparer.ListProcessingOptions = CreateProcessingOptions(GetSelectedFiltersPredicates())!;
        (SortComparer.SelectedSortingOptionIndex, SortComparer.SelectedSortDirection) = (0, SortDirection.Descending);
    }

    /// <summary>The list shows at once what the choice would leave.</summary>
    public void UpdateFilter(bool add, string key)
    {
        _tempFiltersStatus[key] = add;
        UpdateSortComparerFilters([.. _filtersPredicates.Where(filter => _tempFiltersStatus.TryGetValue(filter.Key, out var isOn) ? isOn : IsOn(filter.Key)).Select(static filter => filter.IsPassed)]);
    }

    public void ApplyFilter()
    {
        OfficerManager.Instance.UpdateFilterStatus(_tempFiltersStatus);
        _tempFiltersStatus.Clear();
        UpdateSelectedFiltersAmount();
    }

    public void CancelFilter()
    {
        _tempFiltersStatus.Clear();
        UpdateSortComparerFilters(GetSelectedFiltersPredicates());
        UpdateSelectedFiltersAmount();
    }

    /// <summary>The next showing begins with the crew as it is.</summary>
    public void Discard()
    {
        // Whoever was only tried as a captain no longer counts those at his side.
        ModifiedFleet?.UpdateOfficers(null);
        (ModifiedFleet, SyntheticOfficersFleet, SortComparer) = (null, null, null);
    }

    Predicate<object>[] GetSelectedFiltersPredicates() => [.. _filtersPredicates.Where(static filter => IsOn(filter.Key)).Select(static filter => filter.IsPassed)];

    void UpdateSelectedFiltersAmount() => SelectedFiltersAmount = Applied.Values.Count(static isOn => isOn);

    void UpdateSortComparerFilters(Predicate<object>[] predicates)
    {
        if (SortComparer != null)
            SortComparer.ListProcessingOptions = CreateProcessingOptions(predicates)!;
    }

    ProcessingOption[]? CreateProcessingOptions(Predicate<object>[] predicates)
    {
        var filter = FilterFunction.Generate("", predicates);
        return
        [
            Option("_strength", OfficerSortByUndeployedFirst, OfficerSortByStrengthAscending),
            Option("_class", OfficerSortByUndeployedFirst, OfficerSortByClassDecending, OfficerSortByStrengthAscending),
            Option("_below_deck_ability", OfficerSortByUndeployedFirst, OfficerSortByBelowDeckAbilityAscending),
            Option("_ship", OfficerSortByUndeployedFirst, OfficerSortByShipDescending, OfficerSortByStrengthAscending),
            Option("_group", _sortByGroupPredicate!, OfficerSortBySynergyAscending, OfficerSortByUndeployedFirst, OfficerSortByStrengthAscending),
            Option("_attack", OfficerSortByUndeployedFirst, OfficerSortByAttackAscending),
            Option("_defense", OfficerSortByUndeployedFirst, OfficerSortByDefenseAscending),
            Option("_health", OfficerSortByUndeployedFirst, OfficerSortByHealthAscending),
            Option("_name", OfficerSortByUndeployedFirst, OfficerSortByNameDescending)
        ];

        ProcessingOption Option(string id, params Comparison<object>[] keys) => new(id, filter, SortFunction.Generate("", [.. keys, OfficerSortByIndexAscending]), "", false);
    }

    bool OfficerNotOnOurShip(object item)
    {
        if (OfficerManager.TryMulticastOfficer(item, out var officer) && officer != null)
            return !IsOfficerOnShip(officer);

        Debug.LogError("Failed multicast!");
        return true;
    }

    /// <summary>Whether the officer serves on this ship, or on any other.</summary>
    bool IsOfficerOnShip(Officer officer) =>
        ModifiedFleet?.FleetOfficersWithLockedCrew.Exists(seated => seated?.Id == officer.Id) == true || officer.AssignedFleet != null;

    static bool OfficerNotOnDeployedShips(object item) => OfficerManager.TryMulticastOfficer(item, out var officer) && officer?.AssignedFleet is not { IsDeployed: true };
    static bool OfficerNotOnAwayTeamAssigment(object item) => OfficerManager.TryMulticastOfficer(item, out var officer) && officer is { IsAssignedToAwayTeam: false };

    static bool IsOn(string key) => Applied.TryGetValue(key, out var isOn) && isOn;
}
