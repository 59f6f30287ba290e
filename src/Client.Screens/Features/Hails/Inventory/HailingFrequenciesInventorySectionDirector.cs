/*
 * Prepares the greetings' inventory before it is shown. It sorts the greetings, gathers fleets and
 * idle ships in one list, and finds the ship to start with: the one handed over on entering, else
 * the one from the last visit, else the first. The new context is stored under the section's id,
 * where the next visit looks for it.
 */
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>Leads to the greetings, with the fleet that the player comes from or the first.</summary>
public class HailingFrequenciesInventorySectionDirector : SectionDirectorLoadAndShow
{
    static readonly HailingFrequenciesComparer RarestFirst = new();

    [Stored] HailingFrequenciesLocaleSettings _localeSettings;

    CachedService<FleetService> _cachedFleetService;

    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
        HailingFrequenciesManager.Instance.Preload();
        base.Preload(status, storage);
    }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var hails = HailingFrequenciesManager.Instance.GetAllHailingFrequencies();
        hails.SafeSort(RarestFirst);
        var order = SortFunction.Generate("", FleetPlayerDataDockIdPredicate, FleetPlayerDataShipStrengthDescendingPredicate, FleetPlayerDataShipHullIndex);
        // Null on the first visit, which leaves Picked null as well.
        var last = storage.GetState(MySectionId) as HailingFrequenciesInventoryContext;
        var context = new HailingFrequenciesInventoryContext { Picked = last?.Picked };
        // Whoever has read the explanation comes back to the ship from which they came.
        var ship = (storage.LastTriggerArgs as FleetPlayerData ?? last?.CurrentFleet)?.Ship?.ID;
        var ships = AllShips();
        // The start is found by ship ID, not by fleet, because idle ships get newly made fleets on
        // every visit.
        context.Populate(_localeSettings.InventoryTitle, hails.ConvertAll(static hail => new HailingFrequencyInventoryItemContext(hail)), ships,
            ships.Find(fleet => fleet.Ship?.ID == ship), new SortComparer([order], selectFirst: true));
        storage.SetState(MySectionId, context);
        return context;
    }

    /// <summary>Lists ships in the hangar too, each in a fleet that stands for it.</summary>
    List<FleetPlayerData> AllShips()
    {
        var fleets = LocalPlayer.Fleets.FindAll(static fleet => fleet.HasShip);
        var idle = FleetsManager.Instance.GetIdleShips();
        foreach (var fleet in fleets)
        {
            if (fleet.Ship is { } ship)
                ship.ShipState = Ship.State.IsAssigned;
        }

        // The states are written to the ships themselves, in both groups, so that none keeps one
        // from before.
        idle.ForEach(static ship => ship.ShipState = Ship.State.NotAssigned);
        return [.. fleets, .. idle.Select(_cachedFleetService.Required.CreateSyntheticFleet)];
    }
}
