using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>What the shared drawer offers: buttons, or the orders of a list.</summary>
public class DropdownDrawerDataContext
{
    public enum DropdownDrawerMode
    {
        Simple = 0, Sorting = 1
    }

    public DropdownDrawerDataContext(List<GenericButtonContext> items, Action<int> onItemSelected, Func<int> getSelectedItemIndex)
    {
        Mode = DropdownDrawerMode.Simple;
        (Items, OnItemSelected, GetSelectedItemIndex) = (items, onItemSelected, getSelectedItemIndex);
    }

    public DropdownDrawerDataContext(SortComparer sortComparer) => (Mode, SortComparer) = (DropdownDrawerMode.Sorting, sortComparer);

    public DropdownDrawerMode Mode { get; set; }

    /// <summary>What there is to choose; null for nothing above the list.</summary>
    public LocaleTextContext? Title { get; set; }
    public List<GenericButtonContext> Items { get; set; } = [];

    /// <summary>What is chosen before; null shows nothing as chosen.</summary>
    public Func<int>? GetSelectedItemIndex { get; set; }
    public Action<int>? OnItemSelected { get; set; }
    public SortComparer? SortComparer { get; set; }
}
