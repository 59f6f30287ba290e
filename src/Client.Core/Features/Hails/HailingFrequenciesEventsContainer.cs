namespace Vantro.OrvexServer.Events;

/// <summary>Gathers the hails of a reply. One that a listener adds is announced with the rest.</summary>
public class HailingFrequenciesEventsContainer
{
    readonly EventBatch<HailingFrequencySentData> _addedHailingFrequencySentData = new();

    public void AddHailingFrequencySentData(HailingFrequencySentData hailingFrequencySentData) => _addedHailingFrequencySentData.Add(hailingFrequencySentData);

    public void FireEvents()
    {
        while (_addedHailingFrequencySentData.TryTake(out var hails))
            hails.ForEach(HailingFrequenciesEvents.TriggerSentHailingFrequencyEvent);
    }

    public void Clear() => _addedHailingFrequencySentData.Clear();
}
