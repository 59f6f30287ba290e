/*
 * Gives the code that tracks fleets and the code that reacts to them a common place to meet, so
 * that neither needs to know the other. Listeners subscribe to the static events; the side with
 * news calls the matching Trigger method, which raises exactly one event and passes its arguments
 * on unchanged. Nothing is checked, filtered or stored on the way, so the caller answers for the
 * content of the lists and for the order in which related events are raised.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about deployed fleets, their courses and their battles. Listeners keep neither the lists nor courses that ended.</summary>
public static class DeploymentEvents
{
    /// <summary>
    /// Carries only the ids of the fleets, unlike most events here, so a listener has to look up
    /// the fleets itself.
    /// </summary>
    public static HubEvent<List<long>> FleetsTargetedEndEvent;
    public static HubEvent<List<long>> FleetsTargetedStartEvent;
    /// <summary>
    /// The address comes first and applies to the whole list, so fleets entering different systems
    /// need separate calls.
    /// </summary>
    public static HubEvent<NodeAddress, List<FleetDeployedData>> OnFleetsEnterSystemEvent;
    public static HubEvent<NodeAddress, List<FleetDeployedData>> OnFleetsExitSystemEvent;

    /// <summary>Each is also among the next updated ones.</summary>
    public static HubEvent<List<FleetDeployedData>> OnFleetsAddedEvent;

    public static HubEvent<List<FleetDeployedData>> OnFleetsDisposedEvent;
    public static HubEvent<List<FleetDeployedData>> OnFleetsUpdatedEvent;
    /// <summary>
    /// Carries the courses and not the fleets that cloaked; the listener finds the target by way of
    /// the course.
    /// </summary>
    public static HubEvent<List<CourseData>> OnCourseTargetsCloakedEvent;
    /// <summary>
    /// The former state isn't passed on. A listener that needs the transition has to remember what
    /// it saw before.
    /// </summary>
    public static HubEvent<List<FleetDeployedData>> OnFleetStateChangeEvent;

    /// <summary>Fleets of the player have left the station. What they do from then on is told by <see cref="FleetEvents.PlayerFleetsChangedEvent"/>.</summary>
    public static HubEvent<List<FleetDeployedData>> OnPlayerFleetsUpdatedEvent;

    public static HubEvent<List<CourseData>> OnCoursePlannedEvent;
    /// <summary>
    /// The old courses come first, then the new ones. Both lists have the same type, so the
    /// compiler won't notice a swap.
    /// </summary>
    public static HubEvent<List<CourseData>, List<CourseData>> OnCourseChangeEvent;
    public static HubEvent<List<CourseData>> OnCourseEndEvent;
    public static HubEvent<List<CourseData>> OnCourseStartEvent;
    /// <summary>
    /// The arguments are the fleet id, whether the order succeeded, and whether it was a recall.
    /// The two flags are easily mixed up in a handler.
    /// </summary>
    public static HubEvent<long, bool, bool> OnSetCourseResponseEvent;
    public static HubEvent<List<FleetDeployedData>> OnBattleStartEvent;
    public static HubEvent<List<FleetDeployedData>> OnBattleEndEvent;
    /// <summary>
    /// Carries no data: it tells that something is stale, but not which fleet.
    /// </summary>
    public static HubEvent OnStaleFleetDataDetectedHandler;

    public static void TriggerFleetsTargetedEndEvent(List<long> fleetIds) => FleetsTargetedEndEvent.Raise(fleetIds);
    public static void TriggerFleetsTargetedStartEvent(List<long> fleetIds) => FleetsTargetedStartEvent.Raise(fleetIds);
    public static void TriggerFleetsEnterSystemEvent(NodeAddress address, List<FleetDeployedData> fleets) => OnFleetsEnterSystemEvent.Raise(address, fleets);
    public static void TriggerFleetsExitSystemEvent(NodeAddress address, List<FleetDeployedData> fleets) => OnFleetsExitSystemEvent.Raise(address, fleets);
    /// <summary>
    /// Raises the added event alone. The caller must also put these fleets into the next updated
    /// list, since listeners may rely on finding them there.
    /// </summary>
    public static void TriggerFleetsAddedEvent(List<FleetDeployedData> fleets) => OnFleetsAddedEvent.Raise(fleets);
    public static void TriggerFleetsDisposedEvent(List<FleetDeployedData> fleets) => OnFleetsDisposedEvent.Raise(fleets);
    public static void TriggerFleetsUpdatedEvent(List<FleetDeployedData> fleets) => OnFleetsUpdatedEvent.Raise(fleets);
    public static void TriggerCourseTargetsCloakedEvent(List<CourseData> courses) => OnCourseTargetsCloakedEvent.Raise(courses);
    public static void TriggerFleetStateChangeEvent(List<FleetDeployedData> fleets) => OnFleetStateChangeEvent.Raise(fleets);
    public static void TriggerPlayerFleetsUpdatedEvent(List<FleetDeployedData> updatedFleets) => OnPlayerFleetsUpdatedEvent.Raise(updatedFleets);
    public static void TriggerCoursePlannedEvent(List<CourseData> courses) => OnCoursePlannedEvent.Raise(courses);
    public static void TriggerCourseChangeEvent(List<CourseData> oldCourses, List<CourseData> newCourses) => OnCourseChangeEvent.Raise(oldCourses, newCourses);
    /// <summary>
    /// Listeners have to take what they need from an ended course during this call.
    /// </summary>
    public static void TriggerCourseEndEvent(List<CourseData> courses) => OnCourseEndEvent.Raise(courses);
    public static void TriggerCourseStartEvent(List<CourseData> courses) => OnCourseStartEvent.Raise(courses);
    public static void TriggerSetCourseResponseEvent(long fleetId, bool success, bool isRecallCourse) => OnSetCourseResponseEvent.Raise(fleetId, success, isRecallCourse);
    public static void TriggerBattleStartEvent(List<FleetDeployedData> fleets) => OnBattleStartEvent.Raise(fleets);
    public static void TriggerBattleEndEvent(List<FleetDeployedData> fleets) => OnBattleEndEvent.Raise(fleets);
    /// <summary>
    /// The method says State where its event says Stale; a search for one name won't find the
    /// other.
    /// </summary>
    public static void TriggerStateFleetDataDetected() => OnStaleFleetDataDetectedHandler.Raise();
}
