using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>Gathers strikes, and announces them together.</summary>
public class StrikeEventsContainer
{
    readonly EventBatch<StrikeData> _strikes = new();

    /// <summary>Adds a strike; the same record joins once.</summary>
    public void AddStrike(StrikeData strike) => _strikes.AddOnce(strike);

    public void FireEvents()
    {
        if (_strikes.TryTake(out List<StrikeData> strikes))
            StrikeEvents.TriggerStrikesAddedEvent(strikes);
    }
}
