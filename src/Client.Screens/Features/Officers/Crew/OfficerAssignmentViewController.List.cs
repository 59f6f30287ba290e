using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.OfficerAssignment;

/// <summary>Everybody who doesn't sit in this ship, with what they would be worth in it.</summary>
public partial class OfficerAssignmentViewController
{
    const float Middle = 0.5f;
    const int NewOrder = SortComparer.ReactiveElements.OptionList | SortComparer.ReactiveElements.SelectedOption | SortComparer.ReactiveElements.SortDirection;

    readonly List<Officer> _sortedNonCrewOfficers = [];

    /// <summary>Was picked when the player went to look for more people.</summary>
    Officer? _leftOfficer;

    [Stored] FilterPanel _filters;

    /// <summary>Says why the list is empty.</summary>
    [Stored] SceneObject _nobodyLeft;

    /// <summary>Says instead that the filter hides whoever is free.</summary>
    [Stored] SceneObject _nobodyPasses;

    /// <summary>Changes of a frame reach the list once.</summary>
    protected override void OnUpdate()
    {
        if (CanvasContext != null && CanvasContext.SortComparer != null)
            CanvasContext.SortComparer.TriggerUpdatedStateEvent();
    }

    void SortChanged(int changes)
    {
        if ((changes & NewOrder) == 0)
            return;

        // The list forgets who was picked.
        ClearTileHighlight();
        SortAndRegenerateList();
        _officerScrollView.TryScrollToIndex(0, 1, 1, 0, null);
    }

    void SortAndRegenerateList()
    {
        var comparer = CanvasContext?.SortComparer;
        if (comparer == null || CanvasContext!.ModifiedFleet is not { } staged)
            return;

        var free = new List<Officer>();
        foreach (var officer in _allOfficers.Select(static item => item.Officer))
        {
            if (staged.FleetOfficersWithLockedCrew.Exists(seated => seated?.Id == officer.Id))
            {
                officer.ClearModifiersOverride();
                continue;
            }

            officer.SetModifiersOverride(staged.ActiveNonOfficerStatModifiers);
            free.Add(officer);
        }

        // The only one is always there to be found.
        _sortedNonCrewOfficers.Clear();
        _sortedNonCrewOfficers.AddRange(free.Count > 1 ? free.Where(comparer.Filter) : free);
        ((System.Collections.IList)_sortedNonCrewOfficers).SafeSort(comparer);
        _nobodyLeft.SetActive(free.Count == 0);
        _nobodyPasses.SetActive(free.Count > 0 && _sortedNonCrewOfficers.Count == 0);

        _officerScrollView.ClearAndGenerateContents(this, _sortedNonCrewOfficers);
        _officerScrollView.ResetSelection();
        _clickedOfficer = null;
    }

    /// <summary>Whoever comes from an officer's page wants a seat for that one, and whoever has looked for more people still for the one who was picked.</summary>
    void Choose(Officer? wanted)
    {
        var index = _sortedNonCrewOfficers.FindIndex(officer => officer.Id == wanted?.Id);
        if (index < 0)
            return;
        _officerScrollView.TryScrollToIndex(index, Middle, Middle, 0, null);
        _officerScrollView.SelectElement(index);
    }

    /// <summary>Officers of the captain's group come last, which is first when the order is turned round.</summary>
    int SortByGroup(object a, object b)
    {
        if (CurrentCaptain is not { } captain)
            return SortingPredicates.OfficerSortBySynergyAscending(a, b);
        return OfficerManager.TryMulticastOfficer(a, out var x) && OfficerManager.TryMulticastOfficer(b, out var y) ? IsOfGroup(x).CompareTo(IsOfGroup(y)) : 0;

        bool IsOfGroup(Officer? officer) => officer?.Spec?.SynergyId == captain.Spec.SynergyId;
    }
}
