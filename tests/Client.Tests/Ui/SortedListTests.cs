using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Sorting;
using Vantro.Client.Utils;
using Xunit;
using static Vantro.Client.Sorting.SelectableListDirtyFlags;

namespace Vantro.Client.Tests.Ui;

public class SortedListTests
{
    static readonly SortComparer.ProcessingOption ByValue = new("value", null, (a, b) => ((string)a).CompareTo((string)b), "");
    static readonly SortComparer.ProcessingOption Short = new("short", text => ((string)text).Length < 2, null, "");

    [Fact]
    public void A_comparer_tells_once_what_changed()
    {
        var told = new List<int>();
        var comparer = new SortComparer([ByValue, Short, ByValue], selectFirst: false);
        comparer.OnUpdatedEvent += told.Add;
        Assert.Equal(0, comparer.Compare("b", "a"));
        comparer.TriggerUpdatedStateEvent();
        comparer.SelectedSortingOptionIndex = 2;
        comparer.SelectedSortDirection = SortDirection.Descending;
        comparer.TriggerUpdatedStateEvent();
        comparer.TriggerUpdatedStateEvent();
        Assert.Equal(-1, comparer.Compare("b", "a"));
        comparer.ListProcessingOptions = [ByValue, Short];
        comparer.TriggerUpdatedStateEvent();
        comparer.ListProcessingOptions = [];
        comparer.TriggerUpdatedStateEvent();
        Assert.Equal([-1, 13, 7, 3], told);
        Assert.Equal(2, comparer.ListProcessingOptions.Count);
    }

    [Fact]
    public void List_data_follows_its_current_element()
    {
        var data = new SelectableListData<string>(["c", "a", "bb"], new SortComparer([ByValue, Short], selectFirst: true), DateTime.MaxValue);
        Assert.Equal(["a", "bb", "c"], data.List);
        Assert.Equal(0, data.TrySort() & ~ELEMENT_LIST);
        Assert.Equal(SELECTED_ELEMENT, data.TrySetCurrentIndex(2));
        Assert.Equal(1, data.LastMovementDirection);
        Assert.Equal(0, data.TrySetCurrentIndex(3));
        data.SortOptions.SelectedSortingOptionIndex = 1;
        Assert.Equal(ELEMENT_LIST, data.TrySort());
        Assert.Equal((0, "c"), (data.CurrentIndex, data.CurrentElement));

        data.SortOptions.SelectedSortingOptionIndex = 0;
        Assert.Equal(ELEMENT_LIST, data.TryUpdateElementList(["x", "y", "c"], retainSelection: true, DateTime.MinValue));
        Assert.Equal((0, "c"), (data.CurrentIndex, data.CurrentElement));
        Assert.Equal(ELEMENT_LIST | SELECTED_ELEMENT, data.TryUpdateElementList(["x", "y"], retainSelection: true, DateTime.MinValue));
        Assert.Null(data.CurrentElement);
        Assert.True(data.RequiresUpdate(DateTime.UtcNow));
    }

    [Theory]
    [InlineData("sorted")]
    [InlineData("reversed")]
    [InlineData("equal")]
    [InlineData("halves")]
    public void Long_lists_in_any_order_are_sorted_soon(string order)
    {
        const int Count = 50_000;
        var list = Enumerable.Range(0, Count).Select(i => order switch { "sorted" => i, "reversed" => -i, "equal" => 7, _ => i % (Count / 2) }).ToList();
        var comparer = new CountingComparer();
        Assert.Equal(order is "reversed" or "halves", ((IList)list).SafeSort(comparer));
        Assert.Equal(list.Order(), list);
        Assert.InRange(comparer.Count, 0, Count * 60);
    }

    sealed class CountingComparer : IComparer
    {
        public int Count { get; private set; }

        public int Compare(object? x, object? y)
        {
            Count++;
            return ((int)x!).CompareTo((int)y!);
        }
    }
}
