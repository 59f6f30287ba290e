/*
 * Collects buff news while BuffService changes its lists, so that listeners hear of it only once
 * FireEvents passes it on to BuffEvents.
 */
namespace Vantro.OrvexServer.Events;

/// <summary>Gathers what happened to buffs until it is announced together.</summary>
public class BuffEventsContainer
{
    readonly EventBatch<BuffData> _expiredBuffs = new();
    readonly EventBatch<BuffData> _activatedBuffs = new();
    bool _globalBuffsUpdated;

    public void SetGlobalBuffsUpdated() => _globalBuffsUpdated = true;
    public void AddExpiredBuff(BuffData buff) => _expiredBuffs.AddOnce(buff);
    public void AddBuffActivated(BuffData buff) => _activatedBuffs.AddOnce(buff);

    /// <summary>
    /// The general update goes first, then the expired buffs, then the activated ones, so news of
    /// single buffs follows news of the whole.
    /// </summary>
    public void FireEvents()
    {
        if (EventBatch.Take(ref _globalBuffsUpdated))
            BuffEvents.TriggerGlobalBuffsUpdatedEvent();
        if (_expiredBuffs.TryTake(out var buffs))
            buffs.ForEach(BuffEvents.TriggerBuffExpiredEvent);
        if (_activatedBuffs.TryTake(out buffs))
            buffs.ForEach(BuffEvents.TriggerBuffActivatedEvent);
    }
}
