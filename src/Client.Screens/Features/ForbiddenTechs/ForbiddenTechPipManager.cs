using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Forbidden techs that are new or can be upgraded.</summary>
public class ForbiddenTechPipManager : PipTypeManager
{
    readonly Breadcrumbs _breadcrumbs;
    readonly HashSet<long> _upgradeableForbiddenTechIds = [];
    CachedService<InventoryService> _inventoryServiceCached;
    CachedService<ForbiddenTechService> _forbiddenTechServiceCached;

    public ForbiddenTechPipManager() => _breadcrumbs = new Breadcrumbs(NewFlagType.InventoryItemForbiddenTech, Count);

    public override void Initialize()
    {
        Hear(ref InventoryEvents.ForbiddenTechInventoryUpdatedEvent, OnInventoryUpdated);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        _breadcrumbs.Listen();
        Hear(ref SectionManager.Leaving, OnLeaveSection);
    }

    protected override void Clear()
    {
        _breadcrumbs.Clear();
        _upgradeableForbiddenTechIds.Clear();
    }

    void OnInventoryUpdated()
    {
        _breadcrumbs.Find();
        FindUpgradeable();
    }

    void OnResourcesChanged(PlayerResources resources) => FindUpgradeable();

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (status.CurrentSection == SectionID.ForbiddenTech_Management)
            _breadcrumbs.SeeAll(static id => NewFlagsManager.Instance.ClearBreadcrumb(NewFlagType.InventoryItemForbiddenTech, id));
        return CheckFeedback.Ignore;
    }

    void FindUpgradeable()
    {
        _upgradeableForbiddenTechIds.Clear();
        if (_inventoryServiceCached.Service?.GetInventory(InventoryId.ForbiddenTech) is not { } inventory || _forbiddenTechServiceCached.Service is not { } service)
            return;

        foreach (var tech in inventory.Items.Select(static item => item?.ForbiddenTech).OfType<ForbiddenTech>())
        {
            service.SetCanUpgradeForbiddenTech(tech);
            if (tech.CanBeUpgraded)
                _upgradeableForbiddenTechIds.Add(tech.Id);
        }

        Count();
    }

    void Count() => PipType.ForbiddenTech.SetCount(_breadcrumbs.Ids.Union(_upgradeableForbiddenTechIds).Count());
}
