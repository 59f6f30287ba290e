using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>Everybody who has no place in the team.</summary>
public partial class AwayTeamsAssignmentViewController
{
    const int NewOrder = SortComparer.ReactiveElements.OptionList | SortComparer.ReactiveElements.SelectedOption | SortComparer.ReactiveElements.SortDirection;

    /// <summary>Seconds until the list has its places, and those of the way to somebody in it.</summary>
    const float Settling = 0.2f, WaySeconds = 0.8f;

    /// <summary>What a ship adds to an officer plays no part in a task.</summary>
    static readonly StatModifierContainer NoShip = new(null);

    [Stored] SelectableList _ownedOfficerList;
    [Stored] SortWidgetReborn _sortingWidget;
    [Stored] Button _recruitButton;

    /// <summary>Says why the list is empty.</summary>
    [Stored] SceneObject _nobodyLeft;

    /// <summary>Says instead that the filter hides whoever is free.</summary>
    [Stored] SceneObject _nobodyPasses;
    [Stored] FilterPanel _filters;

    readonly List<Officer> _sortedOfficers = [];

    /// <summary>Was chosen when the player went to look for more people.</summary>
    Officer? _leftOfficer;

    /// <summary>Changes of a frame reach the list once.</summary>
    protected override void OnUpdate() => CanvasContext?.SortComparer.TriggerUpdatedStateEvent();

    void SetupList()
    {
        CanvasContext.SortComparer.OnUpdatedEvent += SortChanged;
        _sortingWidget.Present(this, CanvasContext.SortComparer);
        Hear(ref _ownedOfficerList.SelectedElementChangedEvent, OnSelectedElementChangedEvent);
        _recruitButton.Clicked.Add(Recruit);
        _filters.Present(this, CanvasContext);
        var isBack = _ownedOfficerList.Data != null;
        SortAndGenerateList();
        CanvasContext.SortComparer.ClearDirtyFlag();
        if (!isBack && CanvasContext.AwayAssignment.HasRequiredOfficer)
            StartRoutine(ScrollToRequiredOfficer());
        if (Sections.Activation.isGoBackStep && _leftOfficer != null)
            _ownedOfficerList.SelectElement(_sortedOfficers.IndexOf(_leftOfficer));
        _leftOfficer = null;
    }

    void TakeDownList()
    {
        if (CanvasContext is { } context)
        {
            context.SortComparer.OnUpdatedEvent -= SortChanged;
            foreach (var item in context.OwnedOfficers)
                item.Officer.ClearModifiersOverride();
        }

        _sortingWidget.Drop();
        _recruitButton.Clicked.Remove(Recruit);
        _filters.Drop();
    }

    void SortChanged(int changes)
    {
        if ((changes & NewOrder) == 0)
            return;

        // The list forgets who was picked.
        ForgetChoice();
        SortAndGenerateList();
        _ownedOfficerList.TryScrollToIndex(0, 1, 1, 0, null);
    }

    void SortAndGenerateList()
    {
        foreach (var item in CanvasContext.OwnedOfficers)
            item.Officer.SetModifiersOverride(NoShip);

        // The only one is always there to be found.
        var (comparer, free) = (CanvasContext.SortComparer, CanvasContext.MutableOwnedOfficers.Select(static item => item.Officer).ToList());
        _sortedOfficers.Clear();
        _sortedOfficers.AddRange(free.Count > 1 ? free.Where(comparer.Filter) : free);
        ((IList)_sortedOfficers).SafeSort(comparer);
        _nobodyLeft.SetActive(free.Count == 0);
        _nobodyPasses.SetActive(free.Count > 0 && _sortedOfficers.Count == 0);
        _ownedOfficerList.ClearAndGenerateContents(this, _sortedOfficers);
        _ownedOfficerList.ResetSelection();
    }

    /// <summary>Whoever has to lead may stand far down.</summary>
    IEnumerator ScrollToRequiredOfficer()
    {
        yield return Settling;
        var place = CanvasContext is { } context ? _sortedOfficers.FindIndex(officer => officer.Id == context.AwayAssignment.RequiredOfficerSpecId) : -1;
        if (place >= 0)
            _ownedOfficerList.TryScrollToIndex(place, 1, 1, WaySeconds, null);
    }

    void Recruit()
    {
        _leftOfficer = _chosenOfficer;
        OfficerRequests.GoToShop();
    }
}
