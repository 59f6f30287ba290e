using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about away-team assignments.</summary>
public static class AwayTeamsEvents
{
    public static HubEvent<List<AwayAssignmentInstance>> OnAssignmentsAddedEvent;
    public static HubEvent<List<AwayAssignmentInstance>> OnAssignmentsRemovedEvent;
    public static HubEvent<List<AwayAssignmentInstance>> OnAssignmentsReadyForCollectionEvent;
    public static HubEvent<AwayAssignmentInstance> OnAssignmentStartedEvent;
    public static HubEvent<AwayAssignmentInstance> OnAssignmentCollectedEvent;
    public static HubEvent AssignmentsDailyRefreshedEvent;
    public static HubEvent AssignmentsManualRefreshedEvent;

    public static void TriggerOnAssignmentsAddedEvent(List<AwayAssignmentInstance> awayAssignmentsAdded) => OnAssignmentsAddedEvent.Raise(awayAssignmentsAdded);
    public static void TriggerOnAssignmentsRemovedEvent(List<AwayAssignmentInstance> awayAssignmentsRemoved) => OnAssignmentsRemovedEvent.Raise(awayAssignmentsRemoved);
    public static void TriggerOnAssignmentsReadyForCollectionEvent(List<AwayAssignmentInstance> awayAssignments) => OnAssignmentsReadyForCollectionEvent.Raise(awayAssignments);
    public static void TriggerOnAssignmentStartedEvent(AwayAssignmentInstance awayAssignmentStarted) => OnAssignmentStartedEvent.Raise(awayAssignmentStarted);
    public static void TriggerOnAssignmentCollectedEvent(AwayAssignmentInstance awayAssignmentCollected) => OnAssignmentCollectedEvent.Raise(awayAssignmentCollected);
    public static void TriggerOnAssignmentsDailyRefreshedEvent() => AssignmentsDailyRefreshedEvent.Raise();
    public static void TriggerOnAssignmentsManualRefreshedEvent() => AssignmentsManualRefreshedEvent.Raise();
}
