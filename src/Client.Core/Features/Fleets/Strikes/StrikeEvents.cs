/*
 * Passes strikes on through two static hub events: additions travel as a list, so one raise can
 * cover a whole batch, while completions go singly.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about strikes on fleets.</summary>
public static class StrikeEvents
{
    public static HubEvent<List<StrikeData>> StrikesAddedEvent;
    public static HubEvent<StrikeData> StrikeCompleteEvent;

    public static void TriggerStrikesAddedEvent(List<StrikeData> strikes) => StrikesAddedEvent.Raise(strikes);
    public static void TriggerStrikeCompleteEvent(StrikeData strike) => StrikeCompleteEvent.Raise(strike);
}
