using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Sections;
using Vantro.Orvex.NewFlags;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Notifications;

/// <summary>Officers whom the player hasn't looked at. Who leaves their list has seen them all.</summary>
public class OfficersPipManager : IPipTypeManager
{
    readonly HashSet<long> _breadcrumbIds = [];

    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    public void Initialize()
    {
        NewFlags.InitialisedEvent += OnFlagsInitialised;
        NewFlags.BreadcrumbChangedEvent -= OnBreadcrumbChanged;
        NewFlags.BreadcrumbChangedEvent += OnBreadcrumbChanged;
        SectionManager.Leaving += OnLeaveSection;
    }

    public void Clear()
    {
        SectionManager.Leaving -= OnLeaveSection;
        if (NewFlagsManager.Initialized)
        {
            NewFlags.InitialisedEvent -= OnFlagsInitialised;
            NewFlags.BreadcrumbChangedEvent -= OnBreadcrumbChanged;
        }

        _breadcrumbIds.Clear();
    }

    void OnFlagsInitialised()
    {
        _breadcrumbIds.Clear();
        for (var items = NewFlags.GetItemsInCategory(NewFlagType.InventoryItemOfficers); items?.MoveNext() == true;)
        {
            if (NewFlags.ShowBreadcrumb(NewFlagType.InventoryItemOfficers, items.Current.Key, out var isShown) && isShown)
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
            if (NewFlagType.InventoryItemOfficers.IsNew(id))
                NewFlagType.InventoryItemOfficers.SetSeen(id);
        }

        _breadcrumbIds.Clear();
        Count();
        return CheckFeedback.Ignore;
    }

    void Count() => PipType.Officers.SetCount(_breadcrumbIds.Count);
}
