/*
 * Offers one static event for sent hails, so that listeners need no reference to the service that
 * receives them.
 */
namespace Vantro.OrvexServer.Events;

/// <summary>News about hails between fleets.</summary>
public static class HailingFrequenciesEvents
{
    public static HubEvent<HailingFrequencySentData> SentHailingFrequencyEvent;

    public static void TriggerSentHailingFrequencyEvent(HailingFrequencySentData hailingFrequencySentData) => SentHailingFrequencyEvent.Raise(hailingFrequencySentData);
}
