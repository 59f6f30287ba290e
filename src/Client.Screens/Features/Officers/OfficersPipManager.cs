using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Orvex.NewFlags;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Notifications;

/// <summary>Officers whom the player hasn't looked at. Who leaves their list has seen them all.</summary>
public class OfficersPipManager : IPipTypeManager
{
    readonly HashSet<long> _breadcrumbIds = [];

    public void Initialize()
    {
        NewFlagsManager.Instance.InitialisedEvent += OnFlagsInitialised;
        NewFlagsManager.Instance.BreadcrumbChangedEvent -= OnBreadcrumbChanged;
        NewFlagsManager.Instance.BreadcrumbChangedEvent += OnBreadcrumbChanged;
        Hub.SectionManager.OnLeaveSection += OnLeaveSection;
    }

    public void Clear()
    {
        Hub.SectionManager.OnLeaveSection -= OnLeaveSection;
        if (NewFlagsManager.Initialized)
        {
            NewFlagsManager.Instance.InitialisedEvent -= OnFlagsInitialised;
            NewFlagsManager.Instance.BreadcrumbChangedEvent -= OnBreadcrumbChanged;
        }

        _breadcrumbIds.Clear();
    }

    void OnFlagsInitialised()
    {
        _breadcrumbIds.Clear();
        for (var items = NewFlagsManager.Instance.GetItemsInCategory(NewFlagType.InventoryItemOfficers); items?.MoveNext() == true;)
        {
            if (NewFlagsManager.Instance.ShowBreadcrumb(NewFlagType.InventoryItemOfficers, items.Current.Key, out var isShown) && isShown)
                _breadcrumbIds.Add(items.Current.Key);
        }

        Count();
    }

    void OnBreadcrumbChanged(NewFlagType type, long id, bool isSet)
    {
        if (type != NewFlagType.InventoryItemOfficers)
            return;
        if (isSet)
            _breadcrumbIds.Add(id);
        else
            _breadcrumbIds.Remove(id);
        Count();
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (status.CurrentSection != SectionID.OfficerInventory || status.NextSection == SectionID.OfficerShowcase)
            return CheckFeedback.Ignore;

        // Each takes itself out of the set.
        foreach (var id in _breadcrumbIds.ToList())
        {
            if (NewFlagsManager.Instance.IsKnown(NewFlagType.InventoryItemOfficers, id, out var isNew) && isNew)
                NewFlagsManager.Instance.ClearNew(NewFlagType.InventoryItemOfficers, id, true);
        }

        _breadcrumbIds.Clear();
        Count();
        return CheckFeedback.Ignore;
    }

    void Count() => Hub.PipManager.SetPipCount(PipType.Officers, _breadcrumbIds.Count, PipNotificationIconType.Number);
}
