using System.Collections.Generic;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>The hulls that can be built, and how many ships the hangar still takes.</summary>
public class ShipConstructionInventoryListViewController : InventoryListViewController
{
    [Stored] CapacityWidget _shipSlotsAmount;

    ProgressData? _shipSlotAmountData;

    /// <summary>The player's ships, of what the hangar holds.</summary>
    public ProgressData ShipSlotAmountData => _shipSlotAmountData ??= new ProgressData(StarbaseManager.Instance.CountShipsInHangar(), HangarLimit);

    static int HangarLimit => (int)(OrvexApp.Service<StarbaseService>().GetModuleData(ModuleIDConsts.HangarModuleId)?.GetStat(StatType.HangarShipCountLimit).CurrentValue ?? 0);

    protected override void AboutToShow()
    {
        foreach (var item in CanvasContext.InventoryItemList)
        {
            if (!item.IsSynthetic)
                Hub.InventoryManager.ResolveReference(item, null);
        }

        base.AboutToShow();
    }

    protected override void OnDidBindCanvasContext()
    {
        _shipSlotsAmount.Present(this, ShipSlotAmountData);
        Hear(ref ModuleData.OnModuleUpgradedStatic, OnHangarUpgraded);
        Hear(ref BuffEvents.BuffActivatedEvent, OnBuffUpdated);
        Hear(ref BuffEvents.GlobalBuffsUpdatedEvent, UpdateLimit);
        Hear(ref FleetEvents.ShipsAddedEvent, OnShipsAdded);
        Hear(ref JobEvents.UserJobsUpdatedEvent, UpdateLimit);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _shipSlotsAmount.Drop();
        _shipSlotAmountData = null;
    }

    void OnHangarUpgraded(ModuleData module)
    {
        if (module.ModuleID == ModuleIDConsts.HangarModuleId)
            UpdateLimit();
    }

    void OnBuffUpdated(BuffData buff)
    {
        if (buff.ModifierType == ClientModifierType.ModShipInventorySize)
            UpdateLimit();
    }

    void OnShipsAdded(List<Ship> ships) => UpdateLimit();

    void UpdateLimit()
    {
        if (_shipSlotAmountData == null)
            return;

        (_shipSlotAmountData.CurrentValue, _shipSlotAmountData.MaxValue) = (StarbaseManager.Instance.CountShipsInHangar(), HangarLimit);
        _shipSlotsAmount.RefreshAppearance();
    }
}
