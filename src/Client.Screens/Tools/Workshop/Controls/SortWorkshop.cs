/*
 * Sorts six numbered ships by the option chosen in a sort widget and writes their names in that
 * order. The widget works on the shared SortComparer, OnUpdate lets the comparer tell of changes,
 * and its event leads to Show.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>A few ships, in the order that a drop-down says.</summary>
public sealed class SortWorkshop : Behaviour, IDataContextProvider
{
    [Stored] SortWidgetReborn sort;
    [Stored] Label words;

    readonly ListedShip[] ships = [.. Enumerable.Range(0, 6).Select(ListedShip.Number)];
    readonly SortComparer order = new(
    [
        Order("Name", static (a, b) => string.CompareOrdinal(a.Name, b.Name)),
        Order("Strength", static (a, b) => a.Strength.CompareTo(b.Strength)),
        Order("Class", static (a, b) => string.CompareOrdinal(a.Class, b.Class))
    ], selectFirst: true);

    protected override void OnStarted()
    {
        // Subscribed before the widget is bound, so a change made by binding is heard too.
        order.OnUpdatedEvent += _ => Show();
        sort.BindDataContext(this, order);
    }

    /// <summary>The choice is told to all who listen, once a frame.</summary>
    protected override void OnUpdate() => order.TriggerUpdatedStateEvent();

    /// <summary>
    /// Sorts into a new sequence and leaves the array as it is; ships that compare equal keep their
    /// order from there.
    /// </summary>
    void Show() => words.Text = string.Join(", ", ships.Order(Comparer<ListedShip>.Create(order.Compare)).Select(static ship => ship.Name));

    static SortComparer.ProcessingOption Order(string name, Comparison<ListedShip> compare) =>
        new(name, null, (a, b) => compare((ListedShip)a, (ListedShip)b), null);
}
