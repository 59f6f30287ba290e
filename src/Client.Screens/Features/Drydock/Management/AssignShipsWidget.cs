namespace Vantro.Orvex.ShipManagement;

/// <summary>The ships to choose from, in the player's order, and the button that puts the chosen one into the dock.</summary>
public class AssignShipsWidget : Widget<ISortedFleetsContext>, IDataContextProvider
{
    [Stored] SelectableList _selectableList;
    [Stored] GenericButtonWidget _assignButton;
    [Stored] SortWidgetReborn _sortWidget;

    public HubEvent<Ship?> ShipSelectedEvent;
    public HubEvent ButtonAssignEvent;

    /// <summary>What the player has come for, and then what they have picked; null for none. Another order of the list doesn't change it.</summary>
    public FleetPlayerData? Chosen { get; set; }

    protected override void OnDidBindContext()
    {
        _sortWidget.Present(this, m_context.FilterAndSortComparer);
        Hear(ref _selectableList.SelectedElementChangedEvent, OnSelected);
        Fill();
        Hear(ref m_context.FilterAndSortComparer!.OnUpdatedEvent, HandleSortingChanged);
        OnClick(_assignButton, HandleItemAssigned);
    }

    protected override void OnAboutToReleaseContext() => _sortWidget.Drop();

    void Fill()
    {
        _selectableList.ClearAndGenerateContents(this, m_context.SortedFleets);
        _selectableList.ResetSelection();
        _assignButton.OverrideInteractable(false);
        if (Chosen != null && _selectableList.SelectElement(Chosen))
            _selectableList.TryScrollToIndex(_selectableList.SelectedIndex, 0, 0, 0, null);
    }

    void OnSelected(int index, object? chosen)
    {
        _assignButton.OverrideInteractable(chosen is FleetPlayerData { HasShip: true } fleet && !ReferenceEquals(fleet, m_context.CurrentFleet));
        if (index < 0)
            return;

        Chosen = chosen as FleetPlayerData;
        ShipSelectedEvent.Raise(Chosen?.Ship);
    }

    void HandleSortingChanged(int flags)
    {
        m_context.Sort();
        Fill();
        if ((flags & (SortComparer.ReactiveElements.SelectedOption | SortComparer.ReactiveElements.SortDirection)) != 0)
            _selectableList.TryScrollToIndex(0, 0, 0, 0, null);
    }

    void HandleItemAssigned() => ButtonAssignEvent.Raise();
}
