/*
 * Holds armada changes back until FireEvents hands them to ArmadaEvents. ArmadaDataContainer fills
 * it through the AddTo methods and by setting the public fields. Batches with opposite meanings
 * work in pairs: adding to one takes the item out of the other, so only the last word on an item
 * is announced. Clear drops everything pending without announcing it.
 */
using static Vantro.OrvexServer.Events.EventBatch;

namespace Vantro.OrvexServer.Events;

/// <summary>Gathers the armada news of a reply and announces each kind at once.</summary>
public class ArmadaEventContainer
{
    readonly EventBatch<ArmadaAttack> _systemArmadasUpdated = new();
    readonly EventBatch<ArmadaAttack> _systemArmadasAdded = new();
    readonly EventBatch<ArmadaAttack> _systemArmadasRemoved = new();
    readonly EventBatch<long> _allianceAttackingArmadasNewFlagsRaised = new();
    readonly EventBatch<long> _allianceAttackingArmadasNewFlagsCleared = new();
    readonly EventBatch<long> _allianceDefendingArmadasNewFlagsRaised = new();
    readonly EventBatch<long> _allianceDefendingArmadasNewFlagsCleared = new();

    /// <summary>
    /// There is room for one armada only: setting it again before FireEvents replaces the earlier
    /// one. Unlike the batches, an update and a removal don't cancel each other, and the update is
    /// announced first.
    /// </summary>
    public ArmadaAttack? PlayerArmadaUpdated;
    public ArmadaAttack? PlayerArmadaRemoved;
    /// <summary>
    /// Writers combine into this with |=, so one relevant change is enough and a later irrelevant
    /// one can't reset it.
    /// </summary>
    public bool AllianceAttackingArmadasUpdated;
    public bool AllianceDefendingArmadasUpdated;

    /// <summary>The armadas that go with the next news vanish at once.</summary>
    public bool SkipRemovedAnimation;

    /// <summary>
    /// An armada that is removed and added again before the next FireEvents is announced as added
    /// only.
    /// </summary>
    public void AddToSystemArmadasAdded(ArmadaAttack armada) => Move(armada, _systemArmadasRemoved, _systemArmadasAdded);

    public void AddToSystemArmadasRemoved(ArmadaAttack armada) => Move(armada, _systemArmadasAdded, _systemArmadasRemoved);

    /// <summary>
    /// Not paired with another batch: an armada that is added and then changed is announced in
    /// both, as added first.
    /// </summary>
    public void AddToSystemArmadasUpdated(ArmadaAttack armada) => _systemArmadasUpdated.AddOnce(armada);

    public void AddToAllianceAttackingArmadasNewFlagsRaised(long armadaNewFlagId) =>
        Move(armadaNewFlagId, _allianceAttackingArmadasNewFlagsCleared, _allianceAttackingArmadasNewFlagsRaised);

    public void AddToAllianceAttackingArmadasNewFlagsCleared(long armadaNewFlagId) =>
        Move(armadaNewFlagId, _allianceAttackingArmadasNewFlagsRaised, _allianceAttackingArmadasNewFlagsCleared);

    public void AddToAllianceDefendingArmadasNewFlagsRaised(long armadaNewFlagId) =>
        Move(armadaNewFlagId, _allianceDefendingArmadasNewFlagsCleared, _allianceDefendingArmadasNewFlagsRaised);

    public void AddToAllianceDefendingArmadasNewFlagsCleared(long armadaNewFlagId) =>
        Move(armadaNewFlagId, _allianceDefendingArmadasNewFlagsRaised, _allianceDefendingArmadasNewFlagsCleared);

    public void FireEvents()
    {
        // Taken even when nothing was removed, so that the wish to skip doesn't linger and silence
        // the animation of a later removal.
        var skipAnimation = Take(ref SkipRemovedAnimation);
        // Removals go out first, then additions, then updates, so listeners hear of a new armada
        // before they hear that it changed.
        if (_systemArmadasRemoved.TryTake(out var removed))
            ArmadaEvents.TriggerSystemArmadasRemovedEvent(removed, skipAnimation);
        if (_systemArmadasAdded.TryTake(out var added))
            ArmadaEvents.TriggerSystemArmadasAddedEvent(added);
        if (_systemArmadasUpdated.TryTake(out var updated))
            ArmadaEvents.TriggerSystemArmadasUpdatedEvent(updated);

        // One variable serves the four batches of ids, as each TryTake overwrites it.
        if (_allianceAttackingArmadasNewFlagsRaised.TryTake(out var flags))
            ArmadaEvents.TriggerAllianceAttackingArmadasNewFlagRaisedEvent(flags);
        if (_allianceAttackingArmadasNewFlagsCleared.TryTake(out flags))
            ArmadaEvents.TriggerAllianceAttackingArmadasNewFlagClearedEvent(flags);
        if (_allianceDefendingArmadasNewFlagsRaised.TryTake(out flags))
            ArmadaEvents.TriggerAllianceDefendingArmadasNewFlagRaisedEvent(flags);
        if (_allianceDefendingArmadasNewFlagsCleared.TryTake(out flags))
            ArmadaEvents.TriggerAllianceDefendingArmadasNewFlagClearedEvent(flags);

        // These come after the batches, so listeners that react by reading the lists have already
        // heard of single armadas and flags.
        if (Take(ref AllianceAttackingArmadasUpdated))
            ArmadaEvents.TriggerAllianceAttackingArmadasUpdatedEvent();
        if (Take(ref AllianceDefendingArmadasUpdated))
            ArmadaEvents.TriggerAllianceDefendingArmadasUpdatedEvent();
        if (Take(ref PlayerArmadaUpdated) is { } updatedArmada)
            ArmadaEvents.TriggerPlayerArmadaUpdatedEvent(updatedArmada);
        if (Take(ref PlayerArmadaRemoved) is { } removedArmada)
            ArmadaEvents.TriggerPlayerArmadaRemovedEvent(removedArmada);
    }

    /// <summary>
    /// A new batch or field must be reset here too, or its old news would go out with the next
    /// FireEvents.
    /// </summary>
    public void Clear()
    {
        _systemArmadasUpdated.Clear();
        _systemArmadasAdded.Clear();
        _systemArmadasRemoved.Clear();
        _allianceAttackingArmadasNewFlagsRaised.Clear();
        _allianceAttackingArmadasNewFlagsCleared.Clear();
        _allianceDefendingArmadasNewFlagsRaised.Clear();
        _allianceDefendingArmadasNewFlagsCleared.Clear();
        PlayerArmadaUpdated = PlayerArmadaRemoved = null;
        AllianceAttackingArmadasUpdated = AllianceDefendingArmadasUpdated = SkipRemovedAnimation = false;
    }

    static void Move<T>(T item, EventBatch<T> from, EventBatch<T> to)
    {
        // Mostly the item isn't in the opposite batch, so Remove has to accept one that is
        // missing.
        from.Remove(item);
        to.AddOnce(item);
    }
}
