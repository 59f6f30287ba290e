using System;
using System.Collections.Generic;

namespace Vantro.Orvex.ShipManagement;

/// <summary>
/// One of the player's fleets in its drydock, and the ships that it could have. The screens that look at the fleet and at the ships share
/// it. What changes is told once a frame.
/// </summary>
public class ShipManagementViewContext : IIndexed, ISortedFleetsContext
{
    [Flags]
    public enum Elements
    {
        Any = 1, ItemList = 2, SelectedItem = 4, SortOptionList = 8, SelectedSortOption = 16, FleetState = 32, EnemyUserProfileChanged = 64, Everything = -1
    }

    const int None = -1;

    int _dirty = (int)Elements.Any;
    int _currentIndex = None;
    FleetPlayerData? _currentFleet;
    FleetPlayerData? _pretendOtherFleet;
    UserProfile? _enemyUserProfile;
    Action<int>? _indexChangedDelegates;

    /// <summary>Gets the bits of <see cref="Elements"/> that changed. A handler is held once.</summary>
    public HubEvent<int> OnUpdatedEvent;

    /// <inheritdoc cref="OnUpdatedEvent"/>
    public event Action<int> IndexChangedEvent { add => _indexChangedDelegates = _indexChangedDelegates - value + value; remove => _indexChangedDelegates -= value; }

    /// <summary>Gets the new fleet and the one before.</summary>
    public SafeAction<FleetPlayerData?, FleetPlayerData?> CurrentFleetChanged { get; } = new(2);

    /// <summary>All fleets by the order of their drydocks.</summary>
    public List<FleetPlayerData>? FleetList { get; set; }

    /// <summary>What the fleet could fly: one made-up fleet for each ship.</summary>
    public List<FleetPlayerData>? IdleShips { get; set; }

    /// <summary>The idle ships that the player wants to see.</summary>
    public List<FleetPlayerData>? SortedIdleShips { get; private set; }

    public SortComparer? FilterAndSortComparer { get; set; }
    public List<FleetPlayerData>? SortedFleets => SortedIdleShips;
    public bool LastMovementWasToIncrement { get; set; }

    /// <summary>The player is here because no miner is in a dock.</summary>
    public bool IsMinerWanted { get; init; }
    public int ListCount { get; set; }

    /// <summary>The fleet with the ship that the player looks at.</summary>
    public FleetPlayerData? PretendOtherFleet => _pretendOtherFleet;

    public FleetPlayerData? CurrentFleet
    {
        get => _currentFleet;
        set
        {
            var previous = _currentFleet;
            _currentFleet = value;
            if ((previous?.Index ?? None) == (value?.Index ?? None))
            {
                Debug.LogError("ShipManagementViewContext::CurrentFleet – reassigned same value! Not triggering change event.");
                return;
            }

            Mark(Elements.SelectedItem);
            CurrentFleetChanged.Trigger(value, previous);
        }
    }

    /// <summary>Who destroyed the fleet.</summary>
    public UserProfile? EnemyUserProfile
    {
        get => _enemyUserProfile;
        set
        {
            if (Equals(_enemyUserProfile, value))
                return;

            _enemyUserProfile = value;
            Mark(Elements.EnemyUserProfileChanged);
        }
    }

    /// <summary>Writing it asks whoever listens for the fleet at that place. While the player leaves nobody does.</summary>
    public int CurrentIndex
    {
        get => _currentFleet?.UiOrderIndex ?? None;
        set
        {
            if (_currentIndex == value || SectionManager.IsChanging)
                return;

            _currentIndex = value;
            _indexChangedDelegates?.Raise(value);
        }
    }

    public void SetSyntheticFleet(FleetPlayerData syntheticFleet) => _pretendOtherFleet = syntheticFleet;
    public void ClearSyntheticFleet() => _pretendOtherFleet = null;

    public void Sort()
    {
        SortedIdleShips ??= new List<FleetPlayerData>(IdleShips?.Count ?? 0);
        SortedIdleShips.Clear();
        var isFiltered = IListSorterHelper.AddRangeWithFilter(SortedIdleShips, IdleShips, FilterAndSortComparer);
        if (FilterAndSortComparer != null && SortedIdleShips.SafeSort(FilterAndSortComparer) || isFiltered)
            Mark(Elements.ItemList);
    }

    public void TriggerUpdatedStateEvent()
    {
        var dirty = _dirty;
        _dirty = 0;
        if (dirty != 0)
            OnUpdatedEvent.Raise(dirty);
    }

    void Mark(Elements element) => _dirty |= (int)(Elements.Any | element);
}
