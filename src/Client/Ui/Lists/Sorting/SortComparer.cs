using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Sorting;

/// <summary>
/// The ways in which the player can order and filter a list, and which one is chosen. Change what is to change, then call
/// <see cref="TriggerUpdatedStateEvent"/> once.
/// </summary>
public partial class SortComparer : SettingsAsset, IComparer, IFilter
{
    const int None = -1;

    [Stored] ProcessingOption[] _listProcessingOptions = [];
    [Stored] SortDirection _selectedSortDirection = SortDirection.Ascending;
    [Stored] int _selectedSortingOptionIndex = None;

    int _dirty = ReactiveElements.Everything;

    public SortComparer()
    {
    }

    public SortComparer(List<SortFunction>? sortingOptions, bool selectFirst)
        : this(sortingOptions?.ConvertAll(static option => (ProcessingOption)option), selectFirst)
    {
    }

    public SortComparer(List<FilterFunction>? sortingOptions, bool selectFirst)
        : this(sortingOptions?.ConvertAll(static option => (ProcessingOption)option), selectFirst)
    {
    }

    public SortComparer(List<ProcessingOption>? sortingOptions, bool selectFirst)
    {
        _listProcessingOptions = sortingOptions?.ToArray() ?? [];
        _selectedSortingOptionIndex = selectFirst ? 0 : None;
    }

    /// <summary>Gets the bits of <see cref="ReactiveElements"/> that changed.</summary>
    public HubEvent<int> OnUpdatedEvent;

    /// <summary>Setting none or an empty list keeps the options. The choice stays within them.</summary>
    public IList<ProcessingOption> ListProcessingOptions
    {
        get => _listProcessingOptions;
        set
        {
            if (ReferenceEquals(value, _listProcessingOptions))
                return;

            if (value is { Count: > 0 })
                _listProcessingOptions = value.ToArray();
            SelectedSortingOptionIndex = Math.Min(_selectedSortingOptionIndex, _listProcessingOptions.Length - 1);
            _dirty |= ReactiveElements.Any | ReactiveElements.OptionList;
        }
    }

    /// <summary>-1 when the list isn't sorted.</summary>
    public int SelectedSortingOptionIndex
    {
        get => _selectedSortingOptionIndex;
        set => Set(ref _selectedSortingOptionIndex, value, ReactiveElements.SelectedOption);
    }

    public SortDirection SelectedSortDirection
    {
        get => _selectedSortDirection;
        set => Set(ref _selectedSortDirection, value, ReactiveElements.SortDirection);
    }

    ProcessingOption? Selected => _selectedSortingOptionIndex >= 0 && _selectedSortingOptionIndex < _listProcessingOptions.Length
        ? _listProcessingOptions[_selectedSortingOptionIndex]
        : null;

    public int Compare(object? x, object? y) =>
        Selected is not { } option ? 0
        : _selectedSortDirection == SortDirection.Ascending ? option.Compare(x, y)
        : option.CompareDescending(x, y);

    public bool Filter(object obj) => Selected?.Filter(obj) ?? true;

    public void TriggerUpdatedStateEvent()
    {
        var dirty = _dirty;
        ClearDirtyFlag();
        if (dirty != 0)
            OnUpdatedEvent.Raise(dirty);
    }

    public void ClearDirtyFlag() => _dirty = 0;

    /// <summary>Gives all options one filter and one order.</summary>
    public bool SetPredicates(int index, FilterFunction filter, SortFunction sort)
    {
        if (index < 0 || index >= _listProcessingOptions.Length || _listProcessingOptions.Contains(null))
            return false;

        _listProcessingOptions = Array.ConvertAll(
            _listProcessingOptions, option => new ProcessingOption(option.DisplayKey, filter, sort, option.IconKey, false));
        return true;
    }

    void Set<T>(ref T field, T value, int element)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        _dirty |= ReactiveElements.Any | element;
    }

    public static class ReactiveElements
    {
        public const int Any = 1;
        public const int OptionList = 2;
        public const int SelectedOption = 4;
        public const int SortDirection = 8;
        public const int Everything = -1;
    }
}
