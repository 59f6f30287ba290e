/*
 * Makes numbered ships and shows one filtered and sorted selection of them in a column and in a
 * grid. SetCount, Filter, Sort, SortDown and Group each change one setting and then call Show,
 * which builds the shown list anew from all ships and fills both views. Remove instead takes the
 * chosen ship out of what is already there. The chosen ship comes from the selection's event, by
 * way of Choose, which also binds or releases the dock.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>One list of ships in a column and in a grid, for a developer to sort, filter, group, remove and run through.</summary>
public sealed class ListWorkshop : Behaviour, IDataContextProvider
{
    const float Middle = 0.5f;
    const float WaySeconds = 0.6f;

    [Stored] SelectableList selection;
    [Stored] SmartScroller column;
    [Stored] SmartScrollerGrid grid;
    [Stored] Label countText;

    /// <summary>Keeps the chosen ship in sight.</summary>
    [Stored] AutohideDockDriver dock;
    [Stored] int count = 100_000;

    readonly List<ListedShip> ships = [];
    readonly SortComparer order;
    string filter = "";
    bool isGrouped = true;
    List<ListedShip> shown = [];
    ListedShip? chosen;

    public ListWorkshop() => order = new SortComparer(
    [
        Option("Name", static (a, b) => string.CompareOrdinal(a.Name, b.Name)),
        Option("Strength", static (a, b) => a.Strength.CompareTo(b.Strength))
    ], selectFirst: true);

    protected override void OnStarted()
    {
        selection.SelectedElementChangedEvent += Choose;
        // Goes through text so that the stored count takes the same path as a typed one.
        SetCount($"{count}");
    }

    public void SetCount(string text)
    {
        // NumberStyles.None takes digits only: "250" passes, while "-5", "1,000" and an empty text
        // are refused and leave the ships as they are.
        if (!int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out count))
            return;

        ships.Clear();
        ships.AddRange(Enumerable.Range(0, count).Select(ListedShip.Number));
        Show();
    }

    public void Filter(string text)
    {
        filter = text;
        Show();
    }

    public void Sort(int option)
    {
        order.SelectedSortingOptionIndex = option;
        Show();
    }

    public void SortDown(bool down)
    {
        order.SelectedSortDirection = down ? SortDirection.Descending : SortDirection.Ascending;
        Show();
    }

    public void Group(bool on)
    {
        isGrouped = on;
        Show();
    }

    public void GoToFirst() => GoTo("1");

    public void GoToLast() => GoTo($"{shown.Count}");

    /// <param name="row">Counted from 1.</param>
    public void GoTo(string row)
    {
        if (!int.TryParse(row, NumberStyles.None, CultureInfo.InvariantCulture, out var number) || shown.Count == 0)
            return;

        // Rows count from 1 and indexes from 0, and what lies outside goes to the nearest end:
        // among 20 ships, "0" leads to index 0 and "500" to index 19.
        var index = Math.Clamp(number - 1, 0, shown.Count - 1);
        column.TryScrollToIndex(index, Middle, Middle, WaySeconds, null);
        grid.TryScrollToIndex(index, Middle, Middle, 0, null);
    }

    /// <summary>The column lets the row fade out first; the grid is filled anew.</summary>
    public void Remove()
    {
        if (chosen == null)
            return;

        column.RemoveContent(chosen);
        // Records compare by value, but each name ends in the ship's own number, so this can't
        // take out a different ship that looks the same.
        ships.Remove(chosen);
        shown.Remove(chosen);
        // Comes after the removals because a selection event sets chosen through Choose, and they
        // still need it.
        selection.ResetSelection();
        // The groups are worked out again, since every group after the removed ship now starts one
        // row earlier.
        grid.ClearAndGenerateContents(this, shown, Groups());
        ShowCount();
    }

    static SortComparer.ProcessingOption Option(string name, Comparison<ListedShip> compare) =>
        new(name, null, (a, b) => compare((ListedShip)a, (ListedShip)b), "");

    void Choose(int index, object? ship)
    {
        chosen = (ListedShip?)ship;
        if (chosen == null)
            dock.ReleaseDataContext();
        else
            dock.BindDataContext(this, chosen);
    }

    void Show()
    {
        shown = ships.FindAll(ship => ship.Name.Contains(filter, StringComparison.OrdinalIgnoreCase));
        // While grouped, the class decides first, which keeps its ships side by side as Groups
        // needs; the chosen order counts only within a class.
        shown.Sort((a, b) => isGrouped && a.Class != b.Class ? string.CompareOrdinal(a.Class, b.Class) : order.Compare(a, b));
        selection.ResetSelection();
        selection.ClearAndGenerateContents(this, shown, Groups());
        grid.ClearAndGenerateContents(this, shown, Groups());
        ShowCount();
    }

    /// <summary>
    /// Pairs each class with the index of its first ship. Corvettes, Corvettes, Haulers give 0 for
    /// Corvettes and 2 for Haulers. Without grouping the loop doesn't run and the list stays empty.
    /// </summary>
    List<SimpleTuple<int, object>> Groups()
    {
        var groups = new List<SimpleTuple<int, object>>();
        for (var i = 0; isGrouped && i < shown.Count; i++)
            if (i == 0 || shown[i].Class != shown[i - 1].Class)
                groups.Add(new SimpleTuple<int, object>(i, shown[i].Class));
        return groups;
    }

    void ShowCount() => countText.Text = $"{shown.Count:N0} ships";
}
