/*
 * Carries the player's choices on the map from the code that notices them to whoever subscribes;
 * the static trigger methods pass their arguments on unchanged and keep nothing, so a late
 * subscriber doesn't learn of earlier choices.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>News about what the player chooses on the map.</summary>
public static class NavigationDataEvents
{
    /// <summary>Raised with the objective's id.</summary>
    public static HubEvent<long> MissionObjectiveCompletedEvent;

    /// <summary>
    /// The point may be null, so handlers have to check it before use.
    /// </summary>
    public static HubEvent<InputInteractionType, Vector3, POI?> InputInteractionSetEvent;
    public static HubEvent SelectionClearedEvent;

    public static void TriggerMissionObjectiveCompletedEvent(long objectiveId) => MissionObjectiveCompletedEvent.Raise(objectiveId);
    public static void TriggerInputInteractionSetEvent(InputInteractionType type, Vector3 pos, POI? poi) => InputInteractionSetEvent.Raise(type, pos, poi);
    public static void TriggerSelectionClearedEvent() => SelectionClearedEvent.Raise();
}
