/*
 * Holds back news of added and changed wave defenses until FireEvents passes each batch to
 * WaveDefenseEvents in one call. Added stars go out before updated ones, so listeners hear of a
 * star before they hear of its changes.
 */
namespace Vantro.OrvexServer.Events;

public class WaveDefenseEventContainer
{
    readonly EventBatch<WaveDefenseData> _waveDefensesUpdated = new();
    readonly EventBatch<WaveDefenseData> _waveDefensesAdded = new();

    public void AddToWaveDefensesAdded(WaveDefenseData waveDefenseData) => _waveDefensesAdded.AddOnce(waveDefenseData);
    public void AddToWaveDefensesUpdated(WaveDefenseData waveDefenseData) => _waveDefensesUpdated.AddOnce(waveDefenseData);

    public void FireEvents()
    {
        if (_waveDefensesAdded.TryTake(out var added))
            WaveDefenseEvents.TriggerWaveDefensesAddedEvent(added);
        if (_waveDefensesUpdated.TryTake(out var updated))
            WaveDefenseEvents.TriggerWaveDefensesUpdatedEvent(updated);
    }

    public void Clear()
    {
        _waveDefensesAdded.Clear();
        _waveDefensesUpdated.Clear();
    }
}
