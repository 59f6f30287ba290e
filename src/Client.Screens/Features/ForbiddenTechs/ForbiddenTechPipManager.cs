using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Orvex.NewFlags;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Notifications;

/// <summary>Forbidden techs that are new or can be upgraded.</summary>
public class ForbiddenTechPipManager : IPipTypeManager
{
    readonly HashSet<long> _breadcrumbForbiddenTechIds = [];
    readonly HashSet<long> _upgradeableForbiddenTechIds = [];
    CachedService<InventoryService> _inventoryServiceCached;
    CachedService<ForbiddenTechService> _forbiddenTechServiceCached;

    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    public void Initialize()
    {
        InventoryEvents.ForbiddenTechInventoryUpdatedEvent += OnInventoryUpdated;
        ResourcesEvents.ResourcesChangedEvent += OnResourcesChanged;
        NewFlags.BreadcrumbChangedEvent -= OnBreadcrumbChanged;
        NewFlags.BreadcrumbChangedEvent += OnBreadcrumbChanged;
        SectionManager.Leaving += OnLeaveSection;
    }

    public void Clear()
    {
        InventoryEvents.ForbiddenTechInventoryUpdatedEvent -= OnInventoryUpdated;
        ResourcesEvents.ResourcesChangedEvent -= OnResourcesChanged;
        if (NewFlagsManager.Initialized)
            NewFlags.BreadcrumbChangedEvent -= OnBreadcrumbChanged;
        SectionManager.Leaving -= OnLeaveSection;
        _breadcrumbForbiddenTechIds.Clear();
        _upgradeableForbiddenTechIds.Clear();
    }

    void OnInventoryUpdated()
    {
        _breadcrumbForbiddenTechIds.Clear();
        for (var items = NewFlags.GetItemsInCategory(NewFlagType.InventoryItemForbiddenTech); items?.MoveNext() == true;)
        {
            if (NewFlags.ShowBreadcrumb(NewFlagType.InventoryItemForbiddenTech, items.Current.Key, out var isShown) && isShown)
                _breadcrumbForbiddenTechIds.Add(items.Current.Key);
        }

        FindUpgradeable();
    }

    void OnResourcesChanged(PlayerResources resources) => FindUpgradeable();

    void OnBreadcrumbChanged(NewFlagType type, long id, bool isSet)
    {
        if (type != NewFlagType.InventoryItemForbiddenTech)
            return;
        if (isSet)
            _breadcrumbForbiddenTechIds.Add(id);
        else
            _breadcrumbForbiddenTechIds.Remove(id);
        Count();
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (status.CurrentSection != SectionID.ForbiddenTech_Management)
            return CheckFeedback.Ignore;

        // Each takes itself out of the set.
        foreach (var id in _breadcrumbForbiddenTechIds.ToList())
            NewFlags.ClearBreadcrumb(NewFlagType.InventoryItemForbiddenTech, id);
        _breadcrumbForbiddenTechIds.Clear();
        Count();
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

    void Count() => PipType.ForbiddenTech.SetCount(_breadcrumbForbiddenTechIds.Union(_upgradeableForbiddenTechIds).Count());
}
