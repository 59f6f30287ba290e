using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Vantro.Client.Utils;

/// <summary>Filters and sorts the lists of screens, and says whether anything changed, so that they know when to redraw.</summary>
public static class IListSorterHelper
{
    const string Origin = "IListSorterHelper::AddRangeWithFilter – Cannot add range as the ";

    /// <summary>Appends what passes the filter. True when something didn't.</summary>
    public static bool AddRangeWithFilter(IList output, IList? input, IFilter? filter)
    {
        if (!CanFilter(input.IsNullOrEmpty() ? "null or empty" : null, filter, output) || input == null)
            return false;

        var filtered = false;
        for (var i = 0; i < input.Count; i++)
        {
            if (input[i] is not { } element)
                continue;
            if (filter.Filter(element))
                output.Add(element);
            else
                filtered = true;
        }

        return filtered;
    }

    /// <inheritdoc cref="AddRangeWithFilter"/>
    public static bool AddRangeWithFilterPredicate<T>(IList<T> output, IList<T>? input, Func<T, bool>? filter)
    {
        if (!CanFilter(input == null ? "null" : input.Count == 0 ? "empty" : null, filter, output) || input == null)
            return false;

        var filtered = false;
        for (var i = 0; i < input.Count; i++)
        {
            if (input[i] is not { } element)
                continue;
            if (filter(element))
                output.Add(element);
            else
                filtered = true;
        }

        return filtered;
    }

    /// <summary>Sorts a list in place; equal elements may change places. True when anything moved.</summary>
    public static bool SafeSort(this IList input, IComparer comparer) =>
        !input.IsNullOrEmpty() && QuickSort(input, 0, input.Count - 1, comparer);

    /// <inheritdoc cref="SafeSort(IList, IComparer)"/>
    [OverloadResolutionPriority(1)]
    public static bool SafeSort<T>(this IList<T> input, IComparer<T> comparer) =>
        !input.IsNullOrEmptyGeneric() && QuickSort(input, 0, input.Count - 1, comparer);

    public static bool QuickSort(IList input, int low, int high, IComparer comparer) =>
        QuickSort(new UntypedList(input, comparer), low, high);

    public static bool QuickSort<T>(IList<T> input, int low, int high, IComparer<T> comparer) =>
        QuickSort(new TypedList<T>(input, comparer), low, high);

    /// <summary>
    /// The framework's own sort doesn't tell whether it moved anything and refuses a comparer that contradicts
    /// itself, as some of the screens' do.
    /// </summary>
    static bool QuickSort<TList>(TList list, int low, int high) where TList : struct, ISortable
    {
        if (IsInOrder(list, low, high))
            return false;

        while (low < high)
        {
            var pivot = Partition(list, low, high);
            // The smaller half goes deeper, so that no list can exhaust the stack.
            if (pivot - low < high - pivot)
            {
                QuickSort(list, low, pivot - 1);
                low = pivot + 1;
            }
            else
            {
                QuickSort(list, pivot + 1, high);
                high = pivot - 1;
            }
        }

        return true;
    }

    static bool IsInOrder<TList>(TList list, int low, int high) where TList : struct, ISortable
    {
        for (var i = low; i < high; i++)
            if (list.Compare(i, i + 1) > 0)
                return false;
        return true;
    }

    /// <summary>
    /// Any place may hold the element that parts the rest, but always the same for a range: lists often come in some order
    /// already, in which the ends and the middle would be the worst choice.
    /// </summary>
    static int Partition<TList>(TList list, int low, int high) where TList : struct, ISortable
    {
        list.Swap(low, low + (int)((uint)high * 2654435761u % (uint)(high - low + 1)));
        var (i, j) = (low, high + 1);
        while (true)
        {
            do
                i++;
            while (i < high && list.Compare(i, low) < 0);
            do
                j--;
            while (j > low && list.Compare(j, low) > 0);
            if (i >= j)
                break;
            list.Swap(i, j);
        }

        list.Swap(low, j);
        return j;
    }

    static bool CanFilter(string? faultOfInput, [NotNullWhen(true)] object? filter, object output)
    {
        var fault = faultOfInput != null ? $"input range is {faultOfInput}!"
            : filter == null ? "filter is null!"
            : output == null ? "output collection is null!"
            : null;
        if (fault != null)
            Debug.LogError(Origin + fault, (int)OrvexLogGroups.Sorting);
        return fault == null;
    }

    interface ISortable
    {
        int Compare(int i, int j);
        void Swap(int i, int j);
    }

    readonly struct UntypedList(IList list, IComparer comparer) : ISortable
    {
        public int Compare(int i, int j) => comparer.Compare(list[i], list[j]);
        public void Swap(int i, int j) => (list[i], list[j]) = (list[j], list[i]);
    }

    readonly struct TypedList<T>(IList<T> list, IComparer<T> comparer) : ISortable
    {
        public int Compare(int i, int j) => comparer.Compare(list[i], list[j]);
        public void Swap(int i, int j) => (list[i], list[j]) = (list[j], list[i]);
    }
}
