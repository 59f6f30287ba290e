using System;
using System.Collections.Generic;
using System.Collections.ObjectModel;
using System.Linq;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>All techs, one of them picked, and beside them the ship that it may go into.</summary>
public class ForbiddenTechManagementContext : IReactiveObservable
{
    /// <summary>Selects what is in the ship; with an empty one the player keeps looking at the same thing.</summary>
    public const int Automatic = -1;

    // These are structs that change, so they can't be readonly.
    SelectableListData<InventoryItem> _forbiddenTechList;
    SelectableListData<FleetPlayerData> _fleetList;

    public ForbiddenTechManagementContext(List<FleetPlayerData> fleetsWithSlots, FleetPlayerData? selectedFleet, List<InventoryItem> forbiddenTechs,
        List<SortFunction> sortFunctions, List<HudResourceData> hudResources)
    {
        ResourceList = new GenericHudResourcesData(hudResources.AsEnumerable(), null);
        _fleetList = new SelectableListData<FleetPlayerData>([.. fleetsWithSlots], null, DateTime.MaxValue);
        _forbiddenTechList = new SelectableListData<InventoryItem>(forbiddenTechs, new SortComparer(sortFunctions, selectFirst: true), DateTime.MaxValue);
        SetCurrentFleetElement(selectedFleet, Automatic);
    }

    public static class DirtyFlagConsts
    {
        /// <summary>Set when another technology may be selected.</summary>
        public const int FORBIDDENTECH_ITEM = 1;
        public const int SHIP = 2;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public ForbiddenTechActionButtonsContext ActionButtonsContext { get; } = new();
    public GenericHudResourcesData ResourceList { get; }

    /// <summary>What the selected fleet's ship carries.</summary>
    public InventoryItem? ShipSlottedForbiddenTech { get; set; }

    /// <summary>-1 when no fleet is shown.</summary>
    public int CurrentFleetIndex => _fleetList.CurrentIndex;
    public FleetPlayerData? CurrentFleetElement => _fleetList.CurrentElement;
    public ReadOnlyCollection<InventoryItem> ForbiddenTechList => _forbiddenTechList.List;
    public int CurrentIndex => _forbiddenTechList.CurrentIndex;
    public InventoryItem? CurrentElement => _forbiddenTechList.CurrentElement;
    public SortComparer FilterAndSortComparer => _forbiddenTechList.SortOptions;

    /// <summary>Fills the context anew; the player keeps looking at the same thing.</summary>
    /// <param name="selectedFleet">Null keeps the one that is selected.</param>
    public void UpdateContext(List<FleetPlayerData> fleetsWithSlots, FleetPlayerData? selectedFleet, List<InventoryItem> forbiddenTechs)
    {
        var fleet = selectedFleet ?? CurrentFleetElement;
        var tech = CurrentElement;
        _fleetList.TryUpdateElementList(fleetsWithSlots, false, DateTime.MaxValue);
        _forbiddenTechList.TryUpdateElementList(forbiddenTechs, false, DateTime.MaxValue);
        SetCurrentFleetElement(fleet, tech == null ? Automatic : PlaceOf(tech));
        if (CurrentElement == null && tech != null)
            SetCurrentIndex(PlaceOf(tech));
    }

    /// <summary>A fleet that has no room for a tech gives way to the first that has.</summary>
    /// <param name="forbiddenTechIndex">Or <see cref="Automatic"/>.</param>
    public void SetCurrentFleetElement(FleetPlayerData? fleet, int forbiddenTechIndex)
    {
        if (fleet != null)
            _fleetList.TrySetCurrentElement(fleet);
        if (CurrentFleetElement == null)
            _fleetList.TrySetCurrentIndex(0);
        SelectCurrentShipEquippedForbiddenTech(forbiddenTechIndex);
    }

    public void SetCurrentFleetIndex(int index)
    {
        if (_fleetList.TrySetCurrentIndex(index) == 0)
            return;
        SelectCurrentShipEquippedForbiddenTech(Automatic);
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.SHIP);
    }

    public void SelectPreviousFleet() => Step(-1);
    public void SelectNextFleet() => Step(1);

    public void SetCurrentIndex(int index)
    {
        _forbiddenTechList.TrySetCurrentIndex(index);
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.FORBIDDENTECH_ITEM);
    }

    /// <summary>Sorts them anew, after the player has chosen another order.</summary>
    public void Sort()
    {
        var tech = CurrentElement;
        _forbiddenTechList.TrySort();
        if (tech != null)
            SetCurrentIndex(PlaceOf(tech));
    }

    /// <inheritdoc cref="SetCurrentFleetElement"/>
    public void SelectCurrentShipEquippedForbiddenTech(int forbiddenTechIndex)
    {
        ShipSlottedForbiddenTech = null;
        if (CurrentFleetElement is not { HasShip: true, Ship: { } ship })
            return;

        if (ship.TryGetEquippedForbiddenTechId(out var equipped))
            ShipSlottedForbiddenTech = InventoryManager.Instance.GetForbiddenTechInventoryItemById(equipped);
        SetCurrentIndex(forbiddenTechIndex != Automatic ? forbiddenTechIndex : Math.Max(0, ShipSlottedForbiddenTech == null ? CurrentIndex : PlaceOf(ShipSlottedForbiddenTech)));
    }

    /// <summary>-1 when it isn't in the list.</summary>
    public int PlaceOf(InventoryItem tech)
    {
        for (var i = 0; i < _forbiddenTechList.Count; i++)
        {
            if (_forbiddenTechList[i].RefId == tech.RefId)
                return i;
        }

        return -1;
    }

    void Step(int way)
    {
        if (_fleetList.Count > 0)
            SetCurrentFleetIndex((CurrentFleetIndex + way + _fleetList.Count) % _fleetList.Count);
    }
}
