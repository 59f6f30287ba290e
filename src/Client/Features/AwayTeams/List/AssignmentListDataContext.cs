using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>The tasks as their screen lists them: those that are done first, then those under way, then the offers. It follows them until it is disposed.</summary>
public sealed class AssignmentListDataContext : IReactiveObservable, IMutableNetworkData, IDisposable
{
    public static class DirtyFlagsConsts
    {
        public const int COST = 2;
        public const int FEATURE_UNLOCKED = 4;
        public const int FETCH_STATUS = 8;
        public const int LIST_CHANGED = 16;
        public const int EVERYTHING = -1;
    }

    readonly int _maxSlotsToUnlock;

    /// <param name="assignments">The service's own list.</param>
    /// <param name="autoRefreshTimer">Until there are other tasks.</param>
    /// <param name="refreshFrequency">Between two such moments.</param>
    /// <param name="refreshCost">For not waiting; null when nobody sells that.</param>
    /// <param name="isAwayTeamsUnlocked">Their module stands.</param>
    /// <param name="maxSlotsToUnlock">So many tasks the player can have with all research.</param>
    public AssignmentListDataContext(ReactiveList<AwayAssignmentInstance> assignments, TimerDataContext? autoRefreshTimer, TimeSpan refreshFrequency, ResourceCostData? refreshCost,
        bool isAwayTeamsUnlocked, int maxSlotsToUnlock)
    {
        (RefreshTimer, RefreshFrequency, RefreshCost, IsAwayTeamsUnlocked, _maxSlotsToUnlock) =
            (autoRefreshTimer, refreshFrequency, refreshCost, isAwayTeamsUnlocked, maxSlotsToUnlock);
        Assignments.AddRange(assignments.Select(static assignment => new AwayAssignmentWidgetContext(assignment, SlotType.None)));
        Arrange();
        AwayTeamsEvents.OnAssignmentsAddedEvent += OnAdded;
        AwayTeamsEvents.OnAssignmentsRemovedEvent += OnRemoved;
        AwayTeamsEvents.OnAssignmentStartedEvent += OnStarted;
        AwayTeamsEvents.OnAssignmentsReadyForCollectionEvent += OnBack;
    }

    /// <summary>Tells of each change at once.</summary>
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    public List<AwayAssignmentWidgetContext> Assignments { get; } = [];
    public TimerDataContext? RefreshTimer { get; }
    public TimeSpan RefreshFrequency { get; }
    public ResourceCostData? RefreshCost { get; }
    public bool IsAwayTeamsUnlocked { get; }

    /// <summary>So many tasks the player can have now. Research may open more while the list waits.</summary>
    public static int TotalAvailableSlots => AwayTeamsManager.Instance.GetAssignmentSlotCount();

    /// <summary>What the list is about. Its links lead to what helps.</summary>
    public HyperlinkedInfoPopupContext HyperlinkedInfoPopupContext { get; } = new();

    public DataStatus FetchStatus { get; private set; } = DataStatus.Unknown;

    /// <summary>The missions screen has asked for it.</summary>
    public bool DataRequestedPreviously { get; set; }

    public int AssignmentCount => Tasks.Count();
    public bool HasAnyAssignment => Tasks.Any();
    public bool AllAssignmentsInProgress => Tasks.All(static task => task.State == AwayAssignmentState.InProgress);

    /// <summary>Whether others could take the place of something.</summary>
    public bool ManualRefreshAvailable => AssignmentCount < TotalAvailableSlots || Tasks.Any(static task => task.State == AwayAssignmentState.ReadyToStart);

    IEnumerable<AwayAssignmentInstance> Tasks => Assignments.Select(static place => place.Assignment).OfType<AwayAssignmentInstance>();

    public void SetFetchStatus(DataStatus dataStatus)
    {
        if (FetchStatus == dataStatus)
            return;
        FetchStatus = dataStatus;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.FETCH_STATUS);
    }

    public void Dispose()
    {
        AwayTeamsEvents.OnAssignmentsAddedEvent -= OnAdded;
        AwayTeamsEvents.OnAssignmentsRemovedEvent -= OnRemoved;
        AwayTeamsEvents.OnAssignmentStartedEvent -= OnStarted;
        AwayTeamsEvents.OnAssignmentsReadyForCollectionEvent -= OnBack;
    }

    void OnAdded(List<AwayAssignmentInstance> added)
    {
        Assignments.AddRange(added.Where(news => !Tasks.Any(task => task.Id == news.Id)).Select(static news => new AwayAssignmentWidgetContext(news, SlotType.None)).ToList());
        Change();
    }

    void OnRemoved(List<AwayAssignmentInstance> removed)
    {
        Assignments.RemoveAll(place => place.Assignment is { } task && removed.Exists(gone => gone.Id == task.Id));
        Change();
    }

    void OnStarted(AwayAssignmentInstance assignment) => Change();
    void OnBack(List<AwayAssignmentInstance> assignments) => Change();

    void Change()
    {
        Arrange();
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.LIST_CHANGED);
    }

    /// <summary>The last place leads to research, as long as that opens more of them.</summary>
    void Arrange()
    {
        Assignments.RemoveAll(static place => place.Assignment == null);
        var inOrder = Assignments.OrderByDescending(static place => place.Assignment!.State).ThenByDescending(static place => place.Assignment!.Rarity)
            .ThenBy(static place => place.Assignment!.Id).ToList();
        Assignments.Clear();
        Assignments.AddRange(inOrder);
        if (Assignments.Count > 0 && TotalAvailableSlots < _maxSlotsToUnlock)
            Assignments.Add(new AwayAssignmentWidgetContext(null, SlotType.Research));
    }
}
