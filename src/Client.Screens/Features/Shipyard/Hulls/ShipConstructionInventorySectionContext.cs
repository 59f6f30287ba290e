using System.Collections.Generic;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>The hulls that can be built, and the one that is being built.</summary>
public class ShipConstructionInventorySectionContext : InventorySectionContext
{
    IJob? _constructionJob;

    public static class DirtyFlagsConsts
    {
        public const int ShipConstructionJob = 128;
        public const int Everything = -1;
    }

    public ShipConstructionHullSelectionSectionDirector? HullSelectionSectionDirector { get; private set; }

    /// <summary>The last one, once there is none any more.</summary>
    public IJob? FinishedJob { get; private set; }

    /// <summary>Fleets to look at, by the blueprint's id.</summary>
    public IDictionary<long, FleetPlayerData>? FleetData => HullSelectionSectionDirector == null ? null : HullSelectionSectionDirector.FleetData;

    public IJob? ConstructionJob
    {
        get => _constructionJob;
        set
        {
            if (value == null || !ReferenceEquals(value, _constructionJob))
                DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ShipConstructionJob);
            FinishedJob = value == null ? _constructionJob : null;
            _constructionJob = value;
        }
    }

    public static ShipConstructionInventorySectionContext GenerateShipConstructionContext(ShipConstructionHullSelectionSectionDirector? owner, int itemCapacity, IJob? constructionJob)
    {
        var context = GenerateContext<ShipConstructionInventorySectionContext>(Hub.ShipConstructionManager, itemCapacity);
        (context.HullSelectionSectionDirector, context.ConstructionJob) = (owner, constructionJob);
        context.Title = new("ship_construction_title_caps", "ship_construction") { OverrideBaseIdentifier = true };
        return context;
    }

    /// <summary>Whether this is what to build next: a ship for which a mission waits, or else the first.</summary>
    public bool IsNext(InventoryItem hull) =>
        MissionManager.Instance.IsWanted(hull) || (InventoryItemList.IndexOf(hull) == 0 && !InventoryItemList.Exists(MissionManager.Instance.IsWanted));

    public void MarkAllDirty() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Everything);
}
