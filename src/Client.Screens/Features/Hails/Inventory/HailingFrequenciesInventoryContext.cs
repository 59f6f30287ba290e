using System;
using System.Collections.Generic;
using System.Collections.ObjectModel;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>All greetings, and the ships that can carry them.</summary>
public class HailingFrequenciesInventoryContext : ITitle, ISortedFleetsContext
{
    // These are structs that change, so they can't be readonly.
    SelectableListData<HailingFrequencyInventoryItemContext> _hailingFrequencies;
    SelectableListData<FleetPlayerData> _ships;

    public ReadOnlyCollection<HailingFrequencyInventoryItemContext> HailingFrequencies => _hailingFrequencies.List;
    public LocaleTextContext? Title { get; private set; }
    public LocaleTextContext? Narrative => null;
    public SortComparer? FilterAndSortComparer => _ships.SortOptions;
    public List<FleetPlayerData> SortedFleets => [.. _ships.List];
    public int CurrentIndex => _ships.CurrentIndex;
    public FleetPlayerData? CurrentFleet => _ships.CurrentElement;

    /// <summary>The greeting that the ship would carry; -1 for none, null before the ship was looked at.</summary>
    public long? Picked { get; set; }

    public void Sort() => _ships.TrySort();

    public void Choose(FleetPlayerData fleet) => _ships.TrySetCurrentElement(fleet);

    /// <param name="fleetData">Whom the player was looking at; null for nobody.</param>
    public void Populate(LocaleTextContext title, List<HailingFrequencyInventoryItemContext> hailings, List<FleetPlayerData> ships, FleetPlayerData? fleetData, SortComparer shipFilter)
    {
        Title = title;
        _hailingFrequencies = new SelectableListData<HailingFrequencyInventoryItemContext>(hailings, null, DateTime.MaxValue);
        _ships = new SelectableListData<FleetPlayerData>(ships, shipFilter, DateTime.MaxValue);
        if (fleetData == null)
            _ships.TrySetCurrentIndex(0);
        else
            _ships.TrySetCurrentElement(fleetData);
    }
}
