using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.SortingPredicates;
using ProcessingOption = Vantro.Client.Sorting.SortComparer.ProcessingOption;

namespace Vantro.Orvex.AwayTeams;

/// <summary>Says in which order those who could go are listed, and who is left out.</summary>
public partial class AwayTeamsAssignmentDataContext
{
    /// <summary>The filters stand in the order of their toggles.</summary>
    (string Key, Predicate<object> IsPassed)[] _filtersPredicates = [];

    /// <summary>What the player has chosen since the filters were opened.</summary>
    readonly Dictionary<string, bool> _tempFiltersStatus = [];

    /// <summary>Has a context for each toggle.</summary>
    public ContainerOptionContext OptionContext { get; } = new();
    public SortComparer SortComparer { get; } = SettingsAsset.Create<SortComparer>();

    /// <summary>How many filters count.</summary>
    public int SelectedFiltersAmount => Applied.Values.Count(static isOn => isOn);

    static IReadOnlyDictionary<string, bool> Applied => AwayTeams.FiltersStatus;

    public void ApplyFilter()
    {
        AwayTeams.UpdateFilterStatus(_tempFiltersStatus);
        _tempFiltersStatus.Clear();
    }

    public void CancelFilter()
    {
        _tempFiltersStatus.Clear();
        FilterAnew();
    }

    void CreateFilters()
    {
        _filtersPredicates =
        [
            ("notOnDockedShips", static item => OfficerOf(item) is { AssignedFleet: not { IsDeployed: false } }),
            ("notOnDeployedShips", static item => OfficerOf(item) is { AssignedFleet: not { IsDeployed: true } }),
            ("notOnAwayTeamAssigment", static item => OfficerOf(item) is { IsAssignedToAwayTeam: false }),
            ("withNoTraits", item => MatchedTraits(item) > 0)
        ];
        for (var i = 0; i < _filtersPredicates.Length; i++)
        {
            var key = _filtersPredicates[i].Key;
            OptionContext.AddChild(new ToggleOptionContext
            {
                LabelContext = new LocaleTextContext($"away_teams_filter_label_{i + 1}", "away_teams") { OverrideBaseIdentifier = true },
                GetCallback = { Callback = () => IsOn(key) },
                SetCallback = { Callback = isOn => UpdateFilter(isOn, key) },
            });
        }

        FilterAnew();
        (SortComparer.SelectedSortingOptionIndex, SortComparer.SelectedSortDirection) = (0, SortDirection.Descending);
    }

    /// <summary>The list shows at once what the choice would leave.</summary>
    void UpdateFilter(bool isOn, string key)
    {
        _tempFiltersStatus[key] = isOn;
        FilterAnew();
    }

    void FilterAnew() => SortComparer.ListProcessingOptions = CreateProcessingOptions(FilterFunction.Generate("",
        [.. _filtersPredicates.Where(filter => IsOn(filter.Key)).Select(static filter => filter.IsPassed)]));

    ProcessingOption[] CreateProcessingOptions(FilterFunction filter)
    {
        List<ProcessingOption> options =
        [
            Option("_strength", OfficerSortByStrengthAscending), Option("_attack", OfficerSortByAttackAscending), Option("_defense", OfficerSortByDefenseAscending),
            Option("_health", OfficerSortByHealthAscending),
            Option("_name", OfficerSortByNameDescending)
        ];
        if (AwayAssignment.HasTraits)
            options.Insert(options.Count - 1, Option("_traits_matched", (a, b) => MatchedTraits(a).CompareTo(MatchedTraits(b)), OfficerSortByAttackAscending, OfficerSortByStrengthAscending));
        foreach (var (trait, context) in AssignmentTraitContexts)
        {
            var option = Option(context.TraitSpec.IdRefs.LocaStringId, (a, b) => HasTrait(trait, a).CompareTo(HasTrait(trait, b)), OfficerSortByAttackAscending, OfficerSortByStrengthAscending);
            option.UseAuxiliaryOption = true;
            options.Add(option);
        }

        return [.. options];

        // Among equals, those who are free come before those who would have to leave something.
        ProcessingOption Option(string id, params Comparison<object>[] keys) =>
            new(id, filter, SortFunction.Generate("", [.. keys, OfficerSortByNotInAwayTeamFirst, OfficerSortByUndeployedFirst, OfficerSortByIndexAscending]), "", false);
    }

    int MatchedTraits(object item) => OfficerOf(item)?.OfficerTraitsSpec?.Count(trait => AssignmentTraitContexts.ContainsKey(trait.Id)) ?? 0;

    static bool HasTrait(long trait, object item) => OfficerOf(item)?.OfficerTraitsSpec?.Any(own => own.Id == trait) == true;

    bool IsOn(string key) => _tempFiltersStatus.TryGetValue(key, out var isOn) ? isOn : Applied.TryGetValue(key, out isOn) && isOn;

    static Officer? OfficerOf(object item) => OfficerManager.TryMulticastOfficer(item, out var officer) ? officer : null;
}
