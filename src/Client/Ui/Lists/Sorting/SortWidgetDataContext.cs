#nullable disable
using System;
using System.Collections;
using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.Client.Sorting;

/// <summary>The orders of a list, and the chosen one. The screen writes the choice back when it hears of it.</summary>
public class SortWidgetDataContext : IComparer
{
    public List<SortFunction> SortingOptions;
    public bool Ascending;

    /// <summary>Called with the direction, up for true, and the index.</summary>
    public Action<bool, int> SortPredicateChanged;
    public int ActiveIndex;

    public int Compare(object x, object y)
    {
        var order = SortingOptions[ActiveIndex];
        return Ascending ? order.Ascending(x, y) : order.Descending(x, y);
    }
}
