using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sorting;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.GameSettings;
using Vantro.Orvex.Officers;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Core.SortingPredicates;
using ProcessingOption = Vantro.Client.Sorting.SortComparer.ProcessingOption;

namespace Vantro.Orvex.AwayTeams;

/// <summary>In which order those who could go are listed, and who is left out.</summary>
public partial class AwayTeamsAssignmentDataContext
{
    /// <summary>In the order of their toggles.</summary>
    (string Key, Predicate<object> IsPassed)[] _filtersPredicates = [];

    /// <summary>What the player has chosen since he opened the filters.</summary>
    readonly Dictionary<string, bool> _tempFiltersStatus = [];

    /// <summary>Of the toggles, a context each.</summary>
    public ContainerOptionContext OptionContext { get; } = new();
    public SortComparer SortComparer { get; } = SettingsAsset.Create<SortComparer>();

    /// <summary>How many filters count.</summary>
    public int SelectedFiltersAmount => Applied.Values.Count(static isOn => isOn);

    static IReadOnlyDictionary<string, bool> Applied => AwayTeamsManager.Instance.FiltersStatus;

    public void ApplyFilter()
    {
        AwayTeamsManager.Instance.UpdateFilterStatus(_tempFiltersStatus);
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

    void FilterAnew() => SortComparer.ListProcessingOptions = CreateProcessingOptions(FilterFunction.Generate("", [.. _filtersPredicates.Where(filter => IsOn(filter.Key)).Select(static filter => filter.IsPassed)]));

    /// <summary>First those who are best at what the task needs.</summary>
    ProcessingOption[] CreateProcessingOptions(FilterFunction filter)
    {
        List<ProcessingOption> options =
        [
            Option("_task", ByKeyStat), Option("_strength", OfficerSortByStrengthAscending), Option("_attack", OfficerSortByAttackAscending), Option("_defense", OfficerSortByDefenseAscending),
            Option("_health", OfficerSortByHealthAscending), Option("_name", OfficerSortByNameDescending)
        ];
        if (AwayAssignment.HasTraits)
            options.Insert(1, Option("_traits_matched", (a, b) => MatchedTraits(a).CompareTo(MatchedTraits(b)), ByKeyStat));
        if (AssignmentTraitContexts.Count > 1)
            options.InsertRange(2, AssignmentTraitContexts.Keys.Select(trait => Option($"_trait_{trait}", (a, b) => LevelIn(trait, a).CompareTo(LevelIn(trait, b)), ByKeyStat)));
        return [.. options];

        // Who has to lead comes first, and who is free stands before those who would have to leave something.
        ProcessingOption Option(string id, params Comparison<object>[] keys) =>
            new(id, filter, SortFunction.Generate("", [ByWanted, OfficerSortByNotInAwayTeamFirst, OfficerSortByUndeployedFirst, .. keys, OfficerSortByIndexAscending]), "", false);
    }

    int ByWanted(object a, object b) => IsWanted(a).CompareTo(IsWanted(b));

    bool IsWanted(object item) => AwayAssignment.HasRequiredOfficer && OfficerOf(item)?.Id == AwayAssignment.RequiredOfficerSpecId;

    Comparison<object> ByKeyStat => AwayAssignment.KeyStat switch
    {
        OfficerCoreStatType.Attack => OfficerSortByAttackAscending,
        OfficerCoreStatType.Defense => OfficerSortByDefenseAscending,
        _ => OfficerSortByHealthAscending
    };

    int MatchedTraits(object item) => OfficerOf(item)?.OfficerTraitsSpec?.Count(trait => AssignmentTraitContexts.ContainsKey(trait.Id)) ?? 0;

    static int LevelIn(long trait, object item) => OfficerOf(item)?.ActiveOfficerTraits?.GetValueOrDefault(trait)?.Level ?? 0;

    bool IsOn(string key) => _tempFiltersStatus.TryGetValue(key, out var isOn) ? isOn : Applied.TryGetValue(key, out isOn) && isOn;

    static Officer? OfficerOf(object item) => OfficerManager.TryMulticastOfficer(item, out var officer) ? officer : null;
}
