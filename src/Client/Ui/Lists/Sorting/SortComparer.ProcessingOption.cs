using System;
using System.Collections;

namespace Vantro.Client.Sorting;

public partial class SortComparer
{
    /// <summary>One choice: an order, a filter, or both.</summary>
    public class ProcessingOption : IComparer, IFilter
    {
        [Stored] string _displayKey = "";
        [Stored(Optional = true)] string? _iconKey = "";

        readonly FilterFunction? _filteringOption;
        readonly SortFunction? _sortingOption;

        public ProcessingOption()
        {
        }

        public ProcessingOption(string id, FilterFunction? filter, SortFunction? sort, string? iconKey, bool useAuxiliaryOption)
        {
            (_displayKey, _iconKey) = (id, iconKey);
            (_filteringOption, _sortingOption) = (filter, sort);
            UseAuxiliaryOption = useAuxiliaryOption;
        }

        public ProcessingOption(string id, Predicate<object>? filter, Comparison<object>? sort, string? iconKey)
            : this(id, filter != null ? FilterFunction.Generate(id, filter) : null, sort != null ? SortFunction.Generate(id, sort) : null, iconKey, false)
        {
        }

        /// <summary>A widget may show it with a second kind of button.</summary>
        public bool UseAuxiliaryOption { get; set; }
        public string DisplayKey { get => _displayKey; set => _displayKey = value; }
        public string? IconKey { get => _iconKey; set => _iconKey = value; }

        public static implicit operator ProcessingOption(SortFunction sort) => new(sort.DisplayKey, null, sort, null, false);

        public static implicit operator ProcessingOption(FilterFunction filter) => new(filter.DisplayKey, filter, null, null, false);

        public bool Filter(object obj) => _filteringOption?.Filter(obj) ?? true;

        public int Compare(object? a, object? b) => _sortingOption?.Compare(a, b) ?? 0;

        public int CompareDescending(object? a, object? b) => -Compare(a, b);
    }
}
